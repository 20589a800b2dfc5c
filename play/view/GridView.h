#pragma once

#include <functional>
#include <optional>
#include <span>
#include <vector>

#include "core/pool/NodePool.h"
#include "core/utils/ComponentSingleton.h"
#include "engine/base/OrderedMap.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Routine.h"
#include "play/model/ElementData.h"
#include "play/shot/ShotTracer.h"
#include "play/view/HolderId.h"
#include "play/view/ItemViewCache.h"
#include "play/view/LineView.h"

namespace View::Play {

namespace Element {
class AimedView;
}
class ElementView;

enum class ShakeLevel { None, One, Two, Three, Length };

// The board on the screen: which view shows which element, how far it is scrolled,
// and the aim while the finger moves. There is none without a window. Commands and
// effects add, find, move and remove views here; it never changes the rules' board.
//
// Board space is that of the node that scrolls: Hex tells where a cell lies in it.
// Only rows below the visible line have views, unless one is forced.
class GridView : public Utils::ComponentSingleton<GridView> {
public:
    using ElementData = Data::Play::Element::ElementData;
    using ElementRef = ::Pool::Ref<ElementData>;
    using ItemColor = Data::Play::ItemColor;
    using Vec3 = Engine::Vec3;

    float OffsetY = 0;  // height at rest
    float LeftWallWorldX = 0, RightWallWorldX = 0;
    float CombineMoveTime = 0;  // seconds that one command's view leaves to the next
    bool CanMoveGrid = true;
    bool IsMoving = false;       // it scrolls
    bool CanShowTopView = true;  // off once a won level is played again; for a view above the board, of which there is none

    static void Create(Engine::Node& parent);  // hidden, once

    // --- a level: StartGame, InitDisToRoundGo, a jump to line 0, ShowTopLine, views row by row
    void StartGame();
    void InitDisToRoundGo();  // measures the height at rest
    void InitGrid();          // free to scroll, and at rest
    void InitTile();          // a tile behind the board; the boards of today have none
    void SetCanSeeTopView(bool canSee) { CanShowTopView = canSee; }
    void ShowTopLine();
    void GameEnd();  // hides it
    void Reload();   // takes back every view and its element
    // Drops views of kinds that the coming level does not use, over some frames.
    Engine::Routine RemoveGc(UsedKinds used) { return views_.RemoveGc(std::move(used)); }

    // --- places
    Engine::Node& GetHolder(HolderId holder);
    Engine::Node& Grid() const { return *grid_; }
    Vec3 GetWorldPos(Vec3 position, bool isZZero = false) const;
    Vec3 GetWorldPos(const ElementData& element) const;  // of its view, or else of its cell
    Vec3 GetLocalPos(Vec3 position, bool isZZero = false) const;
    Vec3 GetGridPos() const { return grid_->Position(); }
    float GetWorldPosY(int z) const;
    int GetElementKey(int x, int y) const;  // numbers the cells, column by column; for tools

    // --- scrolling. The line comes to lie at the foot of the view; without time at once.
    // A new scroll ends the one before where it is.
    using Call = std::function<void()>;
    void MoveGrid(float line, float time, Call callback = {}, bool force = false, Engine::Ease ease = Engine::Ease::Linear);
    void ClearMoveGrid();
    void SetCanMoveGrid(bool can) { CanMoveGrid = can; }
    int VisibleLine() const { return visibleLine_; }  // the first row without views
    void SetVisibleLine(int line) { visibleLine_ = line; }
    bool IsOutOfVisibleLine(int y) const { return y > visibleLine_; }
    void SetCombineMoveTime(float time) { CombineMoveTime = time; }
    void GridShake(ShakeLevel level);

    // --- views of elements. None without force when the row lies at or above the visible
    // line. With addToGrid the element is bound to it: GetElement finds it.
    ElementView* AddElement(ElementData& element, bool force = false, bool addToGrid = true);
    ElementView* OnlyAddView(ElementView& view, bool force = false);  // binds one that exists to its data
    ElementView* GetElement(const ElementData& element) const;
    template <class Kind>
    Kind* GetElement(const ElementData& element) const {
        return dynamic_cast<Kind*>(GetElement(element));
    }
    void RemoveElement(ElementData& element);      // the element goes back to its pool too
    void RemoveElementView(ElementData& element);  // only the view
    void RecycleElement(Data::Play::ElementType type, ElementView& view, bool pushData);

