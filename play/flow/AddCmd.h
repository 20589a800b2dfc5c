#pragma once

#include <utility>

#include "play/model/PlayCmdFactory.h"
#include "play/model/PlayManager.h"

namespace Logic::Play {

// Gives the runner a command: AddCmd<ShootCmd>(start, touch, isHelpShoot).
template <class Cmd, class... Args>
void AddCmd(Args&&... args) {
    auto cmd = PlayCmd::PlayCmdFactory::PopCmd<Cmd>();
    if constexpr (sizeof...(Args) > 0) cmd->Init(std::forward<Args>(args)...);
    PlayManager::Instance()->AddCmd(std::move(cmd));
}

}  // namespace Logic::Play
