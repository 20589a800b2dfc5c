#include "platform/account/AuthManager.h"

#include "platform/account/AbstractAuthDataManager.h"

namespace Platform::Auth {

void AuthManager::Init() { Data::AbstractAuthDataManager::Create(); }

void AuthManager::LoginDefault() {}
void AuthManager::LoginFacebook() {}
void AuthManager::LoginApple() {}
void AuthManager::SignOutFacebook() {}
void AuthManager::SignOutApple() {}
void AuthManager::DeleteAccount() {}

}  // namespace Platform::Auth
