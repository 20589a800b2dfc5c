#pragma once

#include <functional>
#include <vector>

#include "core/delay/DelayViewManager.h"
#include "core/utils/ComponentSingleton.h"
#include "engine/base/OrderedMap.h"
#include "engine/time/Clock.h"
#include "play/model/ElementData.h"
#include "ui/effects/PfxInfo.h"
#include "ui/framework/UIManager.h"

namespace View::Play {
class ElementView;
}

namespace Logic::Play {

// The board on the screen as the rules see it: it plays what a hit did to an
// element, and hands effects and letters from one command's view to the next. What a hit
// looks like is in EliminateResultView.cpp, the end of a game in GameEndView.cpp. One
// for the whole run, on the root of everything shown of a level; there is none
// without a window.
class PlayViewManager : public Utils::ComponentSingleton<PlayViewManager> {
public:
    using AddScoreReason = Data::Play::Game::AddScoreReason;
    using BulletRararaType = Data::Play::BulletRararaType;
    using EliminateResult = Data::Play::EliminateResult;
    using ElementData = Data::Play::Element::ElementData;
    using ElementRef = ::Pool::Ref<ElementData>;
    using ElementView = View::Play::ElementView;
    using ItemColor = Data::Play::ItemColor;
    using PfxRef = ::Pool::Ref<View::Effect::Pfx::Base::PfxInfo>;
    using Vec3 = Engine::Vec3;
    using Call = std::function<void()>;

    // --- a level
    void StartGame();
    void HidePlay();
    void Reload();        // forgets all that belongs to the level
    void UpdateScreen();  // fits the board to the screen
    float GetScale() const { return GetNode().LocalScale().x; }
    Engine::Node& GetNoMovePanel() const { return *noMovePanel_; }  // does not scroll with the board

    // --- what a hit did to an element. Returns when the next result of the same element
    // may begin. The call comes once the result has played; at once when the element has
    // no view. smokeDelay: when its smoke goes; below 0: as fits the delay.
    float DealEliminateResult(ElementData& element, EliminateResult result, float delay, ItemColor color = ItemColor::None,
                              Call callback = {}, float smokeDelay = -1);
    // What a removed element sets free: its buff, its creature.
    void DealEffectForRararaEliminate(ElementData& element, float delay, ElementView* view);
    void DealBlackHoleResult(ElementData& target, ElementData& blackHole);
    bool DealPuzzleViewNoEffect(const ElementData* element, int count);  // counts a jigsaw piece; false for others
    // Gears that cannot turn, and what they would have carried to which cell.
    void GearShake(const Engine::OrderedMap<ElementRef, Engine::OrderedMap<ElementRef, Utils::Hex>>& gears);

    // --- scores
    void PlayGetScorePfx(Vec3 position, AddScoreReason reason, float delay, Call callback = {});

    // --- effects that a removed element's buff leaves on the board, for the command that
    // goes on with them: added for one phase, found in the next
    void AddBuffPfxInfo(PfxRef info, ElementData& element);  // none keeps the place
    void ClearBuffPfxInfo();                                 // the next phase begins
    PfxRef GetBuffPfx(const ElementData& element, int index) const;
    void ClearBuffPfxCache();  // ... and ends
    void BuffPfxReload();

    // --- letters of the word: one under an element's smoke was collected, or was wrong
    void AddWordInfo(ElementData& element, int letter);
    void AddErrorWordInfo(ElementData& element, int letter);
    int GetWordInfo(const ElementData& element) const;       // -2: none
    int GetErrorWordInfo(const ElementData& element) const;  // -1: none
    void RemoveWordInfo(const ElementData& element);
    void RemoveErrorWordInfo(const ElementData& element);
    // They fly from the place to the word after so many seconds, and are forgotten.
    void ShowLetters(const ElementData& element, float delay, Vec3 place);
    void ClearWordInfo() { wordInfo_.Clear(); }
    void ClearErrorWordInfo() { errorWordInfo_.Clear(); }

    // --- bullets that rabbits dropped in this round
    void AddRabbitBulletPfx(PfxRef info) { rabbitBulletPfx_.push_back(std::move(info)); }
    const std::vector<PfxRef>& GetRabbitBulletPfx() const { return rabbitBulletPfx_; }
    PfxRef GetRabbitBulletPfxByIndex(int index) const;
    void ClearRabbitBulletPfx() { rabbitBulletPfx_.clear(); }
    // Bought bullets fly to their button.
    void ShowAddBulletAnimation(BulletRararaType type, int count, Vec3 startPos, Vec3 endPos);

    // --- something of an event flies to the level's page. For pages that want to wait for it; none does today
    bool IsFlyFlag = false, IsFlyStar = false, IsFlyFlower = false, IsFlyWeeklyContest = false;
    void SetFlyFlag(bool isFly) { IsFlyFlag = isFly; }
    void SetFlyStar(bool isFly) { IsFlyStar = isFly; }
    void SetFlyFlower(bool isFly) { IsFlyFlower = isFly; }
    void SetFlyWeeklyContest(bool isFly) { IsFlyWeeklyContest = isFly; }

    // --- when the latest effect of an element will have ended
    double RararaEffectEndTime = 0;  // in game time, as Clock::Time
    void SetRararaEffectEnd(double time) { RararaEffectEndTime = time; }
    void ReSetRararaEffectEnd() { RararaEffectEndTime = Engine::Clock::Time(); }

    // --- the celebration of a won level. What it started and a skip must stop:
    void AddOverPfxInfo(PfxRef info) { overPfx_.push_back(std::move(info)); }
    void AddOverCoroutine(Engine::RoutineHandle sound) { overSounds_.push_back(sound); }
    void RefreshOverRararaPfx();
    void AddDelayEntity(::Pool::Ref<Delay::DelayEntity> delay);
    void RefreshDelayEntity() { overDelays_.clear(); }
    void SkipOverRarara(UI::PageArgs victory);  // opens the victory page instead
    void StopCelebration();                     // nothing more comes of it; its effects go on

    // --- coins that fly on result pages
    void AddCoinPfxInfo(PfxRef info) { coinPfx_.push_back(std::move(info)); }
    void RefreshCoinPfx() { coinPfx_.clear(); }
    void SkipCoinPfx();
    // The big coin of the daily challenge: stays, goes along to the calendar, stamps the day.
    void CreateDcCoinStayPfx(Vec3 startPos);
    void CreateDcCoinExhibitPfx(Vec3 startPos, Vec3 endPos, Call callback);
    void CreateDcCoinStampPfx(Vec3 startPos, Vec3 endPos, Call callback);

protected:
    void OnCreate() override;

private:
    using BuffPfx = Engine::OrderedMap<ElementRef, std::vector<PfxRef>>;
    static void RemoveAll(BuffPfx& effects);
    void DealRemoval(ElementData& removed, EliminateResult result, float delay, ItemColor color, Call callback, float smokeDelay,
                     ElementView* view);

    Engine::Handle<Engine::Node> noMovePanel_;
    BuffPfx buffPfx_, buffPfxCache_;  // of this phase; handed over by the one before
    Engine::OrderedMap<ElementRef, int> wordInfo_, errorWordInfo_;
    std::vector<PfxRef> rabbitBulletPfx_;
    std::vector<PfxRef> overPfx_, coinPfx_;
    std::vector<Engine::RoutineHandle> overSounds_;
    std::vector<std::pair<int, ::Pool::Ref<Delay::DelayEntity>>> overDelays_;
    PfxRef dcCoinExhibitPfx_;
};

}  // namespace Logic::Play
