/*
 * Shows the stock of the special bullets on their buttons and passes taps on to the game. The
 * Bullets table ties a type to its widgets, and shown_ remembers the number on display. Start
 * places the bar and fills in the numbers; afterwards OnCountChange compares a reported change
 * with shown_ and sets the number, counts it up or reads the stock afresh. A tap goes to
 * LogicManager, whose result decides on sound, report and tip. Count changes are ignored until
 * SetIsShowing was given true.
 */
#include "ui/level/BulletBar.h"

#include <algorithm>

#include "analytics/AnalyzeMgr.h"
#include "core/locale/LocaleManager.h"
#include "core/log/Log.h"
#include "core/sound/SoundManager.h"
#include "engine/app/Screen.h"
#include "engine/motion/Tween.h"
#include "engine/text/Format.h"
#include "engine/time/Clock.h"
#include "engine/ui/UiRect.h"
#include "platform/ad/AdMgr.h"
#include "play/flow/LogicManager.h"
#include "play/model/GameDataManager.h"
#include "progress/bullet/BulletDataManager.h"
#include "progress/guide/GuideDataManager.h"
#include "progress/level/LevelDataManager.h"
#include "progress/reward/CommonReward.h"
#include "progress/unlock/UnlockDataManager.h"
#include "ui/bindings/GamePlayUI.h"
#include "ui/framework/PageEvents.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/ButtonEx.h"
#include "ui/framework/widget/ItemToastView.h"

using Data::Bullet::BulletDataManager;
using Data::Bullet::UseBulletResultType;
using Data::Play::Game::GameDataManager;
using Data::Play::Game::GameType;
using Engine::Node;
using Locale::LocaleManager;
using Message::MessageCmd;
using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::BtnClick;
using Sound::SoundIndex;
using UI::Extension::ButtonEx;
using UI::Extension::ItemToastView;
using UI::Extension::LangText;

