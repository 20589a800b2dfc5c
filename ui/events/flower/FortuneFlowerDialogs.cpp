/*
 * Announces the flower event with a picture of the current flower and two ways out. Prepare takes
 * an action for each from whoever opens the page. Both buttons end in Leave, which reports the
 * tap, runs the matching action and closes the page.
 */
#include "ui/events/flower/FortuneFlowerDialogs.h"

#include "events/flower/FortuneFlowerHandler.h"
#include "ui/bindings/FortuneFlowerEnterUI.h"
#include "ui/events/flower/FortuneFlowerViewDefine.h"
#include "ui/framework/label/CountdownText.h"

namespace UI::FortuneFlower {

using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::BtnClick;

void FortuneFlowerEnterPage::Init() {
    ui_ = Get<FortuneFlowerEnterUI>();
    ui_->TitleText->Lang("595");
    ui_->PlayTextText->Lang("203");
    ui_->FlowersTextText->Lang("596");
}

void FortuneFlowerEnterPage::Prepare(const PageArgs& args) {
    constexpr int InBloom = 2;
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    IsRemove = true;
    // Argument 0 belongs to the play button and argument 1 to the close button, so the opener must
    // keep that order.
    ok_ = args.Get<Action>(0);
    close_ = args.Get<Action>(1);
    ui_->TImeTextCountdown->Show(Data::Activity::ActivityType::FortuneFlower);
    FlowerType type = Data::FortuneFlower::FortuneFlowerDataManager::Instance()->CurFlowerType();
    auto* flower = FortuneFlowerViewDefine::MakeFlower(type, InBloom, ui_->FlowerParentGo);
    // Without a flower or a clip player the page still opens, just with nothing moving.
    if (auto* player = flower ? flower->Get<Engine::ClipPlayer>() : nullptr) player->Play();
}

void FortuneFlowerEnterPage::AddEvent() {
    events_.Click(ui_->CloseBtn, [this] { Leave(BtnClick::BtnNameEnum::BtnNameFlowerClose, close_); });
    events_.Click(ui_->PlayBtn, [this] { Leave(BtnClick::BtnNameEnum::BtnNameFlowerStart, ok_); });
}

void FortuneFlowerEnterPage::Leave(BtnClick::BtnNameEnum button, const Action& then) {
    AnalyzeMgr::SendBtnClick(button, BtnClick::SourceEnum::SourceFlowerStartDlg, BtnClick::TimingEnum::TimingVoid);
    // The action runs while the page is still open, and an empty one is skipped.
    if (then) then();
    UIManager::Instance()->ClosePage(UIType);
}

}  // namespace UI::FortuneFlower
