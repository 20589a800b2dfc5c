#pragma once

#include <filesystem>
#include <pugixml.hpp>
#include <string>
#include <string_view>
#include <vector>

// Small helpers around the XML reader, so that every file is read the same way
// and every mistake in one names its line.
namespace Content {

void ParseXml(pugi::xml_document& document, const std::filesystem::path& file, std::string_view text);
std::string XmlText(const pugi::xml_node& node);
int LineOf(std::string_view text, std::ptrdiff_t offset);
std::vector<float> Numbers(std::string_view text);  // parted by blanks or commas; stops at what is none

}  // namespace Content
