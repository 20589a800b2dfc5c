#pragma once

#include <string>

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace Logic::DreamAlbum {

// How the cards of a group look: a template of its own in Prefab/UI/DreamAlbum/ConfAssets.
// Frames lie in the atlas AlbumCommon, and so does what is behind a golden photo; what is
// behind the others lies in the atlas of the group.
class DreamAlbumGroupConfig : public Engine::Component {
public:
    bool IsHalfImage = false;  // pictures are left halves, shown twice
    Engine::Color NormalNameColor, GoldNameColor, NormalRiddleColor, GoldRiddleColor;
    std::string NormalBgImage, GoldBgImage;  // frames
    std::string NormalFgImage, GoldFgImage;  // behind the photo

    template <class V>
    void Fields(V& v) {
        v("isHalfImage", IsHalfImage);
        v("normalNameColor", NormalNameColor);
        v("goldNameColor", GoldNameColor);
        v("normalRiddleColor", NormalRiddleColor);
        v("goldRiddleColor", GoldRiddleColor);
        v("normalBgImage", NormalBgImage);
        v("goldBgImage", GoldBgImage);
        v("normalFgImage", NormalFgImage);
        v("goldFgImage", GoldFgImage);
    }
};

}  // namespace Logic::DreamAlbum
