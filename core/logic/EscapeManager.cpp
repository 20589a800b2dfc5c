/*
 * Listens for the frame message from Init to Release, and opens the exit question when the back
 * key goes down and no blocking page is open.
 */
#include "core/logic/EscapeManager.h"

#include <algorithm>

#include "core/message/Messager.h"
#include "engine/app/Input.h"
#include "ui/framework/UIManager.h"

using Message::MessageCmd;
using Message::Messager;
using UI::UIManager;
using UI::UIType;

namespace Logic::Escape {
namespace {

// ConfirmExit is in the list too, so a second press doesn't open it again.
constexpr UIType BlockingPages[] = {UIType::RewardAdFennik, UIType::RewardAdBrastel, UIType::PreloadAd, UIType::ConfirmExit};

}  // namespace

void EscapeManager::Init() { Messager::Add(MessageCmd::OnUpdate, this, &EscapeManager::OnUpdate); }

// Must name the same message, object and method as Init, or nothing is removed.
void EscapeManager::Release() { Messager::Remove(MessageCmd::OnUpdate, this, &EscapeManager::OnUpdate); }

void EscapeManager::OnUpdate() {
    if (Engine::Input::WentDown(Engine::Key::Back) && IsCanShowQuitApp()) UIManager::Instance()->OpenPage(UIType::ConfirmExit);
}

bool EscapeManager::IsCanShowQuitApp() {
    return std::ranges::none_of(BlockingPages, [](UIType page) { return UIManager::Instance()->CheckPageIsOpening(page); });
}

}  // namespace Logic::Escape
