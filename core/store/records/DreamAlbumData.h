/*
 * Saves the dream album: its unlock state, photos, group states and random seed.
 */
#pragma once

#include <optional>
#include <vector>

#include "core/store/Record.h"
#include "core/store/SavedEnums.h"
#include "engine/base/OrderedMap.h"

namespace Store {

struct DreamAlbumData : Record<DreamAlbumData> {
    Data::Unlock::UnlockState DreamAlbumUnlock{};
    // Reset leaves this and the other optionals here absent, not empty, so test them before use.
    std::optional<Engine::OrderedMap<int, int>> DreamAlbumPhotoBag;
    int StartLevel = 0;
    std::optional<std::vector<Data::DreamAlbum::DreamAlbumGroupState>> DreamAlbumGroup;
    std::optional<Engine::OrderedMap<int, Data::DreamAlbum::DreamAlbumGroupState>> DreamAlbumGroupDict;
    std::optional<Engine::OrderedMap<int, bool>> DreamAlbumPhotoNew;
    int RandomSeed = 0, TakeCardCountForFree = 0;
    FIELDS(DreamAlbumUnlock, DreamAlbumPhotoBag, StartLevel, DreamAlbumGroup, DreamAlbumGroupDict, DreamAlbumPhotoNew, RandomSeed,
           TakeCardCountForFree)

    // The cards go too: the next player on this device must not own them.
    void Reset() {
        *this = {};
        StartLevel = -1;
        // Each reset gives the same seed. Since the name ends in "Seed", StoreSerializer::Read
        // does not clamp a saved one.
        RandomSeed = 7;
    }
};

}  // namespace Store
