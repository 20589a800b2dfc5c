/*
 * Saves the player's settings. By initializer, sound, music, vibration and notifications are on,
 * both volumes are at half, and the permission checks count as not done.
 */
#pragma once

#include "core/store/Record.h"

namespace Store {

struct SettingsData : Record<SettingsData> {
    bool IsSoundOn = true, IsVibrate = true, IsNotifyOn = true, IsMusicOn = true, HasSetOldMusicVersion = false,
         IsCheckPermissionLauncher = false, IsCheckPermission = false;
    float MusicVolume = 0.5f, SoundVolume = 0.5f;
    FIELDS(IsSoundOn, IsVibrate, IsNotifyOn, IsMusicOn, HasSetOldMusicVersion, IsCheckPermissionLauncher, IsCheckPermission,
           MusicVolume, SoundVolume)
};

}  // namespace Store
