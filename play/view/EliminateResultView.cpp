/*
 * Turns the result of each hit into effects, sounds and changes of the element's view.
 * DealEliminateResult is the way in: it drops results that show nothing, sends removals to
 * DealRemoval and leaves the rest to Change, mostly after the delay it was given. DealRemoval
 * leads to Burst, which swaps the picture for an effect, and comes back through
 * DealEliminateResult for the pieces of a larger element. The data may change again while a
 * delayed step waits, so GetSmoke and RemoveSlime look at it once more before they act. Letters
 * under smoke are taken from the manager at once, even if they fly later.
 */
#include "core/message/Messager.h"
#include "core/sound/SoundManager.h"
#include "engine/base/Random.h"
#include "play/model/ElementKinds.h"
#include "play/model/GameDataManager.h"
#include "play/model/GridData.h"
#include "play/model/PlayDataDefine.h"
#include "play/model/PlayDataFactory.h"
#include "play/view/ElementView.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewDefine.h"
#include "play/view/PlayViewManager.h"
#include "play/view/element/ChangingViews.h"
#include "ui/effects/PfxDefine.h"
#include "ui/effects/PfxManager.h"

// How the results of hits look. The rules have changed the board already; here
// each element that they touched shows it when its time has come.
namespace Logic::Play {
namespace {

using Data::Play::BuffType;
using Data::Play::ElementType;
using Data::Play::EliminateResult;
using Data::Play::ItemColor;
using Data::Play::MonsterType;
using Data::Play::ObstacleType;
using Data::Play::Element::ElementData;
using Data::Play::Monster::PufferFishMonsterData;
using Engine::Ease;
using Engine::RandomFloat;
using Engine::Vec3;
using Message::MessageCmd;
using Message::Messager;
using Sound::SoundIndex;
using View::Effect::Pfx::PfxDefine;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxDataFactory;
using View::Effect::Pfx::Base::PfxInfo;
using View::Effect::Pfx::Base::PfxInfoFactory;
using View::Effect::Pfx::Base::PfxOptions;
using View::Play::ElementView;
using View::Play::GridView;
using View::Play::PlayViewDefine;

namespace PfxData = View::Effect::Pfx::PfxData;

using Call = std::function<void()>;
using ElementRef = ::Pool::Ref<ElementData>;
using PfxRef = ::Pool::Ref<PfxInfo>;

constexpr float NextResultTime = 0.5f;  // until the next result of the same element may begin
// Also how long a callback waits when it hangs on the end of a cover, slime or removal effect.
constexpr float BrokenTime = 2;
// For smoke on an element that is itself being removed.
constexpr float QuickSmokeTime = 0.3f;

// An effect of the board. The call comes when its duration is over.
PfxRef ShowPfx(PfxType kind, Vec3 place, PfxOptions options, Call callback = {}) {
    options.IsPlayEffect = true;
    // The callers' calls take no node, so they are wrapped. Without one, a Callback already set in
    // the options stays as it is.
    if (callback) options.Callback = [callback = std::move(callback)](Engine::Node&) { callback(); };
    PfxRef info = PfxInfoFactory::Pop(kind, place, options);
    PfxManager::Instance()->ShowEffect(info);
    return info;
}
PfxRef ShowPfx(PfxType kind, const ElementView& view, float duration, Call callback = {}) {
    return ShowPfx(kind, view.GetNode().Position(), PfxOptions{.Duration = duration}, std::move(callback));
}

// --- letters under smoke

struct Letters {
    int right, wrong;  // below 0: none

