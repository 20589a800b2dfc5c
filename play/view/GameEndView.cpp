/*
 * Ends the celebration of a won level and shows the big coin of the daily challenge. Delays,
 * sounds and effects of the celebration are kept in members, so that SkipOverRarara can stop them
 * all and open the result page itself. The coin's exhibit is kept as well, because the stamp has
 * to take it away first.
 */
#include "core/sound/SoundManager.h"
#include "play/level/ResultPage.h"
#include "play/view/PlayViewManager.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/effects/PfxManager.h"
#include "ui/home/GameNavigationBarDefine.h"

// Members of PlayViewManager. The celebration of a won level can be skipped; the big coin of the daily
// challenge bridges the result page and the calendar.
namespace Logic::Play {
namespace {

using UI::UIManager;
using UI::UIType;
using UI::GameNavigation::GameNavigationBarDefine;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxInfoFactory;

constexpr float StampTime = 0.3f;

// The effect is shown even when there is no flight manager to register it with.
void ShowAsFlight(const ::Pool::Ref<View::Effect::Pfx::Base::PfxInfo>& info) {
    if (auto* flights = FlyPfx::FlyPfxManager::Instance()) flights->AddFlyPfxInfo(info);
    PfxManager::Instance()->ShowEffect(info);
}

}  // namespace

// Only forgets them; whatever still plays goes on.
void PlayViewManager::RefreshOverRararaPfx() {
    overPfx_.clear();
    overSounds_.clear();
}

// The id is kept beside the entity because pooled entities are used again. StopCelebration
// compares it, so it doesn't kill a delay that now belongs to someone else.
void PlayViewManager::AddDelayEntity(::Pool::Ref<Delay::DelayEntity> delay) { overDelays_.push_back({delay->Uid, delay}); }

void PlayViewManager::StopCelebration() {
    if (auto* pages = UIManager::Instance()) pages->ClosePage(UIType::TopBtn);
    for (auto& [uid, delay] : overDelays_) {
        if (delay->IsValid(uid)) delay->Kill();
    }
    for (Engine::RoutineHandle& sound : overSounds_) sound.Stop();
    RefreshDelayEntity();
}

void PlayViewManager::SkipOverRarara(UI::PageArgs victory) {
    // Delays go first, so none of them can start a new effect after the present ones are broken.
    StopCelebration();
    for (const PfxRef& info : overPfx_) PfxManager::Instance()->BreakEffect(info);
    // The result has a tune of its own.
    if (auto* sounds = Sound::SoundManager::Instance()) sounds->HushSound(Sound::SoundIndex::GamePlayWonderful);
    // The celebration may have come to its end just now, and is on its way to the page itself.
    const auto isOpen = [](UIType page) { return UIManager::Instance()->CheckPageIsOpening(page); };
    if (isOpen(UIType::LevelVictoryTest) || isOpen(UIType::PreloadAd)) return;
    ResultPage::OpenAfterAd(UIType::LevelVictoryTest, std::move(victory));
}

void PlayViewManager::SkipCoinPfx() {
    for (const PfxRef& info : coinPfx_) PfxManager::Instance()->BreakEffect(info);
}

void PlayViewManager::CreateDcCoinStayPfx(Vec3 startPos) {
    // Start and target are the same, so the coin rests in place.
    ShowAsFlight(PfxInfoFactory::Pop(PfxType::DcCoinStay, startPos, {.TargetPos = startPos}));
}

void PlayViewManager::CreateDcCoinExhibitPfx(Vec3 startPos, Vec3 endPos, Call callback) {
    auto end = [this, callback = std::move(callback)](Engine::Node&) {
        // Cleared before the callback, which may go straight on to the stamp and must not find a
        // finished exhibit here.
        dcCoinExhibitPfx_ = nullptr;
        if (callback) callback();
    };
    dcCoinExhibitPfx_ = PfxInfoFactory::Pop(
        PfxType::DcCoinExhibit, startPos,
        {.TargetPos = endPos, .Duration = GameNavigationBarDefine::MovePageTime + 1, .Callback = std::move(end)});
    PfxManager::Instance()->ShowEffect(dcCoinExhibitPfx_);
}

void PlayViewManager::CreateDcCoinStampPfx(Vec3 startPos, Vec3 endPos, Call callback) {
    // Empties the member and removes the exhibit in one step, so two coins are not seen together.
    PfxManager::Instance()->RemoveEffect(std::exchange(dcCoinExhibitPfx_, nullptr));
    auto stamp = PfxInfoFactory::Pop(PfxType::DcCoinStamp, startPos,
                                     {.TargetPos = endPos, .Duration = StampTime, .DelayDestroy = StampTime});
    if (callback) Delay::DelayViewManager::Instance()->Delay(2 * StampTime, std::move(callback));
    ShowAsFlight(stamp);
}

}  // namespace Logic::Play
