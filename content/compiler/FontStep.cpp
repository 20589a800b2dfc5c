/*
 * Puts the fonts that fonts.txt lists into the pack, whole or cut down to the letters that can
 * occur. The letters of texts, tables and keyboards are gathered once, before the list is gone
 * through, because each "used" font is cut to that set. Meanwhile the letters of the listed fonts
 * join in a second set, and only after the last line are the texts checked against it. HarfBuzz
 * objects are held by owners that release them.
 */
#include <hb-subset.h>
#include <iconv.h>

#include <algorithm>
#include <iterator>
#include <memory>
#include <sstream>

#include "content/compiler/Lines.h"
#include "content/compiler/Problem.h"
#include "content/compiler/Steps.h"
#include "engine/base/Unicode.h"

// fonts.txt: a name and a font file of the system on each line, and perhaps "used".
namespace Content {
namespace {

template <class T, void (*Free)(T*)>
struct Freed {
    void operator()(T* made) const { Free(made); }
};
template <class T, void (*Free)(T*)>
using Held = std::unique_ptr<T, Freed<T, Free>>;

using Letters = Held<hb_set_t, hb_set_destroy>;
using Face = Held<hb_face_t, hb_face_destroy>;
using Blob = Held<hb_blob_t, hb_blob_destroy>;
using Wish = Held<hb_subset_input_t, hb_subset_input_destroy>;

// Goes from UTF-16 units to code points, since a letter above U+FFFF comes as two units. U+1F600
// is D83D DE00: 0x10000 + (0x3D << 10) + 0x200 gives it back, and the second unit is skipped.
void AddLettersOf(std::string_view text, hb_set_t* letters) {
    const std::u16string units = Engine::ToUtf16(text);
    for (std::size_t i = 0; i < units.size(); ++i) {
        bool isPair = units[i] >= 0xD800 && units[i] < 0xDC00;
        hb_set_add(letters, isPair ? 0x10000 + ((units[i] - 0xD800u) << 10) + (units[i + 1] - 0xDC00u) : units[i]);
        i += isPair ? 1 : 0;
    }
}

// All that a usual keyboard of East Asia writes, by the name of its old character set.
std::string KeyboardLetters(const char* set) {
    std::string written;
    const iconv_t reader = iconv_open("UTF-8", set);
    // Both bytes run from A1 to FE, which makes 94 times 94 codes. Codes without a letter fail in
    // iconv, which is then reset before the next one.
    for (int row = 0xA1; row < 0xFF; ++row) {
        for (int cell = 0xA1; cell < 0xFF; ++cell) {
            char letter[] = {static_cast<char>(row), static_cast<char>(cell)}, utf8[8];
            char *from = letter, *to = utf8;
            std::size_t fromLeft = sizeof letter, toLeft = sizeof utf8;
            if (iconv(reader, &from, &fromLeft, &to, &toLeft) == 0) written.append(utf8, to);
            else iconv(reader, nullptr, nullptr, nullptr, nullptr);
        }
    }
    iconv_close(reader);
    return written;
}

// All that is shown as it is written: texts, and the names in tables.
std::vector<std::filesystem::path> WrittenTexts(Workshop& workshop) {
    std::vector<std::filesystem::path> files = workshop.Files("texts", ".txt");
    std::ranges::move(workshop.Files("tables", ".txt"), std::back_inserter(files));
    return files;
}

// Those of all texts, and those that players type when they write to us.
Letters UsedLetters(Workshop& workshop) {
    Letters letters(hb_set_create());
    for (const auto& file : WrittenTexts(workshop)) AddLettersOf(workshop.Read(file), letters.get());
    for (const char* set : {"EUC-JP", "EUC-KR", "GB2312"}) AddLettersOf(KeyboardLetters(set), letters.get());
    constexpr std::pair<unsigned, unsigned> Typed[] = {{0x20, 0x52F}, {0x600, 0x6FF}, {0x2010, 0x20BF}};
    constexpr std::pair<unsigned, unsigned> JoinedArabic{0xFB50, 0xFEFC};
    for (auto [first, last] : Typed) hb_set_add_range(letters.get(), first, last);
    // These are the joined shapes of Arabic letters as characters of their own. WithLetters drops
    // GSUB, which would otherwise pick them, so they have to be in the set.
    hb_set_add_range(letters.get(), JoinedArabic.first, JoinedArabic.second);
    return letters;
}

// What no font has would be a crossed box in the game. The first such letter of each file is told.
void CheckLetters(Workshop& workshop, const hb_set_t* known) {
    // Throwing at the first unknown letter ends the file; the loop below reports it and goes on
    // with the next file.
    auto check = [&](const std::filesystem::path& file, const Line& line) {
        for (std::string_view rest = line.text; !rest.empty();) {
            const std::string letter = Engine::FirstCharacter(rest);
            const Letters alone(hb_set_create());
            AddLettersOf(letter, alone.get());
            if (!hb_set_is_subset(alone.get(), known))
                throw Problem(file, line.number,
                              fmt::format("no font of fonts.txt has \"{}\" (U+{:04X})", letter, hb_set_get_min(alone.get())));
            rest.remove_prefix(letter.size());
        }
    };
    for (const auto& file : WrittenTexts(workshop)) {
        try {
            // The lines are views into this string, so it has to live as long as they do.
            const std::string text = workshop.Read(file);
            for (const Line& line : ContentLines(text)) check(file, line);
        } catch (const std::exception& problem) {
            workshop.Report(problem);
        }
    }
}

Face FirstFace(const std::string& font) {
    // HarfBuzz does not copy the bytes in this mode, so the string must outlive the face. The
    // blob's owner may let go, as the face keeps a reference of its own.
    Blob whole(hb_blob_create(font.data(), static_cast<unsigned>(font.size()), HB_MEMORY_MODE_READONLY, nullptr, nullptr));
    return Face(hb_face_create(whole.get(), 0));
}

// The first face of the file with these letters alone. Each is drawn by itself, so tables that combine letters go too.
Bytes WithLetters(hb_face_t* face, const hb_set_t* letters) {
    Wish wish(hb_subset_input_create_or_fail());
    hb_set_union(hb_subset_input_unicode_set(wish.get()), letters);
    for (hb_tag_t table : {HB_TAG('G', 'S', 'U', 'B'), HB_TAG('G', 'P', 'O', 'S'), HB_TAG('G', 'D', 'E', 'F')})
        hb_set_add(hb_subset_input_set(wish.get(), HB_SUBSET_SETS_DROP_TABLE_TAG), table);
    // NOTDEF_OUTLINE keeps the shape that stands for a missing letter.
    hb_subset_input_set_flags(wish.get(), HB_SUBSET_FLAGS_NO_HINTING | HB_SUBSET_FLAGS_NOTDEF_OUTLINE);
    Face made(hb_subset_or_fail(face, wish.get()));
    if (!made) throw std::runtime_error("no letters can be taken from it");
    Blob file(hb_face_reference_blob(made.get()));
    unsigned size = 0;
    auto* bytes = reinterpret_cast<const std::byte*>(hb_blob_get_data(file.get(), &size));
    return {bytes, bytes + size};
}

}  // namespace

void PackFonts(Workshop& workshop, Package& package) {
    const char* list = "fonts.txt";
    std::istringstream lines(workshop.Read(list));
    const Letters used = UsedLetters(workshop), known(hb_set_create());
    std::string line;
    // Counts skipped lines too, so that a Problem names the line as an editor shows it.
    for (int number = 1; std::getline(lines, line); ++number) {
        std::istringstream words(line);
        std::string name, file, part;
        if (!(words >> name) || name.starts_with('#')) continue;
        if (!(words >> file)) throw Problem(list, number, "a line is a name and a font file");
        if (!std::filesystem::exists(file)) throw Problem(list, number, fmt::format("there is no {}: see packages.txt", file));
        std::string font = workshop.ReadOutside(file);
        const Face face = FirstFace(font);
        // Adds to what earlier fonts gave. The font is asked before it is cut, which changes
        // nothing for the check: the used letters hold every letter of the texts checked.
        hb_face_collect_unicodes(face.get(), known.get());
        bool isWhole = !(words >> part);
        if (!isWhole && part != "used") throw Problem(list, number, "after the file comes \"used\" or nothing");
        auto whole = std::as_bytes(std::span(font));
        package.Add("Font/" + name + ".font", isWhole ? Bytes(whole.begin(), whole.end()) : WithLetters(face.get(), used.get()));
    }
    // Not reached when a line above throws, so a half-read list does not make letters look
    // missing.
    CheckLetters(workshop, known.get());
}

}  // namespace Content
