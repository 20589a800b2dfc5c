/*
 * Reloads the play data in the logic step and the play view in the view step, then notifies the
 * panel, lasting one second at a view speed of 1.
 */
#include "play/level/ReplayGameCmd.h"

#include "core/message/Messager.h"
#include "play/model/PlayDataManager.h"
#include "play/view/PlayViewDefine.h"
#include "play/view/PlayViewManager.h"

namespace Logic::Play::PlayCmd {

void ReplayGameCmd::OnExecute() {
    Data::Play::PlayDataManager::Instance()->Reload();
    LogicDone();
}

void ReplayGameCmd::OnViewExecute() {
    during_ = 1 / View::Play::PlayViewDefine::ViewSpeed;
    PlayViewManager::Instance()->Reload();
    Message::Messager::Dispatch(Message::MessageCmd::PanelViewOnReload);
}

}  // namespace Logic::Play::PlayCmd
