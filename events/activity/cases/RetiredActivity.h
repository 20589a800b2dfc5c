#pragma once

#include "events/activity/ActivityBase.h"

// Events that are over for good.
namespace Logic::Activity::Case {

// The old mine. What a save still holds of it ends with the next start of the game.
class MinerActivity : public ActivityBase {
public:
    ActivityRef FindWait() override { return nullptr; }
    bool CanOpen() const final { return false; }
};

// The pet that was fed.
class PetActivity final : public MinerActivity {
public:
    void AddListener() override;
    void QuitActivity(OneActivityData& event) override;

protected:
    void RemoveRecords(OneActivityData& event) override;
};

}  // namespace Logic::Activity::Case
