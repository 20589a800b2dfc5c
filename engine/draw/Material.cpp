#include "engine/draw/Material.h"

#include <stdexcept>

#include "engine/base/FromText.h"
#include "engine/motion/Element.h"

namespace Engine {
namespace {

struct AttributeReader {
    Element& element;

    template <class M>
    void operator()(const char* name, M& member) {
        if (element.Has(name) && !FromText(element.Text(name), member)) {
            throw std::runtime_error(std::string("\"") + name + "\" has a wrong value");
        }
    }
};

}  // namespace

std::shared_ptr<Material> Material::Read(const AssetBytes& source) {
    pugi::xml_document document;
    Element element = ReadDocument(document, source.Text(), "Material");
    auto material = std::make_shared<Material>();
    AttributeReader reader{element};
    material->Fields(reader);
    element.Finish();
    return material;
}

}  // namespace Engine
