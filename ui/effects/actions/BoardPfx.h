#pragma once

#include "engine/draw/Trail.h"
#include "ui/effects/actions/PfxParts.h"

// Effects on and above the board that take their looks from the request.
namespace View::Effect::Pfx::Actions {

// A brush paints from one side to the other.
class BrushAppearPfx : public PfxFor<GameStartBrushPfxData, WithSprite> {
public:
    template <class V>
    void Fields(V& v) {
        WithSprite::Fields(v);
        v("trail", trail_);
    }

private:
    void Dress(const GameStartBrushPfxData& brush, const PfxInfo& info) override;

    Handle<Engine::Trail> trail_;
};

// A spinning hole swallows a bubble: its view, which the caller takes back, or a sprite.
class BlackHolePfx : public PfxFor<BlackHolePfxData> {
public:
    template <class V>
    void Fields(V& v) {
        v("element", element_);
        v("root", root_);
        v("sprite", sprite_);
    }

private:
    void Dress(const BlackHolePfxData& prey, const PfxInfo& info) override;

    Handle<Node> element_, root_;
    Handle<Engine::SpriteRenderer> sprite_;
};

// A ghost goes in one of three ways.
class GhostFlyPfx : public WithPuppet {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;
};

// A move left over at the end of a won level becomes a bubble, whose sprite is the
// message, and counts down the moves shown.
class OverRararaPfx : public PfxFor<MsgPfxData, WithSprite> {
    void Dress(const MsgPfxData& bubble, const PfxInfo& info) override;
};

// The card that presents a new element and says what it does. It stands until it has been
// read, long after play has begun; a touch sends it away, but not before it has come.
class NewElementPfx : public PfxFor<NewElementPfxData> {
public:
    static bool IsShown();   // also while it leaves, and for a moment after that
    static void SendAway();  // if it has come

    template <class V>
    void Fields(V& v) {
        v("elementIcon", elementIcon_);
        v("elementName", elementName_);
        v("elementInfo", elementInfo_);
        v("hintText", hintText_);
        v("picSize", picSize_);
    }

private:
    void Dress(const NewElementPfxData& element, const PfxInfo& info) override;

    Handle<Engine::Image> elementIcon_;
    Handle<LangText> elementName_, elementInfo_, hintText_;
    float picSize_ = 125;  // 125: as large as its sprite
};

// The piece of an event that was found on the board (PuzzlePfxData).
class PuzzlePfx : public WithIcon {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;
};

// A letter that the word has not (IntPfxData).
class GetWrongWordPfx : public WithSprite {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;
};

// The magic hat of a level from 1 to 5.
class MagicGiftPfx : public PfxFor<IntPfxData, WithPuppet> {
    void Dress(const IntPfxData& level, const PfxInfo& info) override;
};

class GameFireworksPfx : public PfxFor<FireworksPfxData> {
public:
    template <class V>
    void Fields(V& v) {
        v("firework", firework_);
    }

private:
    void Dress(const FireworksPfxData& look, const PfxInfo& info) override;

    Handle<Node> firework_;
};

class RibbonPfx : public PfxFor<RibbonPfxData> {
public:
    template <class V>
    void Fields(V& v) {
        v("content", content_);
        v("rotate", rotate_);
    }

private:
    void Dress(const RibbonPfxData& look, const PfxInfo& info) override;

    Handle<Node> content_, rotate_;
};

}  // namespace View::Effect::Pfx::Actions
