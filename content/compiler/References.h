#pragma once

#include <filesystem>
#include <set>
#include <string>
#include <string_view>
#include <vector>

// Who names what. Content names other content as templates and code do:
// "Motion/Owl", "Atlas/Play:ElementRed", and "Text:62" for a text. What is named
// but missing doesn't stop the build, because pages and pictures are made side by
// side, and the game goes on without it; but it is said at every build.
namespace Content {

class References {
public:
    void Add(std::string name) { names_.insert(std::move(name)); }
    void Expect(const std::filesystem::path& file, int line, std::string_view name);
    // Everything in the attributes of the file that reads like a name.
    void ExpectAll(const std::filesystem::path& file, std::string_view xml);

    std::vector<std::string> Missing() const;  // one line each, in order of the files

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
