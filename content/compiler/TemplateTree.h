#pragma once

#include <filesystem>
#include <memory>
#include <pugixml.hpp>
#include <string>
#include <vector>

#include "content/compiler/Workshop.h"

// A template with all copies of other templates put in place: its nodes stand
// here in the order in which the game builds them.
namespace Content {

struct TemplateNode {
    std::string name;
    int line = 0;  // in the outermost file: of the node, or of the copy that brings it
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
    struct OpenFile {
        std::filesystem::path file;
        std::string text;
        int line = 0;  // that is being read
    };
    std::vector<OpenFile> open_;  // one inside the other
};

}  // namespace Content