    // The two are independent: one element can send off a right letter and show a wrong one as
    // well. The wrong one travels as data on its effect, so that is set before the effect is
    // shown.
    void Show(Vec3 place) const {
        if (right >= 0) Messager::Dispatch(MessageCmd::DailyPuzzleWordsFly, place, right);
        if (wrong < 0) return;
        auto letter = PfxDataFactory::Pop<PfxData::IntPfxData>();
        letter->value = wrong;
        PfxRef info = PfxInfoFactory::Pop(PfxType::WordErrorPfx, place, {.IsPlayEffect = true});
        info->Data = letter;
        PfxManager::Instance()->ShowEffect(info);
    }
    void ShowAfter(float seconds, Vec3 place) const {
        if (right < 0 && wrong < 0) return;
        // Captures a copy, because the Letters are often a temporary that is gone long before the
        // delay is over.
        Delay::DelayViewManager::Instance()->Delay(seconds, [letters = *this, place] { letters.Show(place); });
    }
};

// Reads both entries before it removes them, so the manager gives each letter out once and a
// second hit doesn't fly it again. When it knows no right letter, the word kept by the smoke on
// the element is used instead. Call it while ObstacleData still holds that smoke.
Letters TakeLetters(const ElementData& element) {
    PlayViewManager& hub = *PlayViewManager::Instance();
    Letters letters{hub.GetWordInfo(element), hub.GetErrorWordInfo(element)};
    hub.RemoveWordInfo(element);
    hub.RemoveErrorWordInfo(element);
    auto* smoke = dynamic_cast<const Data::Play::Obstacle::SmokeData*>(element.ObstacleData.Get());
    if (letters.right < 0 && smoke && smoke->HasWord()) letters.right = smoke->Word;
    return letters;
}

// --- what each result shows on the view when its time has come

void RemoveObstacle(ElementView& view) {
    // Clears both ways a cover can be shown, the plain sprite and the pooled view. The view has to
    // be recycled before SetObstacleObj(nullptr), which only forgets it and would leave nothing to
    // give back.
    view.SetObstacleSprite("");
    GridView::Instance()->RecycleObstacle(view.ObstacleObj.Get());
    view.SetObstacleObj(nullptr);
}

// The duration is that of the puff alone; the cover itself goes at once.
void ClearSmoke(ElementView& view, float duration) {
    ShowPfx(PfxType::SmokeBrokenPfx, view, duration);
    RemoveObstacle(view);
    view.EndSmoke();
}

// Leaves the element covered: the present view goes back and a plain Cover takes its place. The
// old one is read from the view before AddObstacle is handed that view.
void BreakUpperCover(ElementView& view) {
    if (!view.ObstacleObj) return;  // another hit has taken both already
    GridView::Instance()->RecycleObstacle(view.ObstacleObj.Get());
    GridView::Instance()->AddObstacle(ObstacleType::Cover, view);
}

// The effect is picked by the type in the data, the new look by the class of the view. Another
// kind of pot would need an entry in both.
void CrackPot(ElementView& view) {
    bool isSmall = view.Data->IsSameElementType(ElementType::Pot);
    ShowPfx(isSmall ? PfxType::PotBrokenPfx : PfxType::BigPotBrokenPfx, view, 1);
    PlaySound(SoundIndex::ElementBlackBreak);
    if (auto* pot = dynamic_cast<View::Play::Element::PotView*>(&view)) pot->ChangeRange();
    if (auto* pot = dynamic_cast<View::Play::Element::BigPotView*>(&view)) pot->ChangeRange();
}

void GetSmoke(ElementView& view) {
    // This runs after a delay, and the smoke may be gone from the data by then. In that case only
    // the puff is shown, so no cover stays behind that the rules don't know of.
    if (view.Data->ObstacleType != ObstacleType::Smoke) {
        ShowPfx(PfxType::SmokeBrokenPfx, view, BrokenTime);
        return;
    }
    view.DealSmoke();
    RemoveObstacle(view);
    GridView::Instance()->AddObstacle(ObstacleType::Smoke, view);
    view.SmokeFly();
    view.SmokeScale();
}

// The sound plays in any case, but the view goes only if it still is a slime and the data no
// longer has one. If a slime has grown here again before the delay was over, its view must stay.
void RemoveSlime(ElementView& view) {
    View::Play::Monster::MonsterView* slime = view.MonsterObj.Get();
    PlaySound(SoundIndex::ElementSlimeDead);
    bool hasGrownAgain = view.Data->MonsterType == MonsterType::Slime;
    if (!slime || slime->Type != MonsterType::Slime || hasGrownAgain) return;
    GridView::Instance()->RecycleMonster(slime);
    view.SetMonsterObj(nullptr);
}

void ShowActive(ElementView& view, float delay) {
    view.ShowActiveAnimation();
    GridView::Instance()->AddEffectElementDelay(*view.Data, delay);
}

// The call comes at once, or with the end of the effect that shows the loss.
void Change(ElementView& view, EliminateResult result, float delay, ItemColor color, const Call& callback) {
    // Cases that return hand the callback to their effect, so it comes after BrokenTime, 2
    // seconds. Cases that break reach the call at the bottom and report at once. A new case has to
    // choose one of the two, or its callback comes twice or not at all.
    switch (result) {
        case EliminateResult::CoverObstacleType:
            ShowPfx(PfxType::CoverBrokenPfx, view, BrokenTime, callback);
            return RemoveObstacle(view);
        case EliminateResult::CoverObstacleType2:
            ShowPfx(PfxType::CoverBrokenPfx, view, BrokenTime, callback);
            return BreakUpperCover(view);
        case EliminateResult::CoverSlime: ShowPfx(PfxType::SlimeBrokenPfx, view, BrokenTime, callback); return RemoveSlime(view);
        case EliminateResult::Remove:
        case EliminateResult::RemoveAndSmoke:
            ShowPfx(PfxType::CloneColorPfx, view, BrokenTime, callback);
            // Holds a reference of its own during the call, since view.Data is emptied when the
            // view goes back to its pool.
            return GridView::Instance()->RemoveElement(*ElementRef(view.Data));
        case EliminateResult::Effect:
        case EliminateResult::EffectAndSmoke: ShowActive(view, delay); break;
        case EliminateResult::SmokeObstacleType: ClearSmoke(view, BrokenTime); break;
        case EliminateResult::GetSmoke: GetSmoke(view); break;
        // DealEliminateResult has added this view hidden; here it comes into sight.
        case EliminateResult::AddChangeColor: view.GetNode().SetActive(true); break;
        case EliminateResult::ChangeColor:
            ShowPfx(PfxType::CloneColorPfx, view, BrokenTime);
            view.ChangeColor(color);
            break;
        case EliminateResult::Pot1:
        case EliminateResult::Pot0: CrackPot(view); break;
        default: return;
    }
    if (callback) callback();
}

// --- a removed element

// Some don't burst but tumble off the board.
struct FlyOff {
    // Compared with the element's type in LeaveBoard. The duration is drawn between from and to,
    // so that several leaving together don't move in step.
    ElementType type;
    PfxType pfx;
    float from, to;  // seconds
    Ease ease = Ease::Linear;
    SoundIndex sound = SoundIndex::None;
    bool isStraight = false;
};
// Searched from the top, and the first match wins. The frog alone is straight and falls without
// drifting aside; the rabbit has no sound here.
constexpr FlyOff FlyOffs[] = {
    {ElementType::Pot, PfxType::PotFlyPfx, 3, 7, Ease::Linear, SoundIndex::ElementBird},
    {ElementType::BigPot, PfxType::BigPotFlyPfx, 3, 7, Ease::Linear, SoundIndex::ElementBird},
    {ElementType::PacMan, PfxType::PacManPfx, 0.75f, 1.5f, Ease::InBack, SoundIndex::ElementPiranhaDead},
    {ElementType::Frog, PfxType::FrogFallPfx, 0.8f, 1.2f, Ease::InBack, SoundIndex::FrogDeath, true},
    {ElementType::SmokeBar, PfxType::SmokeBarFlyPfx, 2, 3, Ease::Linear, SoundIndex::ElementSheepBreak},
    {ElementType::ScholarSheep, PfxType::ScholarSheepFlyPfx, 2, 3, Ease::Linear, SoundIndex::ElementSheepBreak},
    {ElementType::Rabbit, PfxType::RabbitFallPfx, 2, 3},
    {ElementType::Peacock, PfxType::PeacockFlyPfx, 3, 7, Ease::Linear, SoundIndex::ElementBird},
};
// Kept out of the table because the fish is a creature on an element, not an element type. Burst
// picks it by MonsterType, so its type stays None.
constexpr FlyOff PufferFishFlyOff{ElementType::None, PfxType::PufferFishPfx, 0.75f, 1.5f, Ease::InBack};
constexpr float FlyOffDepth = 10;  // below the launcher

void Show(const FlyOff& flyOff, Vec3 place) {
    auto* pages = UI::UIManager::Instance();
    Engine::Node* launcher = pages ? pages->QueryTransform("GamePlayRoundGoTrans") : nullptr;
    // A whole number from -5 to 5, added to the x of the start, so pieces from one spot spread
    // out.
    float aside = flyOff.isStraight ? 0 : static_cast<float>(Engine::RandomInt(0, 10) - 5);
    // The height depends on the launcher, not on the element: with the launcher at y -6 the target
    // is at -16. Without a launcher it counts from 0 and gives -10.
    Vec3 target{place.x + aside, (launcher ? launcher->Position().y : 0) - FlyOffDepth, place.z};
    ShowPfx(flyOff.pfx, place, {.TargetPos = target, .Duration = RandomFloat(flyOff.from, flyOff.to), .Ease = flyOff.ease});
    PlaySound(flyOff.sound);
}

void ShowCoins(int coins, Vec3 place) {
    PfxRef info = PfxInfoFactory::Pop(PfxType::MinerGetScorePfx, place, {.DelayDestroy = 1});
    auto score = PfxDataFactory::Pop<PfxData::ScorePfxData>();
    score->FontColor = {1, 0.882353f, 0, 1};
    score->OutlineColor = {0.670588f, 0.34902f, 0.098039f, 1};
    score->Score = coins;
    info->Data = score;
    PfxManager::Instance()->ShowEffect(info);
    PlaySound(SoundIndex::GetCoin);
}

// Kinds in the table return early, so coins are looked for only on the others. An element that is
// neither leaves without anything extra.
void LeaveBoard(const ElementData& element, Vec3 place) {
    for (const FlyOff& flyOff : FlyOffs) {
        if (element.IsSameElementType(flyOff.type)) return Show(flyOff, place);
    }
    if (auto* coin = dynamic_cast<const Data::Play::Element::CoinData*>(&element)) ShowCoins(coin->Coin, place);
}

// False for an element without a creature or with another one, as the cast then gives null.
bool IsOpenFish(const ElementData& element) {
    auto* fish = dynamic_cast<const PufferFishMonsterData*>(element.MonsterData.Get());
    return fish && fish->Opening;
}

void Burst(ElementView& view, ItemColor color, const Call& callback) {
    // The reference and the place are taken first, because the view may go back to its pool before
    // the effect and its callback are done with them.
    ElementRef element = view.Data;
    Vec3 place = view.GetNode().Position();
    view.ShowIdleAnimation();
    // A given colour overrides the effect of the kind. An open puffer fish then gets none at all,
    // but its own fly-off below is still shown.
    PfxType pfx = color == ItemColor::None ? view.GetEliminatePfx() : PfxDefine::GetPfxByColor(color);
    if (IsOpenFish(*element)) pfx = PfxType::None;
    view.SetObstacleSprite("");
    if (element->HasColor()) Sound::SoundManager::Instance()->PlayPop();
    LeaveBoard(*element, place);
    if (element->MonsterType == MonsterType::PufferFish) {
        Show(PufferFishFlyOff, place);
        ShowPfx(PfxType::PufferfishBrokenPfx, view, 1);
    }
    if (element->MonsterType == MonsterType::Ghost) {
        ShowPfx(PfxType::GhostFlyPfx, view, 3);
        PlaySound(SoundIndex::ElementGhost);
    }

    // The callback runs before the element leaves the board, so it can still find the view there.
    // It captures the data instead of the view.
    auto remove = [element, callback](Engine::Node*) {
        if (callback) callback();
        GridView::Instance()->RemoveElement(*element);
    };
    // Normally the element is removed as the effect starts, so the picture stays until something
    // replaces it. With no effect there is no such start, and it has to be removed right here.
    if (pfx == PfxType::None) return remove(nullptr);
    bool isAmongElements = element->HasColor() || element->IsSameElementType(ElementType::BulletBlackHoleBomb);
    ShowPfx(pfx, place,
            {.Parent = isAmongElements ? &GridView::Instance()->GetHolder(View::Play::HolderId::Effect) : nullptr,
             .Duration = view.GetEliminatePfxTime(),
             .CallbackOnStart = [remove](Engine::Node& effect) { remove(&effect); }});
}

// A devil leaves to the far side.
void FreeDevil(const ElementData& element, Vec3 place, float delay) {
    int width = Data::Play::Grid::GridData::Instance()->XSpan;
    // Measured in columns, with 2 more to get past the edge. For a width of 11, a devil in column
    // 3 moves 11 - 3 + 2 = 10 to the right, and one in column 8 moves 10 to the left.
    int aside = element.PosX < width / 2 ? width - element.PosX + 2 : -(element.PosX + 2);
    float duration = RandomFloat(0.75f, 1.5f);
    // Ends anywhere from 5 above to 15 below its start.
    Engine::Vec2 target{place.x + static_cast<float>(aside), place.y - RandomFloat(-5, 15)};
    PfxRef info = PfxInfoFactory::Pop(PfxType::DevilFlyPfx, place,
                                      {.Duration = duration,
                                       .DelayTime = delay,
                                       .StayTime = RandomFloat(0, 0.2f),
                                       .IsLoop = true,
                                       .Ease = Ease::InBack,
                                       .IsPlayEffect = true});
    // Captures a plain pointer, as a PfxRef in the effect's own callback would make the effect
    // hold itself. The reference is taken when the flight starts and lasts until it ends.
    info->CallbackOnStart = [self = info.Get(), target, duration](Engine::Node& bat) {
        constexpr float Pause = 0.2f;
        // Sideways it starts slowly while the height changes evenly, which bends the path. The
        // effect loops, so the end of the second tween has to break it.
        Engine::MoveXTo(bat, target.x, duration).SetDelay(Pause).SetEase(Ease::InSine);
        Engine::MoveYTo(bat, target.y, duration).SetDelay(Pause).SetEase(Ease::Linear).OnComplete([info = PfxRef(self)] {
            PfxManager::Instance()->BreakEffect(info);
        });
    };
    PfxManager::Instance()->ShowEffect(info);
}

// An element of several cells is shown by its pieces. Of a big pot only the middle flies off.
void RemovePieces(const ElementData& big, float delay) {
    auto* pot = dynamic_cast<const Data::Play::Element::BigPotData*>(&big);
    for (const auto& [key, piece] : big.Follow) {
        // Skipping the element itself matters: DealEliminateResult would lead back here for it
        // without end. Pieces that have no view need nothing shown.
        if (piece == &big || !GridView::Instance()->GetElement(*piece)) continue;
        bool isSeen = !pot || piece->HexPos == pot->Center;
        // Hidden pieces get RemoveView, which ignores the delay and takes them off at once. The
        // others go through a full removal of their own.
        PlayViewManager::Instance()->DealEliminateResult(
            *piece, isSeen ? EliminateResult::Eliminate : EliminateResult::RemoveView, delay);
    }
}

// The last line relies on the order of the enum: a result declared after CoverDone is not shown,
// even if Change has a case for it.
bool IsShown(EliminateResult result) {
    switch (result) {
        case EliminateResult::None:
        case EliminateResult::NotCanEliminate:
        case EliminateResult::BlackHoleAbsorb:
        case EliminateResult::CoverDone: return false;
        default: return result <= EliminateResult::CoverDone;
    }
}

// The panel is told each time, but the full signal goes out only on the step from not full to
// full.
void CheckLaserEnergy() {
    Messager::Dispatch(MessageCmd::PanelViewOnLaserEnergyUpdate);
    const auto& game = *Data::Play::Game::GameDataManager::Instance();
    if (game.IsLaserEnergyMax() && !game.IsLastLaserEnergyMax()) Messager::Dispatch(MessageCmd::OnLaserEnergyMax);
}

}  // namespace

// The letters are taken now and only their flight waits. The place is fixed by the caller, so it
// holds even if the view is gone by then.
void PlayViewManager::ShowLetters(const ElementData& element, float delay, Vec3 place) {
    TakeLetters(element).ShowAfter(delay, place);
}

float PlayViewManager::DealEliminateResult(ElementData& element, EliminateResult result, float delay, ItemColor color,
                                           Call callback, float smokeDelay) {
    // Here and for RemoveView the function returns without running the callback, so nothing may
    // wait for it.
    if (!IsShown(result)) return 0;
    GridView& board = *GridView::Instance();
    if (result == EliminateResult::RemoveView) {
        board.RemoveElement(element);
        return 0;
    }
    if (result == EliminateResult::AddChangeColor) {
        // The view has to exist before the lookup below. It stays hidden until Change shows it
        // after the delay.
        if (ElementView* added = board.AddElement(element)) added->GetNode().SetActive(false);
    }
    ElementView* view = board.GetElement(element);
    bool isRemoved = Data::Play::PlayDataDefine::IsEliminateResult(result);
    // The time before the next result of this element may begin: a removal with delay 0.2 gives
    // 0.7, while results that block nothing give 0.
    float next = isRemoved || result == EliminateResult::ChangeColor ? delay + NextResultTime : 0;
    if (isRemoved) {
        DealRemoval(element, result, delay, color, std::move(callback), smokeDelay, view);
        return next;
    }
    // Without a view there is nothing to wait for, so the callback comes at once. For Remove the
    // data is handed back here, as Change won't run to do the removal.
    if (!view) {
        if (result == EliminateResult::Remove) Data::Play::PlayDataFactory::PushElement(&element);
        if (callback) callback();
        return next;
    }

    bool losesSmoke = result == EliminateResult::EffectAndSmoke || result == EliminateResult::RemoveAndSmoke;
    if (losesSmoke || result == EliminateResult::SmokeObstacleType) ShowLetters(element, delay, view->GetNode().Position());
    // The smoke has a delay of its own, apart from that of the result.
    if (losesSmoke) view->After(smokeDelay, [view] { ClearSmoke(*view, BrokenTime); });
    auto change = [=, callback = std::move(callback)] { Change(*view, result, delay, color, callback); };
    // Effect starts now and passes the delay on to the board through ShowActive; the other results
    // wait for it here.
    if (result == EliminateResult::Effect) change();
    else view->After(delay, change);
    return next;
}

void PlayViewManager::DealRemoval(ElementData& removed, EliminateResult result, float delay, ItemColor color, Call callback,
                                  float smokeDelay, ElementView* view) {
    // Every later step uses this reference, and the push back to the factory comes last.
    ElementRef element(&removed);  // it may go back to its pool on the way
    Letters letters = TakeLetters(*element);
    Vec3 place = GridView::Instance()->GetWorldPos(*element);
    RemovePieces(*element, delay);
    if (view) {
        // Letters fly at smokeDelay, or after a quarter of the delay: 0.4 gives 0.1. If that is 0
        // they wait 0.1 all the same.
        float smokeTime = smokeDelay > 0 ? smokeDelay : delay * 0.25f;
        letters.ShowAfter(smokeTime > 0 ? smokeTime : 0.1f, place);
        view->KillTween(false);
        bool hasSmoke = element->ObstacleType == ObstacleType::Smoke;
        // Only plain bubbles lose their smoke early; other kinds keep it until they go. The
        // letters are already scheduled by the earlier time.
        if (!element->IsSameElementType(ElementType::Color)) smokeTime = delay;
        if (hasSmoke) view->After(smokeTime, [view] { ClearSmoke(*view, QuickSmokeTime); });
        if (element->CanRemoveViewInEliminate()) {
            view->After(delay, [view, color, callback = std::move(callback)] { Burst(*view, color, callback); });
        } else if (callback) {  // its owl may have carried the picture off by then
            Delay::DelayViewManager::Instance()->Delay(delay, std::move(callback));
        }
    } else {
        letters.Show(place);
        if (callback) callback();
    }
    if (result == EliminateResult::FirstEliminate) CheckLaserEnergy();
    DealEffectForRararaEliminate(*element, delay, view);
    // With a view, the data is still needed by the steps that wait, so it is not pushed here.
    if (!view) Data::Play::PlayDataFactory::PushElement(element);
}

// Adds what a buff or creature on the element does when the element goes. A random paint is handed
// on without an effect, and nothing else follows.
void PlayViewManager::DealEffectForRararaEliminate(ElementData& element, float delay, ElementView* view) {
    if (element.MonsterType == MonsterType::RandomPaint) return AddBuffPfxInfo(nullptr, element);
    bool isRabbit = element.IsSameElementType(ElementType::Rabbit);
    if (isRabbit) delay = 0.1f;
    Vec3 place = view ? view->GetNode().Position() : GridView::Instance()->GetWorldPos(element);

    // A buff is set free only if no creature holds it; a puffer fish that is still closed doesn't
    // count as holding it.
    bool isFree = !element.MonsterData || (element.MonsterType == MonsterType::PufferFish && !IsOpenFish(element));
    PfxType buff = element.BuffType == BuffType::ElfBomb ? PfxType::RandomActivePfx
                   : element.BuffType == BuffType::Elf   ? PfxType::ElfActive
                                                         : PfxType::None;
    if (isFree && buff != PfxType::None) {
        AddBuffPfxInfo(ShowPfx(buff, place, {.DelayTime = delay, .DelayDestroy = 0.5f, .IsLoop = true}), element);
    }
    if (isRabbit || !view) return;
    if (element.MonsterType == MonsterType::Devil) FreeDevil(element, place, delay);
    if (element.MonsterType == MonsterType::Lock) ShowPfx(PfxType::LockBrokenPfx, place, {.Duration = 1.5f, .DelayTime = delay});
}

// The effect draws the swallowed bubble itself, from the place and colour image copied into its
// data. So the target can leave the board at once, but only after both have been read.
void PlayViewManager::DealBlackHoleResult(ElementData& target, ElementData& blackHole) {
    GridView& board = *GridView::Instance();
    auto data = PfxDataFactory::Pop<PfxData::BlackHolePfxData>();
    data->Vec3 = board.GetWorldPos(target);
    data->ColorPath = PlayViewDefine::GetColorImg(target.Color);
    // The hole may have lost its view already; the effect then plays where the target is.
    Vec3 place = board.GetWorldPos(board.GetElement(blackHole) ? blackHole : target);
    PfxRef info = PfxInfoFactory::Pop(PfxType::BlackHolePfx, place,
                                      {.Parent = &board.GetHolder(View::Play::HolderId::Effect),
                                       .Duration = 1.5f / PlayViewDefine::ViewSpeed,
                                       .IsPlayEffect = true});
    info->Data = data;
    PfxManager::Instance()->ShowEffect(info);
    PlaySound(SoundIndex::BlackHole);
    board.RemoveElement(target);
}

bool PlayViewManager::DealPuzzleViewNoEffect(const ElementData* element, int count) {
    // A null element also ends here, since the cast of null gives null.
    if (!dynamic_cast<const Data::Play::Element::PuzzleData*>(element)) return false;
    Messager::Dispatch(MessageCmd::GamePlayOnAddActivityTarget, count);
    return true;
}

void PlayViewManager::GearShake(const Engine::OrderedMap<ElementRef, Engine::OrderedMap<ElementRef, Utils::Hex>>& gears) {
    GridView& board = *GridView::Instance();
    for (const auto& [gear, carried] : gears) {
        ElementView* view = board.GetElement(*gear);
        // Stops the former tween before the angles are read, so the new swing starts from where
        // the gear stands.
        if (view) view->KillTween(false);
        auto* data = dynamic_cast<const Data::Play::Element::GearData*>(gear.Get());
        if (!data) continue;
        if (view) {
            Vec3 angles = view->GetNode().LocalAngles();
            angles.z += data->IsClockWise ? -30 : 30;
            view->SetTween(Engine::RotateLocalTo(view->GetNode(), angles, 0.5f).SetLoops(-1, true).SetEase(Ease::InOutBack));
        }
        for (const auto& [element, cell] : carried) {
            ElementView* shaken = board.GetElement(*element);
            if (!shaken) continue;
            shaken->KillTween(false);
            Vec3 from = shaken->GetNode().LocalPosition();
            // Only 4 percent of the way towards the cell: for one that is 2 units off, the element
            // moves 0.08.
            Vec3 to = Engine::Mix(from, Utils::Hex::GetViewPosByHex(cell.X, cell.Y, cell.Z), 0.04f);
            shaken->SetTween(Engine::MoveLocalTo(shaken->GetNode(), to, 0.2f).SetLoops(-1, true).SetEase(Ease::InBack));
        }
    }
}

}  // namespace Logic::Play
