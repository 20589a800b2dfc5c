#include "play/level/ReadCardCmd.h"

#include "engine/app/Input.h"
#include "ui/effects/actions/BoardPfx.h"

namespace Logic::Play::PlayCmd {

using View::Effect::Pfx::Actions::NewElementPfx;

// A finger that was down before the card came wants to aim.
void ReadCardCmd::OnViewExecute() {
    if (Engine::Input::GetPointer().held) NewElementPfx::SendAway();
}

void ReadCardCmd::OnViewUpdate() {
    if (!NewElementPfx::IsShown()) Done();
}

}  // namespace Logic::Play::PlayCmd
