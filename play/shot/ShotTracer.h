#pragma once

#include <optional>
#include <vector>

#include "engine/base/Math.h"
#include "play/model/GridData.h"
#include "play/model/Hex.h"
#include "play/shot/BoardPlace.h"

namespace Logic::Play {

// Where a shot goes. Points are in board space.
struct ShotPath {
    std::optional<Utils::Hex> Target;           // where it comes to rest; none when it finds no place
    std::vector<Engine::Vec3> BallPoints;       // the launcher, every bounce, the centre of the last cell
    std::vector<Engine::Vec3> LinePoints;       // the same for the aim line, which ends at the rim of that cell
    Data::Play::Grid::ElementList Passed;       // what it flies through, in this order
    std::optional<Utils::Hex> FinalElementPos;  // the cell of what stopped it

    // What stopped it, if that has a colour: a rainbow bullet takes it.
    const Data::Play::Element::ElementData* ColoredStop() const;
};

// Traces shots through the board as it lies when its scroll has come to rest.
class ShotTracer {
public:
    // From one point through another, both in board space. Fills the path, whose lists are used again.
    static void Trace(Engine::Vec3 from, Engine::Vec3 through, ShotPath& path, bool canReflect, bool canPass);

    // The player's touch and the launcher, in the world. Only where one lies from the other counts.
    static void GetTargetCell(Engine::Vec3 touchPos, Engine::Vec3 startPos, ShotPath& path, bool canReflect, bool canPass) {
        Engine::Vec3 launcher = BoardPlace::Launcher();
        Trace(launcher, launcher + (touchPos - startPos), path, canReflect, canPass);
    }
    // The cells that the laser covers; it never bounces.
    static std::vector<Utils::Hex> GetTargetCellForLaser(Engine::Vec3 touchPos, Engine::Vec3 startPos);
};

}  // namespace Logic::Play
