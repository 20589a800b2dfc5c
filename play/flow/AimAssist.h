#pragma once

#include "play/model/Hex.h"

namespace Data::Play::Element {
class ElementData;
}

namespace Logic::Play {

// Helps a player who swept over a good aim and let go a moment later, slightly off:
// the good aim is shot instead. An aim is good when it lands beside something that
// is worth hitting with the bubble in use. A special bullet flies as it was aimed.
class AimAssist {
public:
    using ElementData = Data::Play::Element::ElementData;

    // For every aim of a bubble that is shown: remembers it when it is good.
    void Check(Engine::Vec3 startPos, Engine::Vec3 touchPos, Utils::Hex target);
    void BeforeNext();  // the finger moved or was let go
    void Reset() { can_ = false; }

    // Whether the remembered aim is to be shot in place of this one; then the points become its own.
    bool Correct(Engine::Vec3& startPos, Engine::Vec3& touchPos) const;

    static bool CheckHelpForElement(const ElementData& element);  // worth hitting whatever its colour

private:
    Engine::Vec3 startPos_, touchPos_;
    Utils::Hex target_;      // where it lands
    bool can_ = false;       // an aim is remembered
    bool canCheck_ = false;  // its time runs from the next move on
    double canTime_ = 0;
};

}  // namespace Logic::Play
