#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace Store {

class StoreRoot;

// The save as JSON text and back. Also used for copies of the save that come from elsewhere.
class StoreSerializer {
public:
    static std::string Encode(const StoreRoot& root);

    // Records that the text lacks are those of a new player. Throws Engine::JsonError when it is no save,
    // or one from which no level could be started.
    static std::unique_ptr<StoreRoot> Read(std::string_view json);
    // The same without asking for a version; a text that is no save gives the save of a new player.
    static std::unique_ptr<StoreRoot> Decode(std::string_view json);
};

}  // namespace Store
