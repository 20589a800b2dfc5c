#pragma once

#include "core/utils/Singleton.h"
#include "engine/base/Version.h"
#include "engine/time/DateTime.h"

// The installation and its days: when and with which version it began, how often
// it was started today, and whether the date has changed, also while the game
// runs. Made right after the save is loaded, before everything that reports.
namespace Data {

class EnvDataManager : public Utils::Singleton<EnvDataManager> {
public:
    void Init();
    void Release();

    // Looks at the date now and in every frame: a night may pass in the background.
    void InitCrossDay();
    // On a new day posts OnCrossDay with the days that have passed; a clock set back gives a count below 0.
    void CheckCrossDay();
    // Today lies before the last other day that the save has seen: the clock is wrong, or was then.
    bool IsClockInDoubt() const;
    // Counts today as a day of play, once. A day that comes during play has begun when the player is next on the map.
    void CheckLiveDay();
    static bool HasDayBegun();

    void UpdateLastOpenAIHelpTime();     // the player opened customer support
    bool CanLauncherInitAIHelp() const;  // and may soon come back to it

    Engine::DateTime InstallTime() const { return installTime_; }
    const Engine::Version& InstallVersion() const { return installVersion_; }
    const Engine::Version& CurVersion() const { return curVersion_; }
    bool IsFirstSession() const { return isFirstSession_; }  // of the installation; it ends with its day at the latest
    Engine::DateTime LastDayTime() const { return lastDayTime_; }
    int SessionCountToday() const { return sessionCountToday_; }

private:
    Engine::DateTime installTime_, lastDayTime_;
    Engine::Version installVersion_, curVersion_;
    bool isFirstSession_ = false;
    int sessionCountToday_ = 0;
};

}  // namespace Data
