#pragma once

#include <string>

#include "guide/GuideGroup.h"
#include "guide/actions/ShownEffect.h"
#include "ui/framework/UIType.h"

// Actions that show something and are done with it; it stays until their step ends.
namespace Logic::Guide::Actions {

using Engine::Vec3;
using View::Effect::Pfx::PfxType;

// An effect at a named place of an open page.
struct GuideActionPfxConfig {
    PfxType Type = PfxType::None;
    std::string OriginPos = {}, TargetPos = {};  // it moves to the second, if that is there
    float Duration = 1;
    bool IsFromPool = true, IsLoop = false;
    bool IsPlayEffect = false;  // it belongs to a level, whose settings stand before it
};

class GuidePfxAction : public GuideAction {
public:
    explicit GuidePfxAction(GuideActionPfxConfig config) : config_(std::move(config)) {}
    void OnStart() override;
    void OnRelease() override;

private:
    GuideActionPfxConfig config_;
    ShownEffect effect_;
};

// A few words about a level.
struct GuideActionTipPfxConfig {
    std::string Msg, MsgParam = {};  // keys of texts; the second is put into the first
    float Y = 0;                     // hundredths of a world unit above the middle
    int Size = -1;                   // -1: as the effect has it
};

class GuideTipAction : public GuideAction {
public:
    explicit GuideTipAction(GuideActionTipPfxConfig config) : config_(std::move(config)) {}
    void OnStart() override;
    void OnRelease() override { effect_.Remove(); }

private:
    GuideActionTipPfxConfig config_;
    ShownEffect effect_;
};

class GuideTimerAction : public GuideAction {
public:
    explicit GuideTimerAction(float seconds) : left_(seconds) {}
    void OnUpdate() override;

private:
    float left_;
};

}  // namespace Logic::Guide::Actions
