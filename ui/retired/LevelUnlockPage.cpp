/*
 * Tells the player how many levels were newly unlocked and leaves what comes next to whoever
 * opened the dialog. Prepare stores the opener's callback and fills in the texts, and the button
 * set up in Init spends that callback in OnClick.
 */
#include "ui/retired/LevelUnlockPage.h"

#include <utility>

#include "analytics/AnalyzeMgr.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiRect.h"
#include "progress/level/LevelDataManager.h"
#include "ui/bindings/LevelUnlockUI.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/ButtonExtension.h"

using namespace Platform::Analyze;

namespace UI::LevelUnlock {

void LevelUnlockPage::Init() {
    ui_ = Get<LevelUnlockUI>();
    Extension::ButtonExtension::AddListener(ui_->BtnBtn, [this] { OnClick(); });
}

void LevelUnlockPage::Prepare(const PageArgs& args) {
    constexpr float Dimming = 200 / 255.0f;
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    callBack_ = args.Get<Action>(0);
    IsShowAnim = false;
    ui_->Content->GetNode().SetLocalScale(1);
    // The black image is optional in the layout; where it exists it gets 200 / 255, about 0.78
    // opacity.
    if (ui_->BlackImage) ui_->BlackImage->SetAlpha(Dimming);
    ui_->DialogAnim->Play();
    ui_->Des1Text->Lang("405");
    ui_->Des2Text->Lang("406", static_cast<float>(Data::Level::LevelDataManager::Instance()->LastUnlockCount()));
    ui_->BtnTextText->Lang("407");
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameLevelunlockDlg, DlgShow::SourceEnum::SourceMainScr,
                            DlgShow::TimingEnum::TimingAuto);
}

void LevelUnlockPage::OnClick() {
    // callBack_ is emptied before the call, so a second tap runs nothing, and an opener that
    // passed no action is fine too.
    if (Action call = std::exchange(callBack_, {})) call();
    IsShowAnim = true;
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameLevelunlockBtn, BtnClick::SourceEnum::SourceLevelunlockDlg,
                             BtnClick::TimingEnum::TimingVoid);
}

}  // namespace UI::LevelUnlock
