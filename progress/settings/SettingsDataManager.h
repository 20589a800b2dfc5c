#pragma once

#include "core/store/StoreRoot.h"
#include "core/store/records/SettingsData.h"
#include "core/utils/Singleton.h"
#include "engine/base/Version.h"

namespace Data::Settings {

class SettingsDataDefine {
public:
    static constexpr float Silence = 0.01f;                                       // a volume up to this one is off
    static constexpr float DefaultMusicVolume = 0.3f, DefaultSoundVolume = 0.3f;  // when switched on from silence
};

// What the player has set. Handler::SettingsHandler changes a setting and makes it heard or felt.
class SettingsDataManager : public Utils::Singleton<SettingsDataManager> {
public:
    bool& IsAudio() { return Saved().IsSoundOn; }
    bool& IsMusic() { return Saved().IsMusicOn; }
    bool& IsVibrate() { return Saved().IsVibrate; }
    bool& IsNotify() { return Saved().IsNotifyOn; }
    float& SoundVolume() { return Saved().SoundVolume; }  // 0 to 1
    float& MusicVolume() { return Saved().MusicVolume; }
    bool& IsCheckPermissionLauncher() { return Saved().IsCheckPermissionLauncher; }  // asked for notifications at the first start
    bool& IsCheckPermissionGuide() { return Saved().IsCheckPermission; }             // ... and later, by the guide

    // Early versions had no music: for their players it is off at first.
    void SetForOldUser(const Engine::Version& installVersion);

private:
    static Store::SettingsData& Saved() { return Store::StoreRoot::Inst->Settings; }
};

}  // namespace Data::Settings
