#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/base/Fields.h"

// What the backend is asked and what it answers. The names of the members are those of its protocol.
namespace Platform::Auth::Data {

// The way to an account: the phone itself, or a social network that the player has bound to it.
enum class ELoginType { Default, Facebook, Apple };

enum class EHttpState {
    NetworkError,  // no answer at all
    HttpError,     // status 400 and above
    ContentError,  // an answer that cannot be understood
    CustomError,   // the backend refuses, with a code of its own
    Success
};

// Around every answer.
struct HttpReceiveStatus {
    std::optional<std::int32_t> code;
    FIELDS(code)
};

template <class T>
struct HttpReceiveData {
    HttpReceiveStatus status;
    std::optional<T> data;
    FIELDS(status, data)
};

struct AndroidDeviceData {
    std::string DEVICEID, IMSI, GAID;  // any may be empty
    FIELDS(DEVICEID, IMSI, GAID)
};

struct PostAndroidSignInCustomData {
    std::string os_type, production_name;
    AndroidDeviceData os_data;
    FIELDS(os_type, production_name, os_data)
};

struct SignInCustomData {
    std::string custom_token;  // for the identity service
    FIELDS(custom_token)
};

struct PostSignInData {
    std::string id_token;  // of the identity service
    std::string production_name;
    FIELDS(id_token, production_name)
};

struct SignInData {
    std::string authorization;  // the access token of the account
    std::int64_t timestamp = 0;
    FIELDS(authorization, timestamp)
};

}  // namespace Platform::Auth::Data
