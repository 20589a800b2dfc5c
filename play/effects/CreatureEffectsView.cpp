/*
 * Plays the departure of rabbit and frog. For a rabbit with a prize, three things overlap: its own
 * animation with fireworks, an icon that drifts towards the launcher, and the turn, which goes on
 * before the first two are over.
 */
#include "play/effects/CreatureEffects.h"
#include "play/effects/EffectView.h"
#include "play/view/element/CreatureViews.h"
#include "ui/effects/PfxManager.h"

namespace Logic::Play::PlayEffect {

using Data::Play::BulletRararaType;

namespace {

constexpr float FrogTime = 0.5f;

// The bullet that the rabbit leaves pops up above it and drifts towards the launcher.
constexpr float FireworkTime = 2;
constexpr float IconPause = 0.3f, IconGrowTime = 0.2f, IconScale = 0.7f, IconHeight = 1.5f;
constexpr float DriftTime = 7, DriftPart = 0.7f;  // of the way
constexpr float RabbitStays = 2, TurnWaits = 1;

// BlackHoleBomb has no case of its own and gets the boom icon by default.
std::string IconOf(BulletRararaType bullet) {
    switch (bullet) {
        case BulletRararaType::RararaFiller: return "IconBulletChain";
        case BulletRararaType::RainbowBomb: return "IconBulletElf";
        case BulletRararaType::LaserBomb: return "IconBulletHorLine";
        default: return "IconBulletBoom";
    }
}

void StartIcon(Engine::Node& icon) {
    // Starts from nothing, so that the icon can grow to its size.
    icon.SetLocalScale({});
    Engine::ScaleTo(icon, IconScale, IconGrowTime);
    Engine::Node* launcher = UI::UIManager::Instance()->QueryTransform("GamePlayShootStartPos");
    // Without a launcher on the screen the icon still grows, but stays where it is.
    if (!launcher) return;
    // Covers 0.7 of the way: from a height of 10 towards a launcher at 0, the icon stops at 3.
    Vec3 target = Engine::Mix(icon.Position(), launcher->Position(), DriftPart);
    Engine::MoveXTo(icon, target.x, DriftTime).SetEase(Ease::InSine);
    Engine::MoveYTo(icon, target.y, DriftTime).SetEase(Ease::InSine);
}

}  // namespace

float RabbitEffect::ExecuteView(float delay) {
    if (!own_) return delay;
    bool hasBullet = bullet_ != BulletRararaType::None;
    if (hasBullet) PlayViewManager::Instance()->AddRabbitBulletPfx(ShowBullet(delay));
    // The rabbit's picture must last through its animation, so its removal waits 2 seconds, while
    // the turn is held up for only 1.
    ShowOwn(hasBullet ? delay + RabbitStays : delay);
    return hasBullet ? delay + TurnWaits : delay;
}

// None when the rabbit is out of sight; the place among the round's bullets is kept.
PfxRef RabbitEffect::ShowBullet(float delay) const {
    auto* rabbit = GridView::Instance()->GetElement<View::Play::Element::RabbitView>(*own_);
    if (!rabbit) return nullptr;
    rabbit->After(delay, [rabbit] { rabbit->PlayActive(); });
    Vec3 place = rabbit->GetNode().Position();
    ShowPfx(PfxType::RabbitFireworkPfx, place, {.Duration = FireworkTime, .DelayTime = delay});
    auto icon = PfxDataFactory::Pop<PfxData::ChangeSpritePfxData>();
    icon->AtlasPath = "Atlas/CommonUI";
    icon->SpriteName = IconOf(bullet_);
    // The icon loops and has no duration, so the reference is handed back for PlayViewManager to
    // hold.
    return ShowPfx(PfxType::RabbitBullet, place + Vec3{0, IconHeight},
                   {.DelayTime = delay + IconPause, .IsLoop = true, .CallbackOnStart = StartIcon}, icon);
}

float FrogDeadEffect::ExecuteView(float delay) {
    ShowOwn(delay);
    return delay + FrogTime;
}

}  // namespace Logic::Play::PlayEffect
