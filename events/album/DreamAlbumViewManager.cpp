#include "events/album/DreamAlbumViewManager.h"

#include <utility>

#include "core/delay/DelayViewManager.h"

namespace Logic::DreamAlbum {

void DreamAlbumViewManager::SetShowCardList(CardList cards) {
    if (!cards.empty()) showCardList_ = std::move(cards);
}

void DreamAlbumViewManager::ShowCollectedCard(float delay, std::function<void()> callBack) {
    showCardList_.clear();
    if (callBack) Delay::DelayViewManager::Instance()->Delay(delay, std::move(callBack));
}

}  // namespace Logic::DreamAlbum
