/*
 * Builds jigsaw pieces from three images: a shape, the picture cut by it, and an edge. The cards
 * and the flying piece all reach ShowJigsawPiece through ShowPiece, and each subclass adds its own
 * labels and marks. The piece id picks shape and edge, while the picture needs the round as well.
 */
#include "ui/effects/actions/JigsawPfx.h"

#include <fmt/format.h>

#include "core/log/Log.h"
#include "core/resource/ResManager.h"
#include "engine/motion/Tween.h"
#include "engine/ui/PageMask.h"
#include "events/jigsaw/JigsawPuzzleDataMgr.h"
#include "events/jigsaw/JigsawPuzzleHandler.h"

namespace View::Effect::Pfx::Actions {
namespace {

using Data::JigsawPuzzle::JigsawPuzzleDataMgr;
using Handler::JigsawPuzzleHandler;

constexpr Resource::AtlasSprites LoadMaskSprite{"AtlasRemote/JigsawMask", true};
constexpr Resource::AtlasSprites LoadBgSprite{"AtlasRemote/JigsawBg", true};

}  // namespace

void ShowJigsawPiece(Engine::Image& mask, Engine::Image& picture, Engine::Image& edge, int round, int pieceId) {
    Engine::SpriteRef shape = LoadMaskSprite(fmt::format("JigsawBg{}", pieceId));
    mask.SetSprite(shape);
    // The visible shape and the cutting mask share one sprite, so the picture ends where the shape
    // does. A node without a ShapeMask is accepted.
    if (auto* cut = mask.GetNode().Get<Engine::ShapeMask>()) cut->SetSprite(shape);
    LoadMaskSprite(&edge, fmt::format("JigsawFg{}", pieceId));
    Resource::ResManager::LoadSpriteFromPool(JigsawPuzzleHandler::GetJigsawAtlasName(round), &picture,
                                             JigsawPuzzleDataMgr::GetJigsawPieceName(round, pieceId), true);
}

void FavoriteItemPfx::ShowPiece(int round, int pieceId) { ShowJigsawPiece(*mask_, *piece_, *counter_, round, pieceId); }

void FavoriteItemPfx::OnShow(PfxDataBase* data, PfxInfo&) {
    if (!data) return Log::D::Error("[FavoriteItemPfx] PfxData is null");
    if (auto* piece = dynamic_cast<JigsawPfxData*>(data)) {
        round_ = piece->Round;
        pieceId_ = piece->PieceId;
    }
    // Data of another type gets here too and repeats the piece stored last, or round 0, piece 0 if
    // there was none.
    ShowPiece(round_, pieceId_);
}

void JigsawItemPfx::OnShow(PfxDataBase* data, PfxInfo&) {
    auto* piece = dynamic_cast<JigsawItemPfxData*>(data);
    if (!piece) return;
    animation_->Play(piece->Anim);
    // Passes the piece on directly, so the base's stored round and id are not updated.
    ShowPiece(piece->Round, piece->PieceId);
    if (newImg_) LoadBgSprite(newImg_.Get(), "JigsawPuzzleNew");
}

void JigsawItemDuplicate::OnShow(PfxDataBase* data, PfxInfo& info) {
    // Cast here as well as in the base call, because the coin count is needed afterwards.
    auto* piece = dynamic_cast<JigsawItemPfxData*>(data);
    if (!piece) return;
    JigsawItemPfx::OnShow(data, info);
    num_->SetText(std::to_string(piece->CoinNum));
    LoadBgSprite(duplicateImg_.Get(), "JigsawPuzzleDuplicate");
    Resource::ResManager::LoadCommonUISprite(goldImg_.Get(), "MainPanelCoinFg");
}

void JigsawSingleCollectionPfx::Dress(const IntPfxData& piece, const PfxInfo&) {
    constexpr float Shine = 0.25f, Time = 0.3f;
    LoadMaskSprite(icon_.Get(), fmt::format("JigsawBg{}", piece.value));
    // Each flash starts again from a quarter of full alpha, since the last one ended at zero.
    icon_->SetAlpha(Shine);
    FadeTo(*icon_, 0, Time);
}

}  // namespace View::Effect::Pfx::Actions
