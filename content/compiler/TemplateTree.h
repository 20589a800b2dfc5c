#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include <pugixml.hpp>

#include "content/compiler/Workshop.h"

// A template with all copies of other templates put in place: its nodes stand
// here in the order in which the game builds them.
namespace Content {

struct TemplateNode {
    std::string name;
    bool hasRect = false;
    bool isBound = false;  // bind="yes"
    std::vector<std::string> components;
    std::vector<TemplateNode> children;
};

class TemplateReader {
public:
    explicit TemplateReader(Workshop& workshop) : workshop_(workshop) {}
    TemplateNode Read(const std::filesystem::path& file);

private:
    TemplateNode ReadFile(const std::filesystem::path& file);
    void AddTo(TemplateNode& node, pugi::xml_node element);

    Workshop& workshop_;
    std::vector<std::filesystem::path> open_;  // the files being read, one inside the other
};

}  // namespace Content
