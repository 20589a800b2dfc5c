#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "core/config/ConfigIdCount.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/JigsawPuzzleData.h"
#include "core/utils/Singleton.h"

namespace Data::JigsawPuzzle {

// The jigsaw: every fifth won level brings a piece of a picture. Pieces wait in the bag,
// as item 21, until its page opens and puts them in their places.
class JigsawPuzzleDataMgr : public Utils::Singleton<JigsawPuzzleDataMgr> {
public:
    static constexpr int PieceCount = 25;

    int JigsawPuzzleId = 0;  // the picture that is shown
    int NewPiecesNum = 0;    // won, and not yet flown to the map's icon

    // --- the event
    void ResetOnStart(bool isUnlockForAlbum);             // a new one begins
    void ChoosePicture(int theme);                        // it stays the same to the end of the round
    bool IsOpening() const { return Saved().IsOpening; }  // the player takes part
    bool Join();                                          // ... from now on; false when no round runs
    void Leave() { Saved().IsOpening = false; }
    bool HasOperateJigsawEnterDlg() const { return Saved().IsOperateOnEnter; }  // the start dialog was answered
    bool CanShowJigsawIcon() const { return Saved().IsOperateOnEnter; }
    void AnswerEnterDlg(bool isUnlockForAlbum);  // if so its rewards have album cards
    int EventCount() const { return Saved().EventCount; }

    // --- wins
    int MainWinCount() const { return Saved().MainWinCount; }  // since the player takes part
    void UpdateForMainGameWin() { ++Saved().MainWinCount; }
    void AddTotalPuzzleCount(int pieces) { Saved().TotalPuzzleCount += pieces; }
    int TotalPuzzleCount() const { return Saved().TotalPuzzleCount; }

    // --- the picture
    int CollectedPieces() const { return std::clamp(Saved().CollectedPieces, 0, PieceCount); }  // whatever a damaged save says
    void AddCollectedPieces(int pieces);
    bool IsCollectFinish() const { return IsCanCollectFinish(0); }
    bool IsCanCollectFinish(int pieces) const { return pieces + CollectedPieces() >= PieceCount; }  // with so many more
    Config::ConfigIdCount HalfwayReward() const;
    int WholePictureReward() const;                      // an item group
    bool& IsGetReward() { return Saved().IsGetReward; }  // for the finished picture
    const std::vector<int>& GetOrderList();              // the places 1 to 25 as they are filled; empty when its row is missing
    static std::string GetJigsawPieceName(int round, int pieceId);  // a sprite. Empty, after a log line, for what is not there

private:
    static Store::JigsawPuzzleData& Saved() { return Store::StoreRoot::Inst->JigsawPuzzle; }
    void ResetOrderList();
};

}  // namespace Data::JigsawPuzzle
