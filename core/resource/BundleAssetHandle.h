#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Bundle::Runtime {

// For scene objects that were made from a bundle's assets. All of one bundle share one
// reference to it, which the last of them to be destroyed gives back.
class BundleAssetHandle : public Engine::Component {
public:
    void AddEntivoToDic(const std::string& bundleName);  // and lets go of the one before

protected:
    void OnDestroy() override { LetGo(); }

private:
    void LetGo();

    std::string bundleName_;
};

}  // namespace Bundle::Runtime
