/*
 * Keeps the album of collectable cards: which cards the player owns, which are new and which
 * groups are open. Progress lives in the save, while the card places and the list of shown groups
 * are built from the config tables. Init must run first, because the other methods use the saved
 * containers without checking that they exist. Winning levels opens the album and then its groups;
 * adding cards can bring further groups into view.
 */
#include "events/album/DreamAlbumDataManager.h"

#include <algorithm>
#include <map>

#include "core/config/EventTables.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "core/store/StoreManager.h"

namespace Data::DreamAlbum {

using Config::ConfDreamAlbumGroup;
using Config::ConfDreamAlbumGroupUnlock;
using Config::ConfDreamAlbumItem;
using Message::MessageCmd;
using Message::Messager;
using Unlock::UnlockState;

void DreamAlbumDataManager::Init() {
    Store::DreamAlbumData& saved = Saved();
    random_.SetSeed(saved.RandomSeed);
    if (!saved.DreamAlbumPhotoBag) saved.DreamAlbumPhotoBag.emplace();
    if (!saved.DreamAlbumPhotoNew) saved.DreamAlbumPhotoNew.emplace();
    // The old list is read only while there is no dictionary. A list of two states becomes groups
    // 1 and 2, and later starts use the dictionary alone.
    if (!saved.DreamAlbumGroupDict) {
        saved.DreamAlbumGroupDict.emplace();
        int groupId = 0;  // older saves have a list, from group 1 on
        for (DreamAlbumGroupState state : saved.DreamAlbumGroup.value_or(std::vector<DreamAlbumGroupState>()))
            saved.DreamAlbumGroupDict->Set(++groupId, state);
    }
    InitCards();
    // This needs the cards placed by InitCards, because it counts the copies owned in each group.
    UpdateShownGroups();
}

void DreamAlbumDataManager::InitCards() {
    for (const auto& [id, card] : ConfDreamAlbumItem::Data) {
        // Places count from 1. An index of 0 would wrap to a huge number in the subtraction below.
        if (card.GroupIndex < 1) continue;
        std::vector<int>& places = cards_[card.GroupId];
        auto place = static_cast<std::size_t>(card.GroupIndex) - 1;
        // Cards may come in any order, so gaps are filled with -1. If the card with index 3 comes
        // first, the list becomes -1, -1, id.
        if (places.size() <= place) places.resize(place + 1, -1);
        places[place] = id;
    }
}

void DreamAlbumDataManager::UpdateShownGroups() {
    std::map<int, int> inOrder;
    for (const auto& [id, group] : ConfDreamAlbumGroup::Data) {
        // A group is shown if it has an unlock row or the player owns a card of it. The map sorts
        // by GroupIndex; of two groups with the same index, the later one replaces the earlier.
        if (ConfDreamAlbumGroupUnlock::Get(id) || GetDreamAlbumPhotoNumInGroup(id) > 0) inOrder[group.GroupIndex] = id;
    }
    shownGroups_.clear();
    for (auto [index, id] : inOrder) shownGroups_.push_back(id);
}

// --- it opens

void DreamAlbumDataManager::UpdateForGameWin(int nextLevelId) {
    const auto* common = Config::ConfDreamAlbumCommon::Get(0);
    // The level must be passed, not just reached: with UnlockLevel 20 the album opens when the
    // next level is 21. This happens once, as the state is no longer Lock afterwards.
    if (DreamAlbumUnlock() == UnlockState::Lock && common && nextLevelId > common->UnlockLevel) {
        DreamAlbumUnlock() = UnlockState::CanGuide;
        Saved().StartLevel = nextLevelId;
        Saved().RandomSeed = random_.ResetSeed();
    }
    // StartLevel is already set here, so groups with UnlockLv 0 open together with the album.
    UpdateForEnterGame(nextLevelId);
}

void DreamAlbumDataManager::UpdateForEnterGame(int nextLevelId) {
    if (DreamAlbumUnlock() == UnlockState::Lock) return;
    for (const auto& [id, group] : ConfDreamAlbumGroupUnlock::Data) {
        // Group levels count from the level at which the album opened. With StartLevel 21, a group
        // with UnlockLv 10 opens at level 31. Only locked groups change, so a later state is not
        // set back.
        bool isReached = group.UnlockLv <= nextLevelId - StartLevel();
        if (isReached && GetDreamAlbumGroupState(id) == DreamAlbumGroupState::Lock)
            SetDreamAlbumGroupState(id, DreamAlbumGroupState::Unlock);
    }
}

void DreamAlbumDataManager::UpdateForCrossDay() {
    // The count is cleared before the messages go out, so that whoever redraws on them reads the
    // new value.
    TakeCardCountForFree() = 0;
    Messager::Dispatch(MessageCmd::OnRefreshAlbumAndPhotoProgress);
    Messager::Dispatch(MessageCmd::RefreshAlbumRedPoint);
}

// --- cards

int DreamAlbumDataManager::GetAlbumPhotoNum(int cardId) const { return Saved().DreamAlbumPhotoBag->Get(cardId); }

bool DreamAlbumDataManager::AddAlbum(int cardId, int count) {
    constexpr std::int64_t Most = 2'000'000'000;
    if (!ConfDreamAlbumItem::Get(cardId)) {
        Log::D::Error("error ConfDreamAlbumItem : {0}", cardId);
        return false;
    }
    // The sum is made in 64 bits and then clamped, because two large ints could overflow. A
    // negative count takes copies away: 5 copies and -8 give 0, not -3.
    std::int64_t copies = static_cast<std::int64_t>(GetAlbumPhotoNum(cardId)) + count;
    Saved().DreamAlbumPhotoBag->Set(cardId, static_cast<int>(std::clamp<std::int64_t>(copies, 0, Most)));
    if (auto* store = Store::StoreManager::Instance()) store->SaveSoon();
    // The first card of a group without an unlock row makes that group appear, and losing the last
    // one hides it.
    UpdateShownGroups();
    return true;
}

bool DreamAlbumDataManager::IsDreamAlbumPhotoNew(int cardId) const { return Saved().DreamAlbumPhotoNew->Get(cardId); }

void DreamAlbumDataManager::SetDreamAlbumPhotoNew(int cardId, bool isNew) {
    if (isNew) {
        Saved().DreamAlbumPhotoNew->Set(cardId, true);
    } else {
        // Cards that are no longer new are removed rather than kept as false, so the record does
        // not grow with every card seen.
        Saved().DreamAlbumPhotoNew->Remove(cardId);
    }
}

bool DreamAlbumDataManager::HasDreamAlbumPhotoNew() const {
    for (const auto& [cardId, isNew] : *Saved().DreamAlbumPhotoNew) {
        if (isNew) return true;
    }
    return false;
}

// --- groups

DreamAlbumGroupState DreamAlbumDataManager::GetDreamAlbumGroupState(int groupId) const {
    return Saved().DreamAlbumGroupDict->Get(groupId);
}

void DreamAlbumDataManager::SetDreamAlbumGroupState(int groupId, DreamAlbumGroupState state) {
    Saved().DreamAlbumGroupDict->Set(groupId, state);
}

const std::vector<int>& DreamAlbumDataManager::GetDreamAlbumGroupPhotoList(int groupId) const {
    // The result is a reference, so the empty list must outlive the call.
    static const std::vector<int> None;
    const std::vector<int>* places = cards_.Find(groupId);
    return places ? *places : None;
}

int DreamAlbumDataManager::GetGroupIdInShowList(int place) const {
    bool isThere = place >= 0 && place < static_cast<int>(shownGroups_.size());
    // A place outside the list gives group 1.
    return isThere ? shownGroups_[static_cast<std::size_t>(place)] : 1;
}

int DreamAlbumDataManager::CountCards(int groupId, DreamAlbumQuality quality, bool isOwned) const {
    return static_cast<int>(std::ranges::count_if(GetDreamAlbumGroupPhotoList(groupId), [&](int cardId) {
        const auto* card = ConfDreamAlbumItem::Get(cardId);
        // This counts different cards, not copies. Places without a card row, such as the gaps,
        // drop out.
        return card && card->Quality == static_cast<int>(quality) && (!isOwned || HasAlbumPhoto(cardId));
    }));
}

int DreamAlbumDataManager::GetDreamAlbumGroupNormalPhotoNum(int groupId) const {
    return CountCards(groupId, DreamAlbumQuality::Normal, false);
}
int DreamAlbumDataManager::GetDreamAlbumGroupGoldPhotoNum(int groupId) const {
    return CountCards(groupId, DreamAlbumQuality::Gold, false);
}
int DreamAlbumDataManager::GetDreamAlbumNormalPhotoTypeNumInGroup(int groupId) const {
    return CountCards(groupId, DreamAlbumQuality::Normal, true);
}
int DreamAlbumDataManager::GetDreamAlbumGoldPhotoTypeNumInGroup(int groupId) const {
    return CountCards(groupId, DreamAlbumQuality::Gold, true);
}

int DreamAlbumDataManager::GetDreamAlbumPhotoTypeNumInGroup(int groupId) const {
    return static_cast<int>(
        std::ranges::count_if(GetDreamAlbumGroupPhotoList(groupId), [&](int cardId) { return HasAlbumPhoto(cardId); }));
}

int DreamAlbumDataManager::GetDreamAlbumPhotoNumInGroup(int groupId) const {
    int copies = 0;
    // Every copy counts here: 3 of one card and 1 of another make 4, where
    // GetDreamAlbumPhotoTypeNumInGroup gives 2.
    for (int cardId : GetDreamAlbumGroupPhotoList(groupId)) copies += GetAlbumPhotoNum(cardId);
    return copies;
}

int DreamAlbumDataManager::GetDreamAlbumRandom(int min, int max) {
    int drawn = random_.GetRandom(min, max);
    // Init seeds the generator from this field, so it is updated after every draw.
    Saved().RandomSeed = random_.OldValue();
    return drawn;
}

}  // namespace Data::DreamAlbum
