#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Trail.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/SkeletonPlayer.h"
#include "engine/ui/Image.h"
#include "ui/effects/PfxBase.h"
#include "ui/framework/label/LangText.h"

// Effects on and above the board that take their looks from the request.
namespace View::Effect::Pfx::Actions {

using Base::PfxDataBase;
using Base::PfxInfo;
using Engine::Handle;

// A brush paints from one side to the other (GameStartBrushPfxData).
class BrushAppearPfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("paint", paint_);
        v("animation", animation_);
        v("trail", trail_);
    }

private:
    Handle<Engine::SpriteRenderer> paint_;
    Handle<Engine::ClipPlayer> animation_;
    Handle<Engine::Trail> trail_;
};

// A spinning hole swallows a bubble: its view, which the caller takes back, or a sprite
// (BlackHolePfxData).
class BlackHolePfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("element", element_);
        v("root", root_);
        v("sprite", sprite_);
    }

private:
    Handle<Engine::Node> element_, root_;
    Handle<Engine::SpriteRenderer> sprite_;
};

// A ghost goes in one of three ways.
class GhostFlyPfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("kelvor", kelvor_);
    }

private:
    Handle<Engine::SkeletonPlayer> kelvor_;
};

// A move left over at the end of a won level becomes this bubble (a sprite, in
// MsgPfxData) and counts down the moves shown.
class OverRararaPfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("img", img_);
    }

private:
    Handle<Engine::SpriteRenderer> img_;
};

// The card that presents a new element (NewElementPfxData).
class NewElementPfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("elementIcon", elementIcon_);
        v("elementName", elementName_);
        v("hintText", hintText_);
        v("picSize", picSize_);
    }

private:
    Handle<Engine::Image> elementIcon_;
    Handle<UI::Extension::LangText> elementName_, hintText_;
    float picSize_ = 125;  // 125: as large as its sprite
};

// The piece of an event that was found on the board (PuzzlePfxData).
class PuzzlePfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("animation", animation_);
        v("icon", icon_);
    }

private:
    Handle<Engine::ClipPlayer> animation_;
    Handle<Engine::Image> icon_;
};

// A letter that the word has not (IntPfxData).
class GetWrongWordPfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("animation", animation_);
        v("icon", icon_);
    }

private:
    Handle<Engine::ClipPlayer> animation_;
    Handle<Engine::SpriteRenderer> icon_;
};

// The magic hat of a level from 1 to 5 (IntPfxData).
class MagicGiftPfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("hat", hat_);
    }

private:
    Handle<Engine::SkeletonPlayer> hat_;
};

class GameFireworksPfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("firework", firework_);
    }

private:
    Handle<Engine::Node> firework_;
};

class RibbonPfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("content", content_);
        v("rotate", rotate_);
    }

private:
    Handle<Engine::Node> content_, rotate_;
};

}  // namespace View::Effect::Pfx::Actions
