#pragma once

#include "play/model/GridData.h"
#include "play/model/TimedCmd.h"

namespace Logic::Play::PlayCmd {

// Between two rounds the creatures of the board act, all of one kind together. The
// play state takes those in view; the command changes the board at once and keeps
// what its view needs to show it. What a creature sets off or lets fall, the
// states that follow deal with.
template <class Kind>
class CreatureCmd : public TimedCmd {
public:
    using ElementList = Data::Play::Grid::ElementList;
    using ElementRef = Data::Play::Grid::ElementRef;
    using KindRef = ::Pool::Ref<Kind>;

    void Init(const ElementList& creatures) {
        for (const ElementRef& element : creatures) {
            if (auto* creature = dynamic_cast<Kind*>(element.Get())) creatures_.push_back(creature);
        }
    }
    void Clear() override {
        TimedCmd::Clear();
        creatures_.clear();
    }

protected:
    // How long a phase lasts in which nothing moves.
    static constexpr float ShortTime = 0.1f;

    std::vector<KindRef> creatures_;
};

}  // namespace Logic::Play::PlayCmd
