#pragma once

#include <vector>

#include "engine/motion/ClipPlayer.h"
#include "engine/motion/SkeletonPlayer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/MeshEffect.h"
#include "ui/effects/PfxBase.h"
#include "ui/effects/actions/TrailPfx.h"
#include "ui/framework/BaseUI.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/label/LangTextPro.h"

// Effects of the screens of events: what was won there, and how it gets to its place.
namespace View::Effect::Pfx::Actions {

// What a level brought for an event (IntPfxData: 1 flag of the race, 2 fuel of the mine,
// 3 water of the flower, 4 elf of the magic gift).
class ActivityFlyIconPfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("image", image_);
    }

private:
    Handle<Engine::Image> image_;
};

// An item, or a treasure of the mine (ChangeIconPfxData).
class ChangeIconFlyPfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("icon", icon_);
    }

private:
    Handle<Engine::Image> icon_;
};

// The medal of a place in the race (IntPfxData).
class UnicornMedalFlyPfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("icon", icon_);
    }

private:
    Handle<Engine::Image> icon_;
};

// Congratulates as soon as it is made.
class UnicornCongrats : public Base::PfxBase {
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

// The player's row climbs the list of the weekly contest (WeeklyContestItemFlyPfxData).
class WeeklyContestItemFlyPfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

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
    void FlyItem(const PfxData::WeeklyContestItemFlyPfxData& climb);

    Handle<Engine::Label> simpleNameText_, nameText_, rankText_, scoreText_;
    Handle<Engine::Image> avatar_, itemBg_, goldCupBg_;
    Handle<Engine::Outline> scoreTextOutline_;
    Handle<Engine::Node> row_;
};

// What a chest of the mine holds (MinerChestPfxData). A treasure is in the template.
class MinerChestPfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("icon", icon_);
        v("count", count_);
        v("res", res_);
    }

private:
    Handle<Engine::Image> icon_;
    Handle<Engine::Label> count_;
    Handle<UI::Core::BaseUIRes> res_;
};

// A shut chest of a look (IntPfxData, a ChestKelvorType).
class ChangeChestPfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("chestKelvor", chestKelvor_);
    }

private:
    Handle<Engine::UiSkeletonPlayer> chestKelvor_;
};

// A letter flies to its word (IntPfxData).
class GetWordPfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("icon", icon_);
        v("main", main_);
        v("trail", trail_);
        v("animation", animation_);
    }

private:
    Handle<Engine::Image> icon_;
    Handle<Engine::Node> main_, trail_;
    Handle<Engine::ClipPlayer> animation_;
};

// The found word (WordGameWinPfxData).
class WordGameWinPfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("words", words_);
    }

private:
    std::vector<Handle<Engine::Image>> words_;
};

// A finger that fades in over the album.
class AlbumFingerPress : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("canvasGroup", canvasGroup_);
    }

private:
    Handle<Engine::CanvasGroup> canvasGroup_;
};

}  // namespace View::Effect::Pfx::Actions
