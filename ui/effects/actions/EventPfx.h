#pragma once

#include <vector>

#include "engine/ui/Canvas.h"
#include "engine/ui/MeshEffect.h"
#include "ui/effects/actions/PfxParts.h"
#include "ui/framework/BaseUI.h"
#include "ui/framework/label/LangTextPro.h"

// Effects of the screens of events: what was won there, and how it gets to its place.
namespace View::Effect::Pfx::Actions {

using UI::CommonReward::ChestKelvorType;

// What a level brought for an event.
class ActivityFlyIconPfx : public PfxFor<EventPiecePfxData, WithIcon> {
    void Dress(const EventPiecePfxData& piece, const PfxInfo& info) override;
};

// An item, or a treasure of the mine.
class ChangeIconFlyPfx : public PfxFor<ChangeIconPfxData, WithIcon> {
    void Dress(const ChangeIconPfxData& prize, const PfxInfo& info) override;
};

// The medal of a place in the race.
class UnicornMedalFlyPfx : public PfxFor<IntPfxData, WithIcon> {
    void Dress(const IntPfxData& place, const PfxInfo& info) override;
};

// Congratulates as soon as it is made.
class UnicornCongrats : public PfxBase {
public:
    void OnShow(PfxDataBase*, PfxInfo&) override {}

    template <class V>
    void Fields(V& v) {
        v("bg", bg_);
        v("fg", fg_);
    }

protected:
    void OnCreate() override;

private:
    Handle<UI::Extension::LangTextPro> bg_, fg_;
};

// The player's row climbs the list of the weekly contest.
class WeeklyContestItemFlyPfx : public PfxFor<WeeklyContestItemFlyPfxData> {
public:
    template <class V>
    void Fields(V& v) {
        v("simpleNameText", simpleNameText_);
        v("nameText", nameText_);
        v("avatar", avatar_);
        v("rankText", rankText_);
        v("scoreText", scoreText_);
        v("itemBg", itemBg_);
        v("scoreTextOutline", scoreTextOutline_);
        v("row", row_);
        v("goldCupBg", goldCupBg_);
    }

private:
    void Dress(const WeeklyContestItemFlyPfxData& climb, const PfxInfo& info) override;
    void FlyItem(const WeeklyContestItemFlyPfxData& climb);

    Handle<Engine::Label> simpleNameText_, nameText_, rankText_, scoreText_;
    Handle<Engine::Image> avatar_, itemBg_, goldCupBg_;
    Handle<Engine::Outline> scoreTextOutline_;
    Handle<Node> row_;
};

// What a chest of the mine holds (MinerChestPfxData). A treasure is in the template.
class MinerChestPfx : public WithIcon {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        WithIcon::Fields(v);
        v("count", count_);
        v("res", res_);
    }

private:
    Handle<Engine::Label> count_;
    Handle<UI::Core::BaseUIRes> res_;
};

// A shut chest of a look, a ChestKelvorType.
class ChangeChestPfx : public PfxFor<IntPfxData> {
public:
    void OpenChestByType(ChestKelvorType type);  // of a seasonal look it keeps what it shows
    void CloseAllChest() { giftChest_->SetActive(false); }

    template <class V>
    void Fields(V& v) {
        v("giftChest", giftChest_);
        v("chestKelvor", chestKelvor_);
    }

private:
    void Dress(const IntPfxData& look, const PfxInfo& info) override;

    Handle<Node> giftChest_;
    Handle<Engine::UiSkeletonPlayer> chestKelvor_;
};

// Plays its clip while there is a pet to feed.
class ChangePetPfx : public WithClip {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;
};

// A letter flies to its word (IntPfxData).
class GetWordPfx : public WithIcon {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        WithIcon::Fields(v);
        v("main", main_);
        v("trail", trail_);
    }

private:
    Handle<Node> main_, trail_;
};

// The found word.
class WordGameWinPfx : public PfxFor<WordGameWinPfxData> {
public:
    template <class V>
    void Fields(V& v) {
        v("words", words_);
    }

private:
    void Dress(const WordGameWinPfxData& word, const PfxInfo& info) override;

    std::vector<Handle<Engine::Image>> words_;
};

// A finger that fades in over the album.
class AlbumFingerPress : public PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("hand", hand_);
        v("canvasGroup", canvasGroup_);
    }

private:
    std::vector<Handle<Node>> hand_;
    Handle<Engine::CanvasGroup> canvasGroup_;
};

}  // namespace View::Effect::Pfx::Actions
