#include "platform/account/AbstractAuthDataManager.h"

#include "engine/files/Preferences.h"

using Engine::Preferences;

namespace Platform::Auth::Data {
namespace {

constexpr char IdInfoIdentifierLetter = '|';

constexpr const char* CurrentKey = "CacheUserIdKey";
constexpr const char* OldKey = "CacheOldUserIdKey";
constexpr const char* DeviceKey = "CacheCustomUserIdKey";
constexpr const char* AppleKey = "AppleUserIdKey";
constexpr const char* FacebookKey = "FacebookUserIdKey";
constexpr const char* DeviceIdsKey = "AndroidDevicesIdKey";

}  // namespace

void AbstractAuthDataManager::Init() {
    oldAuthorizationId_ = Preferences::GetText(OldKey);
    authorizationIdInfo_ = Preferences::GetText(CurrentKey);
    appleUserId_ = Preferences::GetText(AppleKey);
    facebookUserId_ = Preferences::GetText(FacebookKey);
}

std::string AbstractAuthDataManager::GetAuthorizationId() const {
    return authorizationIdInfo_.substr(0, authorizationIdInfo_.find(IdInfoIdentifierLetter));
}

void AbstractAuthDataManager::SetAuthorizationIdInfo(const std::string& idInfo) {
    accountNumberChange_ = idInfo != authorizationIdInfo_;
    oldAuthorizationId_ = GetAuthorizationId();
    Preferences::SetSecret(OldKey, oldAuthorizationId_);
    authorizationIdInfo_ = idInfo;
    Preferences::SetSecret(CurrentKey, idInfo);
}

void AbstractAuthDataManager::SetAuthorizationIdInfo(const std::string& id, const std::string& timestamp) {
    SetAuthorizationIdInfo(id + IdInfoIdentifierLetter + timestamp);
}

bool AbstractAuthDataManager::IsAccountNumberChange() const {
    return accountNumberChange_ && !oldAuthorizationId_.empty() && oldAuthorizationId_ != GetAuthorizationId();
}

std::string AbstractAuthDataManager::GetCustomAuthorizationId() const { return Preferences::GetText(DeviceKey); }

void AbstractAuthDataManager::SetCustomAuthorizationId(const std::string& id, const std::string& timestamp) {
    if (GetCustomAuthorizationId().empty()) Preferences::SetSecret(DeviceKey, id + IdInfoIdentifierLetter + timestamp);
}

void AbstractAuthDataManager::SetFacebookUserId(const std::string& id) {
    facebookUserId_ = id;
    Preferences::SetSecret(FacebookKey, id);
}

void AbstractAuthDataManager::SetAppleUserId(const std::string& id) {
    appleUserId_ = id;
    Preferences::SetText(AppleKey, id);
}

std::string AbstractAuthDataManager::GetAndroidDevicesId() const { return Preferences::GetText(DeviceIdsKey); }

}  // namespace Platform::Auth::Data
