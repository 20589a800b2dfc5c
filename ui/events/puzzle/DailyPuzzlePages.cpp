/*
 * Shows the word of a puzzle level above the board and, after a loss, how much of it was found.
 * Prepare turns the word into one entry per place in words_ and isCollected_, which share their
 * index with items_. A message about a freed letter then goes through WordFly, which claims the
 * places with FindWordPosition and sends one flight to each with FlyTo. Everything that follows a
 * flight runs on timers. The found letters themselves are kept in GameDataManager's WordList,
 * which this code only reads.
 */
#include "ui/events/puzzle/DailyPuzzlePages.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/config/AllTables.h"
#include "core/delay/DelayViewManager.h"
#include "core/log/Log.h"
#include "core/resource/ResManager.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiRect.h"
#include "play/model/GameDataManager.h"
#include "progress/level/SpecialLevelDataMgr.h"
#include "ui/bindings/DailyPuzzleFailUI.h"
#include "ui/bindings/DailyPuzzleGamePlayUI.h"
#include "ui/effects/PfxManager.h"
#include "ui/level/Notch.h"

using Data::Play::Game::GameDataManager;
using Data::SpecialLevel::SpecialLevelDataDefine;
using Message::MessageCmd;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxInfoFactory;
using namespace View::Effect::Pfx::PfxData;

