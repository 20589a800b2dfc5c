/*
 * Turns the list of reports into the text of two C++ headers. ReadEvents parses the list into
 * events, their keys and the words of each key, and throws a Problem with the line at the first
 * thing it can't place. ReportClasses writes a struct for each event from that, through ClassText,
 * EnumText and WordsText; ReportCatalogue writes the same list as a map. Each of the two reads the
 * file anew, and neither keeps any state.
 */
#include "content/compiler/Reports.h"

#include <fmt/ranges.h>

#include <cctype>
#include <map>
#include <sstream>
#include <vector>

#include "content/compiler/Lines.h"
#include "content/compiler/Problem.h"

namespace Content {
namespace {

constexpr const char* ReportFile = "reports.txt";

const std::map<std::string, const char*> Types = {
    {"int", "int"}, {"double", "double"}, {"word", "std::string"}, {"text", "std::string"}};

struct Key {
    std::string name, kind;
    std::vector<std::string> words = {};
};
struct Event {
    std::string name;
    std::vector<Key> keys = {};
};

// "icon_DC" becomes "IconDC".
std::string MemberName(std::string_view word) {
    std::string name;
    bool isFirst = true;
    for (char letter : word) {
        if (letter != '_') name += isFirst ? static_cast<char>(std::toupper(static_cast<unsigned char>(letter))) : letter;
        isFirst = letter == '_';
    }
    return name;
}

// An event begins its line, a key stands four blanks in, and what stands deeper are more words of the last key.
std::vector<Event> ReadEvents(const std::string& text) {
    constexpr std::size_t KeyIndent = 4;
    std::vector<Event> events;
    std::istringstream lines(text);
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        ++number;
        std::vector<std::string> words = WordsOf(line);
        // An empty line has no words, so line[0] is looked at only where there is a letter.
        if (words.empty() || line[0] == '#') continue;
        std::size_t indent = line.find_first_not_of(' ');
        if (indent == 0) {
            events.push_back({words[0]});
            continue;
        }
        // A single word four blanks in is no key, as a key needs a kind; it joins the words of the
        // key before.
        bool isKey = indent == KeyIndent && words.size() > 1;
        if (events.empty() || (!isKey && events.back().keys.empty())) throw Problem(ReportFile, number, "belongs to no event");
        std::vector<Key>& keys = events.back().keys;
        if (isKey) keys.push_back({words[0], words[1]});
        if (isKey && !Types.contains(words[1])) {
            throw Problem(ReportFile, number, fmt::format("{} is no kind of value", words[1]));
        }
        // A key's own line gives its words from the third on: "result word win lose" adds win and
        // lose, while a deeper line adds all it has.
        keys.back().words.insert(keys.back().words.end(), words.begin() + (isKey ? 2 : 0), words.end());
    }
    return events;
}

std::string EnumText(const Key& key) {
    std::vector<std::string> members;
    for (const std::string& word : key.words) {
        // The key's name goes before the word, so that a number can be a member: a key mode of
        // kind int with the words 1 and 2 gives "Mode1 = 1, Mode2 = 2".
        std::string member = MemberName(key.name) + MemberName(word);
        members.push_back(key.kind == "int" ? fmt::format("{} = {}", member, word) : member);
    }
    return fmt::format("    enum class {}Enum {{ {} }};\n", MemberName(key.name), fmt::join(members, ", "));
}

// The enumeration of such a key has no values of its own, so it counts from 0 in the order of the
// words, and its value is the index in Words.
std::string WordsText(const Event& event, const Key& key) {
    return fmt::format(
        "constexpr const char* WordOf({}::{}Enum value) {{\n"
        "    constexpr const char* Words[] = {{\"{}\"}};\n"
        "    return Words[static_cast<int>(value)];\n}}\n",
        MemberName(event.name), MemberName(key.name), fmt::join(key.words, "\", \""));
}

std::string ClassText(const Event& event) {
    std::string enums, members, fields, words;
    for (const Key& key : event.keys) {
        if (!key.words.empty()) enums += EnumText(key);
        if (!key.words.empty() && key.kind != "int") words += WordsText(event, key);
        members += fmt::format("    {} {}{{}};\n", Types.at(key.kind), MemberName(key.name));
        fields += fmt::format("        v(\"{}\", {});\n", key.name, MemberName(key.name));
    }
    return fmt::format(
        "\nstruct {} {{\n{}    static constexpr std::string_view Name = \"{}\";\n{}"
        "    template <class V>\n    void Fields(V& v) const {{\n{}    }}\n}};\n{}",
        MemberName(event.name), enums, event.name, members, fields, words);
}

}  // namespace

std::string ReportClasses(Workshop& workshop) {
    std::string text = fmt::format(
        "// Made from content/{}.\n#pragma once\n\n#include <string>\n#include <string_view>\n\n"
        "namespace Platform::Analyze {{\n",
        ReportFile);
    for (const Event& event : ReadEvents(workshop.Read(ReportFile))) text += ClassText(event);
    return text + "\n}  // namespace Platform::Analyze\n";
}

std::string ReportCatalogue(Workshop& workshop) {
    std::string text = fmt::format(
        "// Made from content/{}.\n#pragma once\n\n#include <map>\n#include <string>\n#include <vector>\n\n"
        "struct ReportKey {{\n    std::string name, kind;\n    std::vector<std::string> words;\n}};\n\n"
        "const std::map<std::string, std::vector<ReportKey>> ReportCatalogue = {{\n",
        ReportFile);
    for (const Event& event : ReadEvents(workshop.Read(ReportFile))) {
        text += fmt::format("    {{\"{}\",\n     {{\n", event.name);
        for (const Key& key : event.keys) {
            // Without words the braces must stay empty: a pair of quotes would make one empty
            // word.
            std::string words = key.words.empty() ? "" : fmt::format("\"{}\"", fmt::join(key.words, "\", \""));
            text += fmt::format("         {{\"{}\", \"{}\", {{{}}}}},\n", key.name, key.kind, words);
        }
        text += "     }},\n";
    }
    return text + "};\n";
}

}  // namespace Content