    // --- what sits on an element
    void AddBuff(Data::Play::BuffType type, ElementView& view);
    void AddObstacle(Data::Play::ObstacleType type, ElementView& view);
    void AddMonster(Data::Play::MonsterType type, ElementView& view);
    // Back to the pool; the element's view must be told what comes next, or none.
    void RecycleBuff(Buff::BuffView* view) { views_.PushBuff(view); }
    void RecycleObstacle(Obstacle::ObstacleView* view) { views_.PushObstacle(view); }
    void RecycleMonster(Monster::MonsterView* view) { views_.PushMonster(view); }
    void RefreshRainbow();  // rainbows and mirrors show the colour of the next shot

    // --- when the removal of an element is shown, in seconds of the present view phase
    Engine::OrderedMap<ElementRef, float> DictEffectDelay;
    void AddEffectElementDelay(ElementData& element, float delay) { DictEffectDelay[&element] = delay; }
    void ClearEffectElementDelay() { DictEffectDelay.Clear(); }

    // --- the aim, drawn. Points are in the world.
    void DrawLine(std::span<const Vec3> points, ItemColor color);
    void DrawHelpLine(std::span<const Vec3> points);
    void ShowTarget(Utils::Hex cell, ItemColor color);
    void ShowTargetRange(std::span<const Utils::Hex> cells);
    void ShowFade(std::span<const ElementRef> elements, float alpha);
    void TurnToAim(Element::AimedView& view, Utils::HexDir dir);  // until the aim leaves it alone
    void CalmDistantAimed(std::optional<Utils::Hex> target);      // turns back those that are not next to the cell
    void HideTargetRange();
    void HideFade();
    void HideLine();  // ends the aim
    void HideHelpLine();
    void UpdateForShoot() { HideHelpLine(); }

    // --- the aim of a bubble, of the bomb and of the laser, while the finger moves:
    // see play/shot/AimPreview.cpp
    void DragOnScreen(Vec3 touchPos, Vec3 startPos);
    void DragOnScreenForBomb(Vec3 touchPos, Vec3 startPos);
    void DragOnScreenForLaser(Vec3 touchPos, Vec3 startPos);
    void DragOnScreenForGuide(Vec3 touchPos, Vec3 startPos);
    void ShowHelpLineForGuide(Vec3 touchPos, Vec3 startPos);  // a second line, beside the player's own

    template <class V>
    void Fields(V& v) {
        v("grid", grid_);
        v("line", line_.node);
        v("linePiece", line_.piece);
        v("helpLine", helpLine_.node);
        v("helpLinePiece", helpLine_.piece);
    }

private:
    // A line of pieces, the first of which stands in the template.
    struct AimLine {
        Engine::Handle<Engine::Node> node;
        Engine::Handle<LineView> piece;
        std::vector<LineView*> pieces;

        LineView& PieceAt(std::size_t index);
        void Draw(std::span<const Vec3> points, ItemColor color);
    };
    void Init();
    void InitTargetPos();
    static void PlaceMarker(Engine::Node& marker, Utils::Hex cell);
    void TrimRanges(std::size_t count);
    void ShowWay(ItemColor color);  // of the path_: line, target, and what it flies through
    void Unbind(ElementRef element, bool pushData);

    Engine::Handle<Engine::Node> grid_;
    Engine::OrderedMap<int, Engine::Node*> holders_;
    int visibleLine_ = 0;
    std::optional<float> roundGoY_;  // of the round marker, in board space
    Engine::Tween move_, shake_;

    ItemViewCache views_;
    Engine::OrderedMap<ElementRef, ElementView*> elementViews_;
    std::vector<Engine::Node*> topLines_;
    ::Pool::HandleStack<Engine::Node> freeTopLines_;

    AimLine line_, helpLine_;
    Logic::Play::ShotPath path_;  // of the last aim
    Engine::Handle<TargetView> target_;
    Engine::Handle<Engine::Node> range_;  // copied for each marker
    std::vector<Engine::Node*> ranges_;
    ::Pool::HandleStack<Engine::Node> freeRanges_;
    std::vector<Engine::Handle<ElementView>> faded_;
    std::vector<Engine::Handle<Element::AimedView>> aimed_;
};

}  // namespace View::Play
