#pragma once

#include <vector>

#include "core/random/RandomSystem.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/DreamAlbumData.h"
#include "core/utils/Singleton.h"
#include "events/album/DrawCardResult.h"

namespace Data::DreamAlbum {

// The album: which cards the player owns, which groups of it are open, and the stream of
// chance that all cards are drawn from. What packs, points and full groups give:
// DreamAlbumHandler.
class DreamAlbumDataManager : public Utils::Singleton<DreamAlbumDataManager> {
public:
    void Init();

    // It opens with a won level, and its groups as the player goes on.
    Unlock::UnlockState& DreamAlbumUnlock() { return Saved().DreamAlbumUnlock; }
    bool IsUnlock() const { return Saved().DreamAlbumUnlock == Unlock::UnlockState::Unlock; }
    int StartLevel() const { return Saved().StartLevel; }  // the player's next level when it opened; -1 before
    void UpdateForGameWin(int nextLevelId);
    void UpdateForEnterGame(int nextLevelId);
    void UpdateForCrossDay();

    // --- the free card of the day
    int& TakeCardCountForFree() { return Saved().TakeCardCountForFree; }
    bool AutoOpenPhotoPage = false;  // it is being shown, and its group comes next

    // --- cards
    int GetAlbumPhotoNum(int cardId) const;  // copies
    bool HasAlbumPhoto(int cardId) const { return GetAlbumPhotoNum(cardId) > 0; }
    bool AddAlbum(int cardId, int count);         // false for a card that the table lacks
    bool IsDreamAlbumPhotoNew(int cardId) const;  // the player has not looked at it
    void SetDreamAlbumPhotoNew(int cardId, bool isNew);
    bool HasDreamAlbumPhotoNew() const;  // any

    // --- groups
    DreamAlbumGroupState GetDreamAlbumGroupState(int groupId) const;
    void SetDreamAlbumGroupState(int groupId, DreamAlbumGroupState state);
    // Its cards by place, -1 where the table has none; empty for an unknown group.
    const std::vector<int>& GetDreamAlbumGroupPhotoList(int groupId) const;
    // In the order of the album: those that open with levels, and others once a card of theirs is owned.
    const std::vector<int>& ShowGroupIdInOrder() const { return shownGroups_; }
    int GetGroupIdInShowList(int place) const;  // 1 behind the last

    // How many cards a group has, and how many different ones of them are owned.
    int GetDreamAlbumGroupNormalPhotoNum(int groupId) const;
    int GetDreamAlbumGroupGoldPhotoNum(int groupId) const;
    int GetDreamAlbumNormalPhotoTypeNumInGroup(int groupId) const;
    int GetDreamAlbumGoldPhotoTypeNumInGroup(int groupId) const;
    int GetDreamAlbumPhotoTypeNumInGroup(int groupId) const;
    int GetDreamAlbumPhotoNumInGroup(int groupId) const;  // copies

    // The next number of the album's own stream, which goes on after a restart; max is not drawn.
    int GetDreamAlbumRandom(int min, int max);

private:
    void InitCards();
    void UpdateShownGroups();
    int CountCards(int groupId, DreamAlbumQuality quality, bool isOwned) const;
    static Store::DreamAlbumData& Saved() { return Store::StoreRoot::Inst->DreamAlbum; }

    NewRandom::RandomSystem random_;
    Engine::OrderedMap<int, std::vector<int>> cards_;  // by group
    std::vector<int> shownGroups_;
};

}  // namespace Data::DreamAlbum
