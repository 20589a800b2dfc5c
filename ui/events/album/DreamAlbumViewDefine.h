#pragma once

#include <string>
#include <string_view>

#include "core/config/ConfigIdCount.h"
#include "engine/draw/Sprite.h"
#include "events/album/DrawCardResult.h"

namespace Engine {
class Image;
}

namespace UI::DreamAlbum {

// The pictures of the album. Each group has an atlas of its own, which may still be on its
// way: then the common atlas has something to show in its place.
struct DreamAlbumViewDefine {
    using Quality = Data::DreamAlbum::DreamAlbumQuality;

    // --- out of the atlas of a group
    static bool CheckAtlasExist(int groupId);  // it is here
    static Engine::SpriteRef LoadAlbumCover(int groupId);
    static Engine::SpriteRef LoadAlbumCoverBg(int groupId);
    static Engine::SpriteRef LoadAlbumNameBg(int groupId);

    // --- for cards
    static Engine::SpriteRef LoadPhotoImg(std::string_view atlas, std::string_view photo, Quality quality);
    static Engine::SpriteRef LoadPhotoBgImg(std::string_view atlas, std::string_view name, Quality quality);  // behind the photo
    static Engine::SpriteRef LoadCommon(std::string_view name);

    static std::string CountText(const Config::ConfigIdCount& reward);  // coins as a number, others as "x2"
    // Shows a picture at its own size; one of two halves stands left, and its mirror image right.
    static void ShowHalves(Engine::Image& left, Engine::Image& right, const Engine::SpriteRef& sprite, bool isHalf);
};

}  // namespace UI::DreamAlbum
