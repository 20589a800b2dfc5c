#pragma once

#include <optional>
#include <vector>

#include "core/pool/NodePool.h"
#include "ui/events/album/DreamAlbumPhotoItem.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

namespace UI {

class DreamAlbumPhotoUI;

namespace DreamAlbum {

// All cards of a group. A tap brings one near, and beside it stands the way to a level,
// where more are won. Opened with the group's id.
class DreamAlbumPhotoPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void Clear() override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    void ShowHeader(const Config::ConfDreamAlbumGroup& group, const std::vector<int>& cards);
    void AddCards(const std::vector<int>& cards);
    void ShowShine(bool isShown);

    void OnCardClick(int place);
    void ShowOneItem(int place);
    void CloseOneItem();
    Engine::Routine Arrive();  // until then, and while it leaves, a tap does nothing
    Engine::Routine Leave();
    void OnFindMoreClick();
    void AutoPointPhoto(int groupIndex);  // the card that was just won comes near by itself
    Engine::Routine PointAt(int place);
    void PutBackZoomItem();

    // A card, as it lies on the page.
    struct Shown {
        DreamAlbumPhotoItem* view;
        DreamAlbumPhotoItemInfo info;
    };

    DreamAlbumPhotoUI* ui_ = nullptr;
    Core::PageEvents events_;
    std::optional<Utils::ItemCache<DreamAlbumPhotoItem>> cache_;
    std::vector<Shown> cards_;
    DreamAlbumPhotoItem* zoomItem_ = nullptr;  // the copy that is near
    int zoomed_ = 0;                           // its place on the page
    Engine::Vec3 findMorePosition_;
    Engine::RoutineHandle step_, pointing_;
    bool isPointing_ = false;  // cards and the way out wait
};

}  // namespace DreamAlbum
}  // namespace UI
