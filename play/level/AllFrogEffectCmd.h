#pragma once

#include "play/level/CreatureCmd.h"
#include "play/model/ElementKinds.h"

namespace Logic::Play::PlayCmd {

// In turns a frog swallows two new bubbles of one colour and, a round later, throws
// them onto free cells below itself. It keeps them while the level's goals are met.
class AllFrogEffectCmd : public CreatureCmd<Data::Play::Element::FrogData> {
public:
    void OnExecute() override;
    void OnViewExecute() override;
    void Clear() override;

private:
    using FrogData = Data::Play::Element::FrogData;
    struct Thrown {
        ElementRef Bubble;
        Utils::Hex Cell;
    };
    struct Throw {
        KindRef Frog;
        std::vector<Thrown> Bubbles;
    };
    static void Swallow(FrogData& frog);
    void ThrowOut(FrogData& frog);
    void ShowThrow(const Throw& act);

    std::vector<KindRef> eating_;
    std::vector<Throw> throws_;
    int goalCount_ = 0;
};

}  // namespace Logic::Play::PlayCmd
