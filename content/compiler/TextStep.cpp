/*
 * Reads the texts of every language folder, checks them and packs one table for each folder into
 * the "locale" bundle. English sets the measure: its keys are the ones that get names in the
 * package, and another language may neither add a key nor use other values in a text. Keys that a
 * language lacks are filled from English and only reported.
 */
#include <algorithm>
#include <map>
#include <regex>
#include <set>

#include "content/compiler/Lines.h"
#include "content/compiler/Problem.h"
#include "content/compiler/Steps.h"
#include "engine/base/FromText.h"
#include "engine/resource/TextTable.h"

// texts/en/level.txt: a key and its English text on each line, "3 = Play". Keys may stand in any file of their language.
namespace Content {
namespace {

constexpr const char* English = "texts/en";

struct Text {
    std::string words;
    std::filesystem::path file;
    int line;
};
using Texts = std::map<std::string, Text, std::less<>>;

Text ReadText(const std::filesystem::path& file, int line, std::string_view written) {
    std::string words(Engine::Trim(written));
    // "{0}", "{0:#0.00}", or two or four forms of what goes with a number: see engine/text/Format.h.
    static const std::regex Value(R"(\{\d(:[#0.]+|(\|[^|{}]*){2}|(\|[^|{}]*){4})?\})");
    // A brace left over after the replacement belongs to no complete value: "{0} of {1}" passes,
    // while "{0|move}" with its single form is refused. ValuesIn relies on this, because it takes
    // the character behind each opening brace for a digit.
    if (std::regex_replace(words, Value, "").find_first_of("{}") != words.npos)
        throw Problem(file, line, "braces hold a value, \"{0}\", or two or four forms for it, \"{0|one move|# moves}\"");
    // Turns a written backslash and n, two characters, into one line break.
    for (std::size_t i = words.find("\\n"); i != words.npos; i = words.find("\\n", i)) words.replace(i, 2, "\n");
    return {std::move(words), file, line};
}

Texts ReadTexts(Workshop& workshop, const std::filesystem::path& folder) {
    Texts texts;
    for (const auto& file : workshop.Files(folder, ".txt")) {
        std::string content = workshop.Read(file);
        for (const Line& line : ContentLines(content)) {
            // The first sign with blanks around it parts key and text, so "sum = a = b" gives the
            // key "sum" and the text "a = b".
            std::size_t sign = line.text.find(" = ");
            if (sign == line.text.npos) throw Problem(file, line.number, "expected \"key = text\"");
            std::string key(Engine::Trim(line.text.substr(0, sign)));
            // The map spans all files of the folder, so a key that comes twice is found across
            // files too, and reported at the later place.
            bool isNew = texts.emplace(key, ReadText(file, line.number, line.text.substr(sign + 3))).second;
            if (!isNew) throw Problem(file, line.number, fmt::format("the key {} has a text already", key));
        }
    }
    return texts;
}

// The numbers of the values that a text puts in: 0 and 1 for "{0} of {1}".
std::set<char> ValuesIn(const std::string& words) {
    std::set<char> values;
    // A set, because a translation may change the order or repeat a value: "{1}: {0}" fits "{0} of
    // {1}". How a value is formatted is not compared either.
    for (std::size_t i = words.find('{'); i != words.npos; i = words.find('{', i + 1)) values.insert(words[i + 1]);
    return values;
}

void CheckAgainstEnglish(const Texts& texts, const Texts& english) {
    for (const auto& [key, text] : texts) {
        auto original = english.find(key);
        if (original == english.end()) throw Problem(text.file, text.line, fmt::format("there is no English text {}", key));
        if (ValuesIn(text.words) != ValuesIn(original->second.words))
            throw Problem(text.file, text.line, fmt::format("not the values of the English \"{}\"", original->second.words));
    }
}

// No mistake: who adds an English text need not speak all languages.
void TellWhatIsMissing(const std::filesystem::path& folder, const Texts& texts, const Texts& english) {
    std::string missing;
    for (const auto& [key, text] : english) {
        if (!texts.contains(key)) missing += ' ' + key;
    }
    if (!missing.empty()) fmt::print(stderr, "{}: shown in English:{}\n", folder.string(), missing);
}

}  // namespace

void PackTexts(Workshop& workshop, Package& package) {
    const Texts english = ReadTexts(workshop, English);
    // The English keys are enough, since CheckAgainstEnglish refuses every key that English lacks.
    for (const auto& [key, text] : english) package.Names().Add(fmt::format("Text:{}", key));
    for (const auto& folder : workshop.Folders("texts")) {
        const Texts texts = ReadTexts(workshop, folder);
        CheckAgainstEnglish(texts, english);
        TellWhatIsMissing(folder, texts, english);
        Engine::TextTable table;
        // English goes in first and the language after it, so that a translated text follows the
        // English one of the same key.
        for (const Texts* layer : {&english, &texts}) {
            for (const auto& [key, text] : *layer) table.Add(key, text.words);
        }
        Bytes bytes = table.Write();
        // Taken before the move below, which leaves nothing to measure in bytes.
        std::size_t size = bytes.size();
        package.AddToBundle("locale", "Locale/LanguageSource/" + folder.filename().string(), {std::move(bytes), size});
    }
}

}  // namespace Content
