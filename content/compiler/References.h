#pragma once

#include <filesystem>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "content/compiler/Problem.h"

// Who names what. Content names other content as templates and code do:
// "Motion/Owl", "Atlas/Play:ElementRed", "Text:62" for a text, "sound 41" for a row
// of the sounds. What is named but missing fails the build.
namespace Content {

class References {
public:
    void Add(std::string name) { names_.insert(std::move(name)); }
    void Expect(const std::filesystem::path& file, int line, std::string_view name);
    // Everything in the attributes of the file that reads like a name.
    void ExpectAll(const std::filesystem::path& file, std::string_view xml);

    std::vector<Problem> Missing() const;  // in order of the files

private:
    struct Place {
        std::string name;
        std::filesystem::path file;
        int line;
    };
    std::set<std::string, std::less<>> names_;
    std::vector<Place> expected_;
};

}  // namespace Content
