#pragma once

#include <array>

#include "core/pool/NodePool.h"
#include "engine/motion/Tween.h"
#include "play/model/GridData.h"

namespace Engine {
class Image;
}
namespace UI {
class GamePlayUI;
namespace Core {
class PageEvents;
}
}  // namespace UI

namespace UI::GamePlay {

// The launcher's bullets on their ring: the one about to be shot on top, the others
// clockwise behind it. The launcher has changed already when its messages come;
// every move here shows each slot with its new bullet, which comes along the ring
// from where it was. The slots themselves stay, so shots always start at the top.
class LauncherRing {
public:
    using BulletType = Data::Play::BulletRararaType;
    using ElementData = Data::Play::Element::ElementData;
    using ElementList = Data::Play::Grid::ElementList;
    using ElementType = Data::Play::ElementType;

    explicit LauncherRing(GamePlayUI& ui);
    void Listen(Core::PageEvents& events);

    void Reset();        // a game starts
    void ShowBullets();  // the current and the next one as they are now
    void HideBullets();
    bool IsTurning() const { return turn_.IsPlaying(); }  // no bullet can be shot or swapped now

private:
    static constexpr int SlotCount = 6;
    struct Slot {
        Engine::Node* place;              // on the ring
        Engine::Image* picture;           // below it: moves, and comes to rest there
        Engine::Node* special = nullptr;  // stands in for the picture
        ElementType specialKind = ElementType::None;
        Engine::Tween move = {}, size = {};
    };

    void OnPreToUse(bool isShortOfColors, int before, ElementList bullets);
    void OnGenerate(int count, ElementList waiting);
    void OnSwitch();
    void OnAddQueue(BulletType type, ElementList bullets);

    void Show(Slot& slot, const ElementData* bullet);
    void ShowOnly(int count);
    void Put(int slot, int count);  // at rest, on a ring of so many
    void Come(int slot, int count, int fromSlot, int fromCount, float seconds);
    void Turn(const ElementList& bullets, int count, float seconds);
    void PopIn(Slot& slot, int count, float seconds);
    void Hop();
    Engine::Vec2 PlaceOf(float angle) const;
    Engine::Node* TakeSpecial(ElementType kind);

    GamePlayUI& ui_;
    std::array<Slot, SlotCount> slots_;
    float radius_;
    Engine::Tween turn_;  // the last move of a swap or a turn of the whole ring
    ::Pool::NodePool<ElementType> specials_;
};

}  // namespace UI::GamePlay
