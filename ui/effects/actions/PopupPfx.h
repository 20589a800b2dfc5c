#pragma once

#include <vector>

#include "engine/draw/ParticleSystem.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Image.h"
#include "ui/effects/PfxBase.h"
#include "ui/effects/PropsReward.h"
#include "ui/framework/label/LangText.h"

// Small pop-ups that tell the player a number.
namespace View::Effect::Pfx::Actions {

using Base::PfxDataBase;
using Base::PfxInfo;
using Engine::Handle;
using UI::Extension::LangText;

// Points (IntPfxData).
class GetScorePfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("text", text_);
    }

private:
    Handle<Engine::Label> text_;
};

// "+5" in the colours of ScorePfxData.
class MinerGetScorePfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("text", text_);
    }

private:
    Handle<Engine::Label> text_;
};

// A star that was won flies to its place on the score bar and lights it (GetStarPfxData).
class GetStarPfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;
    void OnBreak(PfxDataBase* data, PfxInfo& info) override;
    void OnHide(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("pfx", pfx_);
        v("star", star_);
    }

private:
    Handle<Engine::Node> pfx_, star_;  // what flies, and the star in it
    Engine::Tween tween_;
};

// What the level asks for (GoalPfxData).
class GoalPfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("difficulty", difficulty_);
        v("text", text_);
    }

private:
    Handle<Engine::Image> difficulty_;
    Handle<LangText> text_;
};

// Few moves are left: how many is in IntPfxData.
class LastMoveWarning : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("text", text_);
    }

private:
    Handle<LangText> text_;
};

// Extra moves (GameAddMovePfxData).
class GameAddMovePfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("animation", animation_);
        v("numText", numText_);
        v("max", max_);
        v("particles", particles_);
        v("trail", trail_);
        v("welcome", welcome_);
    }

private:
    Handle<Engine::ClipPlayer> animation_;
    Handle<LangText> numText_, welcome_;
    Handle<Engine::Node> max_, trail_;
    std::vector<Handle<Engine::Node>> particles_;
};

// An item and how many (SimpleRewardPfxData).
class GetPropsPfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("animation", animation_);
        v("props", props_);
    }

private:
    Handle<Engine::ClipPlayer> animation_;
    Handle<UI::Other::PropsReward> props_;
};

// Any picture and a number (SimpleGetAwardPfxData).
class SimpleGetAwardPfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("icon", icon_);
        v("text", text_);
        v("animation", animation_);
    }

private:
    Handle<Engine::Image> icon_;
    Handle<LangText> text_;
    Handle<Engine::ClipPlayer> animation_;
};

}  // namespace View::Effect::Pfx::Actions
