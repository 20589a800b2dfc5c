#include "platform/update/NewUpdatePage.h"

#include "engine/ui/Selectable.h"
#include "progress/handler/CommonHandler.h"
#include "ui/bindings/NewUpdateUI.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/ButtonExtension.h"

using UI::Extension::ButtonExtension;

namespace UI::NewUpdate {

void NewUpdatePage::Init() {
    auto& ui = *Get<NewUpdateUI>();
    ButtonExtension::AddListener(ui.UpdateBtnBtn, [this] {
        Handler::CommonHandler::DoGotoUpdate();
        Answer(closesOnUpdate_, okCallback_);
    });
    ButtonExtension::AddListener(ui.CloseBtn, [this] { Answer(true, quitCallback_); });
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
}

void NewUpdatePage::Answer(bool closes, Action then) {
    if (closes) UIManager::Instance()->ClosePage(UIType);
    if (then) then();
}

}  // namespace UI::NewUpdate
