#pragma once

namespace Data::DreamAlbum {

enum class DreamAlbumQuality { Normal, Gold };

// One album card that was drawn.
struct DrawCardResult {
    int CardId = 0;  // 0: none
    bool IsNew = false;
    DreamAlbumQuality Quality = DreamAlbumQuality::Normal;
};

}  // namespace Data::DreamAlbum
