/*
 * Fills one card view from a DreamAlbumPhotoItemInfo. Of looks up the config rows and the look,
 * the caller adds how it sees the card, and Enter turns all that into sprites, texts, shine and a
 * tap handler. Locked cards show their riddle, owned ones their name and photo. Enter and Exit
 * bracket each use of a view: Exit drops the events, so it belongs before a view goes back to a
 * pool.
 */
#include "ui/events/album/DreamAlbumPhotoItem.h"

#include "core/config/EventTables.h"
#include "core/log/Log.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Selectable.h"
#include "events/album/DreamAlbumViewManager.h"
#include "ui/events/album/DreamAlbumViewDefine.h"

namespace UI::DreamAlbum {

using Config::ConfDreamAlbumGroup;
using Config::ConfDreamAlbumItem;
using Engine::Ease;
using Quality = Data::DreamAlbum::DreamAlbumQuality;

// Each lookup runs only if the one before it found something, so a missing card leaves Group and
// Look null as well, and the single check of Look covers all three. Whoever gets a value can
// follow the three pointers without checks, as Enter and IsGold do.
std::optional<DreamAlbumPhotoItemInfo> DreamAlbumPhotoItemInfo::Of(int cardId) {
    DreamAlbumPhotoItemInfo info{.Card = ConfDreamAlbumItem::Get(cardId)};
    if (info.Card) info.Group = ConfDreamAlbumGroup::Get(info.Card->GroupId);
    if (info.Group) info.Look = Logic::DreamAlbum::DreamAlbumViewManager::GetDreamAlbumGroupConfig(info.Group->ConfigName);
    if (info.Look) return info;
    Log::D::Error("[DreamAlbumPhotoPage]: showConfig = null");
    return {};
}

bool DreamAlbumPhotoItemInfo::IsGold() const { return Card->Quality == static_cast<int>(Quality::Gold); }

void DreamAlbumPhotoItem::Enter(const DreamAlbumPhotoItemInfo& info) {
    Exit();
    // A pooled view may still hold false from a SetPhotoBtnEnable message heard in its last use.
    isTapped_ = true;
    ShowPictures(info);
    const auto& look = *info.Look;
    nameText_->Lang(info.Card->CardName);
    nameText_->SetColor(info.IsGold() ? look.GoldNameColor : look.NormalNameColor);
    nameText_->GetNode().SetActive(!info.IsLocked);
    riddle_->Lang(std::to_string(info.Card->Riddle));
    riddle_->SetColor(info.IsGold() ? look.GoldRiddleColor : look.NormalRiddleColor);
    riddle_->GetNode().SetActive(info.IsLocked);
    redDot_->SetActive(info.IsNew);
    ShowShine(info.IsShiny());

    auto* button = Get<Engine::Button>();
    button->SetEnabled(info.OnTap != nullptr);
    Get<Engine::Image>()->SetCatchesTouches(info.OnTap != nullptr);  // otherwise the page behind takes them
    // A card without OnTap hears neither clicks nor SetPhotoBtnEnable.
    if (!info.OnTap) return;
    events_.Hear(Message::MessageCmd::SetPhotoBtnEnable, this, &DreamAlbumPhotoItem::SetBtnEnable);
    events_.Click(button, [this, onTap = info.OnTap] {
        if (isTapped_) onTap();
    });
}

void DreamAlbumPhotoItem::Exit() { events_.Release(); }

void DreamAlbumPhotoItem::ShowPictures(const DreamAlbumPhotoItemInfo& info) {
    const auto& look = *info.Look;
    bool isGold = info.IsGold();
    Quality quality = isGold ? Quality::Gold : Quality::Normal;
    using Define = DreamAlbumViewDefine;
    Define::ShowHalves(*border_, *border2_, Define::LoadCommon(isGold ? look.GoldBgImage : look.NormalBgImage), look.IsHalfImage);
    Engine::SpriteRef behind =
        info.IsLocked ? nullptr
                      : Define::LoadPhotoBgImg(info.Group->Res, isGold ? look.GoldFgImage : look.NormalFgImage, quality);
    Define::ShowHalves(*background_, *background2_, behind, look.IsHalfImage);
    photo_->GetNode().SetActive(!info.IsLocked);
    if (info.IsLocked) return;
    photo_->SetSprite(Define::LoadPhotoImg(info.Group->Res, info.Card->Res, quality));
    // The size comes from the sprite, so this has to follow SetSprite.
    photo_->SetNativeSize();
}

void DreamAlbumPhotoItem::ShowShine(bool isShown) {
    shine_->SetActive(isShown);
    auto* clips = Get<Engine::ClipPlayer>();
    if (isShown) clips->Play();
    else clips->Stop();
}

void DreamAlbumPhotoItem::PlayChangeAnim(Engine::Vec3 from, Engine::Vec3 to, float fromScale, float toScale, float seconds) {
    Engine::Node& node = GetNode();
    // A tween left from an earlier move would pull the node away from the start values set below.
    KillTweens(node);
    node.SetPosition(from);
    node.SetLocalScale(fromScale);
    MoveTo(node, to, seconds);
    ScaleTo(node, toScale, seconds).SetEase(Ease::OutSine);
}

}  // namespace UI::DreamAlbum
