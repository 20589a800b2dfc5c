/*
 * Keeps the progress of the jigsaw: the picture of the round, the number of pieces in it and the
 * order in which its places fill. ResetOnStart begins a round, ChoosePicture settles the picture
 * and Join lets the player take part. Progress lives in the store's record, but JigsawPuzzleId is
 * in memory only, so after a restart ChoosePicture has to run before the picture is looked up.
 */
#include "events/jigsaw/JigsawPuzzleDataMgr.h"

#include <numeric>
#include <utility>

#include "core/config/EventTables.h"
#include "core/config/ItemIds.h"
#include "core/log/Log.h"
#include "core/resource/ResManager.h"
#include "core/store/StoreManager.h"
#include "engine/base/Random.h"
#include "events/activity/ActivityDataManager.h"

namespace Data::JigsawPuzzle {

using Config::ConfJigsawIcon;
using Config::ConfJigsawRound;
using Log::D;

void JigsawPuzzleDataMgr::ResetOnStart(bool isUnlockForAlbum) {
    auto& saved = Saved();
    // Picture 0 means not chosen yet, which lets ChoosePicture take a new theme.
    saved.TruePuzzleCount = saved.MainWinCount = saved.TotalPuzzleCount = saved.CollectedPieces = saved.Picture = 0;
    saved.IsGetReward = saved.IsOpening = saved.IsOperateOnEnter = false;
    saved.IsUnlockForAlbum = isUnlockForAlbum;
    ++saved.EventCount;
    ResetOrderList();
}

bool JigsawPuzzleDataMgr::Join() {
    using namespace Activity;
    if (!ActivityDataManager::Instance()->IsState(ActivityType::JigsawPuzzle, ActivityState::Opening)) return false;
    // Only the step from outside to inside clears the wins; joining again while taking part keeps
    // them.
    if (!std::exchange(Saved().IsOpening, true)) Saved().MainWinCount = 0;
    return true;
}

void JigsawPuzzleDataMgr::AnswerEnterDlg(bool isUnlockForAlbum) {
    Saved().IsOperateOnEnter = true;
    Saved().IsUnlockForAlbum = isUnlockForAlbum;
}

void JigsawPuzzleDataMgr::ChoosePicture(int theme) {
    auto isMissing = [](int id) {
        const auto* picture = ConfJigsawRound::Get(id);
        return !picture || !Resource::ResManager::ExistAsset(picture->Atlas, true);
    };
    constexpr int AlwaysPresent = 1;  // it comes with the game
    int& begun = Saved().Picture;
    if (begun == 0) begun = isMissing(theme) ? AlwaysPresent : theme;
    // A picture that is missing now is replaced on the screen only. The saved choice stays, and is
    // shown again once its atlas is there.
    JigsawPuzzleId = isMissing(begun) ? AlwaysPresent : begun;
}

void JigsawPuzzleDataMgr::AddCollectedPieces(int pieces) {
    // Adds to the clamped count, so a bad save is mended here: a saved -4 with 3 more becomes 3.
    Saved().CollectedPieces = CollectedPieces() + pieces;
    if (auto* store = Store::StoreManager::Instance(); store && pieces > 0) store->SaveSoon();
}

Config::ConfigIdCount JigsawPuzzleDataMgr::HalfwayReward() const {
    if (Saved().IsUnlockForAlbum) return {Config::Items::CardPack, 1};
    const auto* common = Config::ConfJigsawCommon::Get(0);
    return common ? common->Reward : Config::ConfigIdCount();
}

int JigsawPuzzleDataMgr::WholePictureReward() const {
    constexpr int WithoutAlbum = 10008;
    const auto* album = Config::ConfDreamAlbumCommon::Get(0);
    return Saved().IsUnlockForAlbum && album ? album->GoldItemGroupId : WithoutAlbum;
}

void JigsawPuzzleDataMgr::ResetOrderList() {
    std::vector<int>& order = Saved().OrderList;
    order.resize(PieceCount);
    std::iota(order.begin(), order.end(), 1);
    // Swaps only move the numbers 1 to 25 about, so each place stays in the list exactly once.
    for (int& place : order) std::swap(place, order[static_cast<std::size_t>(Engine::RandomInt(0, PieceCount))]);
}

const std::vector<int>& JigsawPuzzleDataMgr::GetOrderList() {
    std::vector<int>& order = Saved().OrderList;
    bool isWhole = order.size() == PieceCount &&
                   std::ranges::all_of(order, [](int place) { return place >= 1 && place <= PieceCount; });
    if (isWhole) return order;
    if (const auto* picture = ConfJigsawRound::Get(JigsawPuzzleId)) {
        // The row's order is copied into the save, so later calls return the same one.
        order = picture->OrderList;
    } else {
        order.clear();
        D::Error("[ConfJigsawRound] config is null,round is {0}", JigsawPuzzleId);
    }
    return order;
}

std::string JigsawPuzzleDataMgr::GetJigsawPieceName(int round, int pieceId) {
    const auto* picture = ConfJigsawRound::Get(round);
    if (!picture) {
        D::Error("[ConfJigsawRound] Conf is null, id is {0}", round);
        return {};
    }
    // Pieces count from 1: with a StartIndex of 26, piece 1 is icon 26 and piece 25 is icon 50.
    int icon = picture->StartIndex - 1 + pieceId;
    if (icon > picture->EndIndex) {
        D::Error("[ConfJigsawRound] Piece index is out of range, id is {0}", icon);
        return {};
    }
    if (const auto* piece = ConfJigsawIcon::Get(icon)) return piece->PieceIcon;
    D::Error("[ConfJigsawIcon] Conf is null, id is {0}", icon);
    return {};
}

}  // namespace Data::JigsawPuzzle
