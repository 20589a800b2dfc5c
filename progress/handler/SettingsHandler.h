#pragma once

#include "core/sound/SoundIndex.h"

namespace Handler {

// Changes a setting and makes it heard or felt at once. A volume of (nearly) 0 and a
// switch that is off are the same thing: each moves the other.
//
// Only the switch of notifications is saved at once; the others with the next save.
class SettingsHandler {
public:
    static void DoSwitchAudio(bool on);
    static void DoSwitchMusic(bool on, Sound::MusicIndex music);  // what to play then
    static void DoSwitchVibrate(bool on);
    static void DoSwitchPush(bool on);
    static void DoChangeSoundVolume(float value);  // 0 to 1
    static void DoChangeMusicVolume(float value, Sound::MusicIndex music);
};

}  // namespace Handler
