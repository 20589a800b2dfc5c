#pragma once

#include "guide/GuideGroup.h"

// A tab of the home screens opens: the screen turns to it, and its lock breaks there.
namespace Logic::Guide::Actions {

class DailyChallengeUnlockAction : public GuideAction {
public:
    void OnStart() override;
};

class GuideUnlockAlbumAction : public GuideAction {
public:
    void OnStart() override;
};

class GuideWeeklyContestUnlockAction : public GuideAction {
public:
    void OnStart() override;
};

}  // namespace Logic::Guide::Actions
