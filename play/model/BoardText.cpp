/*
 * Translates between the board in GridData and its text form, in both directions. Read splits the
 * text into words, turns each into an element, places it and then rebuilds the groups and counts;
 * Write walks the grid from the top and formats each cell. A word is taken apart from left to
 * right: the name, the details after colons, then what is carried after plus signs. One list of
 * members, VisitDetails, serves both the writer and the reader, which keeps the two directions in
 * the same order.
 */
#include "play/model/BoardText.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <stdexcept>
#include <vector>

#include "engine/base/Enum.h"
#include "play/model/ElementKinds.h"
#include "play/model/GridData.h"
#include "play/model/PlayDataFactory.h"
#include "play/model/PlayDefine.h"

namespace Data::Play {

using namespace Element;
using Grid::GridData;
using ElementRef = ::Pool::Ref<ElementData>;
using Words = std::vector<std::string>;

namespace {

// The place of a letter is the number of its bit in ItemColor, so the order has to match that
// type: R is 1, Y is 2, B is 4.
constexpr std::string_view ColorLetters = "RYBGIPKO";

[[noreturn]] void Refuse(std::string_view word) {
    throw std::invalid_argument(fmt::format("no such thing on a board: {}", word));
}

// An empty word has to be ruled out first, since the search finds no foreign letter in it either.
bool IsColor(std::string_view word) { return !word.empty() && word.find_first_not_of(ColorLetters) == word.npos; }

// Needs a word that passed IsColor, because the place of each letter is used as a shift. RB gives
// 1 | 4 = 5, and BR gives the same, so the order of the letters is not kept.
ItemColor ReadColor(std::string_view word) {
    ItemColor color = ItemColor::None;
    for (char letter : word) color |= static_cast<ItemColor>(1 << ColorLetters.find(letter));
    return color;
}

std::string WriteColor(ItemColor color) {
    std::string word;
    for (std::size_t bit = 0; bit < ColorLetters.size(); ++bit) {
        if ((static_cast<int>(color) >> bit) & 1) word += ColorLetters[bit];
    }
    // A colour without any of these bits is written as the question mark that ReadElement turns
    // back into ItemColor::None.
    return word.empty() ? "?" : word;
}

// Cuts the next part, up to the sign, off the word.
std::string_view TakePart(std::string_view& word, std::string_view signs) {
    // Without a sign the whole rest is taken. The sign itself stays at the front of the word, and
    // the caller has to drop it before taking the next part.
    std::size_t end = std::min(word.find_first_of(signs), word.size());
    std::string_view part = word.substr(0, end);
    word.remove_prefix(end);
    return part;
}

// --- what a kind has of its own

class DetailWriter {
public:
    std::string Text;

    // Serves the enums. Colours, numbers and flags go to the plain overloads below, which win over
    // a template when both fit equally well.
    template <class Choice>
    void operator()(const Choice& choice) {
        Add(Engine::EnumName(choice));
    }
    void operator()(const ItemColor& color) { Add(WriteColor(color)); }
    void operator()(const int& number) { Add(std::to_string(number)); }
    void operator()(const bool& flag) { Add(flag ? "yes" : "no"); }

private:
    void Add(std::string_view word) { Text += fmt::format(":{}", word); }
};

// Takes each part for the first value that it can stand for.
class DetailReader {
public:
    // The text is either empty or starts with a colon, which Next drops before it loads the first
    // part.
    explicit DetailReader(std::string_view text) : left_(text) { Next(); }

