/*
 * Turns phone calls that answer later into callbacks. ReviewInApp puts its callback on the waiting
 * list through Register and hands the id to the phone. The answer comes back as a JSON message to
 * the receiver's Callback, which takes out the entry with the same id and method and runs it. The
 * list and the id counter are static, while the receiver is made at the first Register and lives
 * on a kept node.
 */
#include "core/native/NativeUtils.h"

#include <algorithm>

#include "device/Calls.h"
#include "engine/base/Fields.h"
#include "engine/base/Log.h"
#include "engine/files/JsonFields.h"
#include "engine/scene/Scene.h"

namespace NativeUtil {
namespace {

constexpr const char* Library = "com.varnholt.orvik.nativeutil.NativeUtils";
constexpr const char* LogTag = "[NativeUtils]:";

// Changes ASCII letters only and leaves other bytes alone, so the result does not depend on the
// locale: "us" becomes "US".
std::string Upper(std::string text) {
    std::ranges::transform(text, text.begin(), [](char letter) {
        return letter >= 'a' && letter <= 'z' ? static_cast<char>(letter - 'a' + 'A') : letter;
    });
    return text;
}

// Whatever is neither "0" nor "1", empty text included, counts as Exception.
EReviewResult ResultOf(const std::string& content) {
    return content == "0" ? EReviewResult::Success : content == "1" ? EReviewResult::Fail : EReviewResult::Exception;
}

// The field names are the keys of the JSON message, so renaming one here breaks the match with
// what the phone sends.
struct CallBackInfo {
    int NativeUtils_id = 0;
    std::string NativeUtils_method, NativeUtils_content;
    FIELDS(NativeUtils_id, NativeUtils_method, NativeUtils_content)
};

}  // namespace

std::string NativeUtils::GetDeviceCountry() { return Upper(Device::Call<std::string>(Library, "getDeviceCountry")); }

std::string NativeUtils::GetDeviceLanguage() { return Upper(Device::Call<std::string>(Library, "getDeviceLanguage")); }

void NativeUtils::ReviewInApp(std::function<void(EReviewResult)> callback) {
    // Registering comes first because the phone needs the id, and because the entry must be
    // waiting before any answer can arrive.
    int id = NativeUtilsQuenlit::Register("OnReviewComplete", [callback](const std::string& content) {
        if (callback) callback(ResultOf(content));
    });
    Device::Call(Library, "showRateActivity", id);
}

Engine::Handle<NativeUtilsQuenlit> NativeUtilsQuenlit::instance_;
std::vector<NativeUtilsQuenlit::NativeCallback> NativeUtilsQuenlit::waiting_;
int NativeUtilsQuenlit::lastId_ = 0;

NativeUtilsQuenlit::NativeUtilsQuenlit() {
    // The name must be the one that the phone addresses its messages to.
    Takes("Callback", [this](const std::string& message) { Callback(message); });
}

void NativeUtilsQuenlit::CheckInit() {
    if (instance_) return;
    Engine::Node* node = Engine::Node::Create("NativeUtilsQuenlit");
    Engine::Scene::KeepOnLoad(*node);
    // The handle is tested at each Register, so a receiver that is gone is replaced while the
    // waiting list stays.
    instance_ = node->Add<NativeUtilsQuenlit>();
}

int NativeUtilsQuenlit::Register(std::string method, NativeCall callback) {
    Engine::LogInfo("{} Register, method:{}", LogTag, method);
    CheckInit();
    // Ids start at 1 and are not reused when an entry leaves the list.
    waiting_.push_back({++lastId_, std::move(method), std::move(callback)});
    return lastId_;
}

// An unknown id, or one whose answer has already come, changes nothing.
void NativeUtilsQuenlit::UnRegister(int id) {
    Engine::LogInfo("{} UnRegister, id:{}", LogTag, id);
    auto found = std::ranges::find(waiting_, id, &NativeCallback::Id);
    if (found == waiting_.end()) return;
    Engine::LogInfo("{} UnRegister, method:{}, id:{}", LogTag, found->Method, id);
    waiting_.erase(found);
}

void NativeUtilsQuenlit::Callback(const std::string& message) {
    CallBackInfo info;
    try {
        Engine::Json answer = Engine::Json::Parse(message);
        // A bare JSON null parses without error, so it is sent down the same path as broken text.
        if (answer.IsNull()) throw Engine::JsonError("no answer");
        Engine::FromJson(answer, info);
    } catch (const Engine::JsonError&) {
        Engine::LogError("{} parse callback info error ----- {}", LogTag, message);
        return;
    }
    Engine::LogInfo("{} Callback -- method:{}, id:{}, content:{}", LogTag, info.NativeUtils_method, info.NativeUtils_id,
                    info.NativeUtils_content);
    // Both must match: an answer with id 3 but another method name leaves entry 3 waiting.
    auto found = std::ranges::find_if(waiting_, [&](const NativeCallback& callback) {
        return callback.Id == info.NativeUtils_id && callback.Method == info.NativeUtils_method;
    });
    if (found == waiting_.end()) return;
    Engine::LogInfo("{} Invoke Callback, id:{}, method:{}", LogTag, found->Id, found->Method);
    // The callback is moved out and its entry erased before the call, since the callback may
    // itself Register or UnRegister and so change the vector under the iterator. It also means
    // that each entry is answered once.
    NativeCall callback = std::move(found->Callback);
    waiting_.erase(found);
    try {
        callback(info.NativeUtils_content);
    } catch (const std::exception& error) {
        Engine::LogError("{} {}", LogTag, error.what());
    }
}

}  // namespace NativeUtil
