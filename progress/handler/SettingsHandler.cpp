/*
 * Carries out a change of a setting in two steps: the stored value is written first, then the
 * running sound, vibration or push service is told. The switches and the volume sliders of sound
 * and music meet in the same two helpers, which write the flag and the volume together. A switch
 * that already has the wanted value does nothing, while a slider goes through on each call.
 * Without a sound manager the stored values still change.
 */
#include "progress/handler/SettingsHandler.h"

#include <utility>

#include "core/logic/VibrateManager.h"
#include "core/sound/SoundManager.h"
#include "core/store/StoreManager.h"
#include "platform/push/PushMgr.h"
#include "progress/settings/SettingsDataManager.h"

namespace Handler {

using Data::Settings::SettingsDataDefine;
using Data::Settings::SettingsDataManager;
using Sound::MusicIndex;
using Sound::SoundManager;

namespace {

// The volume of a channel that was switched.
float SwitchedVolume(bool on, float volume, float usual) {
    // Switching off stores 0, so the volume from before is not kept: from 0.6, off and on again
    // ends at the usual volume. A switch turned on at Silence would otherwise be on with nothing
    // to hear.
    if (!on) return 0;
    return volume <= SettingsDataDefine::Silence ? usual : volume;
}

void SetSound(bool on, float volume) {
    auto& settings = *SettingsDataManager::Instance();
    settings.IsAudio() = on;
    settings.SoundVolume() = volume;
    auto* sounds = SoundManager::Instance();
    if (!sounds) return;
    sounds->SwitchSound(on);
    sounds->SetSoundVol(volume);
}

void SetMusic(bool on, float volume, MusicIndex music) {
    auto& settings = *SettingsDataManager::Instance();
    settings.IsMusic() = on;
    settings.MusicVolume() = volume;
    auto* sounds = SoundManager::Instance();
    if (!sounds) return;
    // Volume and switch are set before PlayMusic, so that the track begins with the new values.
    sounds->SetMusicVol(volume);
    sounds->SwitchMusic(on);
    if (on) {
        sounds->PlayMusic(music);
    } else {
        sounds->StopMusic();
    }
}

}  // namespace

void SettingsHandler::DoSwitchAudio(bool on) {
    auto& settings = *SettingsDataManager::Instance();
    if (on == settings.IsAudio()) return;
    SetSound(on, SwitchedVolume(on, settings.SoundVolume(), SettingsDataDefine::DefaultSoundVolume));
}

void SettingsHandler::DoSwitchMusic(bool on, MusicIndex music) {
    auto& settings = *SettingsDataManager::Instance();
    if (on == settings.IsMusic()) return;
    SetMusic(on, SwitchedVolume(on, settings.MusicVolume(), SettingsDataDefine::DefaultMusicVolume), music);
}

void SettingsHandler::DoSwitchVibrate(bool on) {
    // Stores the new value and compares the old one in a single step; if they are equal, the
    // vibration manager is not told again.
    if (std::exchange(SettingsDataManager::Instance()->IsVibrate(), on) == on) return;
    if (auto* vibration = Logic::VibrateManager::Instance()) vibration->SetVibrateState(on);
}

void SettingsHandler::DoSwitchPush(bool on) {
    bool& isNotify = SettingsDataManager::Instance()->IsNotify();
    if (on == isNotify) return;
    isNotify = on;
    Platform::Push::PushMgr::SetPushActive(on);
    Store::StoreManager::Instance()->SaveLater();
}

void SettingsHandler::DoChangeSoundVolume(float value) { SetSound(value > SettingsDataDefine::Silence, value); }

// The value is stored as it came, even if it counts as off. Above Silence each call also reaches
// PlayMusic, though music may be on already.
void SettingsHandler::DoChangeMusicVolume(float value, MusicIndex music) {
    SetMusic(value > SettingsDataDefine::Silence, value, music);
}

}  // namespace Handler
