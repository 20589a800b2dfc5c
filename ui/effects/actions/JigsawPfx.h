#pragma once

#include "ui/effects/actions/PfxParts.h"

// Pieces of the jigsaw's pictures. Their sprites come with the event.
namespace View::Effect::Pfx::Actions {

// A part of the picture, cut into the shape of its piece, with an edge.
void ShowJigsawPiece(Engine::Image& mask, Engine::Image& picture, Engine::Image& edge, int round, int pieceId);

// A piece flies to its picture (JigsawPfxData).
class FavoriteItemPfx : public PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("mask", mask_);
        v("piece", piece_);
        v("counter", counter_);
    }

protected:
    void ShowPiece(int round, int pieceId);

private:
    Handle<Engine::Image> mask_, piece_, counter_;  // the shape, the picture in it, its edge
    int round_ = 0, pieceId_ = 0;                   // shown again for data that names none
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
    Handle<LangText> num_;
    Handle<Engine::Image> duplicateImg_, goldImg_;
};

// The place of a piece lights up.
class JigsawSingleCollectionPfx : public PfxFor<IntPfxData, WithIcon> {
    void Dress(const IntPfxData& piece, const PfxInfo& info) override;
};

}  // namespace View::Effect::Pfx::Actions
