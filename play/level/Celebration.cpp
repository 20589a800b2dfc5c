/*
 * Shows a win: a banner with lowered music, then a bubble for each move left, which flies up,
 * bursts and may show its score. Start stores the numbers and Update launches a few bubbles a
 * frame; each gets its whole course at once as effects with growing delays. The effects are
 * registered with the PlayViewManager before they are shown. A skip is looked up anew before each
 * launch and each delayed step, so it stops what has not begun, but not the effects already handed
 * over.
 */
#include "play/level/Celebration.h"

#include "core/delay/DelayViewManager.h"
#include "core/logic/VibrateManager.h"
#include "core/message/Messager.h"
#include "core/sound/SoundManager.h"
#include "engine/base/Random.h"
#include "play/model/GameDataManager.h"
#include "play/model/PlayDataManager.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewDefine.h"
#include "play/view/PlayViewManager.h"
#include "progress/settings/SettingsDataManager.h"
#include "ui/effects/PfxDefine.h"
#include "ui/effects/PfxManager.h"
#include "ui/framework/UIManager.h"

namespace Logic::Play {

using Data::Play::ItemColor;
using Data::Play::Game::AddScoreReason;
using Data::Play::Game::GameDataManager;
using Engine::Vec3;
using Sound::SoundDefine;
using Sound::SoundIndex;
using Sound::SoundManager;
using View::Effect::Pfx::PfxDefine;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxDataFactory;
using View::Effect::Pfx::Base::PfxInfoFactory;
using View::Effect::Pfx::Base::PfxOptions;
using View::Effect::Pfx::PfxData::IntPfxData;
using View::Effect::Pfx::PfxData::MsgPfxData;
using View::Play::GridView;
using View::Play::HolderId;
using View::Play::PlayViewDefine;

namespace {

// Ten launches cover a second of flights at a view speed of 1, so launching runs well ahead of
// what is seen.
constexpr int LaunchesInAFrame = 10;
constexpr float LowMusic = 0.1f;  // of the player's volume
constexpr float Softly = 0.5f;    // the bubbles: "Wonderful!" is the loudest of a win

// Seconds, at a view speed of 1.
constexpr float Interval = 0.1f, FlyTime = 0.5f, BurstTime = 1, ScoreDelay = 0.1f, ScoreTime = 0.5f;

// Where bubbles burst, in cells from the middle of the screen.
constexpr float Width = 3, LowestBurst = 3, HighestBurst = 5;

bool IsSkipped() { return GameDataManager::Instance()->IsSkipGameEnd; }

// The last bubbles still fly when the result's page comes. They are play effects: it stands before them.
void Show(PfxType kind, Vec3 place, const PfxOptions& options, ::Pool::Ref<View::Effect::Pfx::Base::PfxDataBase> data = {}) {
    auto info = PfxInfoFactory::Pop(kind, place, options);
    // The data must be attached before the effect is shown.
    info->Data = std::move(data);
    PlayViewManager::Instance()->AddOverPfxInfo(info);
    PfxManager::Instance()->ShowEffect(info);
}

// Any of the game's colours but the last, unless that is the only one.
ItemColor DrawColor() {
    // Drawn from the engine's generator and not from the play stream, so the show does not shift
    // the draws that belong to the rules. Red serves when the game has no colours.
    const auto& colors = GameDataManager::Instance()->ColorsInThisGame;
    return colors.empty() ? ItemColor::Red : colors[Engine::RandomInt(0, static_cast<int>(colors.size()) - 1)];
}

void ShowFlight(ItemColor color, Vec3 target, float delay) {
    // The bubble starts at the move counter. Without one it starts and ends at its target.
    auto* counter = UI::UIManager::Instance()->QueryTransform("GamePlayMoveNumPos");
    auto data = PfxDataFactory::Pop<MsgPfxData>();
    data->Msg = PlayViewDefine::GetColorImg(color);
    // The shot gets the same delay as the flight, so that the two begin together.
    if (auto* sound = SoundManager::Instance()) {
        PlayViewManager::Instance()->AddOverCoroutine(
            sound->PlaySound(SoundIndex::GamePlayShoot, Sound::PitchLevel::Level5, delay, Softly));
    }
    auto onStart = [](Engine::Node&) {
        if (auto* vibrate = VibrateManager::Instance()) vibrate->PlayVibrate(3, 100);
        SoundDefine::PlayBallBounceIndex(Softly * SoundDefine::OneBall);
    };
    Show(PfxType::OverRararaPfx, counter ? counter->Position() : target,
         {.TargetPos = target,
          .Duration = FlyTime / PlayViewDefine::ViewSpeed,
          .DelayTime = delay,
          .CallbackOnStart = onStart,
          .IsPlayEffect = true},
         data);
}

void ShowScore(Vec3 place, float delay) {
    auto data = PfxDataFactory::Pop<IntPfxData>();
    // The value is worked out at launch, not when the number appears.
    data->value = GameDataManager::Instance()->CalcScore(1, AddScoreReason::Move);
    auto onStart = [](Engine::Node&) {
        bool isOver = Data::Play::PlayDataManager::Instance()->IsGameEnd;  // the next level may have begun meanwhile
        if (isOver) Message::Messager::Dispatch(Message::MessageCmd::PanelViewOnScoreMoveUpdate);
    };
    Show(
        PfxType::GetScorePfx, place,
        {.Duration = ScoreTime / PlayViewDefine::ViewSpeed, .DelayTime = delay, .CallbackOnStart = onStart, .IsPlayEffect = true},
        data);
}

}  // namespace

float Celebration::FlyInterval() { return Interval / PlayViewDefine::ViewSpeed; }

// Input is switched on again and the result announced through a message; bubbles may still be in
// the air.
void Celebration::Announce() {
    UI::UIManager::Instance()->SetInputActive(true);
    PlayViewManager::Instance()->RefreshOverRararaPfx();
    Message::Messager::Dispatch(Message::MessageCmd::PanelViewOnGameWin);
}

void Celebration::ShowWin(float delay, float duration, std::function<void()> then) {
    auto lowerMusic = [](Engine::Node&) {
        if (auto* sound = SoundManager::Instance()) {
            // Taken from the player's setting and not from the present volume, so a second call
            // does not lower it further.
            sound->SetMusicVolume(Data::Settings::SettingsDataManager::Instance()->MusicVolume() * LowMusic);
        }
    };
    PfxOptions options{.Duration = duration, .DelayTime = delay, .CallbackOnStart = lowerMusic, .IgnoreScale = true};
    // An empty function must not be wrapped, as calling it would throw. Unlike a step given to
    // After, this one runs without a look at the skip.
    if (then) options.Callback = [then](Engine::Node&) { then(); };
    Show(PfxType::MainGameSparvalePfx, {}, options);
}

void Celebration::After(float seconds, std::function<void()> step) {
    // The skip is tested when the time is up, not when the step is set. The lambda holds the step
    // but not this object.
    PlayViewManager::Instance()->AddDelayEntity(Delay::DelayViewManager::Instance()->Delay(seconds, [step = std::move(step)] {
        if (!IsSkipped()) step();
    }));
}

void Celebration::Start(int moves, float flyDelay, bool hasScore) {
    moves_ = moves;
    launched_ = 0;
    flyDelay_ = flyDelay;
    hasScore_ = hasScore;
    // The first bubbles go out in the same frame; with no moves left, nothing happens.
    Update();
}

void Celebration::Update() {
    // With 23 moves, Start launches 10, the next Update 10 and the one after it 3. Further calls
    // do nothing.
    for (int i = 0; i < LaunchesInAFrame && launched_ < moves_ && !IsSkipped(); ++i) {
        // The old count sets the delay: with a flyDelay_ of 1 and a view speed of 1, the first
        // bubble starts at 1.0 and the fifth at 1.4.
        LaunchBubble(flyDelay_ + launched_++ * FlyInterval());
    }
}

void Celebration::LaunchBubble(float delay) const {
    float cell = PlayViewDefine::CellRange, speed = PlayViewDefine::ViewSpeed;
    Vec3 target{Engine::RandomFloat(-Width, Width) * cell, Engine::RandomFloat(LowestBurst, HighestBurst) * cell};
    ItemColor color = DrawColor();
    // The burst begins when the flight ends. At a view speed of 1, a delay of 0.4 gives a burst at
    // 0.9 and a score at 1.0. Both parts are divided by the speed, so they keep in step when it
    // changes.
    float arrival = delay + FlyTime / speed;
    ShowFlight(color, target, delay);
    auto onBurst = [](Engine::Node&) {
        if (auto* sound = SoundManager::Instance()) sound->PlayPop(Softly);
    };
    Show(PfxDefine::GetPfxByColor(color), target,
         {.Parent = &GridView::Instance()->GetHolder(HolderId::Effect),
          .Duration = BurstTime / speed,
          .DelayTime = arrival,
          .CallbackOnStart = onBurst});
    if (hasScore_) ShowScore(target, arrival + ScoreDelay / speed);
}

}  // namespace Logic::Play
