#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/resource/PackFile.h"

// The words of the game in one language, by key.
namespace Engine {

class TextTable {
public:
    static std::shared_ptr<TextTable> Read(const AssetBytes& source);  // throws with the reason
    std::vector<std::byte> Write() const;

    void Add(std::string_view key, std::string text);  // "899"; replaces an older text
    const std::string* Find(std::string_view key) const;

private:
    std::map<std::string, std::string, std::less<>> texts_;
};

}  // namespace Engine
