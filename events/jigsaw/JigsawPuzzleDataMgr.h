#pragma once

#include "core/store/StoreRoot.h"
#include "core/utils/Singleton.h"

namespace Data::JigsawPuzzle {

// Won levels bring the pieces of a picture.
class JigsawPuzzleDataMgr : public Utils::Singleton<JigsawPuzzleDataMgr> {
public:
    int JigsawPuzzleId = 0;                        // the picture
    int NewPiecesNum = 0, DuplicatePiecesNum = 0;  // won, and not yet flown to the map's icon
    bool IsEnterGame = false;                      // the home screens came up straight from the start

    bool IsOpening() const { return Saved().IsOpening; }
    int CollectedPieces() const { return Saved().CollectedPieces; }
    int MainWinCount() const { return Saved().MainWinCount; }  // since the event was opened for the player
    bool IsCanCollectFinish(int pieces) const { return pieces + CollectedPieces() > 24; }  // with so many more
    void UpdateForMainGameWin() { ++Saved().MainWinCount; }
    void AddTotalPuzzleCount(int pieces) { Saved().TotalPuzzleCount += pieces; }
    bool IsUnlockForAlbum() const { return Saved().IsUnlockForAlbum; }  // its reward has album cards
    void SetIsGetReward(bool value) { Saved().IsGetReward = value; }

private:
    static Store::JigsawPuzzleData& Saved() { return Store::StoreRoot::Inst->JigsawPuzzle; }
};

}  // namespace Data::JigsawPuzzle
