#pragma once

#include <compare>
#include <filesystem>
#include <map>
#include <string>
#include <string_view>

#include "play/model/PlayLevelConfig.h"

// What the signs of a drawn board stand for, in words: "Arrow LeftUp",
// "Octopus Red", "Blue with Elf, Lock". The words are the names that the game's
// own enumerations use.
namespace Content {

using Data::Play::Config::ItemDesc;

// Everything in one cell. Each part that is there is a row of the item table.
struct CellDesc {
    ItemDesc element, buff, obstacle, monster, tag;
};

class Legend {
public:
    // Throws a std::runtime_error that says which word cannot be understood.
    static CellDesc Understand(std::string_view words);

    void Add(std::string sign, std::string_view words) { cells_[std::move(sign)] = Understand(words); }
    const CellDesc* Find(std::string_view sign) const;

private:
    std::map<std::string, CellDesc, std::less<>> cells_;
};

}  // namespace Content
