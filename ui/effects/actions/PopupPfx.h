#pragma once

#include <vector>

#include "ui/effects/PropsReward.h"
#include "ui/effects/actions/PfxParts.h"

// Small pop-ups that tell the player a number.
namespace View::Effect::Pfx::Actions {

// Points.
class GetScorePfx : public PfxFor<IntPfxData, WithNumber> {
    void Dress(const IntPfxData& score, const PfxInfo& info) override;
};

// "+5" in colours of its own.
class MinerGetScorePfx : public PfxFor<ScorePfxData, WithNumber> {
    void Dress(const ScorePfxData& score, const PfxInfo& info) override;
};

// A star that was won flies to its place on the score bar and lights it.
class GetStarPfx : public PfxFor<GetStarPfxData> {
public:
    void OnBreak(PfxDataBase* data, PfxInfo& info) override;
    void OnHide(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("pfx", pfx_);
        v("star", star_);
    }

private:
    void Dress(const GetStarPfxData& goal, const PfxInfo& info) override;

    Handle<Node> pfx_, star_;  // what flies, and the star in it
    Engine::Tween tween_;
};

// What the level asks for.
class GoalPfx : public PfxFor<GoalPfxData, WithIconAndWords> {
public:
    // Names of the sprites that mark a level as hard.
    static const char* GetSkeletonIcon(Data::Level::LevelMode diff) { return LookOf(diff).skull; }
    static const char* GetDifficultyBg(Data::Level::LevelMode diff) { return LookOf(diff).background; }

    template <class V>
    void Fields(V& v) {
        WithIconAndWords::Fields(v);
        v("goal", goal_);
    }

private:
    struct Look {
        Engine::Color text;
        const char *bar, *skull, *background;
    };
    static Look LookOf(Data::Level::LevelMode diff);
    void Dress(const GoalPfxData& goal, const PfxInfo& info) override;

    Handle<Engine::Image> goal_;
};

// Few moves are left: how many is in IntPfxData. It stands in the middle, or below a board that reaches so far down. Who
// has won with them is not warned any more.
class LastMoveWarning : public WithWords {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;
    void OnUpdate() override;
};

// Extra moves.
class GameAddMovePfx : public PfxFor<GameAddMovePfxData, WithClip> {
public:
    template <class V>
    void Fields(V& v) {
        WithClip::Fields(v);
        v("numText", numText_);
        v("max", max_);
        v("maxText", maxText_);
        v("particles", particles_);
        v("trail", trail_);
        v("welcome", welcome_);
    }

private:
    void Dress(const GameAddMovePfxData& moves, const PfxInfo& info) override;

    Handle<LangText> numText_, maxText_, welcome_;
    Handle<Node> max_, trail_;
    std::vector<Handle<Node>> particles_;
};

// An item and how many.
class GetPropsPfx : public PfxFor<SimpleRewardPfxData, WithClip> {
public:
    template <class V>
    void Fields(V& v) {
        WithClip::Fields(v);
        v("props", props_);
    }

private:
    void Dress(const SimpleRewardPfxData& reward, const PfxInfo& info) override;

    Handle<UI::Other::PropsReward> props_;
};

// Any picture and a number.
class SimpleGetAwardPfx : public PfxFor<SimpleGetAwardPfxData, WithIconAndWords> {
    void Dress(const SimpleGetAwardPfxData& award, const PfxInfo& info) override;
};

}  // namespace View::Effect::Pfx::Actions
