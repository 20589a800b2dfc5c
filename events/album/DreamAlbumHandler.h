#pragma once

#include <vector>

#include "analytics/AnalyzeMgr.h"
#include "events/album/DrawCardResult.h"

namespace Handler {

// The rules of the album.
class DreamAlbumHandler {
public:
    static void EnterGame() {}

    // Opens the packs of cards in the player's bag. There are no cards yet: packs stay closed.
    static std::vector<Data::DreamAlbum::DrawCardResult> DoDrawCard(Platform::Analyze::NewItemChange::TimingEnum,
                                                                    Platform::Analyze::NewItemChange::EventTypeEnum) {
        return {};
    }
};

}  // namespace Handler