namespace UI::DailyPuzzle {
namespace {

constexpr float FlightTime = 1;  // seconds
constexpr float NotchGap = 10;   // canvas units, as the bar above leaves

// The word of the game; none after a log line.
const Config::ConfWordInfo* FindWord() {
    // A null result means that the id has no entry; the callers then return early and leave their
    // texts as they were.
    const auto* word = Config::ConfWordInfo::Get(GameDataManager::Instance()->WordId);
    if (!word) Log::D::Error("[ConfWordInfo] word id is error");
    return word;
}

// A place beyond the end of the list counts as not found, so a list shorter than the word, or an
// empty one, can be asked about any letter.
bool IsFound(std::size_t place) {
    const auto& found = GameDataManager::Instance()->WordList;
    return place < found.size() && found[place];
}

void After(float seconds, std::function<void()> call) { Delay::DelayViewManager::Instance()->Delay(seconds, std::move(call)); }

void ShowEffect(PfxType kind, Engine::Vec3 place, float seconds) {
    PfxManager::Instance()->ShowEffect(PfxInfoFactory::Pop(kind, place, {.Duration = seconds}));
}

}  // namespace

// --- The word over the board

void DailyPuzzleGamePlayPage::Init() {
    ui_ = Get<DailyPuzzleGamePlayUI>();
    Level::StandBelowNotch(*ui_->BgTrans, NotchGap);
    items_ = GetNode().AllBelow<DailyPuzzleWordItem>();
}

void DailyPuzzleGamePlayPage::Prepare(const PageArgs& args) {
    constexpr int Places = 8, NarrowestWord = 6;
    constexpr float Width = 1000;
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    // Cleared before the word is looked up: without a word the lists stay empty, and later
    // messages find no place to fill.
    words_.clear();
    isCollected_.clear();
    flyWordCount_ = 0;
    const auto* word = FindWord();
    if (!word) return;

    ui_->WholeTextText->Lang(word->Doc);
    // Letters after the eighth are not shown. items_ is indexed up to Places - 1 whatever the
    // length, so the page needs at least eight word items below it.
    int length = std::min<int>(static_cast<int>(word->Word.size()), Places);
    for (int i = 0; i < Places; ++i) {
        auto& item = *items_[i];
        item.GetNode().SetActive(i < length);
        if (i >= length) continue;
        // Letters are kept as numbers from 0, which takes a word in lower case: 'c' becomes 2 and
        // loads the sprite DailyPuzzleBlockWord_2. The letter in the fly message has to be counted
        // the same way.
        words_.push_back(word->Word[i] - 'a');
        isCollected_.push_back(IsFound(i));
        item.GetWordBlock()->SetActive(IsFound(i));
        Resource::ResManager::LoadSpriteFromPool("Atlas/DailyPuzzle", item.GetWordImage(),
                                                 fmt::format("{}_{}", "DailyPuzzleBlockWord", words_.back()));
    }
    auto& panel = *ui_->PanelGroupTrans;
    float place = items_.front()->GetNode().Rect()->Width() + SpecialLevelDataDefine::WordImageSpace;
    // The panel loses one place of width for each place that is not used, but never gets narrower
    // than six: 8 letters keep the full 1000, 7 give up one place, and a word of 4 is treated as 6
    // and gives up two.
    panel.SetSizeDelta({Width - place * static_cast<float>(Places - std::max(length, NarrowestWord)), panel.SizeDelta().y});
}

void DailyPuzzleGamePlayPage::AddEvent() {
    events_.Hear(MessageCmd::DailyPuzzleWordsFly, [this](Engine::Vec3 start, int letter) { WordFly(start, letter); });
    events_.Hear(MessageCmd::SetDailyPuzzleUITranslucent, [this](bool isTranslucent) { SetTranslucent(isTranslucent); });
    // The wait grows with each flight, across messages too, and goes back to 0 only here.
    events_.Hear(MessageCmd::DailyPuzzleResetEachDelay, [this] { eachWordDelay_ = 0; });
    events_.Hear(MessageCmd::RefreshWordOnWin, [this] { ShowAllOnWin(); });
}

void DailyPuzzleGamePlayPage::SetTranslucent(bool isTranslucent) {
    constexpr float Faint = 0.1f, FadeTime = 0.2f;
    // A fade that is still running the other way would otherwise work against the new one.
    Engine::KillTweens(*ui_->BgCanvasGroup);
    Engine::FadeTo(*ui_->BgCanvasGroup, isTranslucent ? Faint : 1, FadeTime);
}

// One letter on the board fills all its places in the word.
void DailyPuzzleGamePlayPage::WordFly(Engine::Vec3 start, int letter) {
    constexpr float UntilAllHaveLanded = 2;
    auto places = FindWordPosition(letter);
    if (places.empty()) return;
    for (std::size_t place : places) FlyTo(place, start);
    const auto& found = GameDataManager::Instance()->WordList;
    // The list must already mark this letter as found when the message comes, or the last letter
    // lands without the celebration.
    if (std::ranges::find(found, false) == found.end()) After(UntilAllHaveLanded, [this] { Celebrate(); });
}

// Looking also claims: each place returned is marked at once, before its letter has landed. In
// "apple" the letter 15 gives places 1 and 2 the first time and nothing the second, so no place
// gets two flights.
std::vector<std::size_t> DailyPuzzleGamePlayPage::FindWordPosition(int letter) {
    std::vector<std::size_t> places;
    for (std::size_t i = 0; i < words_.size(); ++i) {
        if (words_[i] != letter || isCollected_[i]) continue;
        isCollected_[i] = true;
        places.push_back(i);
    }
    return places;
}

void DailyPuzzleGamePlayPage::FlyTo(std::size_t place, Engine::Vec3 start) {
    constexpr float BetweenLetters = 0.3f, UntilFlash = 0.1f, FlashTime = 1.5f;
    ++flyWordCount_;
    // Letters leave one after another. Starting from 0, two of them wait 0 and 0.3 seconds and
    // land after 1 and 1.3.
    float delay = eachWordDelay_;
    eachWordDelay_ += BetweenLetters;
    // The duration includes the wait; with the flight time alone, a delayed letter's effect would
    // end before it arrived.
    auto letter = PfxInfoFactory::Pop(PfxType::GetWord, start, {.Duration = delay + FlightTime});
    auto which = View::Effect::Pfx::Base::PfxDataFactory::Pop<IntPfxData>();
    which->value = words_[place];
    letter->Data = which;
    auto& effects = *PfxManager::Instance();
    effects.ShowEffect(letter);
    Engine::Vec3 end = items_[place]->GetNode().Position();
    // Without a node there is nothing to move, but the timers below still make the letter appear
    // in its place. The different easing of x and y bends the path.
    if (Engine::Node* node = effects.GetEffect(letter)) {
        Engine::MoveXTo(*node, end.x, FlightTime).SetEase(Engine::Ease::InQuart).SetDelay(delay);
        Engine::MoveYTo(*node, end.y, FlightTime).SetEase(Engine::Ease::InBack).SetDelay(delay);
    }
    After(delay + FlightTime, [this, place] {
        items_[place]->GetWordBlock()->SetActive(true);
        items_[place]->GetAnimation()->Play("WordFloorAppear");
    });
    After(delay + FlightTime + UntilFlash, [end] { ShowEffect(PfxType::CommonCollectionPfx, end, FlashTime); });
}

// A wave from left to right: the letter at place 3 starts after 0.3 seconds and glows after 0.4.
void DailyPuzzleGamePlayPage::Celebrate() {
    constexpr float Step = 0.1f, GlowTime = 1;
    for (std::size_t i = 0; i < words_.size(); ++i) {
        float start = Step * static_cast<float>(i);
        After(start, [this, i] { items_[i]->GetAnimation()->Play("WordFloor1"); });
        After(start + Step, [this, i] { ShowEffect(PfxType::WordSingleBox, items_[i]->GetNode().Position(), GlowTime); });
    }
}

// Letters that never flew, because the level was won another way.
void DailyPuzzleGamePlayPage::ShowAllOnWin() {
    // flyWordCount_ counts places, not messages, and a place flies at most once. When it equals
    // the length, every letter has had its flight and the landing timers show the blocks.
    if (!FindWord() || flyWordCount_ == words_.size() || GameDataManager::Instance()->WordId == 0) return;
    for (std::size_t i = 0; i < words_.size(); ++i) items_[i]->GetWordBlock()->SetActive(true);
}

// --- Lost

void DailyPuzzleFailPage::Init() {
    SpecialLostPage::Init();
    ui_ = Get<DailyPuzzleFailUI>();
}

void DailyPuzzleFailPage::Prepare(const PageArgs& args) {
    SpecialLostPage::Prepare(args);
    const auto* word = FindWord();
    if (!word) return;
    std::string found;
    // For "cat" with only the a found this builds "_ A _ ", and the two underscores give the
    // number of missing letters.
    for (std::size_t i = 0; i < word->Word.size(); ++i) {
        found += IsFound(i) ? static_cast<char>(word->Word[i] - 'a' + 'A') : '_';
        found += ' ';
    }
    ui_->GoalText2Text->Lang("528", static_cast<float>(std::ranges::count(found, '_')));
    // Drops the space after the last letter. For an empty word size() - 1 wraps round to the
    // largest value, and substr still returns an empty text.
    ui_->PuzzleText2Text->SetText(found.substr(0, found.size() - 1));
    ui_->PuzzleTextText->Lang(word->Doc);
}

}  // namespace UI::DailyPuzzle
