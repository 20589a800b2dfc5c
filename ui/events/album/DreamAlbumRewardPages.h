#pragma once

#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

namespace Engine {
class ClipPlayer;
}

namespace UI {

class DreamAlbumCollectedGroupUI;
class DreamAlbumCollectedUI;
class DreamAlbumInfoUI;

namespace DreamAlbum {

// Base of the two pages that present what the player has won. They come with a clip, and
// rays behind it a little later; a tap closes them once the clip has ended.
class AlbumRewardPage : public GamePage {
protected:
    void Prepare(const PageArgs& args) override;
    void Clear() override;
    void RemoveEvent() override { events_.Release(); }
    void PlayInAnimation(Action callback) override;
    void PlayOutAnimation(Action callback) override;

    struct Parts {
        Engine::Node* dialog;
        Engine::Node* rays;
        const char* raysShow;  // the clip in which the rays open; their first one goes on
        float raysDelay;
    };
    void Present(const Parts& parts, std::string_view clip);
    bool CanTap() const { return canTap_; }

    Core::PageEvents events_;

private:
    Engine::Routine WaitForClip(float seconds);
    Engine::Routine ShowRays();

    Parts parts_{};
    Engine::RoutineHandle clip_, rays_;
    bool canTap_ = false;
};

// A card that the player has just received; a second copy shows the points that it brings.
// The next card follows as this page closes. Opened with the card's id and whether it is new.
class DreamAlbumCollectedPage : public AlbumRewardPage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void Clear() override;
    void AddEvent() override;

private:
    void ShowCard();
    void OnTap();
    static void OpenGroup(int groupId, int groupIndex);

    DreamAlbumCollectedUI* ui_ = nullptr;
    int cardId_ = 0, groupId_ = 0;
    bool isNew_ = false;
};

// The nine cards of a full group, and its reward. Opened with the reward and the group's id.
class DreamAlbumCollectedGroupPage : public AlbumRewardPage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;

private:
    void ShowCards();

    DreamAlbumCollectedGroupUI* ui_ = nullptr;
    int groupId_ = 0;
};

// How the album works, in five pictures.
class DreamAlbumInfoPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;

private:
    void Leave();

    DreamAlbumInfoUI* ui_ = nullptr;
};

}  // namespace DreamAlbum
}  // namespace UI
