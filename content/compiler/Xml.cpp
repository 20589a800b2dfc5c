/*
 * Parses XML, writes nodes back to text, turns offsets into line numbers and reads lists of
 * numbers. A parse error becomes a Problem whose line LineOf finds from the parser's offset.
 */
#include "content/compiler/Xml.h"

#include <algorithm>
#include <charconv>
#include <sstream>

#include "content/compiler/Problem.h"

namespace Content {

void ParseXml(pugi::xml_document& document, const std::filesystem::path& file, std::string_view text) {
    // Keeps processing instructions, and text of blanks alone only where it is the single child of
    // its element.
    constexpr unsigned Options = pugi::parse_default | pugi::parse_pi | pugi::parse_ws_pcdata_single;
    auto result = document.load_buffer(text.data(), text.size(), Options, pugi::encoding_utf8);
    if (!result) throw Problem(file, LineOf(text, result.offset), result.description());
}

std::string XmlText(const pugi::xml_node& node) {
    std::ostringstream out;
    node.print(out, "", pugi::format_raw);
    return out.str();
}

int LineOf(std::string_view text, std::ptrdiff_t offset) {
    // Lines count from 1: in "a\nb", offset 2 has one line break before it and gives 2. Offsets
    // outside the text are moved to its nearer end.
    auto end = text.begin() + std::clamp<std::ptrdiff_t>(offset, 0, std::ssize(text));
    return 1 + static_cast<int>(std::count(text.begin(), end, '\n'));
}

std::vector<float> Numbers(std::string_view text) {
    std::vector<float> numbers;
    const char* at = text.data();
    const char* end = at + text.size();
    while (at < end) {
        if (*at == ' ' || *at == ',') {
            ++at;
            continue;
        }
        float number = 0;
        auto [next, error] = std::from_chars(at, end, number);
        // Reading ends without an error: "10,20px" gives 10 and 20. Blanks and commas are the only
        // separators skipped, so a tab or line break ends the list as well.
        if (error != std::errc()) break;
        numbers.push_back(number);
        at = next;
    }
    return numbers;
}

}  // namespace Content
