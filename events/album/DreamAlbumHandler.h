#pragma once

#include <vector>

#include "analytics/AnalyzeMgr.h"
#include "events/album/DrawCardResult.h"

namespace Handler {

// The rules of the album: packs become cards, second copies become points, points become
// golden cards, and a full group brings its reward.
class DreamAlbumHandler {
public:
    using DrawCardResult = Data::DreamAlbum::DrawCardResult;
    using TimingEnum = Platform::Analyze::NewItemChange::TimingEnum;
    using EventTypeEnum = Platform::Analyze::NewItemChange::EventTypeEnum;

    static void EnterGame();

    // --- packs. Opens those in the player's bag; one that nothing can be drawn from stays closed.
    static std::vector<DrawCardResult> DoDrawCard(TimingEnum timing, EventTypeEnum eventType);
    static std::vector<DrawCardResult> DoDrawCardNormal(TimingEnum timing, EventTypeEnum eventType, int most);  // of each kind
    static const std::vector<int>* GetCardGroupListByItemId(int packId);  // the groups that it draws from; none for other items

    // --- points and the free card of the day. False, and nothing has changed, when it cannot be.
    static bool CanExchangeGold();  // enough points, and an open group misses a golden card
    static bool DoClickExchangeGold();
    static bool DoClickTakeFreePhoto();
    // Whether the card that was just shown was the free one, asked once: its group opens next if it is new.
    static bool AutoOpenPhotoPage();

    // --- groups
    static void OnEnterDreamAlbumGroup(int groupId);        // the player has looked at its cards
    static bool OnClickFinishDreamAlbumGroup(int groupId);  // a full one gives its reward, once

    // To a level, where more cards are won.
    static void DealFindMore();
    static int GetPlayId();
};

}  // namespace Handler
