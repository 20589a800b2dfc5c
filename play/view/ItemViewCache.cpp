/*
 * Lends out views for what lies on the board and takes them back, so that levels can reuse them.
 * Elements have one cache for each row of ElementPools, at the same index in caches_. InitElement
 * has to run before elements are popped or pushed, because CacheOf points into that list. Buffs,
 * obstacles and monsters share two function templates, which use a pool keyed by the type's name
 * and create from a small table what the pool lacks. RemoveGc trims what a level doesn't use,
 * spread over several frames.
 */
#include "play/view/ItemViewCache.h"

#include "core/log/Log.h"
#include "engine/base/Enum.h"
#include "play/model/ElementKinds.h"
#include "play/view/ElementView.h"
#include "play/view/GameViewFactory.h"

namespace View::Play {
namespace {

using Data::Play::BuffType;
using Data::Play::ElementType;
using Data::Play::MonsterType;
using Data::Play::ObstacleType;
using Data::Play::PuzzleType;

// Isn't handed to a cache: the rows that have it are of step 0, and RemoveGc begins at step 1.
constexpr int All = -1;
constexpr int OverlaysLeft = 8;  // of each type

// A row stands for a template, not a type: Puzzle has four rows, told apart by the last field. The
// row without a puzzle has to stay ahead of the other three, as CacheOf falls back on the first it
// finds.
struct ElementPool {
    ElementType type;
    const char* view;
    int made;  // before the first level
    int left;  // when a level does without them
    int step;  // of the trimming
    PuzzleType puzzle = PuzzleType::None;
};
// The first row, for example, makes 10 colour views at the start and is cut down to 128 in step 1
// when a level has no such element.
constexpr ElementPool ElementPools[] = {
    {ElementType::Color, "ColorView", 10, 128, 1},
    {ElementType::Black, "BlackView", 2, 4, 3},
    {ElementType::Boom, "BoomView", 2, 4, 3},
    {ElementType::Clone, "CloneView", 2, 4, 3},
    {ElementType::Steel, "SteelView", 2, 0, 3},
    {ElementType::RainBow, "RainbowView", 0, 0, 3},
    {ElementType::Cloud, "CloudView", 2, 4, 3},
    {ElementType::BlackHole, "BlackHoleView", 0, 0, 3},
    {ElementType::HorLine, "HorLineView", 2, 1, 3},
    {ElementType::Arrow, "ArrowView", 0, 0, 3},
    {ElementType::ElfBomb, "ElfBombView", 2, 4, 3},
    {ElementType::ChainBomb, "ChainBombView", 2, 4, 3},
    {ElementType::Gear, "GearView", 2, 2, 3},
    {ElementType::Coin, "CoinView", 0, 0, 3},
    {ElementType::Painter, "PainterView", 2, 4, 3},
    {ElementType::BulletLaserBomb, "BulletLaserBombView", 2, 0, 4},
    {ElementType::BulletRainbowBomb, "BulletRainbowBombView", 2, 0, 4},
    {ElementType::BulletBlackHoleBomb, "BulletBlackBombView", 2, 0, 4},
    {ElementType::BulletChainBomb, "BulletChainBombView", 2, 0, 4},
    {ElementType::Pot, "PotView", 2, 4, 3},
    {ElementType::Mirror, "MirrorView", 2, 32, 2},
    {ElementType::SameBomb, "SameBombView", 0, 4, 4},
    {ElementType::HexBomb, "HexBombView", 0, 4, 4},
    {ElementType::SmokeBar, "SmokeBarView", 0, 2, 4},
    {ElementType::Ice, "IceView", 0, 16, 4},
    {ElementType::Board, "BoardView", 0, 0, 4},
    {ElementType::DirectChain, "DirectChainView", 0, 4, 4},
    {ElementType::SevenCellCoin, "SevenCellCoinView", 0, 0, 4},
    {ElementType::PacMan, "PacManView", 0, 4, 4},
    {ElementType::Frog, "FrogView", 0, 4, 4},
    {ElementType::Octopus, "OctopusView", 0, 4, 4},
    {ElementType::BigPot, "BigPotView", 2, 0, 4},
    {ElementType::ScholarSheep, "ScholarSheepView", 0, 2, 4},
    {ElementType::Puzzle, "JigsawPuzzleView", 0, All, 0},
    {ElementType::Rabbit, "RabbitView", 0, 2, 4},
    {ElementType::Peacock, "PeacockView", 0, 2, 4},
    {ElementType::Puzzle, "UnicornRaceView", 0, All, 0, PuzzleType::Unicorn},
    {ElementType::Puzzle, "DreamMinerView", 0, All, 0, PuzzleType::Miner},
    {ElementType::Puzzle, "FortuneFlowerView", 0, All, 0, PuzzleType::Flower},
};
// At least the highest step in the table, or the rows beyond it would not be trimmed.
constexpr int Steps = 4;

template <class Kind>
struct Overlay {
    Kind type;
    const char* view;
};
constexpr Overlay<BuffType> Buffs[] = {
    {BuffType::Elf, "BuffView/ElfView"},
    {BuffType::ElfBomb, "BuffView/RandomBombView"},
    {BuffType::LeftRotate, "BuffView/RotateLView"},
    {BuffType::RightRotate, "BuffView/RotateRView"},
    {BuffType::Random, "BuffView/RandomView"},
};
constexpr Overlay<ObstacleType> Obstacles[] = {
    {ObstacleType::Cover, "ObstacleView/CoverView"},
    {ObstacleType::Smoke, "ObstacleView/SmokeView"},
    {ObstacleType::Cover2, "ObstacleView/Cover2View"},
};
constexpr Overlay<MonsterType> Monsters[] = {
    {MonsterType::Lock, "MonsterView/LockView"},
    {MonsterType::Ghost, "MonsterView/GhostView"},
    {MonsterType::Devil, "MonsterView/DevilView"},
    {MonsterType::RandomPaint, "MonsterView/RandomPaintView"},
    {MonsterType::Slime, "MonsterView/SlimeView"},
    {MonsterType::Spider, "MonsterView/SpiderView"},
    {MonsterType::PufferFish, "MonsterView/PufferFishView"},
};

// Takes a waiting view or makes one from the first row of that type; null if there is neither.
// Angle, activity and type are set for both, as a reused view comes back switched off and turned
// as it last was.
template <class View, class Kind>
View* PopOverlay(::Pool::ObjectPool<View>& pool, Kind type, std::span<const Overlay<Kind>> overlays) {
    View* view = pool.Pop(std::string(Engine::EnumName(type)));
    for (const Overlay<Kind>& overlay : overlays) {
        // The test for null keeps a pooled view from being replaced, and a second matching row
        // from making another.
        if (!view && overlay.type == type) view = &GameViewFactory::Create<View>(overlay.view, nullptr);
    }
    if (!view) return nullptr;
    view->GetNode().SetLocalAngles({});
    view->GetNode().SetActive(true);
    view->SetType(type);
    return view;
}

// Null is ignored. The view leaves its element's node for the parent, so that it no longer moves
// or vanishes with that element. It is filed under its own Type, which must still be the one it
// was popped for.
template <class View>
void PushOverlay(::Pool::ObjectPool<View>& pool, View* view, Engine::Node* parent) {
    if (!view) return;
    view->ResetFade(false);  // its next element may not be haunted
    view->GetNode().SetActive(false);
    view->GetNode().SetParent(parent);
    pool.Push(std::string(Engine::EnumName(view->Type)), view);
}

// Board1 and Board2 have no rows of their own; a level with either of them counts as using Board
// and keeps its views.
bool IsUsed(const Engine::OrderedSet<ElementType>& used, ElementType type) {
    if (type != ElementType::Board) return used.Has(type);
    return used.Has(type) || used.Has(ElementType::Board1) || used.Has(ElementType::Board2);
}

// Goes by the order of the enum, so these bombs have to stay side by side in it, with no other
// kind between them.
bool IsBulletBomb(ElementType type) { return type >= ElementType::BulletLaserBomb && type <= ElementType::BulletChainBomb; }

}  // namespace

// Builds the caches in the order of the table, which CacheOf and RemoveGc rely on. The parent is
// kept because pushed overlays go back under it too.
void ItemViewCache::InitElement(Engine::Node& parent) {
    parent_ = &parent;
    caches_.clear();
    for (const ElementPool& pool : ElementPools) {
        auto load = [view = pool.view](Engine::Node* node) {
            return &GameViewFactory::Create<ElementView>(view, node).GetNode();
        };
        caches_.emplace_back(load, &parent, pool.made).Preload();
    }
}

// The first row of the type is the answer unless the data names a puzzle with a row of its own. A
// Unicorn piece first finds JigsawPuzzleView and then swaps it for UnicornRaceView; without data
// it stays with the jigsaw. The pointer holds until InitElement rebuilds the list.
ItemViewCache::Cache* ItemViewCache::CacheOf(ElementType type, const ElementData* data) {
    auto* piece = type == ElementType::Puzzle ? dynamic_cast<const Data::Play::Element::PuzzleData*>(data) : nullptr;
    Cache* found = nullptr;
    for (std::size_t i = 0; i < std::size(ElementPools); ++i) {
        const ElementPool& pool = ElementPools[i];
        if (pool.type != type) continue;
        if (!found || (piece && pool.puzzle == piece->Puzzle)) found = &caches_[i];
    }
    return found;
}

ElementView* ItemViewCache::PopElement(ElementType type, const ElementData* data) {
    Cache* cache = CacheOf(type, data);
    return cache ? cache->Pop() : nullptr;
}

// Needs the type and data that the view was popped with: without its data a Unicorn view would
// land among the jigsaw pieces and be handed out as one.
void ItemViewCache::PushElement(ElementType type, ElementView* view, const ElementData* data) {
    if (!view) {
        Log::D::Error("[ItemViewCache] Element is null");
        return;
    }
    if (Cache* cache = CacheOf(type, data)) cache->Push(view);
}

// The template arguments are spelled out because Kind can't be deduced from a plain array for a
// span.
Buff::BuffView* ItemViewCache::PopBuff(BuffType type) { return PopOverlay<Buff::BuffView, BuffType>(buffs_, type, Buffs); }
Obstacle::ObstacleView* ItemViewCache::PopObstacle(ObstacleType type) {
    return PopOverlay<Obstacle::ObstacleView, ObstacleType>(obstacles_, type, Obstacles);
}
Monster::MonsterView* ItemViewCache::PopMonster(MonsterType type) {
    return PopOverlay<Monster::MonsterView, MonsterType>(monsters_, type, Monsters);
}

void ItemViewCache::PushBuff(Buff::BuffView* view) { PushOverlay(buffs_, view, parent_.Get()); }
void ItemViewCache::PushObstacle(Obstacle::ObstacleView* view) { PushOverlay(obstacles_, view, parent_.Get()); }
void ItemViewCache::PushMonster(Monster::MonsterView* view) { PushOverlay(monsters_, view, parent_.Get()); }

// The sets are taken by value, so they live in the coroutine while it waits between frames.
Engine::Routine ItemViewCache::RemoveGc(UsedKinds used) {
    for (int step = 1; step <= Steps; ++step) {
        bool isTrimmed = false;
        for (std::size_t i = 0; i < std::size(ElementPools); ++i) {
            const ElementPool& pool = ElementPools[i];
            if (pool.step != step) continue;
            // Bullet bombs are trimmed whatever the level holds. Other kinds are left alone when
            // they are used or when nothing is known about the level's elements; a known but empty
            // set trims them.
            if (!IsBulletBomb(pool.type) && (!used.Elements || IsUsed(*used.Elements, pool.type))) continue;
            caches_[i].RemoveGc(pool.left);
            isTrimmed = true;
        }
        // Steps 3 and 4 give up a frame even if they trimmed nothing.
        if (isTrimmed || step > 2) co_await Engine::NextFrame();
    }
    // Unlike elements, overlays are trimmed when their set is unknown. A single used kind spares
    // the whole pool. The result tells whether a frame should pass before the next pool.
    auto trim = [](auto& pool, const auto& kinds) {
        if (kinds && !kinds->IsEmpty()) return false;
        pool.RemoveGc(OverlaysLeft);
        return true;
    };
    if (trim(buffs_, used.Buffs)) co_await Engine::NextFrame();
    if (trim(obstacles_, used.Obstacles)) co_await Engine::NextFrame();
    if (trim(monsters_, used.Monsters)) co_await Engine::NextFrame();
}

}  // namespace View::Play
