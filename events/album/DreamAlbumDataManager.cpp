#include "events/album/DreamAlbumDataManager.h"

#include "core/config/EventTables.h"
#include "core/message/Messager.h"
#include "core/random/RandomSystem.h"

namespace Data::DreamAlbum {

using Message::MessageCmd;
using Message::Messager;
using Unlock::UnlockState;

void DreamAlbumDataManager::UpdateForGameWin(int nextLevelId) {
    Store::DreamAlbumData& saved = Saved();
    const auto* common = Config::ConfDreamAlbumCommon::Get(0);
    if (saved.DreamAlbumUnlock == UnlockState::Lock) {
        if (!common || nextLevelId <= common->UnlockLevel) return;
        saved.DreamAlbumUnlock = UnlockState::CanGuide;
        saved.StartLevel = nextLevelId;
        saved.RandomSeed = NewRandom::RandomSystem().ResetSeed();
    }
    if (!saved.DreamAlbumGroupDict) saved.DreamAlbumGroupDict.emplace();
    for (const auto& [id, group] : Config::ConfDreamAlbumGroupUnlock::Data) {
        DreamAlbumGroupState& state = (*saved.DreamAlbumGroupDict)[id];
        bool isReached = group.UnlockLv <= nextLevelId - saved.StartLevel;
        if (state == DreamAlbumGroupState::Lock && isReached) state = DreamAlbumGroupState::Unlock;
    }
}

void DreamAlbumDataManager::UpdateForCrossDay() {
    Saved().TakeCardCountForFree = 0;
    Messager::Dispatch(MessageCmd::OnRefreshAlbumAndPhotoProgress);
    Messager::Dispatch(MessageCmd::RefreshAlbumRedPoint);
}

}  // namespace Data::DreamAlbum
