#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "ui/framework/BaseUI.h"
#include "ui/framework/PageArgs.h"
#include "ui/framework/UIDefine.h"
#include "ui/framework/UIType.h"

namespace UI::Core {

class AbstractUIManager;

// A page: a component that the manager puts on the root of a page template. It
// runs the way from hidden to open and back, and a page overrides the hooks:
//
//   Init      once, when it is made
//   Prepare   at every opening, with what it is opened with. Call the base first, then set Popup and so on
//   AddEvent, RemoveEvent   subscribe and bind, and release exactly the same
//   OnUpdate  every frame while it is open
//   InAnimComplete, OutAnimComplete   only of a page that comes and goes with an animation
//   Clear     when it has been hidden
//
// Touches are blocked while it comes and goes. A page that fails to open is closed,
// and the error passes on to the caller. While it is closed, what its template plays
// for ever rests, as on a hidden node.
class BasePage : public Engine::Component {
public:
    float InDuration = 0.3f, OutDuration = 0.2f;  // seconds
    Core::UIType UIType{};
    Core::BaseUI* BaseUI = nullptr;
    PopupType Popup = PopupType::None, Disappear = PopupType::None;
    bool IsOpening = false;   // from the start of its opening until it has closed
    bool IsShowAnim = false;  // comes and goes with an animation
    bool IsRemove = false;    // is destroyed after closing

    // For the manager, and whoever makes pages outside of it.
    void OnCreate(AbstractUIManager& root, Core::UIType uiType);
    void OnOpen(const PageArgs& args);
    void OnClose(Action callback);  // called once it is hidden, and may open it again

    virtual void SetVisible(bool isVisible);  // without closing it
    virtual void SetOrder(int order);
    void OnUpdate() override {}

protected:
    virtual void SetInputActive(bool isActive);
    virtual void Init() {}
    virtual void Prepare(const PageArgs& args);
    virtual void Clear() {}
    virtual void AddEvent() {}
    virtual void RemoveEvent() {}
    virtual void InAnimComplete() {}
    virtual void OutAnimComplete() {}

    // Both call back when the content has arrived; the dimming may take longer. Tweens
    // go through Animate, so that closing can end an opening.
    virtual void PlayInAnimation(Action callback);
    virtual void PlayOutAnimation(Action callback);
    void Animate(Engine::Tween tween) { animation_.push_back(tween); }
    void FadeInBlack();
    void FadeOutBlack();
    // The content comes from above or below, or leaves there. Others are there at once.
    void SlideIn(PopupType kind, Action callback);
    void SlideOut(PopupType kind, Action callback);

    AbstractUIManager* manager_ = nullptr;

private:
    // The manager gives frames to open pages; the scene gives none to a disabled component.
    void OnCreate() final { SetEnabled(false); }

    void Show(bool isShowAnim);
    void Hide(bool isShowAnim);
    void HideDone();
    void CallBack();
    void StopAnimation();
    void RestLoops();
    void WakeLoops();
    float SlideDistance(PopupType kind) const;

    std::vector<Engine::Tween> animation_;
    // Those it was made with. An effect that is shown on it later goes back to a pool, and must play there.
    std::vector<Engine::Handle<Engine::Component>> players_;
    std::vector<Engine::Handle<Engine::Component>> resting_;
    std::vector<Action> closeCallbacks_;
    bool isComing_ = false;  // its opening animation plays
    bool isClosing_ = false;
};

}  // namespace UI::Core
