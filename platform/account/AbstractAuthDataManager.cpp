#include "platform/account/AbstractAuthDataManager.h"

#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/JsonFields.h"
#include "engine/files/Preferences.h"

using Engine::Preferences;

namespace Platform::Auth::Data {
namespace {

constexpr char IdInfoIdentifierLetter = '|';

constexpr const char* CurrentKey = "CacheUserIdKey";
constexpr const char* OldKey = "CacheOldUserIdKey";
constexpr const char* DeviceKey = "CacheCustomUserIdKey";
constexpr const char* AccountsKey = "AccountsOfUserIdsKey";
constexpr const char* AppleKey = "AppleUserIdKey";
constexpr const char* FacebookKey = "FacebookUserIdKey";
constexpr const char* DeviceIdsKey = "AndroidDevicesIdKey";

// Nobody's sign-in fails because it can't be kept.
void Write(const char* key, const std::string& value) {
    try {
        Preferences::SetSecret(key, value);
    } catch (const Engine::FileError& error) {
        Engine::LogError("[AbstractAuthDataManager] {} is not kept: {}", key, error.what());
    }
}

// Each write waits for the disk, so there is none without need.
void Keep(const char* key, std::string& member, const std::string& value) {
    if (member == value) return;
    member = value;
    Write(key, value);
}

std::string TokenOf(const std::string& idInfo) { return idInfo.substr(0, idInfo.find(IdInfoIdentifierLetter)); }

}  // namespace

void AbstractAuthDataManager::Init() {
    oldAuthorizationId_ = Preferences::GetText(OldKey);
    authorizationIdInfo_ = Preferences::GetText(CurrentKey);
    std::string accounts = Preferences::GetText(AccountsKey);
    try {
        if (!accounts.empty()) Engine::ReadJson(accounts, accounts_);
    } catch (const Engine::JsonError& error) {
        Engine::LogError("[AbstractAuthDataManager] {} can't be read: {}", AccountsKey, error.what());
    }
    appleUserId_ = Preferences::GetText(AppleKey);
    facebookUserId_ = Preferences::GetText(FacebookKey);
}

std::string AbstractAuthDataManager::GetAuthorizationId() const { return TokenOf(authorizationIdInfo_); }

void AbstractAuthDataManager::SetAuthorizationIdInfo(const std::string& idInfo) {
    accountNumberChange_ = idInfo != authorizationIdInfo_;
    Keep(OldKey, oldAuthorizationId_, GetAuthorizationId());
    Keep(CurrentKey, authorizationIdInfo_, idInfo);
}

void AbstractAuthDataManager::SetAuthorizationIdInfo(const std::string& id, const std::string& timestamp) {
    SetAuthorizationIdInfo(id + IdInfoIdentifierLetter + timestamp);
}

void AbstractAuthDataManager::ForgetAuthorizationId() {
    if (TokenOf(GetCustomAuthorizationId()) == GetAuthorizationId()) Write(DeviceKey, "");
    SetAuthorizationIdInfo("");
}

void AbstractAuthDataManager::SetAccountOf(const std::string& id, const std::string& account) {
    if (AccountOf(id) == account) return;
    accounts_.Set(id, account);
    Write(AccountsKey, Engine::WriteJson(accounts_));
}

bool AbstractAuthDataManager::IsAccountNumberChange() const {
    return accountNumberChange_ && !oldAuthorizationId_.empty() && oldAuthorizationId_ != GetAuthorizationId();
}

std::string AbstractAuthDataManager::GetCustomAuthorizationId() const { return Preferences::GetText(DeviceKey); }

void AbstractAuthDataManager::SetCustomAuthorizationId(const std::string& id, const std::string& timestamp) {
    if (GetCustomAuthorizationId().empty()) Write(DeviceKey, id + IdInfoIdentifierLetter + timestamp);
}

void AbstractAuthDataManager::SetFacebookUserId(const std::string& id) { Keep(FacebookKey, facebookUserId_, id); }
void AbstractAuthDataManager::SetAppleUserId(const std::string& id) { Keep(AppleKey, appleUserId_, id); }

std::string AbstractAuthDataManager::GetAndroidDevicesId() const { return Preferences::GetText(DeviceIdsKey); }

}  // namespace Platform::Auth::Data
