#pragma once

#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Image.h"
#include "ui/effects/PfxBase.h"
#include "ui/framework/label/LangText.h"

// Pieces of the jigsaw's pictures. Their sprites come with the event.
namespace View::Effect::Pfx::Actions {

using Base::PfxDataBase;
using Base::PfxInfo;
using Engine::Handle;

// A piece flies to its picture (JigsawPfxData).
class FavoriteItemPfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("mask", mask_);
        v("piece", piece_);
        v("counter", counter_);
    }

protected:
    void Dress(int round, int pieceId);

private:
    Handle<Engine::Image> mask_, piece_, counter_;  // the shape, the picture in it, its edge
};

// A card with a piece (JigsawItemPfxData): a new one, marked as such ...
class JigsawItemPfx : public FavoriteItemPfx {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        FavoriteItemPfx::Fields(v);
        v("animation", animation_);
        v("newImg", newImg_);
    }

protected:
    Handle<Engine::ClipPlayer> animation_;

private:
    Handle<Engine::Image> newImg_;  // may be missing
};

// ... or one that the player has already, and the coins for it.
class JigsawItemDuplicate : public JigsawItemPfx {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        JigsawItemPfx::Fields(v);
        v("num", num_);
        v("duplicateImg", duplicateImg_);
        v("goldImg", goldImg_);
    }

private:
    Handle<UI::Extension::LangText> num_;
    Handle<Engine::Image> duplicateImg_, goldImg_;
};

// The place of a piece lights up (IntPfxData).
class JigsawSingleCollectionPfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("mask", mask_);
    }

private:
    Handle<Engine::Image> mask_;
};

}  // namespace View::Effect::Pfx::Actions
