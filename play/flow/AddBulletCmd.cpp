/*
 * Puts special bullets or filler bubbles into the launcher and keeps what the view has to show. A
 * bullet from the stock is taken and reported first, then pushed and logged as a turn; a won one
 * is only pushed, if there is room. Both commands look up the kind of bullet in one table and end
 * by storing the launcher's queue, with the additions in it, for their view.
 */
#include "play/flow/AddBulletCmd.h"

#include <algorithm>

#include "analytics/AnalyzeMgr.h"
#include "core/random/RandomDefine.h"
#include "guide/GuideManager.h"
#include "play/effects/Targets.h"
#include "play/model/GameDataManager.h"
#include "play/model/PanelData.h"
#include "play/model/PlayDataDefine.h"
#include "play/model/PlayDataFactory.h"
#include "play/model/RararaGenerator.h"
#include "play/view/PlayViewManager.h"
#include "progress/bullet/BulletDataManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/record/AnalyzeDataManager.h"

namespace Logic::Play::PlayCmd {

using namespace Data::Play;
using Data::Bullet::BulletDataManager;
using Data::Random::RandomDefine;
using Game::GameDataManager;
using Generator::RararaGenerator;
using Grid::GridData;
using Panel::PanelData;

namespace {

constexpr int FillerCount = 3;

// A type without a row makes both commands end early. AddBulletCmd deals bubbles in place of the
// filler's element.
constexpr SpecialBullet SpecialBullets[] = {
    {BulletRararaType::BlackHoleBomb, ElementType::BulletBlackHoleBomb, 2, TurnType::BulletSmallBomb},
    {BulletRararaType::RararaFiller, ElementType::BulletChainBomb, 3, TurnType::BulletChainBomb},
    {BulletRararaType::RainbowBomb, ElementType::BulletRainbowBomb, 4, TurnType::BulletElfBomb},
    {BulletRararaType::LaserBomb, ElementType::BulletLaserBomb, 5, TurnType::BulletLaserBomb},
};

void PushBubble(ItemColor color) {
    int round = GameDataManager::Instance()->Round;
    PanelData::Instance()->StackAddItem(PlayDataFactory::CreateElementByPool(ElementType::Color, 0, 0, round, color));
}

// A set, so each colour comes once; an element of several colours adds them all.
Engine::OrderedSet<ItemColor> VisibleColors() {
    Engine::OrderedSet<ItemColor> colors;
    for (const auto& element : PlayEffect::ElementsIn(RowsInReach())) {
        for (ItemColor color : PlayDataDefine::GetColors(element->Color)) colors.Add(color);
    }
    return colors;
}

}  // namespace

const SpecialBullet* SpecialBullet::Get(BulletRararaType type) {
    for (const SpecialBullet& bullet : SpecialBullets) {
        if (bullet.Type == type) return &bullet;
    }
    return nullptr;
}

void SpecialBullet::PushToLauncher() const {
    int round = GameDataManager::Instance()->Round;
    PanelData::Instance()->StackAddItem(PlayDataFactory::CreateElement(Element, 0, 0, round));
}

void AddBulletCmd::Init(BulletRararaType type, bool force) {
    type_ = type;
    force_ = force;
}

void AddBulletCmd::OnExecute() {
    LogicDone();
    const SpecialBullet* bullet = SpecialBullet::Get(type_);
    HasView = bullet;
    if (!bullet) return;
    auto* guide = Guide::GuideManager::Instance();
    // Nothing leaves the stock when the command is forced or when the guide has this bullet used
    // on the level.
    isTaken_ = !force_ && !(guide && guide->CheckIsUseBulletGuideLv(type_));
    if (isTaken_) TakeFromStock();
    if (guide) guide->UpdateFromUseBullet(type_);
    if (IsFiller()) {
        DealThreeRarara();
        Data::Analyze::AnalyzeDataManager::Instance()->UpdateForUseFiller();
    } else {
        bullet->PushToLauncher();
    }
    GameRecord::Instance()->AddTurn(bullet->Turn);
    queue_ = PanelData::Instance()->GetBullets();
}

void AddBulletCmd::TakeFromStock() {
    using namespace Platform::Analyze;
    auto& stock = *BulletDataManager::Instance();
    // The flag is cleared when the view executes, so without a view it must not be set.
    stock.IsUsingBullet = PlayViewManager::Instance() != nullptr;  // until the view has shown it
    // Read before the subtraction and again after it, since the view reports both counts.
    oldBulletNum_ = stock.GetBulletCountByType(type_);
    stock.SubBulletsCountByType(type_, 1);
    stock.CheckAdShowId(Data::Currency::CurrencyDataManager::Instance()->CoinNum());
    newBulletNum_ = stock.GetBulletCountByType(type_);
    AnalyzeMgr::SendNewItemChangeEvent(NewItemChange::TypeEnum::TypeConsume, NewItemChange::TimingEnum::TimingBulletUse,
                                       SpecialBullet::Get(type_)->ItemId, 1, 0, NewItemChange::SourceEnum::SourceUse,
                                       NewItemChange::EventTypeEnum::EventTypeNone);
}

// First the level's own bullets, then colours of the screen that the launcher lacks,
// then any of those on the screen.
void AddBulletCmd::DealThreeRarara() {
    auto& panel = *PanelData::Instance();
    auto& generator = *RararaGenerator::Instance();
    int count = 0;
    for (; count < FillerCount && generator.HasBulletInQueue(); ++count) panel.StackAddItem(generator.GenerateQueue());

    // Read after the level's own bullets are in, so that their colours count as held. If red and
    // blue are held and the screen shows red, blue and green, one green is pushed here and any
    // places left are drawn from all three.
    Engine::OrderedSet<ItemColor> held = panel.GetColorSet();
    std::vector<ItemColor> colors;
    for (ItemColor color : VisibleColors()) {
        if (count == FillerCount) break;
        if (!held.Has(color)) {
            PushBubble(color);
            ++count;
        }
        colors.push_back(color);
    }
    // An empty screen falls back on the colours of the game. If there are none either, fewer than
    // three bubbles come.
    if (colors.empty()) colors = GameDataManager::Instance()->ColorsInThisGame;
    for (; count < FillerCount && !colors.empty(); ++count) {
        PushBubble(colors[RandomDefine::GetPlayIndex("RararaFiller", static_cast<int>(colors.size()))]);
    }
    // Comes last, because it takes its colour from the launcher as now filled.
    GridData::Instance()->RefreshRainbow(panel.GetUseRararaColor(), false);
}

void RandomAddBulletCmd::Init(bool random, BulletRararaType type, int index) {
    isRandom_ = random;
    type_ = type;
    index_ = index;
}

void RandomAddBulletCmd::OnExecute() {
    constexpr BulletRararaType RandomType[] = {BulletRararaType::BlackHoleBomb, BulletRararaType::LaserBomb,
                                               BulletRararaType::RainbowBomb};
    LogicDone();
    // Cleared first, as the early returns below would otherwise leave an older queue.
    queue_.clear();
    // Asked with a fixed type, because a random one is drawn only afterwards; a full launcher uses
    // up no random number.
    isFull_ = PanelData::Instance()->IsFull(BulletRararaType::BlackHoleBomb);
    if (isFull_) return;
    if (isRandom_) type_ = RandomType[RandomDefine::GetPlayIndex("", std::size(RandomType))];
    const SpecialBullet* bullet = SpecialBullet::Get(type_);
    if (!bullet) return;
    bullet->PushToLauncher();  // not a turn of the player: a recorded game wins it again
    queue_ = PanelData::Instance()->GetBullets();
}

}  // namespace Logic::Play::PlayCmd
