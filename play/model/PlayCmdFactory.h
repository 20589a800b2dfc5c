/*
 * Keeps finished play commands by class and hands them out again, cleared on the way in and reset
 * on the way out.
 */
#pragma once

#include "core/pool/Pool.h"
#include "engine/base/TypeName.h"
#include "play/model/BasePlayCmd.h"

namespace Logic::Play::PlayCmd {

// Finished commands are used again:
//
//   auto cmd = PlayCmdFactory::PopCmd<ShootCmd>();
class PlayCmdFactory {
public:
    template <std::derived_from<BasePlayCmd> Cmd>
    static ::Pool::Ref<Cmd> PopCmd() {
        ::Pool::Ref<Cmd> cmd = pool_.Pop<Cmd>();
        if (!cmd) cmd = ::Pool::Make<Cmd>();
        // New and used commands alike pass through here, so both start out the same.
        cmd->Reset();
        cmd->Name = Engine::TypeName<Cmd>();
        return cmd;
    }
    static void PushCmd(::Pool::Ref<BasePlayCmd> cmd) {
        cmd->Clear();
        pool_.Push(std::move(cmd));
    }

private:
    static inline ::Pool::TypePool<BasePlayCmd> pool_{32};
};

}  // namespace Logic::Play::PlayCmd
