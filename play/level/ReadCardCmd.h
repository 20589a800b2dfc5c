#pragma once

#include "play/model/BasePlayCmd.h"

namespace Logic::Play::PlayCmd {

// What a level begins with waits until the card of a new bubble has been read, or a touch has sent it away.
class ReadCardCmd : public BasePlayCmd {
public:
    void OnExecute() override { LogicDone(); }
    void OnViewExecute() override;
    void OnViewUpdate() override;
    void Clear() override {}
};

}  // namespace Logic::Play::PlayCmd
