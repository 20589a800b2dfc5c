#include "play/shot/ShotTracer.h"

namespace Logic::Play {

void ShotTracer::Trace(Engine::Vec3, Engine::Vec3, ShotPath& path, bool, bool) {
    path = {};
}

std::vector<Utils::Hex> ShotTracer::GetTargetCellForLaser(Engine::Vec3, Engine::Vec3) {
    return {};
}

}  // namespace Logic::Play
