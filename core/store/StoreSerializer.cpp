#include "core/store/StoreSerializer.h"

#include <algorithm>

#include "core/store/StoreRoot.h"
#include "engine/files/JsonFields.h"

namespace Store {
namespace {

// The managers count on without asking whether a number has reached its end. Nobody plays
// that long, but a save may come from elsewhere.
class RoomToCount {
public:
    template <class T>
    void operator()(std::string_view name, T& value) {
        if (!name.ends_with("Seed")) Keep(value);
    }

private:
    static constexpr int Most = 2'000'000'000;
    static constexpr std::int64_t MostLong = 4'000'000'000'000'000'000;

    void Keep(int& count) { count = std::clamp(count, -Most, Most); }
    void Keep(std::int64_t& count) { count = std::clamp(count, -MostLong, MostLong); }
    template <class T>
    void Keep(std::optional<T>& value) {
        if (value) Keep(*value);
    }
    template <class T>
    void Keep(Pool::Ref<T>& value) {
        if (value) Keep(*value);
    }
    template <class T>
    void Keep(std::vector<T>& list) {
        for (auto&& item : list) Keep(item);
    }
    template <class Key, class Item>
    void Keep(OrderedMap<Key, Item>& map) {
        for (auto& [key, item] : map) Keep(item);
    }
    template <class T>
    void Keep(T& value) {
        if constexpr (requires { value.Fields(*this); }) value.Fields(*this);
    }
};

}  // namespace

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
    RoomToCount room;
    root->Fields(room);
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
