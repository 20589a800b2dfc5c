/*
 * Covers a change of screens with clouds, and closes once two things have happened in either
 * order: the clip has run its length and CloseLoadCloud has come. Prepare starts the clip and
 * clears canClose_; ClosePage notes the message and Appear notes the end of the clip. Whichever
 * comes second closes the page.
 */
#include "ui/home/LoadingCloudPage.h"

#include "core/config/LevelTables.h"
#include "core/message/Messager.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/OtherData.h"
#include "engine/motion/ClipPlayer.h"
#include "progress/handler/CommonHandler.h"
#include "ui/bindings/LoadingCloudUI.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"

using Message::MessageCmd;
using Message::Messager;

namespace UI::Loading {

void LoadingCloudPage::Init() { ui_ = Get<LoadingCloudUI>(); }

void LoadingCloudPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::None;
    canClose_ = false;
    // A routine left from an earlier opening would end too soon for this clip.
    appearing_.Stop();
    appearing_ = StartRoutine(Appear());
    ShowTip(args.Get<bool>(0));
}

void LoadingCloudPage::AddEvent() { Messager::Add(MessageCmd::CloseLoadCloud, this, &LoadingCloudPage::ClosePage); }

void LoadingCloudPage::RemoveEvent() { Messager::Remove(MessageCmd::CloseLoadCloud, this, &LoadingCloudPage::ClosePage); }

Engine::Routine LoadingCloudPage::Appear() {
    ui_->ContentAnim->Play("LoadingCloudAppear");
    co_await Engine::Seconds(ui_->ContentAnim->Length("LoadingCloudAppear"));
    // Cleared first, because this routine is itself still running here and ClosePage would
    // otherwise refuse to close.
    appearing_ = {};
    if (canClose_) ClosePage();
}

// The saved tip may come from a version with more of them.
void LoadingCloudPage::ShowTip(bool isWanted) {
    // A reference, so the reset to 0 below also changes the stored value.
    int& saved = Store::StoreRoot::Inst->Other.CurLoadingTipID;
    if (isWanted && !Config::ConfLoadingTip::Get(saved)) saved = 0;
    const auto* tip = isWanted ? Config::ConfLoadingTip::Get(saved) : nullptr;
    ui_->LoadingDreamGo->SetActive(tip);
    // Without a tip the saved progress through the tips stays untouched.
    if (!tip) return;
    ui_->LoadingDreamText->Lang(tip->LangCode);
    Handler::CommonHandler::FinishShowLoadingTip();
}

void LoadingCloudPage::ClosePage() {
    // Remembered even when the clip still runs; Appear looks at it at the end.
    canClose_ = true;
    if (!appearing_.IsRunning()) UIManager::Instance()->ClosePage(UIType);
}

}  // namespace UI::Loading
