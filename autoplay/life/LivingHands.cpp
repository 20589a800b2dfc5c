/*
 * Gives taps and shots the timing and grip of a person, and tells the diary when a shot shows no
 * line or does not leave. Shoot chooses grip_, which PutDown reads, and afterwards reads
 * isWayShown_, which Hesitate sets; both hooks have to run within ScreenHands::Shoot for this to
 * work.
 */
#include "autoplay/life/LivingHands.h"

#include <fmt/format.h>

#include "autoplay/life/Habits.h"
#include "engine/base/Enum.h"
#include "engine/scene/Scene.h"
#include "play/model/GameDataManager.h"
#include "play/model/PanelData.h"
#include "play/view/LineView.h"

namespace Game {

using namespace Engine;
using Data::Play::Panel::PanelData;

void LivingHands::Tap(Vec2 place) {
    Slide(place, place, static_cast<float>(dice_.Draw(10, 30)) / 100 - frameTime_);
    Release();
    Frames(frameTime_);
}

void LivingHands::StopList(Vec2 place) {
    Frames(0.1f);
    Slide(place, place, 0.3f);
    Release();
    Frames(frameTime_);
}

bool LivingHands::Shoot(Vec2 touch) {
    // A reference, so that it follows the game, while the copy below keeps the old value for
    // comparison.
    const int& round = Data::Play::Game::GameDataManager::Instance()->Round;
    const int before = round;
    // A quarter pull from the launcher; the rest is halved, 37.5 percent each for Sky and Still.
    grip_ = dice_.Happens(Habits::PullsFromLauncher) ? Grip::Launcher : dice_.Happens(50) ? Grip::Sky : Grip::Still;
    for (int tries = 1;; ++tries) {
        std::string loaded(EnumName(PanelData::Instance()->Type));
        ScreenHands::Shoot(touch);
        bool hasShot = !IsWaiting() || round != before;
        if (hasShot && !isWayShown_) diary_.Fault(fmt::format("no line shows the way of a shot, with {}", loaded));
        if (hasShot || tries == 4) return true;
        // The second miss is told, and two more tries follow from the sky.
        if (tries == 2) {
            diary_.Fault(fmt::format("no shot leaves, with {}, aimed from the {}", loaded, EnumName(grip_)));
            grip_ = Grip::Sky;
        }
    }
}

Vec2 LivingHands::PutDown(Vec2 launcher, Vec2 end) {
    return grip_ == Grip::Launcher ? launcher : grip_ == Grip::Still ? end : ScreenHands::PutDown(launcher, end);
}

void LivingHands::Hesitate() {
    if (dice_.Happens(Habits::HoldsStill)) Frames(static_cast<float>(dice_.Draw(2, 20)) / 10);
    auto lines = Scene::All<View::Play::LineView>(false);
    // Without a bubble of this kind loaded no line is expected, so its absence counts as shown.
    isWayShown_ = !lines.empty() || !PanelData::Instance()->IsRararaType();
}

}  // namespace Game
