/*
 * Carries a round of the dream miner from its first reset until its icon goes. Enter prepares the
 * miner's data, Stop closes it when the time is over, and Leave hides the icon once RoundActivity
 * lets the round go.
 */
#include "events/activity/cases/DreamMinerActivity.h"

#include "core/message/Messager.h"
#include "events/album/DreamAlbumDataManager.h"
#include "events/miner/DreamMinerHandler.h"

namespace Logic::Activity::Case {

using Data::DreamAlbum::DreamAlbumDataManager;
using Data::DreamMiner::DreamMinerDataManager;
using Message::MessageCmd;
using Message::Messager;

bool DreamMinerActivity::Enter(OneActivityData& event, bool isFirst) {
    auto& miner = *DreamMinerDataManager::Instance();
    if (isFirst) miner.ResetOnStart(DreamAlbumDataManager::Instance()->IsUnlock());
    int theme = Theme(event);
    // A round without a theme is refused here, before ThemeId could be overwritten with 0.
    if (theme == 0) return false;
    miner.ThemeId() = theme;
    RemindOfStart(event, miner.HasOperateDreamMinerEnterDlg());
    return true;
}

void DreamMinerActivity::Stop() {
    DreamMinerDataManager::Instance()->Leave();
    Messager::Dispatch(MessageCmd::DreamMinerFinish);
}

void DreamMinerActivity::Leave() { Messager::Dispatch(MessageCmd::ShowDreamMinerIcon, false); }

}  // namespace Logic::Activity::Case
