#pragma once

#include <optional>

#include "core/delay/DelayHandle.h"
#include "core/pool/NodePool.h"
#include "events/album/DrawCardResult.h"
#include "ui/events/album/SingleAlbumItem.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

namespace Engine {
class CanvasGroup;
}

namespace UI {

class DreamAlbumMainUI;

namespace DreamAlbum {

// The album among the tabs of the home screens: a shut suitcase until it opens, then the
// shelf with all groups. Above it stand the free card of the day, and the bar that turns
// the points of second copies into golden cards.
class DreamAlbumMainPage : public GamePage {
public:
    bool PrePrepare() override;
    void OnUpdate() override;

protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void Clear() override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    using DrawCardResult = Data::DreamAlbum::DrawCardResult;

    // One of the two buttons that run to an end of the shelf. They show themselves while the player scrolls.
    struct ScrollButton {
        Engine::Node* node = nullptr;
        Engine::CanvasGroup* look = nullptr;
        bool isShown = false;
        void Show(bool show);
        void HideAtOnce();
    };

    void StandBelowNotch();
    void ShowParts();
    void PlayUnlockAnim();
    Engine::Routine OpenAlbum();

    // --- the shelf
    void FillShelf();
    void ScrollTo(float position);
    float PositionOfRow(int row) const;
    float LastPosition() const;
    void ScrollToGroup(int row) { ScrollTo(PositionOfRow(row)); }
    void OnDrag(Engine::Vec2 moved, Engine::Vec2 overshoot);
    void OnDragEnd();
    void HideScrollButtons();

    // --- what stands above
    void ShowProgress();
    void ShowExchange();
    void ShowTimeToFreeCard();
    void OnFreeClick();
    void OnExchangeClick();
    void ShowCard(DrawCardResult card);
    void OpenInfo();

    DreamAlbumMainUI* ui_ = nullptr;
    Core::PageEvents events_, lasting_;  // while it is open, and always
    Engine::RoutineHandle opening_;
    std::optional<Utils::ItemCache<AlbumItemGroup>> rows_;
    std::size_t shelved_ = 0;  // groups
    ScrollButton toTop_, toBottom_;
    Delay::DelayHandle hidesButtons_;
    float lastMove_ = 0;            // of the finger since the drag began
    std::optional<int> shownTime_;  // seconds until the next free card
};

}  // namespace DreamAlbum
}  // namespace UI
