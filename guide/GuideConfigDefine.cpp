/*
 * Writes the tutorials down as constant data: a script is a list of steps, and a step lists its
 * actions and what the player may not do meanwhile. The small helpers at the top build the actions
 * that recur, such as a finger, a line of words or a wait for a deed; TeachBullet, TeachItem and
 * OpenTab put whole scripts together from them. Nothing runs here. The scripts hold factories, and
 * an action comes into being when its factory is called.
 */
#include "guide/GuideConfigDefine.h"

#include "guide/actions/DragActions.h"
#include "guide/actions/ShowActions.h"
#include "guide/actions/UnlockActions.h"
#include "guide/actions/WaitActions.h"

namespace Logic::Guide {
namespace {

using namespace Actions;
using Data::Play::BulletRararaType;
using Data::Play::Panel::PanelDataType;
using Make = std::function<std::unique_ptr<GuideAction>()>;

// Wraps the making of an action, with its arguments copied into the lambda. Each call makes a new
// object, so a script that is played again does not meet the state of its last run. Pointers are
// copied as pointers: texts and places have to outlive the script, as string literals do.
template <class Action, class... Args>
Make A(Args... args) {
    return [=] { return std::make_unique<Action>(args...); };
}

Make WaitFor(GuideDeed::Kind kind) { return A<GuideCheckAction>(GuideDeed{kind}); }
// The button travels as the plain number of the deed, next to its kind.
Make WaitForButton(GuideButtonType button) {
    return A<GuideCheckAction>(GuideDeed{GuideDeed::Kind::Button, static_cast<int>(button)});
}
// Words for shots stand at the foot of the screen, where they hide neither bubbles nor the finger.
constexpr float Foot = -830, AboveLauncher = -296;
Make Tip(const char* text, float y = Foot) { return A<GuideTipAction>(GuideActionTipPfxConfig{.Msg = text, .Y = y}); }
// What a thing does, and that the launcher waits until it is tapped.
Make TipFor(const char* deed) {
    // The sentence is the same for bullets and items; only the text put in as its parameter
    // differs.
    return A<GuideTipAction>(GuideActionTipPfxConfig{.Msg = "366", .MsgParam = deed, .Y = AboveLauncher});
}
// The finger repeats until its step is over. Callers that pass false for the last argument ask for
// an effect that does not come from the pool.
Make Press(PfxType finger, const char* place, bool isFromPool = true) {
    return A<GuidePfxAction>(
        GuideActionPfxConfig{.Type = finger, .OriginPos = place, .IsFromPool = isFromPool, .IsLoop = true, .IsPlayEffect = true});
}

// A finger presses a special bullet, and the launcher's ring shows what it will do.
GuideGroupConfig TeachBullet(BulletRararaType bullet, const char* deed, PfxType finger, const char* place, PfxType ring) {
    // The deed carries the kind of bullet as its number, so the wait is for this bullet and not
    // just for one of them.
    GuideDeed use{GuideDeed::Kind::UseBullet, static_cast<int>(bullet)};
    return {.Steps = {{.Actions = {Press(finger, place, false), A<GuideCheckAction>(use), TipFor(deed),
                                   Press(ring, "GamePlayRararaRingTrans", false)},
                       .IsForbidOperate = true}}};
}

// The counterpart of TeachBullet for items: it waits for the choice of the item, shows no ring,
// and takes its finger from the pool.
GuideGroupConfig TeachItem(PanelDataType item, const char* deed, const char* place) {
    GuideDeed choose{GuideDeed::Kind::SwitchItem, static_cast<int>(item)};
    return {.Steps = {{.Actions = {Press(PfxType::GuideFingerPress, place), A<GuideCheckAction>(choose), TipFor(deed)},
                       .IsForbidOperate = true}}};
}

// The way of the finger that both tutorials about the ceiling share.
constexpr GuideActionDragConfig OverTheCeiling = {.Start = {0, 3, 0}, .End = {2.4f, 4.7f, 0}, .DurationOnce = 2, .Delay = 1.5f};

// Changes a copy, so the shared way stays as it is. TopBoundGuide passes a loop of 1 to show the
// way a single time; TopBoundGuideB passes -1 and waits for the shot in the same step.
GuideActionDragConfig OverTheCeilingTo(int column, int row, int loop) {
    GuideActionDragConfig drag = OverTheCeiling;
    drag.TarX = column;
    drag.TarY = row;
    drag.Loop = loop;
    return drag;
}

// The screen is the tutorial's until the tab has opened; then the player presses what it points at.
template <class Unlock>
GuideGroupConfig OpenTab(float seconds, const char* place = nullptr, GuideButtonType button = GuideButtonType::None) {
    // While the player watches, shots, events and buttons are all forbidden.
    auto watch = [](std::vector<Make> actions) {
        return GuideStepConfig{
            .Actions = std::move(actions), .IsForbidOperate = true, .IsForbidEvent = true, .IsForbidButton = true};
    };
    // First a short pause, then the unlocking next to a timer that gives it time to play. For the
    // album the timers are 0.7 and 3.5 seconds.
    GuideGroupConfig group{.Steps = {watch({A<GuideTimerAction>(0.7f)}), watch({A<Unlock>(), A<GuideTimerAction>(seconds)})}};
    // Without a place the script ends after these two steps, and the player has nothing to press.
    if (place) {
        GuideActionPfxConfig finger{.Type = PfxType::AlbumFingerPress, .OriginPos = place, .IsLoop = true};
        // Events are allowed again here, because the player has to press; shots and the other
        // buttons stay forbidden.
        group.Steps.push_back(
            {.Actions = {A<GuidePfxAction>(finger), WaitForButton(button)}, .IsForbidOperate = true, .IsForbidButton = true});
    }
    return group;
}

}  // namespace

using enum GuideDeed::Kind;

// Forbids buttons but not shots, since a shot is the very deed that it waits for.
const GuideGroupConfig GuideConfigDefine::DragGuide = {
    .Steps = {{.Actions = {A<GuideFirstStageAction>(), WaitFor(Operate), Tip("86")}, .IsForbidButton = true}}};

// The finger moves along y alone, from 3.4 to 3.8, while x stays at -3.
const GuideGroupConfig GuideConfigDefine::ReBoundGuide = {
    .Steps = {{.Actions = {A<GuideDragAction>(GuideActionDragConfig{.Start = {-3, 3.4f, 0},
                                                                    .End = {-3, 3.8f, 0},
                                                                    .Move = MoveType::MoveY,
                                                                    .Loop = -1,
                                                                    .TarX = 4,
                                                                    .TarY = 6,
                                                                    .IsSingle = false}),
                           WaitFor(Operate), Tip("87")},
               .IsForbidButton = true}}};

// Holds two waits, one for the switch and one for the end of the round. Shots are forbidden
// meanwhile. Its words do not explain a shot, so they stand near the launcher and not at the foot.
const GuideGroupConfig GuideConfigDefine::SwitchGuide = {
    .Steps = {
        {.Actions = {Press(PfxType::GuideFingerPress, "GamePlayPrePos"), WaitFor(Switch), WaitFor(RoundEnd), Tip("88", -300)},
         .IsForbidOperate = true}}};

const GuideGroupConfig GuideConfigDefine::UseSmallBombGuide =
    TeachBullet(BulletRararaType::BlackHoleBomb, "2501", PfxType::GuideBulletFingerPress, "GamePlaySmallBombPos",
                PfxType::BulletRingBlackBombPfx);
const GuideGroupConfig GuideConfigDefine::UseChainBombGuide =
    TeachBullet(BulletRararaType::RararaFiller, "2502", PfxType::GuideBulletFingerPress, "GamePlayChainBombPos",
                PfxType::BulletRingRararaChangePfx);
// This finger and the one for the laser are the flipped kind; the two bullets above use the plain
// one.
const GuideGroupConfig GuideConfigDefine::UseElfBombGuide =
    TeachBullet(BulletRararaType::RainbowBomb, "2503", PfxType::GuideBulletFingerPressFlip, "GamePlayElfBombPos",
                PfxType::BulletRingSmallBombPfx);
const GuideGroupConfig GuideConfigDefine::UseLaserBombGuide =
    TeachBullet(BulletRararaType::LaserBomb, "2504", PfxType::GuideBulletFingerPressFlip, "GamePlayLaserBombPos",
                PfxType::BulletRingHorBombPfx);

// Text and place belong to the item: whoever adds another needs its own pair.
const GuideGroupConfig GuideConfigDefine::SwitchBombGuide = TeachItem(PanelDataType::Bomb, "2505", "GamePlayBombPos");
const GuideGroupConfig GuideConfigDefine::SwitchLaserGuide = TeachItem(PanelDataType::Laser, "2506", "GamePlayLaserPos");

// The action brings its own setting, so nothing is passed to it; as in DragGuide, shots stay
// allowed.
const GuideGroupConfig GuideConfigDefine::DoubleBoundGuideB = {
    .Steps = {{.Actions = {A<GuideDoubleBoundAction>(), WaitFor(Operate), Tip("205")}, .IsForbidButton = true}}};

// The player watches the whole way once, and may aim then.
const GuideGroupConfig GuideConfigDefine::TopBoundGuide = {
    .Steps = {
        {.Actions = {A<GuideDragAction>(OverTheCeilingTo(5, 5, 1)), Tip("89")}, .IsForbidOperate = true, .IsForbidEvent = true},
        {.Actions = {WaitFor(Operate), Tip("89")}, .IsForbidButton = true}}};

// The same way leads to the chain of an anchor: here the words tell what happens when it breaks.
const GuideGroupConfig GuideConfigDefine::TopBoundGuideB = {
    .Steps = {{.Actions = {A<GuideDragAction>(OverTheCeilingTo(7, 8, -1)), WaitFor(Operate), Tip("2201")},
               .IsForbidButton = true}}};

// Place and button have to fit together: the finger points at the one while the step waits for the
// other.
const GuideGroupConfig GuideConfigDefine::DreamAlbumUnlock =
    OpenTab<GuideUnlockAlbumAction>(3.5f, "FreeTakePhotoPos", GuideButtonType::DreamAlbumFreeTakePhoto);
const GuideGroupConfig GuideConfigDefine::DailyChallengeUnlock =
    OpenTab<DailyChallengeUnlockAction>(3.2f, "DCPlayBtn", GuideButtonType::DCPlay);
// Given no place, it only shows the tab opening.
const GuideGroupConfig GuideConfigDefine::WeeklyContestUnlock = OpenTab<GuideWeeklyContestUnlockAction>(3.2f);

}  // namespace Logic::Guide
