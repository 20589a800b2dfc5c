/*
 * Animates, blocks and locks on behalf of the game's pages. Prepare reports a reason against
 * swiping the tabs and Clear takes the same one back, so the two have to stay a pair. Popup picks
 * the animation in both directions: the two scale kinds are built here, the others go to BasePage.
 * In either direction the dimming starts first, and the callback hangs on the movement of the
 * content.
 */
#include "ui/framework/GamePage.h"

#include "core/message/Messager.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiRect.h"
#include "ui/framework/UIManager.h"
#include "ui/home/GameNavigationBarDefine.h"

using Engine::Ease;
using Engine::FadeTo;
using Engine::ScaleTo;
using Message::MessageCmd;
using Message::Messager;
using UI::GameNavigation::GameNavigationBarDefine;

namespace UI {
namespace {

// With Smooth at 1, a Scale opening or closing lasts about 0.4 seconds.
constexpr float InStep = 0.133333f, OutStep = 0.1333f;  // seconds; Scale takes three of them
constexpr float OldScaleOut = 0.26f;

}  // namespace

void GamePage::SizeContentForNavigation(float width, float height) {
    if (!BaseUI->Content) return;
    // With both anchors on the centre of the parent, the size delta is the size itself.
    BaseUI->Content->SetAnchors({0.5f, 0.5f});
    BaseUI->Content->SetSizeDelta({width, height});
}

void GamePage::SetInputActive(bool isActive) {
    if (BaseUI->Raycast) return BasePage::SetInputActive(isActive);
    // The page's id serves as the reason, so pages that move at the same time do not lift each
    // other's block. Ids must stay below ForbidInputReason::Normal, which is 1000.
    auto reason = static_cast<ForbidInputReason>(UIType);
    if (isActive) UIManager::Instance()->RemoveForbidInputReason(reason);
    else UIManager::Instance()->AddForbidInputReason(reason);
}

// The navigation bar and the tabs belong to the main screen, so opening them must not stop the
// swiping.
bool GamePage::LocksNavigation() const { return UIType != UIType::GameNavigationBar && !GameNavigationBarDefine::IsTab(UIType); }

void GamePage::Prepare(const PageArgs& args) {
    BasePage::Prepare(args);
    if (LocksNavigation()) Messager::Dispatch(MessageCmd::AddForbidNavigationReason, GameNavigationBarDefine::ReasonOf(UIType));
}

void GamePage::Clear() {
    BasePage::Clear();
    if (LocksNavigation())
        Messager::Dispatch(MessageCmd::RemoveForbidNavigationReason, GameNavigationBarDefine::ReasonOf(UIType));
}

void GamePage::PlayInAnimation(Action callback) {
    // Without a Content node there is nothing to scale, so such a page takes the base animation
    // even for the scale kinds.
    bool scales = BaseUI->Content && (Popup == PopupType::Scale || Popup == PopupType::OldScale);
    if (!scales) return BasePage::PlayInAnimation(std::move(callback));

    FadeInBlack();
    Engine::Node& content = BaseUI->Content->GetNode();
    Engine::Sequence steps;
    if (Popup == PopupType::Scale) {
        float step = Smooth * InStep;
        content.SetLocalScale({0.5f, 0.5f, 1});
        for (float scale : {1.03f, 0.95f, 1.0f}) steps.Append(ScaleTo(content, {scale, scale, 1}, step).SetEase(Ease::InOutQuad));
        if (Engine::CanvasGroup* group = BaseUI->ContentCanvasGroup) {
            // Invisible for the first step, then faded in during the second: at Smooth 1 from
            // about 0.13 to 0.27 seconds, while the content shrinks from 1.03 to 0.95.
            group->SetAlpha(0);
            Animate(FadeTo(*group, 1, step).SetDelay(step));
        }
    } else {
        content.SetLocalScale({0.1f, 0.1f, 1});
        steps.Append(ScaleTo(content, {1.07f, 1.07f, 1}, Smooth * 0.12f).SetEase(Ease::OutCubic));
        steps.Append(ScaleTo(content, {1, 1, 1}, Smooth * 0.23f).SetEase(Ease::OutBack));
    }
    // The callback waits for the whole sequence; the fade above ends one step earlier.
    Animate(steps.AsTween().OnComplete(std::move(callback)));
}

void GamePage::PlayOutAnimation(Action callback) {
    FadeOutBlack();
    bool scales = BaseUI->Content && (Popup == PopupType::Scale || Popup == PopupType::OldScale);
    if (!scales) return SlideOut(Popup, std::move(callback));

    Engine::Node& content = BaseUI->Content->GetNode();
    if (Popup == PopupType::OldScale) {
        // Takes its fixed time whatever Smooth is.
        Animate(ScaleTo(content, {0.1f, 0.1f, 0.1f}, OldScaleOut).SetEase(Ease::InBack).OnComplete(std::move(callback)));
        return;
    }
    float step = Smooth * OutStep;
    // Closing can cut an opening short, so scale and alpha are first set to their full values.
    content.SetLocalScale({1, 1, 1});
    if (Engine::CanvasGroup* group = BaseUI->ContentCanvasGroup) {
        group->SetAlpha(1);
        // The fade waits for the swelling to 1.05, which takes two steps, and then runs along with
        // the shrinking to 0.7, so both end together.
        Animate(FadeTo(*group, 0, step).SetDelay(2 * step));
    }
    Engine::Sequence steps;
    steps.Append(ScaleTo(content, {1.05f, 1.05f, 1}, 2 * step).SetEase(Ease::InOutQuad));
    steps.Append(ScaleTo(content, {0.7f, 0.7f, 1}, step).SetEase(Ease::InOutQuad));
    Animate(steps.AsTween().OnComplete(std::move(callback)));
}

}  // namespace UI
