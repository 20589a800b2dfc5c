/*
 * Builds a level in the game's shared data and reads it back as text. A Board fills the config
 * table through its Tables member, binds references to the singletons, then reads the text into
 * them; Tables clears up at the end. Two Boards alive at once therefore share one grid, and the
 * later one decides what is on it.
 */
#include "tests/play/Board.h"

#include <sstream>

#include "core/config/CommonTable.h"
#include "core/message/Messager.h"
#include "core/random/RandomDefine.h"
#include "play/model/BoardText.h"

namespace PlayTest {

using Data::Play::BoardText;
using Data::Play::WaitType;
using Data::Play::Panel::PanelData;

namespace {

// One line for each row, one space between words, no empty rows at the end.
std::string Plain(std::string_view text) {
    std::istringstream lines{std::string(text)};
    std::string plain, line, word;
    std::size_t end = 0;
    while (std::getline(lines, line)) {
        std::istringstream words(line);
        while (words >> word) {
            plain += word + ' ';
            // Marks the end just after the last word that isn't a dot, so "R G\n. ." is cut to "R
            // G\n" and a board of dots alone becomes empty text.
            if (word != ".") end = plain.size();
        }
        // A blank line, like the one after R"(, leaves no space at the end and so adds no row.
        if (!plain.empty() && plain.back() == ' ') plain.back() = '\n';
    }
    return plain.substr(0, end);
}

}  // namespace

// Tests work out their scores from these numbers, and EffectTest.cpp repeats 20 and 40 as its own
// constants, so change them together.
Board::Tables::Tables() {
    Config::ConfCommon common;
    common.VisibleLines = 11;
    common.LastMovesWarning = 3;
    common.ScoreMatch = 10;
    common.ScoreDestroy = 20;
    common.ScoreDrop = 30;
    common.ScoreBlackHole = 40;
    common.ScoreMove = 50;
    common.BombCharge = common.RocketCharge = 10;
    common.BombPrice = 100;
    common.RocketPrice = 200;
    common.BombRange = 1;
    common.RocketRange = 0.5f;
    Config::ConfCommon::Data.Set(0, common);
}

Board::Tables::~Tables() {
    Message::Messager::Clear();
    Config::ConfCommon::Data.Clear();
}

Board::Board(std::string_view text)
    : Grid(*Data::Play::Grid::GridData::Instance()),
      Game(*Data::Play::Game::GameDataManager::Instance()),
      Panel(*PanelData::Instance()),
      Play(*Data::Play::PlayDataManager::Instance()),
      Rules(*Logic::Play::PlayManager::Instance()) {
    // A seed set before the Board is built would be lost here; tests that want another one set it
    // afterwards.
    Data::Random::RandomDefine::SetPlayRandomSeed(1);
    BoardText::Read(text);
    Game.Reload();
    Game.SetGameType(Data::Play::Game::GameType::Main);
    Play.IsGameEnd = false;
    Play.MoveNum = 30;
}

Data::Play::Element::ElementData& Board::At(int x, int y) const {
    auto* element = Grid.ElementAt(x, y);
    if (!element) throw std::out_of_range("nothing in column " + std::to_string(x) + " of row " + std::to_string(y));
    return *element;
}

Data::Play::EliminateResult Board::Hit(int x, int y) const {
    auto& element = At(x, y);
    // What the hit sets off waits in Grid.ListEffect until the test runs it.
    return Rules.EliminateElement(element, &element);
}

void Board::Run() {
    constexpr int TooLong = 10000;
    for (int frame = 0; Rules.HasLogicCmd(); ++frame) {
        // Turns a command that never finishes into a failed test instead of a hang: after 10000
        // updates with logic still left, it throws.
        if (frame == TooLong) throw std::runtime_error("the rules never come to rest");
        Rules.OnUpdate();
    }
}

testing::AssertionResult Board::Shows(std::string_view text) const {
    if (Plain(BoardText::Write()) == Plain(text)) return testing::AssertionSuccess();
    return testing::AssertionFailure() << "the board is\n" << BoardText::Write();
}

void FillLauncher(std::string_view bullets) {
    PanelData& panel = *PanelData::Instance();
    panel.Reload();
    for (std::size_t i = 0; i < bullets.size(); ++i) {
        auto bullet = BoardText::ReadElement(bullets.substr(i, 1));
        // Each bullet starts out marked as waiting, whatever its slot, so the right mark has to
        // come from AddRararaData. Launcher adds "(marked wrongly)" where slot and mark differ.
        if (bullet) bullet->WaitType = WaitType::Queue;
        // "RGB" puts R in use, G next and B in the queue. A null bullet is passed on as well, so
        // that those after it keep their places.
        panel.AddRararaData(bullet, i == 0 ? WaitType::Use : i == 1 ? WaitType::Pre : WaitType::Queue);
    }
}

std::string Launcher() {
    const PanelData& panel = *PanelData::Instance();
    std::string text;
    auto add = [&](const Data::Play::Element::ElementData* bullet, WaitType place) {
        text += bullet ? BoardText::WriteElement(*bullet) : ".";
        if (bullet && bullet->WaitType != place) text += "(marked wrongly)";
    };
    add(panel.GetUseRarara(), WaitType::Use);
    add(panel.GetPreRarara(), WaitType::Pre);
    for (const auto& bullet : panel.GetQueue()) add(bullet, WaitType::Queue);
    return text;
}

}  // namespace PlayTest
