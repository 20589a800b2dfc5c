#pragma once

#include "core/utils/Singleton.h"

namespace Logic::CloudStore {

// Signs the player in and fetches the save of the account. There are no accounts yet.
class LoginMgr : public Utils::Singleton<LoginMgr> {
public:
    void Login() {}  // with the device as the key
};

}  // namespace Logic::CloudStore
