#pragma once

#include <filesystem>
#include <string>

#include "content/compiler/Workshop.h"

// Every template whose name ends in "UI" is a page, and gets a class with its
// marked nodes as fields. Nodes are found by their place among the children of
// their parents, worked out here, so nothing is searched for while the game runs.
namespace Content {

bool IsPage(const std::filesystem::path& file);

// Writes a header and a source for each page below `folder`, and one source that registers them all.
void WriteBindings(Workshop& workshop, const std::filesystem::path& folder);

// The template as the game reads it: the page's class put on the root, the marks taken out, every line in its place.
std::string WithBinding(const std::filesystem::path& file, std::string text);

}  // namespace Content