namespace UI::GamePlay {
namespace {

constexpr const char* LockedText = "70";
constexpr const char* FullText = "69";
// Bought bullets fly first, then they are counted.
constexpr float FlyTime = 1.1f, CountTime = 0.2f, PulseTime = 0.1f, Pulse = 0.2f;
constexpr int MostPulses = 5;
constexpr float SecondTap = 0.5f;  // so long after the first it means no second bullet, which could not be put back

bool IsMainGame() { return GameDataManager::Instance()->GameType == GameType::Main; }

}  // namespace

// The widgets are pointers to members of GamePlayUI, so one constant table serves any bar, which
// applies it to its own ui_.
struct BulletBar::Bullet {
    BulletType type;
    const char* nameKey;
    BtnClick::BtnNameEnum report;
    ButtonEx* GamePlayUI::*button;
    Node* GamePlayUI::*icon;
    Node* GamePlayUI::*count;
    LangText* GamePlayUI::*countText;
    Node* GamePlayUI::*unlimited;
    Node* GamePlayUI::*add;
    Node* GamePlayUI::*locked;
    ItemToastView* GamePlayUI::*tip;
};

// The index of a row has to be the numeric value of its type minus 1, because ShowCount and
// OnCountChange find rows that way; another order would put numbers on the wrong buttons.
constexpr BulletBar::Bullet BulletBar::Bullets[BulletCount] = {
    {BulletType::BlackHoleBomb, "360", BtnClick::BtnNameEnum::BtnNameBulletBlackhole, &GamePlayUI::SmallBombBulletBtn2BtnEx,
     &GamePlayUI::SmallBombIcon2Go, &GamePlayUI::SmallBombBulletNum2Go, &GamePlayUI::SmallBombBulletNumText2Text,
     &GamePlayUI::SmallBombBulletUnlimit2Go, &GamePlayUI::SmallBombBulletAdded2Go, &GamePlayUI::SmallBombBulletLocked2Go,
     &GamePlayUI::SmallBombToast2ToastView},
    {BulletType::RararaFiller, "359", BtnClick::BtnNameEnum::BtnNameBulletCharger, &GamePlayUI::ChainBulletBtn2BtnEx,
     &GamePlayUI::Chain2Go, &GamePlayUI::ChainBulletNum2Go, &GamePlayUI::ChainBulletNumText2Text,
     &GamePlayUI::ChainBulletUnlimit2Go, &GamePlayUI::ChainBulletAdded2Go, &GamePlayUI::ChainBulletLocked2Go,
     &GamePlayUI::ChainToast2ToastView},
    {BulletType::RainbowBomb, "361", BtnClick::BtnNameEnum::BtnNameBulletRainbow, &GamePlayUI::ElfBulletBtn2BtnEx,
     &GamePlayUI::Elf2Go, &GamePlayUI::ElfBulletNum2Go, &GamePlayUI::ElfBulletNumText2Text, &GamePlayUI::ElfBulletUnlimit2Go,
     &GamePlayUI::ElfBulletAdded2Go, &GamePlayUI::ElfBulletLocked2Go, &GamePlayUI::ElfToast2ToastView},
    {BulletType::LaserBomb, "74", BtnClick::BtnNameEnum::BtnNameBulletLaser, &GamePlayUI::LaserBulletBtn2BtnEx,
     &GamePlayUI::HorLine2Go, &GamePlayUI::LaserBulletNum2Go, &GamePlayUI::LaserBulletNumText2Text,
     &GamePlayUI::LaserBulletUnlimit2Go, &GamePlayUI::LaserBulletAdded2Go, &GamePlayUI::LaserBulletLocked2Go,
     &GamePlayUI::LaserToast2ToastView},
};

void BulletBar::Listen(Core::PageEvents& events) {
    for (const Bullet& bullet : Bullets) {
        // The reference may be captured because the table is static and outlives the loop. No
        // sound is given here, since OnClick picks one by the result.
        events.Click(
            ui_.*bullet.button, [this, &bullet] { OnClick(bullet); }, SoundIndex::None);
    }
    events.Hear(MessageCmd::BulletViewOnBulletsNumChange, this, &BulletBar::OnCountChange);
    events.Hear(MessageCmd::BuySuccess, [this](std::string, CommonReward::FlyRewardData) {
        for (const Bullet& bullet : Bullets) ShowStock(bullet.type);
        StandAboveBanner();  // who has bought the game without ads has none
    });
}

// A bar that is still to be introduced counts as unlocked in the main game alone.
bool BulletBar::IsUnlocked() {
    auto state = BulletDataManager::Instance()->BulletFuncUnlockState();
    return state == Data::Unlock::UnlockState::Unlock || (state == Data::Unlock::UnlockState::CanGuide && IsMainGame());
}

// The banner has the foot of the screen, the launcher what lies above: the bar shrinks towards its upper edge.
void BulletBar::StandAboveBanner() {
    constexpr float Gap = 4;
    const auto* ads = Platform::Ad::AdMgr::Instance();
    Engine::UiRect& bar = *ui_.BottomUIForBannerTrans;
    float page = ui_.Content->GetNode().Rect()->Height();
    // Turns screen pixels into page units: a page 1280 high on a screen of 2560 gives 0.5, so a
    // banner of 100 pixels takes 50.
    float unit = page / static_cast<float>(Engine::Screen::Profile().height);
    float banner = ads ? ads->BannerHeight() * unit : 0;

    float foot = page * bar.AnchorMin().y;  // from which the bar's place is measured
    // The upper edge stays fixed, so repeated calls do not let the bar drift. With foot at 0, a
    // bar 180 high at scale 1 and centred at 90 has its top at 180; a banner of 50 leaves (180 -
    // 50 - 4) / 180 = 0.7, and the new centre is 180 - 63 = 117.
    float top = foot + bar.AnchoredPosition().y + bar.Height() * bar.GetNode().LocalScale().y / 2;
    float scale = std::min(1.0f, (top - banner - Gap) / bar.Height());
    bar.GetNode().SetLocalScale(scale);
    bar.SetAnchoredPosition({bar.AnchoredPosition().x, top - bar.Height() * scale / 2 - foot});
}

void BulletBar::Start(int level) {
    StandAboveBanner();
    level_ = level;
    const auto& guide = *Data::Guide::GuideDataManager::Instance();
    for (const Bullet& bullet : Bullets) {
        int count = BulletDataManager::Instance()->GetBulletCountByType(bullet.type);
        // This also fills shown_, against which the next count change is checked. A bullet is
        // marked as taught in the main game only.
        ShowCount(bullet.type, count, IsMainGame() && guide.CheckIsUseBulletGuideLv(bullet.type));
    }
}

// --- A tap

void BulletBar::OnClick(const Bullet& bullet) {
    if (!Engine::Clock::HasReached(nextTap_)) return;
    UseBulletResultType result = Logic::LogicManager::Instance()->OnClickBullet(bullet.type);
    if (result == UseBulletResultType::CantOperate) return;
    if (result == UseBulletResultType::Success) nextTap_ = Engine::Clock::Time() + SecondTap;

    // Opening the dialog for more counts as done too: it gets the normal click and is reported,
    // while a full panel or a locked bullet gets the error sound and a tip.
    bool isDone = result == UseBulletResultType::Success || result == UseBulletResultType::OpenGetBulletUI;
    Sound::SoundManager::Instance()->PlaySound(isDone ? SoundIndex::CommonClick : SoundIndex::CommonError);
    if (result == UseBulletResultType::OpenGetBulletUI) (ui_.*bullet.button)->ResetScale();
    if (isDone) AnalyzeMgr::SendBtnClick(bullet.report, BtnClick::SourceEnum::SourceGameScr, std::to_string(level_));

    if (result == UseBulletResultType::HintPanelFull) ShowTip(bullet, LocaleManager::Translate(FullText));
    if (result == UseBulletResultType::HintLock) {
        std::string level = std::to_string(Data::Unlock::UnlockDefine::GetBulletUnlockLvByType(bullet.type));
        ShowTip(bullet,
                Engine::FormatText(LocaleManager::Translate(LockedText), {LocaleManager::Translate(bullet.nameKey), level}));
    }
}

void BulletBar::ShowTip(const Bullet& bullet, const std::string& text) {
    // Hiding them first leaves one tip at most, and lets a tip that already stands be shown anew.
    for (const Bullet& each : Bullets) (ui_.*each.tip)->SetVisible(false);
    (ui_.*bullet.tip)->SetText(text);
    (ui_.*bullet.tip)->SetVisible(true);
}

// --- How many there are

void BulletBar::ShowStock(BulletType type) { ShowCount(type, BulletDataManager::Instance()->GetBulletCountByType(type)); }

// The type has to lie in the table, as place is not checked here. Of the four signs exactly one
// ends up active: unlimited when taught, else locked, else the count or, below 1, the add sign.
void BulletBar::ShowCount(BulletType type, int count, bool isTaught) {
    auto& stock = *BulletDataManager::Instance();
    int place = static_cast<int>(type) - 1;
    const Bullet& bullet = Bullets[place];
    shown_[place] = count;

    int nextLevel = Data::Level::LevelDataManager::Instance()->NextLevelId();
    bool isLocked =
        !stock.CheckBulletUnlockByType(type) || (!IsMainGame() && !stock.CheckBulletUnlockByTypeInOtherGameType(type, nextLevel));
    bool isFree = !isTaught && !isLocked;
    (ui_.*bullet.count)->SetActive(isFree && count > 0);
    (ui_.*bullet.countText)->SetText(std::to_string(count));
    (ui_.*bullet.unlimited)->SetActive(isTaught);
    (ui_.*bullet.add)->SetActive(isFree && count < 1);
    (ui_.*bullet.locked)->SetActive(isLocked && !isTaught);
}

void BulletBar::OnCountChange(BulletType type, int before, int now, bool isAnimated) {
    int place = static_cast<int>(type) - 1;
    if (!isShowing_ || place < 0 || place >= BulletCount) return;
    // A change must start from the number on display. If 3 is reported while 2 is shown, nothing
    // is animated: the stock is read again and both flags are cleared here, since no CountUp
    // follows that would clear IsBulletFlying at its end.
    if (before != shown_[place]) {
        Log::D::Error("The oldNum isn't equal to curNum!!!!!!!!!");
        ShowStock(type);
        BulletDataManager::Instance()->IsBulletFlying = BulletDataManager::Instance()->IsUsingBullet = false;
    } else if (isAnimated) {
        CountUp(Bullets[place], before, now);
    } else {
        ShowCount(type, now);
    }
}

void BulletBar::CountUp(const Bullet& bullet, int from, int to) {
    // Going from 2 to 5 makes 3 pulses: 6 loops of 0.1 seconds, out and back, beside 0.6 seconds
    // of counting, so both end together. From 0 to 20 the limit of 5 gives 1 second for both.
    int pulses = std::clamp(to - from, 0, MostPulses);
    Node& icon = *(ui_.*bullet.icon);
    ScaleXYTo(icon, icon.LocalScale().XY() + Engine::Vec2(Pulse, Pulse), PulseTime).SetDelay(FlyTime).SetLoops(2 * pulses, true);
    int place = static_cast<int>(bullet.type) - 1;
    // The steps go through ShowCount, so shown_ keeps up with the display and ends at the new
    // number, ready for the next comparison. IsBulletFlying is cleared after the counting, not
    // when the flight ends.
    Engine::RunInt([this, place] { return shown_[place]; }, [this, type = bullet.type](int count) { ShowCount(type, count); }, to,
                   CountTime * static_cast<float>(pulses))
        .SetDelay(FlyTime)
        .SetOwner(icon)
        .OnComplete([] { BulletDataManager::Instance()->IsBulletFlying = false; });
}

}  // namespace UI::GamePlay
