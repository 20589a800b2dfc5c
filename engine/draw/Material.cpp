/*
 * Builds a shared Material from XML text by handing a fresh object and the root element to
 * ReadMembers.
 */
#include "engine/draw/Material.h"

#include "engine/motion/Element.h"

namespace Engine {

std::shared_ptr<Material> Material::Read(const AssetBytes& source) {
    auto material = std::make_shared<Material>();
    ReadDocument(source.Text(), "Material", [&](Element& root) { ReadMembers(root, *material); });
    return material;
}

}  // namespace Engine
