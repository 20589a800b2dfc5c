/*
 * Puts the question of notifications to the player and acts on the answer. Prepare takes the place
 * that asks and both callbacks from the arguments of each opening, and both buttons lead to
 * Answer. There a yes goes on to the permission check, and either answer closes the page and is
 * reported.
 */
#include "platform/push/PushPermissionPage.h"

#include <utility>

#include "analytics/AnalyzeMgr.h"
#include "platform/push/PushMgr.h"
#include "ui/bindings/PushPermissionUI.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/ButtonExtension.h"

using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::BtnClick;
using UI::Extension::ButtonExtension;

namespace UI {

void PushPermissionPage::Init() {
    auto& ui = *Get<PushPermissionUI>();
    ButtonExtension::AddListener(ui.SureBtn, [this] { Answer(true); });
    ButtonExtension::AddListener(ui.NoBtn, [this] { Answer(false); });
    ui.TitleTextText->Lang("590");
    ui.MsgTextText->Lang("591");
    ui.SureTextText->Lang("47");
    ui.NoTextText->Lang("589");
}

void PushPermissionPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    position_ = args.Get<std::string>(0);
    okCallback_ = args.Get<Action>(1);
    quitCallback_ = args.Get<Action>(2);
    checkSdkLimit_ = args.Get(3, false);
}

void PushPermissionPage::Answer(bool isWanted) {
    using Platform::Push::PushMgr;
    // Both callbacks are emptied before the chosen one runs, so a second tap finds nothing to
    // call. Either may be empty from the start, as when the settings page passes two nulls.
    Action call = std::exchange(isWanted ? okCallback_ : quitCallback_, {});
    okCallback_ = quitCallback_ = {};
    if (call) call();
    if (isWanted) PushMgr::CheckPermission(Platform::Push::RequestPermissionType::SystemAndSetting, position_, checkSdkLimit_);
    UIManager::Instance()->ClosePage(UIType);
    AnalyzeMgr::SendBtnClick(isWanted ? BtnClick::BtnNameEnum::BtnNameOkBtn : BtnClick::BtnNameEnum::BtnNameLaterBtn,
                             BtnClick::SourceEnum::SourcePushDlg, BtnClick::TimingEnum::TimingVoid);
}

}  // namespace UI
