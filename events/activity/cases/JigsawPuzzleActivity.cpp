/*
 * Runs a round of the jigsaw event on its data manager. Enter resets the puzzle for a new round
 * and picks the picture, Stop leaves the data, and Leave clears the puzzle and takes the icon
 * away.
 */
#include "events/activity/cases/JigsawPuzzleActivity.h"

#include "core/message/Messager.h"
#include "events/album/DreamAlbumDataManager.h"
#include "events/jigsaw/JigsawPuzzleDataMgr.h"
#include "events/jigsaw/JigsawPuzzleHandler.h"

namespace Logic::Activity::Case {

using Data::DreamAlbum::DreamAlbumDataManager;
using Data::JigsawPuzzle::JigsawPuzzleDataMgr;
using Message::MessageCmd;
using Message::Messager;

bool JigsawPuzzleActivity::Enter(OneActivityData& event, bool isFirst) {
    auto& jigsaw = *JigsawPuzzleDataMgr::Instance();
    if (isFirst) jigsaw.ResetOnStart(DreamAlbumDataManager::Instance()->IsUnlock());
    int theme = Theme(event);
    // Theme returns 0 when the round is gone from the calendar; no picture is chosen then and the
    // entry fails.
    if (theme == 0) return false;
    jigsaw.ChoosePicture(theme);
    RemindOfStart(event, jigsaw.HasOperateJigsawEnterDlg());
    return true;
}

void JigsawPuzzleActivity::Stop() { JigsawPuzzleDataMgr::Instance()->Leave(); }

void JigsawPuzzleActivity::Leave() {
    Handler::JigsawPuzzleHandler::ClearJigsawData();
    Messager::Dispatch(MessageCmd::InitJigsawIcon, false);
}

}  // namespace Logic::Activity::Case
