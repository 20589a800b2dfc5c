#include "events/activity/cases/JigsawPuzzleActivity.h"

#include "core/config/EventTables.h"
#include "core/message/Messager.h"
#include "core/resource/ResManager.h"
#include "events/album/DreamAlbumDataManager.h"
#include "events/jigsaw/JigsawPuzzleDataMgr.h"
#include "events/jigsaw/JigsawPuzzleHandler.h"

namespace Logic::Activity::Case {

using Data::DreamAlbum::DreamAlbumDataManager;
using Data::JigsawPuzzle::JigsawPuzzleDataMgr;
using Guide::GuideManager;
using Message::MessageCmd;
using Message::Messager;

JigsawPuzzleActivity::JigsawPuzzleActivity()
    : RoundActivity(ActivityType::JigsawPuzzle, &GuideManager::CheckJigsawPuzzleActivity) {}

bool JigsawPuzzleActivity::Enter(OneActivityData& event, bool isFirst) {
    constexpr int AlwaysPresent = 1;  // the picture that comes with the game
    auto& jigsaw = *JigsawPuzzleDataMgr::Instance();
    if (isFirst) jigsaw.ResetOnStart(DreamAlbumDataManager::Instance()->IsUnlock());
    int theme = Theme(event);
    if (theme == 0) return false;
    const auto* picture = Config::ConfJigsawRound::Get(theme);
    jigsaw.JigsawPuzzleId = picture && !Resource::ResManager::ExistAsset(picture->Atlas, true) ? AlwaysPresent : theme;
    RemindOfStart(event, jigsaw.HasOperateJigsawEnterDlg());
    return true;
}

void JigsawPuzzleActivity::Stop() { JigsawPuzzleDataMgr::Instance()->IsOpening() = false; }

void JigsawPuzzleActivity::Leave() {
    Handler::JigsawPuzzleHandler::ClearJigsawData();
    Messager::Dispatch(MessageCmd::InitJigsawIcon, false);
}

}  // namespace Logic::Activity::Case
