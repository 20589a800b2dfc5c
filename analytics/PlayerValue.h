#pragma once

#include "engine/time/DateTime.h"

// Two libraries of the phone that judge the player from the day of the install on. The game
// starts them; nobody listens to them yet.

namespace Platform::Zqt {

struct ZqtMgr {  // what the player has brought in
    static void Create(Engine::DateTime installTime);
};

}  // namespace Platform::Zqt

namespace Platform::UserTag {

struct UserTagMgr {  // where the player came from
    static void Create(Engine::DateTime installTime);
};

}  // namespace Platform::UserTag
