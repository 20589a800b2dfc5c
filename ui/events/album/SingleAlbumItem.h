#pragma once

#include <string_view>
#include <vector>

#include "core/store/SavedEnums.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Image.h"
#include "engine/ui/Selectable.h"
#include "ui/framework/PageEvents.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/PelixSlider.h"

namespace UI::CommonReward {
struct OneCommonReward;
}
namespace UI {

// A group of cards on the shelf of the album. It tells when the group opens, how many of
// its cards the player has, and gives the reward of a full one. Rows that are out of
// sight keep their albums, which rest until they are shown again.
class SingleAlbumItem : public Engine::Component {
public:
    void Refresh(int place);  // in the order of the album
    void RefreshByGroupId(int groupId);
    void PlayUnlockAnim();

    template <class V>
    void Fields(V& v) {
        v("icon", icon_);
        v("iconBg", iconBg_);
        v("iconBg2", iconBg2_);
        v("nameGo", nameGo_);
        v("nameText", name_);
        v("nameFg", nameFg_);
        v("mainBtn", mainBtn_);
        v("progressBar", progressBar_);
        v("progress", progress_);
        v("slider", progressBarSlider_);
        v("rewardIcon", rewardIcon_);
        v("rewardNum", rewardNum_);
        v("openBtn", openBtn_);
        v("openText", openText_);
        v("redDot", redDot_);
        v("completeGo", completeGo_);
        v("completeText", completeText_);
        v("lockText", lockText_);
        v("unlockAnimation", unlockAnimation_);
    }

protected:
    void OnEnable() override;
    void OnDisable() override { events_.Release(); }

private:
    void ShowCover(bool isOpen);
    void ShowProgress();
    void ShowReward();
    void ShowLockText(bool isLocked);
    bool HasNewCards() const;

    void OnClick();
    void Claim(std::string_view refusal);
    void ShowGroupReward(int groupId, CommonReward::OneCommonReward reward);

    template <class T>
    using Handle = Engine::Handle<T>;
    Handle<Engine::Image> icon_, iconBg_, iconBg2_, nameFg_, rewardIcon_;
    Handle<Engine::Node> nameGo_, progressBar_, redDot_, completeGo_;
    Handle<Extension::LangText> name_, progress_, rewardNum_, openText_, completeText_, lockText_;
    Handle<Engine::Button> mainBtn_, openBtn_;
    Handle<Engine::ClipPlayer> unlockAnimation_;
    Handle<Extension::PelixSlider> progressBarSlider_;

    Core::PageEvents events_;
    int groupId_ = 0;
    Data::DreamAlbum::DreamAlbumGroupState state_{};
    bool hasRes_ = false;  // its pictures are here
};

namespace DreamAlbum {

// A row of the shelf: two albums.
class AlbumItemGroup : public Engine::Component {
public:
    void Refresh(int row);
    // Those that hold a group, left one first.
    std::vector<SingleAlbumItem*> ShownItems() const;

    template <class V>
    void Fields(V& v) {
        v("albumItems", albumItems_);
    }

private:
    std::vector<Engine::Handle<SingleAlbumItem>> albumItems_;
};

}  // namespace DreamAlbum
}  // namespace UI
