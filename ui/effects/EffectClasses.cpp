/*
 * Registers the effect system's classes with the engine, each under a text name that equals the
 * class name without its namespace. One function does it in two groups: first the page, the
 * senders and the reward components, then the code of single effects. It keeps no state of its own
 * and returns nothing.
 */
#include "ui/effects/EffectClasses.h"

#include "engine/scene/ClassRegistry.h"
#include "ui/effects/EffectSender.h"
#include "ui/effects/GamePfxPage.h"
#include "ui/effects/RewardArrangement.h"
#include "ui/effects/RewardFlyPage.h"
#include "ui/effects/actions/BoardPfx.h"
#include "ui/effects/actions/EventPfx.h"
#include "ui/effects/actions/GuidePfx.h"
#include "ui/effects/actions/JigsawPfx.h"
#include "ui/effects/actions/LauncherPfx.h"
#include "ui/effects/actions/MessagePfx.h"
#include "ui/effects/actions/MotionPfx.h"
#include "ui/effects/actions/PlayerPfx.h"
#include "ui/effects/actions/PopupPfx.h"
#include "ui/effects/actions/TrailPfx.h"

namespace View::Effect {

// The names are plain strings, so renaming a class in code does not change the name it is
// registered under. The two have to be changed together, along with whatever refers to the text.
void RegisterEffectClasses() {
    using namespace Pfx::Actions;
    using Engine::RegisterComponent;
    // This page runs the effects: it takes or makes their nodes, times them and puts them away
    // again.
    RegisterComponent<UI::GamePfx::GamePfxPage>("GamePfxPage");
    // GamePfxPage looks for this component on an effect's node, gives it the four calls of the
    // request and releases them before the node is kept for reuse.
    RegisterComponent<EffectSender>("EffectSender");
    // Needs a SkeletonAnimator that Get can find from it at the start; without one it hears no
    // events.
    RegisterComponent<KelvorEffectSender>("KelvorEffectSender");
    RegisterComponent<UI::Other::PropsReward>("PropsReward");
    RegisterComponent<UI::RewardFly::RewardArrangement>("RewardArrangement");
    RegisterComponent<UI::RewardFly::RewardFlyPage>("RewardFlyPage");

    // From here on the classes come from Pfx::Actions, through the using directive above, and
    // stand in alphabetical order. Not all of them end in Pfx: AlbumFingerPress and
    // LastMoveWarning are examples.
    RegisterComponent<ActivityFlyIconPfx>("ActivityFlyIconPfx");
    RegisterComponent<AlbumFingerPress>("AlbumFingerPress");
    RegisterComponent<AnimationPfx>("AnimationPfx");
    RegisterComponent<AnimationTrailPfx>("AnimationTrailPfx");
    RegisterComponent<BlackHolePfx>("BlackHolePfx");
    RegisterComponent<BlackMaskPfx>("BlackMaskPfx");
    RegisterComponent<BombPfx>("BombPfx");
    RegisterComponent<BrushAppearPfx>("BrushAppearPfx");
    RegisterComponent<ChangeChestPfx>("ChangeChestPfx");
    RegisterComponent<ChangeIconFlyPfx>("ChangeIconFlyPfx");
    RegisterComponent<ChangeIconPfx>("ChangeIconPfx");
    RegisterComponent<ChangePetPfx>("ChangePetPfx");
    RegisterComponent<ChangeSpritePfx>("ChangeSpritePfx");
    RegisterComponent<CircleTargetPfx>("CircleTargetPfx");
    // An effect kind need not have a class of the same name in this list. CoinPfx has one,
    // CoinArrivePfx has none. GamePfxPage allows for nodes without effect code and then skips the
    // OnShow, OnBreak and OnHide calls.
    RegisterComponent<CoinPfx>("CoinPfx");
    RegisterComponent<DirectChainPfx>("DirectChainPfx");
    RegisterComponent<FavoriteItemPfx>("FavoriteItemPfx");
    RegisterComponent<GameAddMovePfx>("GameAddMovePfx");
    RegisterComponent<GameFireworksPfx>("GameFireworksPfx");
    RegisterComponent<GetPropsPfx>("GetPropsPfx");
    RegisterComponent<GetScorePfx>("GetScorePfx");
    RegisterComponent<GetStarPfx>("GetStarPfx");
    RegisterComponent<GetWordPfx>("GetWordPfx");
    RegisterComponent<GetWrongWordPfx>("GetWrongWordPfx");
    RegisterComponent<GhostFlyPfx>("GhostFlyPfx");
    RegisterComponent<GoalPfx>("GoalPfx");
    RegisterComponent<GuideFingerPfx>("GuideFingerPfx");
    RegisterComponent<JigsawItemDuplicate>("JigsawItemDuplicate");
    RegisterComponent<JigsawItemPfx>("JigsawItemPfx");
    RegisterComponent<JigsawSingleCollectionPfx>("JigsawSingleCollectionPfx");
    RegisterComponent<KelvorFlyPfx>("KelvorFlyPfx");
    RegisterComponent<LaserPfx>("LaserPfx");
    RegisterComponent<LastMoveWarning>("LastMoveWarning");
    RegisterComponent<MagicGiftPfx>("MagicGiftPfx");
    RegisterComponent<MagicStarPfx>("MagicStarPfx");
    RegisterComponent<MessagePfx>("MessagePfx");
    RegisterComponent<MinerChangeIconPfx>("MinerChangeIconPfx");
    RegisterComponent<MinerChestPfx>("MinerChestPfx");
    RegisterComponent<MinerGetScorePfx>("MinerGetScorePfx");
    RegisterComponent<NewElementPfx>("NewElementPfx");
    RegisterComponent<NoInternetPfx>("NoInternetPfx");
    RegisterComponent<OctopusFallPfx>("OctopusFallPfx");
    RegisterComponent<OctopusPfx>("OctopusPfx");
    RegisterComponent<OnlyParticlePfx>("OnlyParticlePfx");
    RegisterComponent<OverRararaPfx>("OverRararaPfx");
    RegisterComponent<ParticleListPfx>("ParticleListPfx");
    RegisterComponent<PuzzlePfx>("PuzzlePfx");
    RegisterComponent<RandomPosPfx>("RandomPosPfx");
    RegisterComponent<RibbonPfx>("RibbonPfx");
    RegisterComponent<RotatePfx>("RotatePfx");
    RegisterComponent<SimpleGetAwardPfx>("SimpleGetAwardPfx");
    RegisterComponent<TextPfx>("TextPfx");
    RegisterComponent<TipPfx>("TipPfx");
    RegisterComponent<TmpAnimPfx>("TmpAnimPfx");
    RegisterComponent<TrailPfx>("TrailPfx");
    RegisterComponent<UnicornCongrats>("UnicornCongrats");
    RegisterComponent<UnicornMedalFlyPfx>("UnicornMedalFlyPfx");
    RegisterComponent<WeeklyContestItemFlyPfx>("WeeklyContestItemFlyPfx");
    RegisterComponent<WordGameWinPfx>("WordGameWinPfx");
}

}  // namespace View::Effect
