#include "engine/draw/Material.h"

#include "engine/motion/Element.h"

namespace Engine {

std::shared_ptr<Material> Material::Read(const AssetBytes& source) {
    pugi::xml_document document;
    Element element = ReadDocument(document, source.Text(), "Material");
    auto material = std::make_shared<Material>();
    ReadMembers(element, *material);
    return material;
}

}  // namespace Engine
