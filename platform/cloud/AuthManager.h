#pragma once

#include "core/utils/Singleton.h"

namespace Platform::Auth {

// Who is signed in. Nobody is yet.
class AuthManager : public Utils::Singleton<AuthManager> {};

}  // namespace Platform::Auth
