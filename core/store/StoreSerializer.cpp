#include "core/store/StoreSerializer.h"

#include "core/store/StoreRoot.h"
#include "engine/files/JsonFields.h"

namespace Store {

std::string StoreSerializer::Encode(const StoreRoot& root) { return Engine::WriteJson(root); }

std::unique_ptr<StoreRoot> StoreSerializer::Read(std::string_view json) {
    constexpr int MostLevels = 1'000'000;
    Engine::Json text = Engine::Json::Parse(json);
    if (!text.Is<Engine::Json::Members>() || !text.Find("Version")) throw Engine::JsonError("not a save");
    auto root = std::make_unique<StoreRoot>();
    Engine::FromJson(text, *root);
    if (int level = root->LevelStage.CurLevel; level < 0 || level > MostLevels) {
        throw Engine::JsonError(fmt::format("nobody is in level {}", level));
    }
    return root;
}

std::unique_ptr<StoreRoot> StoreSerializer::Decode(std::string_view json) {
    auto root = std::make_unique<StoreRoot>();
    try {
        Engine::ReadJson(json, *root);
    } catch (const Engine::JsonError&) {
        return std::make_unique<StoreRoot>();
    }
    return root;
}

}  // namespace Store
