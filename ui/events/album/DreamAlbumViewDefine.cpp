/*
 * Finds the sprites for the album's groups and cards, and formats and lays out a few of them.
 * Group pictures start from the group's config row, whose Res names the atlas; a missing row is
 * logged and ends in a null sprite. Card pictures get the atlas name from the caller and fall back
 * on the common atlas while that one is absent. No state is kept between calls, so the answer can
 * change once an atlas arrives.
 */
#include "ui/events/album/DreamAlbumViewDefine.h"

#include "core/config/EventTables.h"
#include "core/config/ItemIds.h"
#include "core/log/Log.h"
#include "core/resource/ResManager.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiRect.h"

namespace UI::DreamAlbum {
namespace {

using Config::ConfDreamAlbumGroup;
using Engine::SpriteRef;
using Resource::ResManager;

constexpr std::string_view CommonAtlas = "Atlas/AlbumCommon";

const ConfDreamAlbumGroup* FindGroup(int groupId) {
    const auto* group = ConfDreamAlbumGroup::Get(groupId);
    if (!group) Log::D::Error("[DreamAlbumViewDefine] Can not find ConfDreamAlbumGroup for groupId: {0}", groupId);
    return group;
}

SpriteRef LoadOfGroup(const ConfDreamAlbumGroup* group, std::string_view sprite) {
    // A null group gives a null sprite, so callers may pass the result of FindGroup on unchecked.
    return group ? ResManager::GetSpriteFromPool(group->Res, sprite, true) : nullptr;
}

}  // namespace

bool DreamAlbumViewDefine::CheckAtlasExist(int groupId) {
    const auto* group = FindGroup(groupId);
    return group && ResManager::ExistAsset(group->Res, true);
}

SpriteRef DreamAlbumViewDefine::LoadAlbumCover(int groupId) {
    const auto* group = FindGroup(groupId);
    // The group is tested here as well because CoverRes is read before LoadOfGroup gets to make
    // its own test.
    return group ? LoadOfGroup(group, group->CoverRes) : nullptr;
}

SpriteRef DreamAlbumViewDefine::LoadAlbumCoverBg(int groupId) { return LoadOfGroup(FindGroup(groupId), "AlbumItemFg"); }

SpriteRef DreamAlbumViewDefine::LoadAlbumNameBg(int groupId) { return LoadOfGroup(FindGroup(groupId), "AlbumItemNameFg"); }

SpriteRef DreamAlbumViewDefine::LoadPhotoImg(std::string_view atlas, std::string_view photo, Quality quality) {
    if (ResManager::ExistAsset(atlas, true)) return ResManager::GetSpriteFromPool(atlas, photo, true);
    // Gold has its own placeholder; every other quality shares the second one.
    return LoadCommon(quality == Quality::Gold ? "CardDownloadingIcon1" : "CardDownloadingIcon2");
}

SpriteRef DreamAlbumViewDefine::LoadPhotoBgImg(std::string_view atlas, std::string_view name, Quality quality) {
    // Only Normal cards take their background from the group's atlas. Other qualities use the
    // common atlas even when the group's is present, under the same sprite name, so that name must
    // exist in both.
    bool isHere = quality == Quality::Normal && ResManager::ExistAsset(atlas, true);
    return isHere ? ResManager::GetSpriteFromPool(atlas, name, true) : LoadCommon(name);
}

SpriteRef DreamAlbumViewDefine::LoadCommon(std::string_view name) { return ResManager::GetSpriteFromPool(CommonAtlas, name); }

std::string DreamAlbumViewDefine::CountText(const Config::ConfigIdCount& reward) {
    bool isCoins = Config::Items::IsCoins(reward.Id);
    return (isCoins ? "" : "x") + std::to_string(reward.Count);
}

void DreamAlbumViewDefine::ShowHalves(Engine::Image& left, Engine::Image& right, const SpriteRef& sprite, bool isHalf) {
    float offset = 0;
    for (Engine::Image* half : {&left, &right}) {
        half->SetSprite(sprite);
        half->SetNativeSize();
        // A null sprite switches both images off; a whole picture uses the left one alone.
        half->SetEnabled(sprite && (half == &left || isHalf));
        // Has to follow SetNativeSize, or the width would still be that of the previous sprite.
        // For a half 200 wide the offset is 100: left goes to -100 and right to 100, so they meet
        // in the middle. A whole picture keeps 0 and stays centred.
        if (isHalf) offset = half->GetNode().Rect()->Width() / 2;
    }
    auto stand = [](Engine::Image& half, float x) {
        Engine::UiRect& rect = *half.GetNode().Rect();
        rect.SetAnchoredPosition({x, rect.AnchoredPosition().y});
    };
    stand(left, -offset);
    stand(right, offset);
}

}  // namespace UI::DreamAlbum
