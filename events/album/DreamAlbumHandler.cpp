/*
 * Turns packs, points and the free card of the day into album cards, and pays out full groups.
 * Every way to a card first picks one into a DrawCardResult and then passes it to DealCardResult,
 * which adds a new card to the album or changes a second copy into points. Picking moves nothing
 * but the stream of chance, so a draw without a card can be given up before a pack or the free
 * turn is spent. Each card has to be dealt with before the next is picked, because the pick looks
 * at what is owned. Cards and group states stay in DreamAlbumDataManager, packs and points in
 * CurrencyDataManager.
 */
#include "events/album/DreamAlbumHandler.h"

#include <algorithm>

#include "core/config/EventTables.h"
#include "core/config/ItemIds.h"
#include "core/delay/DelayHandle.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "events/album/DreamAlbumDataManager.h"
#include "guide/GuideManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/CommonHandler.h"
#include "progress/handler/PlayHandler.h"
#include "progress/level/LevelDataManager.h"
#include "ui/home/GameNavigation.h"
#include "ui/home/GameNavigationBarDefine.h"

namespace Handler {

using namespace Platform::Analyze;
using Config::ConfDreamAlbumItem;
using Config::ConfDreamAlbumPool;
using Config::Items::AlbumPoints, Config::Items::CardPack, Config::Items::GoldCardPack;
using Data::Currency::CurrencyDataManager;
using Data::DreamAlbum::DrawCardResult;
using Data::DreamAlbum::DreamAlbumDataManager;
using Data::DreamAlbum::DreamAlbumGroupState;
using Data::DreamAlbum::DreamAlbumQuality;
using Data::Unlock::UnlockState;
using Message::MessageCmd;
using Message::Messager;

namespace {

DreamAlbumDataManager& Album() { return *DreamAlbumDataManager::Instance(); }
CurrencyDataManager& Bag() { return *CurrencyDataManager::Instance(); }

void Report(NewItemChange::TypeEnum type, NewItemChange::TimingEnum timing, int item, int count, NewItemChange::SourceEnum source,
            NewItemChange::EventTypeEnum event) {
    AnalyzeMgr::SendNewItemChangeEvent(type, timing, item, count, 0, source, event);
}

// --- drawing

int Pick(const std::vector<int>& from) {
    // Each entry gets 50 numbers of the draw: with 3 entries the range is 0 to 149, and a drawn
    // 120 gives 120 / 50 = 2, the last entry. The list must not be empty, as there would be no
    // entry to return; callers check that first.
    constexpr int Spread = 50;
    int drawn = Album().GetDreamAlbumRandom(0, static_cast<int>(from.size()) * Spread);
    return from[static_cast<std::size_t>(drawn / Spread)];
}

// Keeps the order and the repeats of the list, and the weights of groups that are listed several
// times rest on that.
template <class Holds>
std::vector<int> Those(const std::vector<int>& all, Holds holds) {
    std::vector<int> chosen;
    std::ranges::copy_if(all, std::back_inserter(chosen), holds);
    return chosen;
}

bool IsOpen(int groupId) { return Album().GetDreamAlbumGroupState(groupId) != DreamAlbumGroupState::Lock; }

std::vector<int> CardsOf(int groupId, DreamAlbumQuality quality) {
    return Those(Album().GetDreamAlbumGroupPhotoList(groupId), [=](int cardId) {
        const auto* card = ConfDreamAlbumItem::Get(cardId);
        // Both sides ask only whether it is gold, so any other quality in the table counts as
        // normal. An id without a row is left out.
        return card && (card->Quality == static_cast<int>(DreamAlbumQuality::Gold)) == (quality == DreamAlbumQuality::Gold);
    });
}

bool IsMissing(int cardId) { return !Album().HasAlbumPhoto(cardId); }

bool MissesCard(int groupId, DreamAlbumQuality quality) { return std::ranges::any_of(CardsOf(groupId, quality), IsMissing); }

// Where the next card comes from: a group without any card first, then one that misses some.
// What the table lists several times is drawn as much more often.
std::vector<int> GroupsToDrawFrom(const std::vector<int>& groups, DreamAlbumQuality quality) {
    // Groups without a card of this quality go out here, so DrawOneCard can rely on a card in
    // whichever group it picks.
    auto open = Those(groups, [=](int id) { return IsOpen(id) && !CardsOf(id, quality).empty(); });
    // Copies of both qualities count here: a group with one normal card is no longer fresh for a
    // golden pack.
    auto fresh = Those(open, [](int id) { return Album().GetDreamAlbumPhotoNumInGroup(id) == 0; });
    if (!fresh.empty()) return fresh;
    // When no open group misses a card of this quality, all of them stay in the draw and the card
    // will be a second copy. Repeats survive each step: of {1, 1, 2}, group 1 is drawn two times
    // in three.
    auto unfinished = Those(open, [=](int id) { return MissesCard(id, quality); });
    return unfinished.empty() ? open : unfinished;
}

// Card 0 when there is nothing to draw.
DrawCardResult DrawOneCard(int packId, DreamAlbumQuality quality) {
    const std::vector<int>* groups = DreamAlbumHandler::GetCardGroupListByItemId(packId);
    if (!groups || groups->empty()) {
        Log::D::Error("[DreamAlbumHandler]: {0}group id list is null", quality == DreamAlbumQuality::Gold ? "gold " : "");
        return {};
    }
    std::vector<int> choice = GroupsToDrawFrom(*groups, quality);
    if (choice.empty()) {
        Log::D::Error("error no group");
        return {};
    }
    // Two numbers leave the stream for a card, the group's first and then the card's. The returns
    // above come before both, so a failed draw does not move the stream.
    std::vector<int> cards = CardsOf(Pick(choice), quality), missing = Those(cards, IsMissing);
    bool isNew = !missing.empty();
    // A second copy comes only from a group that misses nothing of this quality; until then the
    // pick is among the missing cards.
    return {.CardId = Pick(isNew ? missing : cards), .IsNew = isNew, .Quality = quality};
}

// --- what a card is good for

void AddNewCard(const Config::ConfDreamAlbumItem& card) {
    // The card is added before the group is counted, so that the last missing one is part of the
    // count.
    Album().AddAlbum(card.ID, 1);
    Album().SetDreamAlbumPhotoNew(card.ID, true);
    bool isFull = Album().GetDreamAlbumPhotoNumInGroup(card.GroupId) >=
                  static_cast<int>(Album().GetDreamAlbumGroupPhotoList(card.GroupId).size());
    // A group whose reward was taken stays Complete. Setting it back to Finish would let
    // OnClickFinishDreamAlbumGroup pay again.
    bool isPaid = Album().GetDreamAlbumGroupState(card.GroupId) == DreamAlbumGroupState::Complete;
    if (isFull && !isPaid) Album().SetDreamAlbumGroupState(card.GroupId, DreamAlbumGroupState::Finish);
}

void ExchangeForPoints(DreamAlbumQuality quality, NewItemChange::TimingEnum timing, NewItemChange::EventTypeEnum event) {
    const auto* common = Config::ConfDreamAlbumCommon::Get(0);
    bool isGold = quality == DreamAlbumQuality::Gold;
    // Without the table row a second copy is worth 0 points: its use is still reported, but
    // nothing is added to the bag.
    int points = !common ? 0 : isGold ? common->Gold2Money : common->Normal2Money;
    Report(NewItemChange::TypeEnum::TypeConsume, timing, isGold ? GoldCardPack : CardPack, 1,
           NewItemChange::SourceEnum::SourceUse, event);
    if (points <= 0) return;
    Bag().AddCurrency(AlbumPoints, points);
    Report(NewItemChange::TypeEnum::TypeReward, timing, AlbumPoints, points, NewItemChange::SourceEnum::SourceGet, event);
}

void DealCardResult(const DrawCardResult& drawn, NewItemChange::TimingEnum timing, NewItemChange::EventTypeEnum event) {
    const auto* card = ConfDreamAlbumItem::Get(drawn.CardId);
    // An unknown card changes neither album nor points, and is not reported as a card.
    if (!card) return Log::D::Error("error cardId : {0}", drawn.CardId);
    if (drawn.IsNew) {
        AddNewCard(*card);
    } else {
        ExchangeForPoints(drawn.Quality, timing, event);
    }
    AnalyzeMgr::SendCardState(drawn.CardId, drawn.IsNew);
}

// --- packs

// A pack leaves the bag with its card, so that one without a card is still there when groups have opened.
void OpenPacks(int packId, DreamAlbumQuality quality, int most, NewItemChange::TimingEnum timing,
               NewItemChange::EventTypeEnum event, std::vector<DrawCardResult>& cards) {
    // The bag is read once, and the smaller number wins: 5 packs with a limit of 3 open 3, and 2
    // packs with the same limit open 2.
    for (int packs = std::min(Bag().GetCurrency(packId), most); packs > 0; --packs) {
        DrawCardResult drawn = DrawOneCard(packId, quality);
        if (drawn.CardId == 0) return;
        Bag().SubCurrency(packId, 1);
        // Has to come before the next draw. Otherwise two packs opened together could both bring
        // the same card as new.
        DealCardResult(drawn, timing, event);
        cards.push_back(drawn);
    }
}

// Passed as the limit where the player's bag alone should decide how many packs are opened.
constexpr int All = CurrencyDataManager::MaxCoinNum;

}  // namespace

void DreamAlbumHandler::EnterGame() { Album().UpdateForEnterGame(Data::Level::LevelDataManager::Instance()->NextLevelId()); }

std::vector<DrawCardResult> DreamAlbumHandler::DoDrawCard(TimingEnum timing, EventTypeEnum eventType) {
    // Normal packs go first, so a golden pack already finds their cards in the album, and golden
    // cards stand behind them in the result.
    std::vector<DrawCardResult> cards = DoDrawCardNormal(timing, eventType, All);
    if (Album().DreamAlbumUnlock() == UnlockState::Lock) return cards;
    for (const auto& [id, pool] : ConfDreamAlbumPool::Data)
        OpenPacks(pool.GoldItmeID, DreamAlbumQuality::Gold, All, timing, eventType, cards);
    return cards;
}

std::vector<DrawCardResult> DreamAlbumHandler::DoDrawCardNormal(TimingEnum timing, EventTypeEnum eventType, int most) {
    std::vector<DrawCardResult> cards;
    // Only Lock stops the packs; they can be opened in PreUnlock too.
    if (Album().DreamAlbumUnlock() == UnlockState::Lock) return cards;
    for (const auto& [id, pool] : ConfDreamAlbumPool::Data)
        OpenPacks(pool.NormalItmeID, DreamAlbumQuality::Normal, most, timing, eventType, cards);
    return cards;
}

// Normal and golden packs of a pool share one group list. The first pool with the item wins, and
// the pointer leads into the table itself, so the list is not the caller's to keep or change.
const std::vector<int>* DreamAlbumHandler::GetCardGroupListByItemId(int packId) {
    for (const auto& [id, pool] : ConfDreamAlbumPool::Data) {
        if (packId == pool.NormalItmeID || packId == pool.GoldItmeID) return &pool.GroupList;
    }
    return nullptr;
}

// --- points and the free card of the day

namespace {

// What points can buy. None without enough of them.
std::vector<int> GoldCardsForPoints() {
    const auto* common = Config::ConfDreamAlbumCommon::Get(0);
    const std::vector<int>* groups = DreamAlbumHandler::GetCardGroupListByItemId(GoldCardPack);
    std::vector<int> missing;
    if (!common || !groups || Bag().GetCurrency(AlbumPoints) < common->GoldCost) return missing;
    // All missing cards go into one list, so here a group's chance grows with what it lacks: one
    // that misses 5 cards is hit five times as often as one that misses 1. A group listed twice
    // puts its cards in twice.
    for (int groupId : Those(*groups, IsOpen))
        std::ranges::copy_if(CardsOf(groupId, DreamAlbumQuality::Gold), std::back_inserter(missing), IsMissing);
    return missing;
}

}  // namespace

// Asks the same list that DoClickExchangeGold buys from, so the answer and the purchase follow the
// same conditions.
bool DreamAlbumHandler::CanExchangeGold() { return !GoldCardsForPoints().empty(); }

bool DreamAlbumHandler::DoClickExchangeGold() {
    std::vector<int> missing = GoldCardsForPoints();
    if (missing.empty()) return false;
    // The row needs no check here, since GoldCardsForPoints returns nothing without it.
    int cost = Config::ConfDreamAlbumCommon::Get(0)->GoldCost;
    Bag().SubCurrency(AlbumPoints, cost);
    Report(NewItemChange::TypeEnum::TypeConsume, TimingEnum::TimingCard, AlbumPoints, cost, NewItemChange::SourceEnum::SourceGet,
           EventTypeEnum::EventTypeNone);
    // Every candidate is missing from the album, so IsNew holds and DealCardResult adds the card
    // instead of paying points for it.
    DrawCardResult card{.CardId = Pick(missing), .IsNew = true, .Quality = DreamAlbumQuality::Gold};
    DealCardResult(card, TimingEnum::TimingCard, EventTypeEnum::EventTypeNone);
    // Messages go out after points and album have changed, so that listeners read the new state.
    Messager::Dispatch(MessageCmd::OnExchangeGold, card);
    Messager::Dispatch(MessageCmd::RefreshAlbumRedPoint);
    return true;
}

bool DreamAlbumHandler::DoClickTakeFreePhoto() {
    if (Album().TakeCardCountForFree() >= 1) return false;
    // Drawn before the turn is counted: if no group can give a card, the free one of the day is
    // still there.
    DrawCardResult card = DrawOneCard(CardPack, DreamAlbumQuality::Normal);
    if (card.CardId == 0) return false;
    ++Album().TakeCardCountForFree();
    Report(NewItemChange::TypeEnum::TypeReward, TimingEnum::TimingCard, CardPack, 1, NewItemChange::SourceEnum::SourceAd,
           EventTypeEnum::EventTypeNone);
    DealCardResult(card, TimingEnum::TimingCard, EventTypeEnum::EventTypeNone);
    // Set before the message, so that whoever answers it by asking AutoOpenPhotoPage already gets
    // the right answer.
    Album().AutoOpenPhotoPage = true;
    Messager::Dispatch(MessageCmd::OnTakeFreePhotoSuccess, card);
    Messager::Dispatch(MessageCmd::RefreshAlbumRedPoint);

    // The first free card ends PreUnlock. The guide is told of the button before the state
    // changes, and the state changes without a guide as well.
    if (Album().DreamAlbumUnlock() == UnlockState::PreUnlock) {
        using namespace Logic::Guide;
        if (auto* guide = GuideManager::Instance()) guide->UpdateFromButton(GuideButtonType::DreamAlbumFreeTakePhoto);
        Album().DreamAlbumUnlock() = UnlockState::Unlock;
    }
    Messager::Dispatch(MessageCmd::SetAlbumCanDrag, true);
    return true;
}

// Reads and clears in one step: a second question gets false until another free card is taken.
bool DreamAlbumHandler::AutoOpenPhotoPage() { return std::exchange(Album().AutoOpenPhotoPage, false); }

// --- groups

void DreamAlbumHandler::OnEnterDreamAlbumGroup(int groupId) {
    for (int cardId : Album().GetDreamAlbumGroupPhotoList(groupId)) Album().SetDreamAlbumPhotoNew(cardId, false);
}

bool DreamAlbumHandler::OnClickFinishDreamAlbumGroup(int groupId) {
    const auto* group = Config::ConfDreamAlbumGroup::Get(groupId);
    if (!group || Album().GetDreamAlbumGroupState(groupId) != DreamAlbumGroupState::Finish) return false;
    // The state moves on before the reward is given, so a second tap, or a call that comes while
    // the reward is handed out, fails the check above.
    Album().SetDreamAlbumGroupState(groupId, DreamAlbumGroupState::Complete);
    UI::CommonReward::OneCommonReward reward(UI::CommonReward::RewardType::None, group->Reward);
    CommonHandler::DoReward(reward, NewItemChange::SourceEnum::SourceGet, TimingEnum::TimingEntermain);
    Messager::Dispatch(MessageCmd::OnFinishOpenReward, groupId, reward);
    // Clears the new marks of the group's cards first, so that the red point is refreshed from the
    // final state.
    OnEnterDreamAlbumGroup(groupId);
    Messager::Dispatch(MessageCmd::RefreshAlbumRedPoint);
    return true;
}

// --- to a level

int DreamAlbumHandler::GetPlayId() { return Data::Level::LevelDataManager::Instance()->GetPlayId(); }

namespace {

// The bar is moved to the levels if it is open already; otherwise it is opened with them in front.
void GoToMap() {
    using namespace UI::GameNavigation;
    if (GameNavigationBarPage::IsOpening()) {
        GameNavigationBarPage::Instance()->MoveToIndex(BottomNavigation::GameLevel, {});
    } else {
        UI::UIManager::Instance()->OpenPage(UI::UIType::GameNavigationBar,
                                            {BottomNavigationFrom::None, BottomNavigation::GameLevel});
    }
}

}  // namespace

void DreamAlbumHandler::DealFindMore() {
    constexpr float UntilClose = 0.25f, UntilMap = 0.5f, UntilInput = 0.01f;
    // The wait for the map plus the time the bar takes to move. If UntilMap changes, the 0.5 here
    // has to follow, or the level is offered while the bar still moves.
    constexpr float UntilLevel = UI::GameNavigation::GameNavigationBarDefine::MovePageTime + 0.5f;
    static Delay::DelayHandle last;  // step of the way that the player is on
    auto* pages = UI::UIManager::Instance();
    // A second tap on the way is dropped, so the steps do not run twice.
    if (!pages || last.IsWaiting()) return;

    auto& delays = *Delay::DelayViewManager::Instance();
    // Only the last step below lifts this block, so every way through the steps has to end there.
    pages->AddForbidInputReason(UI::ForbidInputReason::FindMoreCard);
    delays.Delay(UntilClose, [=] { pages->ClosePage(UI::UIType::DreamAlbumPhoto); });
    delays.Delay(UntilMap, GoToMap);
    last = {UntilLevel, [=] {
                PlayHandler::OfferNextLevel("DreamAlbum");
                pages->RemoveForbidOperate(UI::ForbidInputReason::FindMoreCard, UntilInput);
            }};
}

}  // namespace Handler
