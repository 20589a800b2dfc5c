/*
 * Offers the way to the store and tells the opener which button was used. Prepare stores the
 * callbacks and the closing rule and sends GameLevelCloseBg; Close sends GameLevelOpenBg in
 * return, so the page has to be left through it.
 */
#include "platform/update/NewUpdatePage.h"

#include "analytics/AnalyzeMgr.h"
#include "core/message/Messager.h"
#include "engine/ui/Selectable.h"
#include "progress/days/EnvDataManager.h"
#include "progress/handler/CommonHandler.h"
#include "ui/bindings/NewUpdateUI.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/ButtonExtension.h"

using Message::MessageCmd;
using Message::Messager;
using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::BtnClick;
using UI::Extension::ButtonExtension;

namespace UI::NewUpdate {

void NewUpdatePage::Init() {
    auto& ui = *Get<NewUpdateUI>();
    ButtonExtension::AddListener(ui.UpdateBtnBtn, [this] {
        Handler::CommonHandler::DoGotoUpdate();
        // If the page stays open, the button can be used again, and each tap repeats the report
        // and the callback. When it does close, the callback runs after that, so it can open
        // another page without this one closing behind it.
        if (closesOnUpdate_) Close();
        AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameUpdateBtn, BtnClick::SourceEnum::SourceUpdateDlg,
                                 Data::EnvDataManager::Instance()->CurVersion().Text());
        if (okCallback_) okCallback_();
    });
    ButtonExtension::AddListener(ui.CloseBtn, [this] {
        Close();
        if (quitCallback_) quitCallback_();
    });
    ui.HeadTextText->Lang("335");
    ui.DesTextText->Lang("336");
    ui.UpdateTextText->Lang("337");
}

void NewUpdatePage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    okCallback_ = args.Get<Action>(0);
    quitCallback_ = args.Get<Action>(1);
    closesOnUpdate_ = args.Get(2, true);
    Messager::Dispatch(MessageCmd::GameLevelCloseBg);
}

void NewUpdatePage::Close() {
    UIManager::Instance()->ClosePage(UIType);
    Messager::Dispatch(MessageCmd::GameLevelOpenBg);
}

}  // namespace UI::NewUpdate
