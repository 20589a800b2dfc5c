/*
 * Starts the flights and chests that bring event winnings onto the level map. For flights,
 * OnViewExecute launches the effects and sets during_ to the seconds of the longest one;
 * OnViewUpdate counts up to it and then calls OnArrived. The finished jigsaw has no flight and
 * hands its DoneCall to a chest instead. The flight helpers return 0 when there is nothing to fly
 * or no manager to show it, so that nothing is waited for. Delayed callbacks carry copies of what
 * they need rather than the command itself.
 */
#include <algorithm>

#include "analytics/AnalyzeMgr.h"
#include "core/config/ItemIds.h"
#include "core/delay/DelayViewManager.h"
#include "core/logic/VibrateManager.h"
#include "core/message/Messager.h"
#include "engine/motion/Tween.h"
#include "engine/time/Clock.h"
#include "events/activity/LiveEvent.h"
#include "events/jigsaw/JigsawPuzzleDataMgr.h"
#include "progress/cmd/EventCmds.h"
#include "progress/currency/CurrencyDataManager.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/effects/PfxManager.h"
#include "ui/framework/UIManager.h"

// How what the events have won comes to the level map.
namespace Logic::Cmd::ViewCmd {

using ::Data::Activity::LiveEvent;
using Delay::DelayViewManager;
using Engine::Ease;
using Engine::Node;
using Engine::Vec3;
using Message::MessageCmd;
using Message::Messager;
using UI::CommonReward::ChestKelvorType;
using UI::CommonReward::RewardRef;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxDataBase;
using View::Effect::Pfx::Base::PfxDataFactory;
using View::Effect::Pfx::Base::PfxInfoFactory;
using View::Effect::Pfx::PfxData::EventPiecePfxData;
using View::Effect::Pfx::PfxData::IntPfxData;
using View::Effect::Pfx::PfxData::JigsawPfxData;

void FlightViewCmd::OnViewUpdate() {
    timer_ += Engine::Clock::FrameTime();
    if (timer_ < during_) return;
    // Updates can go on after the arrival, while an opened chest is waited for; the exchange keeps
    // OnArrived from running again and opening a second one.
    if (!std::exchange(hasArrived_, true)) OnArrived();
    ViewCmdBase::OnViewUpdate();
}

void FlightViewCmd::Clear() {
    ViewCmdBase::Clear();
    // The command is used again from the pool. A during_ left over would lengthen the next run,
    // since the event flights take the maximum with the old value.
    timer_ = during_ = 0;
    hasArrived_ = false;
}

namespace {

Node* Place(const char* name) {
    auto* pages = UI::UIManager::Instance();
    return pages ? pages->QueryTransform(name) : nullptr;
}

::Pool::Ref<PfxDataBase> Number(int value) {
    auto data = PfxDataFactory::Pop<IntPfxData>();
    data->value = value;
    return data;
}

// --- pieces that fly to the icons of their events

constexpr float FlyTime = 0.5f, FlyInterval = 0.25f, EachActivityDelayTime = 0.2f, SubjectShowTime = 0.4f,
                ArrivalEffectTime = 0.5f;
constexpr float FlyOffsetY = 1.5f;  // how high they rise above the icon
constexpr float ShownBeside = 3;    // ... and how far to the right of it they appear
constexpr int FlyNumMax = 5;        // pieces of one event

::Pool::Ref<PfxDataBase> JigsawPiece(int fromLast) {
    const auto& jigsaw = *::Data::JigsawPuzzle::JigsawPuzzleDataMgr::Instance();
    auto data = PfxDataFactory::Pop<JigsawPfxData>();
    data->Round = jigsaw.JigsawPuzzleId;
    // Pieces in hand are numbered on from those already collected. With 4 collected and 3 in hand,
    // fromLast 2, 1, 0 gives pieces 5, 6, 7; if the picture has only 6, it gives 5, 6, 6.
    int pieces = ::Data::Currency::CurrencyDataManager::Instance()->GetCurrency(::Config::Items::JigsawPiece);
    // Who goes on winning with all pieces in hand finds the last one again.
    data->PieceId = std::min(jigsaw.CollectedPieces() + pieces - fromLast, jigsaw.PieceCount);
    return data;
}

::Pool::Ref<PfxDataBase> Piece(const LiveEvent& event) {
    auto data = PfxDataFactory::Pop<EventPiecePfxData>();
    data->Sprite = event.PieceSprite;
    return data;
}

// Over the icon in a bow, and out.
void Rise(const PfxManager::InfoRef& piece, Vec3 target) {
    Node* node = PfxManager::Instance()->GetEffect(piece);
    if (!node) return;
    constexpr float Half = FlyTime / 2;
    // Height and sideways motion are separate tweens over the same 0.5 s: up 1.5 in the first half
    // and down in the second, while x runs straight through. Together they make the bow, and the
    // end of the x tween removes the piece.
    Engine::Sequence()
        .Append(Engine::MoveYTo(*node, target.y + FlyOffsetY, Half).SetEase(Ease::OutQuad))
        .Append(Engine::MoveYTo(*node, target.y, Half).SetEase(Ease::InQuad));
    Engine::MoveXTo(*node, target.x, FlyTime).OnComplete([piece] { PfxManager::Instance()->RemoveEffect(piece); });
}

// Returns how long it takes; 0 when there is nothing to fly, or nowhere to fly to.
float Fly(const LiveEvent& event, int num, int slot) {
    auto* pages = UI::UIManager::Instance();
    if (num <= 0 || !pages || !pages->HasTransform(event.IconPlace)) return 0;  // more events run than icons have room
    Node* icon = pages->QueryTransform(event.IconPlace);
    if (!icon || !icon->IsActiveInTree() || !PfxManager::Instance()) return 0;
    Vec3 target = icon->Position();
    // Limits only what is seen: with 12 won, 5 fly, but the arrival message still carries 12.
    int count = std::min(num, FlyNumMax);
    float delay = static_cast<float>(slot) * EachActivityDelayTime;
    bool isJigsaw = event.Type == ::Data::Activity::ActivityType::JigsawPuzzle;
    for (int i = 0; i < count; ++i) {
        float start = delay + static_cast<float>(i) * FlyInterval;
        auto piece = PfxInfoFactory::Pop(isJigsaw ? PfxType::FavoriteItemPfx : PfxType::ActivitySubjectFlyPfx,
                                         target + Vec3{ShownBeside, 0, 0}, {.DelayTime = start});
        piece->Data = isJigsaw ? JigsawPiece(count - 1 - i) : Piece(event);
        PfxManager::Instance()->ShowEffect(piece);
        // The piece stands beside the icon for SubjectShowTime before it rises. Rise looks its
        // node up again then, and does nothing if the effect is gone.
        DelayViewManager::Instance()->Delay(start + SubjectShowTime, [=] { Rise(piece, target); });
    }
    // Comes one FlyInterval after the last landing. For 3 pieces in slot 1 the starts are 0.2,
    // 0.45 and 0.7; the last rises at 1.1 and lands at 1.6, and this runs at 1.85. PiecesArrived
    // is copied now, so the callback does not go back to the event.
    DelayViewManager::Instance()->Delay(
        delay + static_cast<float>(count) * FlyInterval + FlyTime + SubjectShowTime, [=, arrived = event.PiecesArrived] {
            if (arrived) Messager::Dispatch(*arrived, num);
            PfxManager::Instance()->ShowEffect(PfxInfoFactory::Pop(PfxType::PuzzleCollectionPfx, target));
        });
    // Counted from the last landing, with time for the effect and the event's own PieceJoy: 1.6 +
    // 0.5 = 2.1 s plus PieceJoy in the example above. This has to stay later than the arrival
    // callback, or the command would end before it.
    return delay + static_cast<float>(count - 1) * FlyInterval + FlyTime + SubjectShowTime + ArrivalEffectTime + event.PieceJoy;
}

}  // namespace

void ActivityFlySubjectViewCmd::OnViewExecute() {
    const auto& cmd = static_cast<const DataCmd::ActivityFlySubjectCmd&>(*Data);
    int slot = 0;
    for (const auto& [event, num] : cmd.Won) {
        // Flights of different events overlap, each slot starting 0.2 s after the one before, so
        // the longest counts and not the sum. The slot is used up even when Fly returns 0, and
        // events beyond IconsInColumn are left out.
        if (slot < UI::GameLevel::GameLevelDefine::IconsInColumn) during_ = std::max(during_, Fly(*event, num, slot++));
    }
}

// --- coins and items out of the mine

namespace {

constexpr float ItemInterval = 0.15f, ItemFlight = 1;

void Arrive(const PfxManager::InfoRef& effect, int item) {
    constexpr int MutedItem = 6;
    if (auto* vibration = VibrateManager::Instance()) vibration->PlayVibrate(VibrateLevel::Level2);
    PfxManager::Instance()->RemoveEffect(effect);
    // Item 6 lands with the vibration but without the button's reaction.
    if (item != MutedItem) Messager::Dispatch(MessageCmd::PlayBtnReaction);
}

void FlyItem(const PfxManager::InfoRef& effect, int item, Vec3 target) {
    Node* node = PfxManager::Instance()->GetEffect(effect);
    if (!node) return;
    // Waiting 0.1 s and moving for 0.9 s ends together with the scaling, 0.25 s up and 0.75 s
    // down. Arrive hangs on the scaling, so a change to one of the times must keep both sums at
    // ItemFlight.
    constexpr float Wait = 0.1f, Way = ItemFlight - Wait;
    Engine::MoveXTo(*node, target.x, Way).SetDelay(Wait).SetEase(Ease::InQuart);
    Engine::MoveYTo(*node, target.y, Way).SetDelay(Wait).SetEase(Ease::InBack);
    Engine::Sequence()
        .Append(Engine::ScaleTo(*node, 2, ItemFlight / 4))
        .Append(Engine::ScaleTo(*node, 1, ItemFlight * 3 / 4))
        .AppendCallback([=] { Arrive(effect, item); });
}

float FlyItems(const std::vector<int>& items, Vec3 start) {
    if (items.empty() || !PfxManager::Instance()) return 0;
    Node* button = Place("GameLevelPlayPos");
    Vec3 target = button ? button->Position() : Vec3();
    float wait = 0;
    for (int item : items) {
        auto effect = PfxInfoFactory::Pop(PfxType::FeedPetFoodPfx, start, {.Duration = 2, .StayTime = wait});
        // All items are shown at once, but at scale zero; the scaling in FlyItem makes each one
        // visible when its delay is over.
        effect->CallbackOnStart = [](Node& node) { node.SetLocalScale({}); };  // until its turn
        effect->Data = Number(item);
        PfxManager::Instance()->ShowEffect(effect);
        DelayViewManager::Instance()->Delay(wait, [=] { FlyItem(effect, item, target); });
        wait += ItemInterval;
    }
    // The loop adds one interval too many, which is taken off here. Three items leave at 0, 0.15
    // and 0.3, so wait ends at 0.45 and the result is 1.3 s.
    return wait - ItemInterval + ItemFlight;
}

float FlyCoins(int num, Vec3 start) {
    auto* flights = FlyPfx::FlyPfxManager::Instance();
    if (num <= 0 || !flights) return 0;
    Node* counter = Place("GameLevelCoinPos");
    return flights->FlyCoinPfx(start, counter ? counter->Position() : Vec3(), num);
}

}  // namespace

void DreamMinerDigRewardViewCmd::OnViewExecute() {
    const auto& cmd = static_cast<const DataCmd::DreamMinerDigRewardCmd&>(*Data);
    during_ = FlyCoins(cmd.CoinNum, cmd.CoinStartPos);
    // Coins and items leave together, so the longer of the two flights decides. With neither,
    // during_ is 0 and the first update already counts as the arrival.
    during_ = std::max(during_, FlyItems(cmd.RewardList, cmd.ItemStartPos));
}

void DreamMinerDigRewardViewCmd::OnArrived() {
    using namespace Platform::Analyze;
    auto& cmd = static_cast<DataCmd::DreamMinerDigRewardCmd&>(*Data);
    // Taken out of the command before the call, so that it runs once and what it captured is let
    // go right after. It comes before any chest opens.
    if (auto finish = std::exchange(cmd.ViewFinishCall, nullptr)) finish();
    if (cmd.GroupId == 0) return;
    RewardRef reward = cmd.ManyCommonReward;
    // HasAllTreasures was noted when the command executed. A set that was not the last opens a
    // silver chest by message; the last one opens the gold page below.
    if (!cmd.HasAllTreasures) {
        Messager::Dispatch(MessageCmd::OpenDreamMinerCollectChest, reward, ChestKelvorType::Silver, DoneCall());
        return;
    }
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameMinerCollectallDlg, DlgShow::SourceEnum::SourceMainScr,
                            DlgShow::TimingEnum::TimingAuto);
    if (auto* pages = UI::UIManager::Instance())
        pages->OpenPage(UI::UIType::DreamMinerAllCollected, {reward, ChestKelvorType::Gold, DoneCall()});
}

// --- the finished jigsaw

void JigsawPuzzleCollectedAllViewCmd::OnViewExecute() {
    constexpr float UntilChest = 0.8f;
    const auto& cmd = static_cast<const DataCmd::JigsawPuzzleCollectedAllCmd&>(*Data);
    // The reward and DoneCall are taken now and held by the callback, so it need not reach into
    // the command 0.8 s later.
    DelayViewManager::Instance()->Delay(UntilChest, [reward = RewardRef(cmd.ManyCommonReward), done = DoneCall()] {
        Messager::Dispatch(MessageCmd::OpenJigsawPuzzleChest, reward, done);
    });
}

}  // namespace Logic::Cmd::ViewCmd
