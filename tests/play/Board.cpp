#include "tests/play/Board.h"

#include <sstream>

#include "core/config/CommonTable.h"
#include "core/message/Messager.h"
#include "core/random/RandomDefine.h"
#include "play/model/BoardText.h"

namespace PlayTest {

using Data::Play::BoardText;

namespace {

// Creates the services in the order in which the game does, before the members refer to them.
Data::Play::Grid::GridData& StartServices() {
    Config::ConfCommon common;
    common.VisibleLines = 11;
    common.LastMovesWarning = 3;
    common.ScoreMatch = 10;
    common.ScoreDestroy = 20;
    common.ScoreDrop = 30;
    common.ScoreBlackHole = 40;
    common.ScoreMove = 50;
    common.BombCharge = common.RocketCharge = 10;
    common.BombRange = 1;
    common.RocketRange = 0.5f;
    Config::ConfCommon::Data.Set(0, common);

    Data::Random::RandomDefine::SetPlayRandomSeed(1);
    Data::Play::Game::GameDataManager::Create();
    Data::Play::PlayDataManager::Create();
    Logic::Play::PlayManager::Create();
    return *Data::Play::Grid::GridData::Instance();
}

// One line for each row, one space between words, no empty rows at the end.
std::string Plain(std::string_view text) {
    std::istringstream lines{std::string(text)};
    std::string plain, line, word;
    std::size_t end = 0;
    while (std::getline(lines, line)) {
        std::istringstream words(line);
        while (words >> word) {
            plain += word + ' ';
            if (word != ".") end = plain.size();
        }
        if (!plain.empty() && plain.back() == ' ') plain.back() = '\n';
    }
    return plain.substr(0, end);
}

}  // namespace

Board::Board(std::string_view text)
    : Grid(StartServices()),
      Game(*Data::Play::Game::GameDataManager::Instance()),
      Panel(*Data::Play::Panel::PanelData::Instance()),
      Play(*Data::Play::PlayDataManager::Instance()),
      Rules(*Logic::Play::PlayManager::Instance()) {
    BoardText::Read(text);
    Game.Reload();
    Game.SetGameType(Data::Play::Game::GameType::Main);
    Play.IsGameEnd = false;
    Play.MoveNum = 30;
}

Board::~Board() {
    Logic::Play::PlayManager::Destroy();
    Data::Play::PlayDataManager::Destroy();
    Data::Play::Game::GameDataManager::Destroy();
    Message::Messager::Clear();
    Config::ConfCommon::Data.Clear();
}

Data::Play::Element::ElementData& Board::At(int x, int y) const {
    auto* element = Grid.ElementAt(x, y);
    if (!element) throw std::out_of_range("nothing in column " + std::to_string(x) + " of row " + std::to_string(y));
    return *element;
}

Data::Play::EliminateResult Board::Hit(int x, int y) const {
    auto& element = At(x, y);
    return Rules.EliminateElement(element, &element);
}

void Board::Run() {
    constexpr int TooLong = 10000;
    for (int frame = 0; Rules.HasLogicCmd(); ++frame) {
        if (frame == TooLong) throw std::runtime_error("the rules never come to rest");
        Rules.OnUpdate();
    }
}

testing::AssertionResult Board::Shows(std::string_view text) const {
    if (Plain(BoardText::Write()) == Plain(text)) return testing::AssertionSuccess();
    return testing::AssertionFailure() << "the board is\n" << BoardText::Write();
}

}  // namespace PlayTest
