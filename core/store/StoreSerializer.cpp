#include "core/store/StoreSerializer.h"

#include <algorithm>

#include "core/store/AllRecords.h"
#include "core/store/StoreRoot.h"
#include "engine/files/JsonFields.h"

using Engine::OrderedMap;

namespace Store {
namespace {

// What the managers take for granted: that a number has room to count on, and that a list holds
// nothing but what belongs there. The game writes no other save, but one may come from elsewhere.
class TakenForGranted {
public:
    template <class T>
    void operator()(std::string_view name, T& value) {
        if (name.ends_with("Seed")) return;
        most_ = name.find("Coin") == name.npos ? Most : MostCoins;
        Keep(value);
    }

private:
    static constexpr int Most = 10'000'000;  // leaves room for sums and percents
    static constexpr int MostCoins = 2'000'000'000;
    static constexpr std::int64_t MostLong = 4'000'000'000'000'000'000;

    void Keep(int& count) { count = std::clamp(count, -most_, most_); }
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
    static bool IsStray(const T& item) {
        if constexpr (Engine::Enumeration<T>) {
            std::string_view name = Engine::EnumName(item);
            return name.empty() || name == "Length";  // how many there are is none of them
        } else if constexpr (Engine::JsonDetail::Owner<T>) return !item;
        else return false;
    }
    template <class T>
    void Keep(std::vector<T>& list) {
        std::erase_if(list, [](const T& item) { return IsStray(item); });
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

    int most_ = Most;  // for the present member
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
    TakenForGranted rules;
    root->Fields(rules);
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
