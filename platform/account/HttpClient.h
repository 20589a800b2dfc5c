#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/files/JsonFields.h"
#include "platform/account/AuthRecords.h"
#include "platform/cloud/CloudStoreDefine.h"

namespace Platform::Auth::Https {

// The only way to the maker's backend. A call returns at once; in a later frame its callback hears how
// it ended, and with what:
//
//   HttpClient::Post<SignInData>(HttpClient::Address("sign_in"), HttpClient::ObjectToBytes(request),
//                                [](EHttpState state, int code, const std::optional<SignInData>& data) { ... });
//
// Every failure is a state, and nothing is tried again. A callback that throws on what it is given has met
// an answer that nobody can use: it is called a second time, with ContentError and without data.
class HttpClient {
public:
    using AuthUserType = ::Data::CloudStore::AuthUserType;
    template <class T>
    using PostCallback = std::function<void(Data::EHttpState state, int code, const std::optional<T>& data)>;
    // Hands back who was asked for.
    template <class T>
    using GetCallback = std::function<void(Data::EHttpState state, int code, const std::string& authorizationId,
                                           const std::optional<T>& data, AuthUserType type)>;

    static std::string Address(std::string_view path);  // of an endpoint, such as "store"

    template <class Record>
    static std::string ObjectToBytes(const Record& record) {
        return Engine::WriteJson(record, {.writeAbsent = true});
    }

    template <class T>
    static void Post(std::string url, std::string body, PostCallback<T> callback) {
        Post<T>(std::move(url), "", std::move(body), std::move(callback));
    }
    // With the access token of an account.
    template <class T>
    static void Post(std::string url, const std::string& authorizationId, std::string body, PostCallback<T> callback) {
        Request("POST", std::move(url), authorizationId, std::move(body), Understand<T>(std::move(callback)));
    }
    template <class T>
    static void Get(std::string url, const std::string& authorizationId, GetCallback<T> callback, AuthUserType type) {
        PostCallback<T> withCaller;
        if (callback) {
            withCaller = [=, callback = std::move(callback)](Data::EHttpState state, int code, const std::optional<T>& data) {
                callback(state, code, authorizationId, data, type);
            };
        }
        Request("GET", std::move(url), authorizationId, "", Understand<T>(std::move(withCaller)));
    }

private:
    // Takes the text of an answer, or none with the state that stands for it. May throw on a text.
    using Reader = std::function<void(const std::string* answer, Data::EHttpState state)>;

    static void Request(const char* method, std::string url, const std::string& authorizationId, std::string body, Reader reader);
    static int CodeOf(Data::EHttpState state);
    static Data::EHttpState StateOf(int code);

    template <class T>
    static Reader Understand(PostCallback<T> callback) {
        if (!callback) return {};
        return [callback = std::move(callback)](const std::string* answer, Data::EHttpState state) {
            if (!answer) return callback(state, CodeOf(state), std::nullopt);
            Data::HttpReceiveData<T> received;
            Engine::ReadJson(*answer, received);
            if (!received.status.code) throw Engine::JsonError("the answer has no status");
            int code = *received.status.code;
            callback(StateOf(code), code, received.data);
        };
    }
};

}  // namespace Platform::Auth::Https
