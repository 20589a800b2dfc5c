#pragma once

#include <functional>
#include <vector>

#include "core/utils/Singleton.h"
#include "events/album/DrawCardResult.h"

namespace Logic::DreamAlbum {

// Shows the cards that were drawn, one after another.
class DreamAlbumViewManager : public Utils::Singleton<DreamAlbumViewManager> {
public:
    using CardList = std::vector<Data::DreamAlbum::DrawCardResult>;

    void SetShowCardList(CardList cards);  // an empty list leaves those that wait
    void ShowCollectedCard(float delay, std::function<void()> callBack = {});

private:
    CardList showCardList_;
};

}  // namespace Logic::DreamAlbum
