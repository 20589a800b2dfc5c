/*
 * Plays a short sound over lowered music and brings the music back, by itself after a second or
 * when Stop is called earlier.
 */
#include "shop/OfferJingle.h"

#include "core/sound/SoundManager.h"
#include "progress/settings/SettingsDataManager.h"

namespace UI::SpecialOffer {
namespace {

constexpr float SoundLength = 1;  // seconds
constexpr float SoftMusic = 0.3f;
constexpr float MusicReturns = 1, UsualFade = 0.5f;  // seconds

float MusicVolume() { return Data::Settings::SettingsDataManager::Instance()->MusicVolume(); }

}  // namespace

void OfferJingle::Play() {
    auto& sounds = *Sound::SoundManager::Instance();
    isPlaying_ = true;
    // Remembered for Stop, so the music is raised only if it was lowered, even when the sound
    // setting changes in between.
    hasFadedMusic_ = sounds.IsSoundOn;
    if (hasFadedMusic_) sounds.SetMusicVol(MusicVolume() * SoftMusic);
    sounds.PlaySound(Sound::SoundIndex::XmasBgm);
    end_ = {SoundLength, [this] { Stop(); }};
}

void OfferJingle::Stop() {
    if (!std::exchange(isPlaying_, false)) return;
    end_.Kill();
    auto& sounds = *Sound::SoundManager::Instance();
    // The slower fade is meant for this return only; the usual one is set again at the end.
    sounds.SetMusicFadeTime(MusicReturns);
    sounds.StopSound();
    if (hasFadedMusic_) sounds.SetMusicVol(MusicVolume());
    sounds.SetMusicFadeTime(UsualFade);
}

}  // namespace UI::SpecialOffer
