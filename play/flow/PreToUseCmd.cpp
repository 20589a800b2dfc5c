/*
 * Timed commands that change the bullets in the launcher: moving them up, recolouring them and
 * swapping them. OnExecute changes the data and calls LogicDone; OnViewExecute sets the duration
 * and posts a message to the panel, for PreToUseCmd with values that OnExecute stored, so it has
 * to run second. Bullets are kept to colours that the grid still has, and the rainbow follows the
 * bullet in use.
 */
#include "play/flow/PreToUseCmd.h"

#include "core/message/Messager.h"
#include "core/random/RandomDefine.h"
#include "core/sound/SoundManager.h"
#include "guide/GuideManager.h"
#include "play/flow/LogicManager.h"
#include "play/model/GameDataManager.h"
#include "play/model/PanelData.h"
#include "play/model/PlayDataDefine.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewDefine.h"
#include "progress/record/AnalyzeDataManager.h"
#include "tools/GameRecord.h"
#include "ui/level/GamePlayDefine.h"

namespace Logic::Play::PlayCmd {

using namespace Data::Play;
using Element::ElementData;
using Grid::GridData;
using Message::MessageCmd;
using Message::Messager;
using Panel::PanelData;
using UI::GamePlay::GamePlayDefine;
using View::Play::GridView;
using View::Play::PlayViewDefine;

namespace {

constexpr float SwitchTime = 0.2f;  // seconds

bool IsVisible(ItemColor color) {
    const auto& visible = GridData::Instance()->GetHasColors();
    return std::any_of(visible.begin(), visible.end(), [=](ItemColor one) { return PlayDataDefine::HasSameColor(one, color); });
}

// Leaves a bullet alone when its colour is still on the grid. Otherwise it gets one of the grid's
// colours from the play random and loses its double flag, as one single colour was picked. When
// the grid has no colours there is nothing to pick from, and the old one stays.
void LimitColor(ElementData* bullet) {
    if (!bullet || IsVisible(bullet->Color)) return;
    const auto& visible = GridData::Instance()->GetHasColors();
    if (visible.empty()) return;
    bullet->Color = visible[Data::Random::RandomDefine::GetPlayRandom("ColorLimit", 0, static_cast<int>(visible.size()))];
    bullet->IsDoubleColor = false;
}

void LimitBubbleColor(ElementData* bullet) {
    if (bullet && bullet->IsSameElementType(ElementType::Color)) LimitColor(bullet);
}

}  // namespace

void PreToUseCmd::OnExecute() {
    auto& panel = *PanelData::Instance();
    allowsShoot_ = Game::GameDataManager::Instance()->AddBulletType.empty();
    // Counted before PreToUse moves the bullets: a queue of 3 gives 3 + 2 = 5.
    num_ = static_cast<int>(panel.GetQueue().size()) + 2;
    panel.PreToUse();
    // Read after the move. With fewer than 2 colours left, only the bullet in use is limited
    // below, and the view takes PreToUseTime instead of MoveTime.
    isShootColor_ = panel.GetColorCount() < 2;
    LimitBubbleColor(panel.GetUseRarara());
    if (!isShootColor_) {
        LimitBubbleColor(panel.GetPreRarara());
        for (const auto& bullet : panel.GetQueue()) LimitBubbleColor(bullet);
    }
    // Has to follow the limiting, which may have changed the colour in use.
    GridData::Instance()->RefreshRainbow(panel.GetUseRararaColor(), false);
    queue_ = panel.GetBullets();
    LogicDone();
}

void PreToUseCmd::OnViewExecute() {
    GridView::Instance()->RefreshRainbow();
    // A ViewSpeed of 2 halves the time.
    during_ = (isShootColor_ ? GamePlayDefine::PreToUseTime : GamePlayDefine::MoveTime) / PlayViewDefine::ViewSpeed;
    Messager::Dispatch(MessageCmd::PanelViewOnPreToUse, isShootColor_, num_, queue_);
}

void PreToUseCmd::OnViewUpdate() {
    TimedCmd::OnViewUpdate();
    // Shooting opens halfway, at 0.2 s of 0.4 s, and clearing the flag makes this happen once.
    // When AddBulletType was not empty the flag began as false, and this step does not open it.
    if (allowsShoot_ && timer_ >= during_ * 0.5f) {
        allowsShoot_ = false;
        LogicManager::Instance()->SetCanShoot(true);
    }
}

// A command that is broken off may not reach its halfway point, so shooting is opened here,
// whatever allowsShoot_ says.
void PreToUseCmd::Break() { LogicManager::Instance()->SetCanShoot(true); }

// Needs two coloured bullets, of which at least one has lost its colour on the grid: red visible
// and blue not gives true, both visible gives false.
bool PreUseChangeColorCmd::IsNeeded() {
    ItemColor use = PanelData::Instance()->GetUseRararaColor(), pre = PanelData::Instance()->GetPreRararaColor();
    return use != ItemColor::None && pre != ItemColor::None && !(IsVisible(use) && IsVisible(pre));
}

// LimitColor keeps a visible colour, so when just one of the pair is missing from the grid, only
// that one changes.
void PreUseChangeColorCmd::OnExecute() {
    LimitColor(PanelData::Instance()->GetUseRarara());
    LimitColor(PanelData::Instance()->GetPreRarara());
    LogicDone();
}

void PreUseChangeColorCmd::OnViewExecute() {
    during_ = GamePlayDefine::PreToUseTime / PlayViewDefine::ViewSpeed;
    Messager::Dispatch(MessageCmd::PanelViewOnRararaUpdate);
}

void PreUseSwitchCmd::OnExecute() {
    auto& panel = *PanelData::Instance();
    GameRecord::Instance()->AddTurn(TurnType::Switch);
    panel.RararaSwitch();
    if (auto* guide = Guide::GuideManager::Instance()) guide->UpdateFromSwitch();
    // Follows the swap, so that the rainbow takes the colour of the bullet now in use.
    GridData::Instance()->RefreshRainbow(panel.GetUseRararaColor(), false);
    Data::Analyze::AnalyzeDataManager::Instance()->UpdateForSwitch(panel.GetCount(), 1);
    LogicDone();
}

void PreUseSwitchCmd::OnViewExecute() {
    during_ = SwitchTime;
    PlaySound(Sound::SoundIndex::GamePlaySwitch);
    GridView::Instance()->RefreshRainbow();
    Messager::Dispatch(MessageCmd::PanelViewOnSwitch);
}

}  // namespace Logic::Play::PlayCmd