    template <class Choice>
    void operator()(Choice& choice) {
        auto read = Engine::EnumValue<Choice>(part_);
        // The value is turned back into its name and compared, so a part that names nothing in
        // this enum stays for the next member to try.
        if (Engine::EnumName(read) == part_) Take(choice, read);
    }
    void operator()(ItemColor& color) {
        if (IsColor(part_)) Take(color, ReadColor(part_));
    }
    void operator()(int& number) {
        int read = 0;
        auto [end, error] = std::from_chars(part_.data(), part_.data() + part_.size(), read);
        // The number has to fill the whole part: 3x stops at the x and is not taken, and an empty
        // part gives an error.
        if (error == std::errc() && end == part_.data() + part_.size()) Take(number, read);
    }
    void operator()(bool& flag) {
        if (part_ == "yes" || part_ == "no") Take(flag, part_ == "yes");
    }
    bool IsUsedUp() const { return part_.empty(); }

private:
    // Uses up the part, so one part fills at most one member. For Painter:R the R goes to
    // PaintColor, and what remains is an empty part.
    template <class T>
    void Take(T& value, T read) {
        value = read;
        Next();
    }
    void Next() {
        if (!left_.empty()) left_.remove_prefix(1);
        part_ = TakePart(left_, ":");
    }
    std::string_view left_, part_;
};

// The fold runs from left to right, so the members are visited in the order in which they are
// listed. An element of another kind is passed over.
template <class Kind, class Visitor, class... Members>
void Visit(ElementData& element, Visitor& visitor, Members... members) {
    if (auto* kind = dynamic_cast<Kind*>(&element)) (visitor(kind->*members), ...);
}

// The order of this list is part of the text format: moving a line changes how the details of an
// element that matches several lines are written and read.
template <class Visitor>
void VisitDetails(ElementData& element, Visitor& visitor) {
    Visit<TurningData>(element, visitor, &TurningData::Dir);
    Visit<AimedData>(element, visitor, &AimedData::InitDir);
    Visit<BoardData>(element, visitor, &BoardData::Dir);
    Visit<PainterData>(element, visitor, &PainterData::PaintColor, &PainterData::Range);
    Visit<OctopusData>(element, visitor, &OctopusData::PaintColor);
    Visit<RabbitData>(element, visitor, &RabbitData::PaintColor);
    Visit<PotData>(element, visitor, &PotData::Range);
    Visit<BigPotData>(element, visitor, &BigPotData::Range);
    Visit<CoinData>(element, visitor, &CoinData::Coin);
    Visit<ChainBombData>(element, visitor, &ChainBombData::ChainNum);
    Visit<ElfBombData>(element, visitor, &ElfBombData::ElfNum);
    Visit<GearData>(element, visitor, &GearData::IsClockWise);
    Visit<FrogData>(element, visitor, &FrogData::NeedEat);
    Visit<PuzzleData>(element, visitor, &PuzzleData::Puzzle);
    ElementType kind = element.GetElementType();
    if (kind != ElementType::Color && KindOf(kind).Is(Kind::Colored)) visitor(element.Color);  // a bubble's is its name
}

std::string Details(const ElementData& element) {
    DetailWriter writer;
    // The cast is only there to share the list with the reader; the writer takes its values as
    // const and changes nothing.
    VisitDetails(const_cast<ElementData&>(element), writer);
    return writer.Text;
}

// --- what it carries

void ReadCarried(ElementData& element, std::string_view name) {
    bool isAtWork = name.ends_with('!');
    if (isAtWork) name.remove_suffix(1);
    // The factory has a record for Smoke, so the cast below holds once the type is set. +c stores
    // 2 as the letter.
    if (name.size() == 1 && name[0] >= 'a' && name[0] <= 'z') {
        element.SetObstacleType(ObstacleType::Smoke);
        static_cast<Obstacle::SmokeData&>(*element.ObstacleData).Word = name[0] - 'a';
    } else if (auto buff = Engine::EnumValue<BuffType>(name); buff != BuffType::None) {
        element.SetBuffType(buff);
    } else if (auto obstacle = Engine::EnumValue<ObstacleType>(name); obstacle != ObstacleType::None) {
        element.SetObstacleType(obstacle);
    } else if (auto monster = Engine::EnumValue<MonsterType>(name); monster != MonsterType::None) {
        element.SetMonsterType(monster);
        // The creature has to be set first, because hiding works through the record that
        // SetMonsterType fetches. The state is stored as the initial one too, as it is for the
        // fish below.
        if (monster == MonsterType::Ghost) element.SetGhost(element.InitGhost = isAtWork);
        if (auto* fish = dynamic_cast<Monster::PufferFishMonsterData*>(element.MonsterData.Get())) {
            fish->PufferFishActive(fish->InitOpen = isAtWork, element);
        }
    } else {
        Refuse(name);
    }
}

std::string WriteCarried(const ElementData& element) {
    std::string text;
    if (element.BuffType != BuffType::None) text += fmt::format("+{}", Engine::EnumName(element.BuffType));
    // Smoke over a letter is written as that letter alone; smoke without one falls through to the
    // name of its type.
    auto* smoke = dynamic_cast<const Obstacle::SmokeData*>(element.ObstacleData.Get());
    if (smoke && smoke->HasWord()) {
        text += {'+', static_cast<char>('a' + smoke->Word)};
    } else if (element.ObstacleType != ObstacleType::None) {
        text += fmt::format("+{}", Engine::EnumName(element.ObstacleType));
    }
    if (element.MonsterType == MonsterType::None) return text;
    auto* fish = dynamic_cast<const Monster::PufferFishMonsterData*>(element.MonsterData.Get());
    bool isAtWork = element.GhostActive || (fish && fish->Opening);
    return text + fmt::format("+{}{}", Engine::EnumName(element.MonsterType), isAtWork ? "!" : "");
}

// --- rows

std::vector<Words> Split(std::string_view text) {
    std::vector<Words> rows(1);
    std::string word;
    // The added line break ends the last word and the last row, so nothing has to be finished
    // after the loop.
    for (char letter : fmt::format("{}\n", text)) {
        if (letter != ' ' && letter != '\t' && letter != '\n') {
            word += letter;
            continue;
        }
        if (!word.empty()) rows.back().push_back(std::exchange(word, {}));
        // A row is opened only after one with words, so blank lines are skipped. One empty row is
        // thus left at the end, which pop_back removes; a blank text gives no rows at all.
        if (letter == '\n' && !rows.back().empty()) rows.emplace_back();
    }
    rows.pop_back();
    return rows;
}

void Place(ElementData& element, int x, int y, std::vector<BigElementData*>& big) {
    auto& grid = *GridData::Instance();
    // Pieces of a big element go through AddPiece instead of being added on their own. A host that
    // it returns is remembered, so that Read can refresh it when all the rows are in.
    if (auto* piece = dynamic_cast<BigElementData*>(&element)) {
        if (auto* host = grid.AddPiece(*piece, x, y)) big.push_back(host);
        return;
    }
    grid.AddElement(element, x, y, true);
    grid.UpdateAfterAddElement(element);
}

}  // namespace

ElementRef BoardText::ReadElement(std::string_view word) {
    if (word == ".") return nullptr;
    if (word == "?") return PlayDataFactory::CreateElementByPool(ElementType::Color, 0, 0, 0);

    std::string_view left = word;
    ElementRef element;
    if (word.starts_with("Ice(")) {
        // The last bracket is the one that closes the outermost ice, so nested ice works. In
        // Ice(Y) it stands at 5, which leaves one letter from 4 on for the recursive call; Ice(.)
        // leaves Data empty.
        std::size_t end = word.rfind(')');
        if (end == word.npos) Refuse(word);
        element = PlayDataFactory::CreateElementByPool(ElementType::Ice, 0, 0, 0);
        static_cast<IceData&>(*element).Data = ReadElement(word.substr(4, end - 4));
        left = word.substr(end + 1);
    } else if (std::string_view name = TakePart(left, ":+"); IsColor(name) || name == "?") {
        element =
            PlayDataFactory::CreateElementByPool(ElementType::Color, 0, 0, 0, name == "?" ? ItemColor::None : ReadColor(name));
        // Two letters make a double bubble, so RB sets the flag and R does not.
        element->IsDoubleColor = name.size() > 1;
    } else {
        element = PlayDataFactory::CreateElementByPool(Engine::EnumValue<ElementType>(name), 0, 0, 0);
        if (!element) Refuse(word);
    }

    // For Steel+Lock the rest is +Lock here: the details are empty, and the loop below drops the
    // plus and reads Lock. After ice the rest begins behind its bracket, so what follows belongs
    // to the ice and not to its content.
    DetailReader details(TakePart(left, "+"));
    VisitDetails(*element, details);
    // A part that no member could take is still there and makes the word invalid.
    if (!details.IsUsedUp()) Refuse(word);
    while (!left.empty()) {
        left.remove_prefix(1);
        ReadCarried(*element, TakePart(left, "+"));
    }
    return element;
}

std::string BoardText::WriteElement(const ElementData& element) {
    ElementType kind = element.GetElementType();
    if (auto* board = dynamic_cast<const BoardData*>(&element)) {
        kind = board->IsFirstGroup ? ElementType::Board1 : ElementType::Board2;
    }
    if (kind == ElementType::Color) return WriteColor(element.Color) + WriteCarried(element);
    if (auto* ice = dynamic_cast<const IceData*>(&element)) {
        return fmt::format("Ice({}){}", ice->Data ? WriteElement(*ice->Data) : ".", WriteCarried(element));
    }
    // Only what differs from a new one is worth a word.
    std::string details = Details(element);
    // The details are dropped only if all of them are the defaults; one difference writes the
    // whole list, because the reader fills the members by their order.
    if (details == Details(*PlayDataFactory::CreateElement(kind, 0, 0, 0))) details.clear();
    return fmt::format("{}{}{}", Engine::EnumName(kind), details, WriteCarried(element));
}

void BoardText::Read(std::string_view text) {
    std::vector<Words> rows = Split(text);
    if (rows.empty()) throw std::invalid_argument("a board without rows");
    // Neighbouring rows differ by one cell, so the wider of the top two gives the full width. A
    // single row counts as full.
    std::size_t width = rows.size() == 1 ? rows[0].size() : std::max(rows[0].size(), rows[1].size());
    // The text has the top row first, while y grows upwards from the bottom row.
    std::reverse(rows.begin(), rows.end());
    bool isLarge = rows[0].size() == width;

    auto& grid = *GridData::Instance();
    Logic::Play::PlayDefine::ChangeGridXy(static_cast<int>(width), static_cast<int>(rows.size()));
    // The grid has to be started before MinLine is read below. An invalid row or word found later
    // therefore leaves a started but partly filled board behind.
    grid.StartGame(static_cast<int>(width), static_cast<int>(rows.size()), isLarge);
    std::vector<BigElementData*> big;
    int y = grid.MinLine;
    for (const Words& row : rows) {
        // Even rows have the full width and odd ones a cell less: with a width of 4, row 0 needs 4
        // words and row 1 needs 3.
        if (row.size() != width - (y & 1)) throw std::invalid_argument(fmt::format("row {} has {} cells", y, row.size()));
        for (std::size_t x = 0; x < row.size(); ++x) {
            if (ElementRef element = ReadElement(row[x])) Place(*element, static_cast<int>(x), y, big);
        }
        ++y;
    }
    // The hosts, then the groups and counts, are brought up to date only now, because they depend
    // on neighbours that may stand in later rows.
    for (BigElementData* element : big) element->RefreshPos();
    grid.UpdateMin();
    grid.UpdateGroup();
    grid.UpdateLinkGroup();
    grid.UpdateColorCount();
}

std::string BoardText::Write() {
    const auto& grid = *GridData::Instance();
    std::vector<Words> rows;
    std::size_t widest = 1;
    // If MinLine lies above MaxLine, the smaller bound still lets one row be written.
    for (int y = grid.MaxLine; y >= std::min(grid.MinLine, grid.MaxLine); --y) {
        Words row;
        for (int x = 0; x < grid.XSpan - (y & 1); ++x) {
            const ElementData* element = grid.ElementAt(x, y);
            row.push_back(element ? WriteElement(*element) : ".");
            widest = std::max(widest, row.back().size());
        }
        rows.push_back(std::move(row));
    }

    std::string text;
    // A cell takes widest + 1 columns with its space, and odd rows are shifted by half of that: 3
    // columns for a widest word of 5.
    std::string half((widest + 1) / 2, ' ');
    int y = grid.MaxLine;
    for (const Words& row : rows) {
        std::string line = y-- & 1 ? half : "";
        for (const std::string& word : row) line += fmt::format("{:<{}} ", word, widest);
        // A row without a word finds nothing, and npos + 1 is 0, so the line becomes empty.
        line.erase(line.find_last_not_of(' ') + 1);
        text += line + '\n';
    }
    return text;
}

}  // namespace Data::Play
