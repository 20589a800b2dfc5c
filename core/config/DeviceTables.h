#pragma once

#include "core/config/Conf.h"

// Sounds, effects and notifications.
namespace Config {

struct ConfSound : Conf<ConfSound> {
    int ID = 0;
    std::string Clip;
    FIELDS(ID, Clip)
};

struct ConfMusic : Conf<ConfMusic> {
    int ID = 0;
    std::string Clip;
    FIELDS(ID, Clip)
};

// Read by nothing.
struct ConfFlyPfx : Conf<ConfFlyPfx> {
    int ID = 0;
    std::string Name;
    int FlyPfxId = 0, ArrivePfxId = 0, FlySoundId = 0, ArriveSoundId = 0;
    FIELDS(ID, Name, FlyPfxId, ArrivePfxId, FlySoundId, ArriveSoundId)
};

// Weekly notifications; rows of type 2 are not scheduled. A text is drawn from TextKey, its title stands at the same place.
struct ConfPushRules : Conf<ConfPushRules> {
    int ID = 0, Type = 0;
    int Day = 0;  // of the week
    std::vector<int> Title, TextKey;
    double Time = 0;  // hour of the day
    FIELDS(ID, Type, Day, Title, TextKey, Time)
};

// Read by nothing.
struct ConfBadDevice : Conf<ConfBadDevice> {
    int ID = 0;
    std::string Device;
    FIELDS(ID, Device)
};

}  // namespace Config
