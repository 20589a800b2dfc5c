/*
 * Turns recorded games into JSON and back. In the file, turns are one flat list in which each
 * names its player and carries its values as pairs of text; the table of members links the keys to
 * the fields of RoundMsg and serves both directions. Reading gathers the turns by player, then
 * sorts and cuts them into games by their play count. Writing flattens all of it again, so the
 * play count is what keeps the games of one player apart.
 */
#include "tools/RecordFile.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <filesystem>
#include <limits>
#include <stdexcept>
#include <tuple>
#include <variant>

#include "engine/files/Files.h"
#include "engine/files/JsonFields.h"

namespace Logic {
namespace {

constexpr const char* Folder = "../../../tools/plays";  // from the package that the build makes
// A fraction of 1.2345 stands in the file as 12345.
constexpr double Fraction = 10000;

// --- the file

struct AnalyzeRoundMsg {
    std::string Key, Value;
    template <class V>
    void Fields(V& v) {
        v("Key", Key);
        v("Value", Value);
    }
};

struct AnalyzeLevelMsg {
    std::vector<AnalyzeRoundMsg> Rounds;
    std::string UserId;
    template <class V>
    void Fields(V& v) {
        v("Rounds", Rounds);
        v("UserId", UserId);
    }
};

struct AnalyzeLevelMsgTotal {
    std::vector<AnalyzeLevelMsg> ListData;
    template <class V>
    void Fields(V& v) {
        v("ListData", ListData);
    }
};

// --- a turn

struct Member {
    std::string_view key;
    // Points to a field by its type, so that std::visit can pick the right conversion. A field of
    // another type needs a new alternative here.
    std::variant<TurnType RoundMsg::*, int RoundMsg::*, float RoundMsg::*> place;
};
const Member Members[] = {
    // clang-format off
    {"type", &RoundMsg::Type}, {"round_act_id", &RoundMsg::TurnID}, {"total_count", &RoundMsg::PlayCount},
    {"sx", &RoundMsg::SX}, {"sy", &RoundMsg::SY}, {"tsx", &RoundMsg::TSX}, {"tsy", &RoundMsg::TSY},
    {"tx", &RoundMsg::TX}, {"ty", &RoundMsg::TY}, {"ex", &RoundMsg::EX}, {"ey", &RoundMsg::EY},
    {"time", &RoundMsg::Time}, {"touch_time", &RoundMsg::TouchTime},
    {"boosters", &RoundMsg::Boosters}, {"pieces", &RoundMsg::Pieces}, {"moves", &RoundMsg::Moves},
    // clang-format on
};

// The whole text has to be the number: an empty text, "1.5", "12a" or a value beyond int throws.
int Number(const std::string& text) {
    int number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) {
        throw std::runtime_error(fmt::format("\"{}\" is no whole number", text));
    }
    return number;
}

template <class Value>
void FromFile(int number, Value& value) {
    if constexpr (std::is_same_v<Value, float>) value = static_cast<float>(number / Fraction);
    else value = static_cast<Value>(number);
}

template <class Value>
int ToFile(Value value) {
    if constexpr (!std::is_same_v<Value, float>) return static_cast<int>(value);
    else
        return static_cast<int>(
            std::lround(std::clamp<double>(value * Fraction, std::numeric_limits<int>::min(), std::numeric_limits<int>::max())));
}

RoundMsg ReadTurn(const AnalyzeLevelMsg& entry) {
    RoundMsg turn{.UserId = entry.UserId};
    for (const auto& [key, value] : entry.Rounds) {
        auto member = std::ranges::find(Members, key, &Member::key);
        // Unknown keys are passed over before their value is parsed, so it need not be a number.
        if (member == std::end(Members)) continue;
        std::visit([&](auto place) { FromFile(Number(value), turn.*place); }, member->place);
    }
    return turn;
}

AnalyzeLevelMsg WriteTurn(const RoundMsg& turn, const std::string& userId) {
    AnalyzeLevelMsg entry{.Rounds = {}, .UserId = userId};
    for (const Member& member : Members) {
        int number = std::visit([&](auto place) { return ToFile(turn.*place); }, member.place);
        // Zeros are left out, because a missing key leaves the field at its default, which is 0
        // for every member in the table. A Start turn therefore has no "type" in the file.
        if (number != 0) entry.Rounds.push_back({std::string(member.key), std::to_string(number)});
    }
    return entry;
}

// --- games

// Turns may stand in any order. The first one of a game has no number of its own.
std::vector<RecordedGame> SortGames(RecordedGame turns) {
    // Within a game the Start turn has to be put first by its type, because its TurnID holds a
    // seed: with seed 777 it would otherwise land behind turns 1, 2 and 3. Turns that compare
    // equal keep their order from the file.
    std::ranges::stable_sort(
        turns, {}, [](const RoundMsg& turn) { return std::tuple(turn.PlayCount, turn.Type != TurnType::Start, turn.TurnID); });
    std::vector<RecordedGame> games;
    for (RoundMsg& turn : turns) {
        // After sorting, the turns of a game stand together, so a change of the play count is
        // enough to begin the next one.
        if (games.empty() || games.back().back().PlayCount != turn.PlayCount) games.emplace_back();
        games.back().push_back(std::move(turn));
    }
    return games;
}

}  // namespace

std::vector<std::string> RecordFile::Find() {
    std::vector<std::string> found;
    std::error_code missing;
    // With the error code, a folder that can't be opened gives an empty list instead of an
    // exception.
    for (const auto& entry : std::filesystem::recursive_directory_iterator(Engine::Files::InPackage(Folder), missing)) {
        if (entry.path().extension() == ".json") found.push_back(entry.path().lexically_normal().string());
    }
    // Directories are walked in no fixed order; sorting makes the list the same each time.
    std::ranges::sort(found);
    return found;
}

std::vector<RecordedPlayer> RecordFile::Read(const std::string& path) {
    AnalyzeLevelMsgTotal file;
    Engine::ReadJson(Engine::Files::Read(path), file);
    if (file.ListData.empty()) throw std::runtime_error("it holds no turns");

    // A list and not a map, so that the players keep the order in which they first appear.
    std::vector<std::pair<std::string, RecordedGame>> turns;  // of each player
    for (const AnalyzeLevelMsg& entry : file.ListData) {
        auto player = std::ranges::find(turns, entry.UserId, &std::pair<std::string, RecordedGame>::first);
        // Inserting may move the list in memory, so the iterator is taken anew from the result.
        if (player == turns.end()) player = turns.insert(player, {entry.UserId, {}});
        player->second.push_back(ReadTurn(entry));
    }
    std::vector<RecordedPlayer> players;
    for (auto& [userId, all] : turns) players.push_back({userId, SortGames(std::move(all))});
    return players;
}

void RecordFile::Write(const std::string& path, const std::vector<RecordedPlayer>& players) {
    AnalyzeLevelMsgTotal file;
    for (const auto& [userId, games] : players) {
        for (const RecordedGame& game : games) {
            // The id comes from the player; the UserId inside a turn is not looked at.
            for (const RoundMsg& turn : game) file.ListData.push_back(WriteTurn(turn, userId));
        }
    }
    Engine::Files::Write(path, Engine::WriteJson(file));
}

}  // namespace Logic
