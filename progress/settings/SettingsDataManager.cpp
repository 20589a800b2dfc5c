/*
 * Switches the music off once for players who installed before 1.1.28; the saved flag keeps their
 * later choice from being undone.
 */
#include "progress/settings/SettingsDataManager.h"

namespace Data::Settings {

void SettingsDataManager::SetForOldUser(const Engine::Version& installVersion) {
    static const Engine::Version FirstWithMusic(1, 1, 28);
    if (installVersion >= FirstWithMusic || Saved().HasSetOldMusicVersion) return;
    IsMusic() = false;
    Saved().HasSetOldMusicVersion = true;
}

}  // namespace Data::Settings
