#pragma once

#include "core/store/StoreRoot.h"
#include "core/utils/Singleton.h"

namespace Data::DreamAlbum {

// The album of cards. It opens with a won level, and its groups as the player goes on.
class DreamAlbumDataManager : public Utils::Singleton<DreamAlbumDataManager> {
public:
    Unlock::UnlockState& DreamAlbumUnlock() { return Saved().DreamAlbumUnlock; }
    void UpdateForGameWin(int nextLevelId);
    void UpdateForCrossDay();

private:
    static Store::DreamAlbumData& Saved() { return Store::StoreRoot::Inst->DreamAlbum; }
};

}  // namespace Data::DreamAlbum
