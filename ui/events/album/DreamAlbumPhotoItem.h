#pragma once

#include <functional>
#include <optional>

#include "engine/ui/Image.h"
#include "events/album/DreamAlbumGroupConfig.h"
#include "ui/framework/PageEvents.h"
#include "ui/framework/label/LangText.h"

namespace Config {
struct ConfDreamAlbumGroup;
struct ConfDreamAlbumItem;
}  // namespace Config

namespace UI::DreamAlbum {

// What a card view shows: the rows of a card and its group, the look of the group, and
// how the page sees the card.
struct DreamAlbumPhotoItemInfo {
    const Config::ConfDreamAlbumItem* Card = nullptr;
    const Config::ConfDreamAlbumGroup* Group = nullptr;
    const Logic::DreamAlbum::DreamAlbumGroupConfig* Look = nullptr;
    bool IsNew = false;
    bool IsLocked = false;             // not owned: a riddle stands for the photo
    std::function<void()> OnTap = {};  // none: the card is only to look at

    // None, after a log line, when a row or the look is missing.
    static std::optional<DreamAlbumPhotoItemInfo> Of(int cardId);
    bool IsGold() const;
    bool IsShiny() const { return IsGold() && !IsLocked; }
};

// A card of the album, on the pages that show some.
class DreamAlbumPhotoItem : public Engine::Component {
public:
    void Enter(const DreamAlbumPhotoItemInfo& info);
    void Exit();

    void SetBtnEnable(bool isEnabled) { isTapped_ = isEnabled; }  // taps are passed on
    void ShowShine(bool isShown);
    // From one place and size to another, at once.
    void PlayChangeAnim(Engine::Vec3 from, Engine::Vec3 to, float fromScale, float toScale, float seconds);

    template <class V>
    void Fields(V& v) {
        v("border", border_);
        v("border2", border2_);
        v("background", background_);
        v("background2", background2_);
        v("photo", photo_);
        v("nameText", nameText_);
        v("riddle", riddle_);
        v("redDot", redDot_);
        v("shine", shine_);
    }

private:
    void ShowPictures(const DreamAlbumPhotoItemInfo& info);

    Engine::Handle<Engine::Image> border_, border2_, background_, background2_, photo_;
    Engine::Handle<Extension::LangText> nameText_, riddle_;
    Engine::Handle<Engine::Node> redDot_, shine_;
    Core::PageEvents events_;
    bool isTapped_ = true;
};

}  // namespace UI::DreamAlbum
