#include "core/store/StoreSerializer.h"

#include "core/store/StoreRoot.h"
#include "engine/files/JsonFields.h"

namespace Store {

std::string StoreSerializer::Encode(const StoreRoot& root) { return Engine::WriteJson(root); }

std::unique_ptr<StoreRoot> StoreSerializer::Read(std::string_view json) {
    auto root = std::make_unique<StoreRoot>();
    Engine::ReadJson(json, *root);
    return root;
}

std::unique_ptr<StoreRoot> StoreSerializer::Decode(std::string_view json) {
    try {
        return Read(json);
    } catch (const Engine::JsonError&) {
        return std::make_unique<StoreRoot>();
    }
}

}  // namespace Store
