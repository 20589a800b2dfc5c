/*
 * Answers the game's HTTP calls from local data instead of a network. AnswerRequest applies the
 * profile's outcome and delay around Answered, which picks a handler by the ending of the path or
 * falls back to files. Accounts and saves are wrapped in Reply's envelope, while files and
 * feedback go out bare. Identity passes from call to call: SignInDevice gives out an account name,
 * SignIn trades it for an access token, and CloudSave finds the account again from the
 * Authorization header.
 */
#include "device/services/Backend.h"

#include <algorithm>
#include <filesystem>

#include "device/Profile.h"
#include "device/services/Accounts.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/JsonFields.h"
#include "engine/time/Clock.h"

namespace Device {
namespace {

using Engine::HttpAnswer;
using Engine::HttpCall;
using Engine::Json;

constexpr int Fine = 200, NotAllowed = 401, Missing = 404;

// Status 200 with an envelope that holds the real code.
HttpAnswer Reply(int code, Json data = {}) {
    Json status, envelope;
    status.Set("code", code);
    envelope.Set("status", status);
    envelope.Set("data", std::move(data));
    return {Fine, envelope.Text(), 0};
}

// An absent member and a null one both become the empty string, so callers need one test only.
std::string Member(const Json& json, std::string_view name) {
    const Json* member = json.Find(name);
    return member && !member->IsNull() ? member->ToText() : "";
}

// --- accounts

// A phone that tells no id would share an account with all others that don't.
HttpAnswer SignInDevice(const HttpCall& call) {
    Json request = Json::Parse(call.body), data;
    const Json* device = request.Find("os_data");
    std::string id;
    // The first id that is not empty wins: with no DEVICEID and an IMSI of 42, the account is that
    // of "device:42".
    for (const char* name : {"DEVICEID", "IMSI", "GAID"}) {
        if (device && id.empty()) id = Member(*device, name);
    }
    if (id.empty()) return Reply(NotAllowed);
    data.Set("custom_token", AccountOf("device:" + id));
    return Reply(Fine, data);
}

HttpAnswer SignIn(const HttpCall& call) {
    std::string account = Member(Json::Parse(call.body), "id_token");
    if (!IsAccount(account)) return Reply(NotAllowed);
    Json data;
    data.Set("authorization", AccessTokenOf(account));
    data.Set("timestamp", Engine::Clock::Now().UnixSeconds());
    return Reply(Fine, data);
}

// --- the last save of each account

std::string AccountOfCaller(const HttpCall& call) {
    auto header = std::ranges::find(call.headers, "Authorization", [](const auto& field) { return field.first; });
    return header != call.headers.end() ? AccountWith(header->second) : "";
}

HttpAnswer CloudSave(const HttpCall& call) {
    std::string account = AccountOfCaller(call);
    if (account.empty()) return Reply(NotAllowed);
    Json save = Json::Parse(ReadSave(account));
    if (call.method == "GET") return Reply(Fine, save);
    Json sent = Json::Parse(call.body);
    // Members outside this list are dropped, so a new field of the save must be added here to be
    // stored.
    for (const char* member : {"os_type", "store_abstract", "store_content"}) {
        if (const Json* value = sent.Find(member)) save.Set(member, *value);  // a summary alone leaves the content
    }
    WriteSave(account, save.Text());
    return Reply(Fine);
}

// --- the rest

std::string PathOnly(const HttpCall& call) {
    std::string path = call.Path();
    // Without a query, find returns npos and substr keeps the whole path.
    return path.substr(0, path.find('?'));
}

// Bundles and their manifest lie flat in one folder. The server has news only when a package
// was copied to its folder; the bundles that the game came with it has always.
HttpAnswer ContentFile(const std::string& path) {
    std::string folder = path.find("/VersionUpdate/") == std::string::npos ? "AssetBundle/" : "VersionUpdate/";
    std::string name = folder + path.substr(path.rfind('/') + 1);
    std::string file = ServerFile(name);
    // A manifest that the server's folder lacks ends as a 404, while any other name gets a second
    // look in the package.
    if (!std::filesystem::exists(file) && !name.ends_with("/manifest.json")) file = Engine::Files::InPackage(name);
    if (!std::filesystem::is_regular_file(file)) return {Missing, {}, 0};
    return {Fine, Engine::Files::Read(file), 0};
}

HttpAnswer Feedback(const HttpCall& call) {
    Engine::LogInfo("Feedback: {}", call.body);
    return {Fine, {}, 0};
}

HttpAnswer Answered(const HttpCall& call) {
    struct Place {
        std::string_view ending;
        HttpAnswer (*answer)(const HttpCall&);
    };
    // No ending here is the tail of another, so their order does not matter yet. A longer one that
    // ends like a shorter one would have to stand before it.
    constexpr Place places[] = {
        {"/sign_in/custom", SignInDevice}, {"/sign_in", SignIn},    {"/store", CloudSave},
        {"/store/abstract", CloudSave},    {"/feedback", Feedback},
    };
    std::string path = PathOnly(call);
    for (const Place& place : places) {
        if (path.ends_with(place.ending)) return place.answer(call);
    }
    // Only a dot after the last slash marks a file: "/v1.2/page" gets the default answer,
    // "/v1/page.json" goes to ContentFile.
    bool isFile = path.find('.', path.rfind('/')) != std::string::npos;
    return isFile ? ContentFile(path) : HttpAnswer{};
}

}  // namespace

HttpAnswer AnswerRequest(const HttpCall& call) {
    const Answer& way = Profile::Current().backend;
    // A failed call never reaches a handler, so it leaves the stored save as it was.
    if (way.outcome == "fail") return {0, {}, way.delay};
    HttpAnswer answer;
    try {
        answer = Answered(call);
    } catch (const std::exception& error) {
        // A handler's exception becomes an answer with its text as the body, so the caller still
        // hears back.
        answer = {500, error.what(), 0};
    }
    // The handlers' own delay of 0 is replaced here, for errors too.
    answer.delay = way.delay;
    return answer;
}

}  // namespace Device
