#pragma once

#include "core/log/Log.h"
#include "play/model/BasePlayCmd.h"

namespace Logic::Play::PlayCmd {

// Base of commands that the play states already ask for and that have no rules
// yet. They say so in the log and let the turn go on.
class PendingCmd : public BasePlayCmd {
public:
    void OnExecute() override {
        Log::D::Error("{0} has no rules yet", Name);
        LogicDone();
    }
    void OnViewUpdate() override { Done(); }
    void Clear() override {}
};

}  // namespace Logic::Play::PlayCmd
