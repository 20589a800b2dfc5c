#include "play/level/ResultPage.h"

#include <algorithm>
#include <memory>

#include "core/delay/DelayViewManager.h"
#include "core/message/Messager.h"
#include "core/sound/SoundManager.h"
#include "core/store/StoreRoot.h"
#include "platform/ad/AdMgr.h"
#include "play/model/GridData.h"
#include "play/model/PlayDataManager.h"
#include "play/model/PlayDefine.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewDefine.h"
#include "play/view/PlayViewManager.h"
#include "ui/home/GameNavigation.h"
#include "ui/home/LoadingCloudPage.h"

namespace Logic::Play {

using Message::MessageCmd;
using Message::Messager;
using Platform::Ad::AdMgr;
using Platform::Ad::AdShowType;
using Platform::Ad::AdState;
using UI::UIManager;
using UI::UIType;

namespace {

void AskForAd(std::function<void()> open, std::string_view place) {
    constexpr float Patience = 0.2f;                                     // seconds
    if (UIManager::Instance()->CheckPageIsOpening(UIType::PreloadAd)) {  // another one is on its way
        Delay::DelayViewManager::Instance()->Delay(
            Patience, [open = std::move(open), place = std::string(place)] { AskForAd(open, place); });
        return;
    }
    // Under the ad, or at once when there is none after all: the first answer counts.
    auto openOnce = [open = std::make_shared<std::function<void()>>(std::move(open))] {
        if (auto call = std::exchange(*open, {})) call();
    };
    auto* ads = AdMgr::Instance();
    bool isAsked = ads && ads->TryShowInter(place, [openOnce](AdShowType) { openOnce(); }) == AdState::Success;
    if (!isAsked) openOnce();
}

}  // namespace

// What a player was to see is no business of another one, whose save has come meanwhile.
void ResultPage::OpenAfterAd(std::function<void()> open, std::string_view place) {
    AskForAd(
        [open = std::move(open), save = Store::StoreRoot::Inst.get()] {
            if (save != Store::StoreRoot::Inst.get()) return;
            if (auto* sounds = Sound::SoundManager::Instance()) sounds->ReturnMusic();  // a celebration had lowered it
            open();
        },
        place);
}

void ResultPage::OpenAfterAd(UIType page, UI::PageArgs args) {
    OpenAfterAd([page, args = std::move(args)] {
        // While another ad was on its way, the player may have started again.
        if (!Data::Play::PlayDataManager::Instance()->IsGameEnd) return;
        if (!UIManager::Instance()->CheckPageIsOpening(page)) UIManager::Instance()->OpenPage(page, args);
    });
}

void ResultPage::ResetCellSize() {
    constexpr int UsualWidth = 11;
    PlayDefine::ChangeGridXy(UsualWidth, UsualWidth);
}

int ResultPage::LastLine() {
    const auto& grid = *Data::Play::Grid::GridData::Instance();
    return std::min(grid.CurMinLine,
                    grid.MaxLine + View::Play::PlayViewDefine::GetMoveGridOffset() - PlayDefine::MaxLineVisible) +
           1;
}

void ResultPage::LeaveBoard(int line, bool withTip, std::function<void()> change) {
    constexpr float ScrollTime = 1.1f;
    // The settings can be touched between a dialog and its clouds: the first way out counts.
    if (UIManager::Instance()->CheckPageIsOpening(UIType::LoadingCloud)) return;
    View::Play::GridView::Instance()->MoveGrid(static_cast<float>(line), ScrollTime);
    UIManager::Instance()->OpenPage(UIType::LoadingCloud, {withTip});
    Delay::DelayViewManager::Instance()->Delay(UI::Loading::LoadingCloudPage::CoverTime, std::move(change));
}

void ResultPage::OpenHome(float cloudTime) {
    using namespace UI::GameNavigation;
    PlayViewManager::Instance()->HidePlay();
    Messager::Dispatch(MessageCmd::GamePlayHide);
    auto& pages = *UIManager::Instance();
    pages.ClosePage(UIType::DailyPuzzleGamePlay);
    pages.ClosePage(UIType::LevelOutMove);  // it may have come up as the player left
    Messager::Dispatch(MessageCmd::CloseLoadCloud);
    pages.OpenPage(UIType::GameNavigationBar, {BottomNavigationFrom::FromLevel, BottomNavigation::GameLevel, std::any(),
                                               GameLevelFrom::FromLevel, cloudTime});
}

}  // namespace Logic::Play
