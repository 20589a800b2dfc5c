#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/utils/Singleton.h"
#include "events/album/DrawCardResult.h"
#include "events/album/DreamAlbumGroupConfig.h"

namespace Logic::DreamAlbum {

// Shows the cards that were drawn, one after another. Whoever grants a reward leaves them
// here, and whoever has shown it calls for them, or leaves its own once more when another reward
// may have come meanwhile; their page calls for the next as it closes.
class DreamAlbumViewManager : public Utils::Singleton<DreamAlbumViewManager> {
public:
    using CardList = std::vector<Data::DreamAlbum::DrawCardResult>;

    void SetShowCardList(const CardList& cards);                    // an empty list leaves those that wait
    const CardList& ShowCardList() const { return showCardList_; }  // the last is shown first
    // The next one, after some seconds in which no page takes a touch. The callback comes when none is left.
    void ShowCollectedCard(float delay, std::function<void()> callBack = {});

    // The look of a group, by its ConfigName; none when there is none.
    static const DreamAlbumGroupConfig* GetDreamAlbumGroupConfig(const std::string& configName);

private:
    void ShowNextCard();

    CardList showCardList_;
    std::vector<std::function<void()>> closeCalls_;
};

}  // namespace Logic::DreamAlbum
