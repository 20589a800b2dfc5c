#pragma once

#include "core/utils/Singleton.h"

namespace Platform::Auth {

// Signs the player in and out. Every player has an account that belongs to the device; binding a social
// network to it, or signing in to one that has an account already, takes the progress to other devices.
//
// A call returns at once, and the outcome comes on the message bus: OnAuthLoginSuccess, OnAuthLoginFail,
// OnAuthSignOut, OnAuthDeleteAccount or OnAuthDeleteAccountFail, and OnAccountNumberChange when the account
// is another one than before. Whoever asks while another sign-in is under way comes after it.
class AuthManager : public Utils::Singleton<AuthManager> {
public:
    void Init();

    void LoginDefault();  // with the device as the key
    // The backend takes the access token no more: signs in anew, and asks the player nothing. Once after each
    // LoginDefault; false after that, and nothing happens.
    bool Renew();
    void LoginFacebook();
    void LoginApple();
    void SignOutFacebook();
    void SignOutApple();
    void DeleteAccount();  // lets go of what is bound; its cloud save has been wiped before
};

}  // namespace Platform::Auth
