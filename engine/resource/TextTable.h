#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/resource/PackFile.h"

// The words of the game by language and key.
namespace Engine {

class TextTable {
public:
    static std::shared_ptr<TextTable> Read(const AssetBytes& source);  // throws with the reason
    std::vector<std::byte> Write() const;

    void Add(std::string_view language, std::string_view key, std::string text);  // "en", "899"
    bool Has(std::string_view language, std::string_view key) const;
    // In English when the language lacks it. None when nobody has it.
    const std::string* Find(std::string_view language, std::string_view key) const;

private:
    using Texts = std::map<std::string, std::string, std::less<>>;
    std::map<std::string, Texts, std::less<>> languages_;
};

}  // namespace Engine
