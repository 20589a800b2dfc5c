/*
 * Keeps the drawn cards in a list and opens the page for one at a time. ShowCollectedCard stores
 * its callback, blocks input for the delay and then goes to ShowNextCard, which takes cards from
 * the back until a page opens. Once the list is empty, all stored callbacks run together.
 */
#include "events/album/DreamAlbumViewManager.h"

#include <algorithm>
#include <utility>

#include "analytics/AnalyzeMgr.h"
#include "core/delay/DelayViewManager.h"
#include "core/resource/ResManager.h"
#include "ui/framework/UIManager.h"

namespace Logic::DreamAlbum {

using Data::DreamAlbum::DrawCardResult;
using Data::DreamAlbum::DreamAlbumQuality;

namespace {

// The page of the cards stands for itself, as it does while it moves.
constexpr auto NextCard = static_cast<UI::ForbidInputReason>(UI::UIType::DreamAlbumCollected);

}  // namespace

// New cards come first, and of these the golden ones.
void DreamAlbumViewManager::SetShowCardList(const CardList& cards) {
    if (cards.empty()) return;
    showCardList_ = cards;
    // Sorts upwards, as the back is shown first: old normal, old golden, new normal, new golden.
    // Among equals the card drawn last is shown first.
    std::ranges::stable_sort(showCardList_, {}, [](const DrawCardResult& card) {
        return std::pair(card.IsNew, card.Quality == DreamAlbumQuality::Gold);
    });
}

void DreamAlbumViewManager::ShowCollectedCard(float delay, std::function<void()> callBack) {
    if (callBack) closeCalls_.push_back(std::move(callBack));
    if (auto* pages = UI::UIManager::Instance()) pages->AddForbidInputReason(NextCard);
    // The managers are looked up again after the wait, because either may be gone by then.
    Delay::DelayViewManager::Instance()->Delay(delay, [] {
        if (auto* pages = UI::UIManager::Instance()) pages->RemoveForbidInputReason(NextCard);
        if (auto* cards = Instance()) cards->ShowNextCard();
    });
}

void DreamAlbumViewManager::ShowNextCard() {
    using namespace Platform::Analyze;
    auto* pages = UI::UIManager::Instance();
    if (pages && pages->CheckPageIsOpening(UI::UIType::DreamAlbumCollected)) return;  // it calls for the next as it closes
    while (!showCardList_.empty()) {
        DrawCardResult card = showCardList_.back();
        showCardList_.pop_back();
        // A card whose page does not open is dropped, so it cannot hold up the rest.
        if (!pages || !pages->OpenPage(UI::UIType::DreamAlbumCollected, {card.CardId, card.IsNew})) continue;
        return AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameRewardDlg, DlgShow::SourceEnum::SourceCardDlg,
                                       DlgShow::TimingEnum::TimingAuto);
    }
    // The list is emptied before the calls run, so a callback may register another one through
    // ShowCollectedCard without disturbing this loop.
    for (const auto& call : std::exchange(closeCalls_, {})) call();
}

const DreamAlbumGroupConfig* DreamAlbumViewManager::GetDreamAlbumGroupConfig(const std::string& configName) {
    return Resource::ResManager::Load<DreamAlbumGroupConfig>("Prefab/UI/DreamAlbum/ConfAssets/" + configName);
}

}  // namespace Logic::DreamAlbum
