#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "guide/GuideDefine.h"

// A tutorial as a script: steps that follow each other, each with actions that run side by
// side: a finger that points, a few words, a wait for the player. The scripts themselves
// are in GuideConfigDefine, the actions in guide/actions.
namespace Logic::Guide {

// Something that the player did, and that an action may wait for.
struct GuideDeed {
    enum class Kind { Operate, RoundEnd, Switch, SwitchItem, UseBullet, Button };  // the first: aimed
    Kind kind;
    int what = 0;  // which item, bullet or button

    bool operator==(const GuideDeed&) const = default;
};

class GuideAction {
public:
    virtual ~GuideAction() = default;
    virtual void OnStart() {}
    virtual void OnUpdate() {}                // each frame until it has finished
    virtual void OnDeed(const GuideDeed&) {}  // until its step ends
    virtual void OnRelease() {}               // its step ends: takes away what it has shown
    virtual void OnBreak() {}                 // before that, when the guide is broken off

    bool IsDone() const { return isDone_; }
    bool EndsStep() const { return endsStep_; }
    void OnFinish() { isFinish_ = true; }
    void Report() { isDone_ = isFinish_; }  // what has finished counts from the next look on

protected:
    void OnForceFinishStep() { endsStep_ = true; }  // whatever the others still do

private:
    bool isFinish_ = false, isDone_ = false, endsStep_ = false;
};

struct GuideStepConfig {
    std::vector<std::function<std::unique_ptr<GuideAction>()>> Actions;
    float DelayFinish = 0;           // seconds between its end and the next step
    bool IsForbidOperate = false;    // while it runs: no shots and no swipes,
    bool IsForbidEvent = false;      // ... no touches at all,
    bool IsForbidButton = false;     // ... no buttons of the level,
    bool IsForbidGameLevel = false;  // ... and none of the map
};

struct GuideGroupConfig {
    std::vector<GuideStepConfig> Steps;
    float DelayNext = 0;       // seconds until the next guide
    bool CanNextGuide = true;  // it follows at once
};

class GuideStep {
public:
    explicit GuideStep(const GuideStepConfig& config);

    void OnStart();
    bool OnUpdate();  // true: all actions have finished
    void OnDeed(const GuideDeed& deed);
    void OnEnd();
    void OnBreak();

private:
    void Forbid(bool isForbidden);

    const GuideStepConfig& config_;
    std::vector<std::unique_ptr<GuideAction>> actions_;
    bool hasStarted_ = false, isForced_ = false;
};

// A tutorial that runs. The manager starts, updates and ends it. It may be broken off
// while it is updated.
class GuideGroup {
public:
    using Action = std::function<void()>;

    GuideGroup(const GuideGroupConfig& config, Action callBack);

    void OnStart();
    void OnUpdate();
    void OnDeed(const GuideDeed& deed);
    void OnBreak();

    bool IsFinish() const { return isFinish_; }
    float DelayNext() const { return config_.DelayNext; }
    bool CanNext() const { return config_.CanNextGuide; }
    const Action& CallBack() const { return callBack_; }

private:
    void StartStep(std::size_t index);

    const GuideGroupConfig& config_;
    Action callBack_;
    std::vector<std::unique_ptr<GuideStep>> steps_;
    std::size_t current_ = 0;
    float pause_ = 0;  // seconds until the next step; above 0 the current one has ended
    bool isFinish_ = false;
};

}  // namespace Logic::Guide
