/*
 * Binds elements to pooled views, places them on a node that scrolls, and takes them back. A view
 * comes from views_, gets its buff, obstacle and monster, and is entered in elementViews_; Unbind
 * and Reload lead it back through RecycleElement. Holders hang below grid_, so moving that one
 * node scrolls them all, while a shake moves the root instead. The height at rest, OffsetY, must
 * be measured before MoveGrid can aim at a line.
 */
#include "play/view/GridView.h"

#include "core/config/CommonTable.h"
#include "core/resource/ResManager.h"
#include "core/utils/TransformExtension.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Canvas.h"
#include "play/model/GridData.h"
#include "play/model/PlayDataFactory.h"
#include "play/shot/BoardPlace.h"
#include "play/view/GameViewFactory.h"
#include "play/view/PlayViewDefine.h"
#include "play/view/element/ChangingViews.h"
#include "ui/framework/UIManager.h"

namespace View::Play {
namespace {

using Data::Play::Grid::GridData;
using Engine::Vec3;
using Logic::Play::PlayDefine;

constexpr int TopLineCount = 14;  // made before the first level
constexpr int TopLineMargin = 5;  // pieces on both sides of the board
constexpr int TopLineSlices = 6;  // of the long cloud that they show
constexpr float GridY = -1;       // of the node that scrolls, before the first scroll
constexpr int WallColumn = 10;    // the last one of a board of normal size
constexpr int TileOrder = 201;
constexpr int EffectOrder = 240;

struct ShakeStrength {
    float seconds, strength;
};
// The empty first entry keeps the index equal to the level. A new level before Length needs an
// entry here too.
constexpr ShakeStrength Shakes[] = {{}, {0.2f, 0.1f}, {0.3f, 0.2f}, {0.4f, 0.3f}};  // by level

Vec3 AtDepthZero(Vec3 position, bool isZZero) { return isZZero ? Vec3(position.XY()) : position; }

Engine::Node& CreateTopLine(Engine::Node& holder) {
    return GameViewFactory::Create<Engine::SpriteRenderer>("TopLineView", &holder).GetNode();
}

}  // namespace

// --- a level

void GridView::Create(Engine::Node& parent) {
    auto& view = GameViewFactory::Create<GridView>("GridView", &parent);
    view.BecomeInstance();
    view.Init();
}

void GridView::Init() {
    float radius = PlayViewDefine::CellRadius;
    // Comes to -(GridX - 1) radii: 11 columns would put the origin 10 radii to the left. That
    // centres a row whose columns lie two radii apart.
    grid_->SetLocalPosition({radius - radius * PlayDefine::GridX, GridY, grid_->LocalPosition().z});

    for (int i = 0; i < TopLineCount; ++i) {
        Engine::Node& piece = CreateTopLine(GetHolder(HolderId::TopLine));
        piece.SetActive(false);
        freeTopLines_.Push(&piece);
    }
    elementViews_.Reserve(PlayDefine::CellCount);
    views_.InitElement(GetHolder(HolderId::Element));
    InitTargetPos();
    InitGrid();
    GetNode().SetActive(false);

    // These are points on grid_ turned into world space, so grid_ must have its x by now.
    // Scrolling changes only its y and leaves them valid.
    LeftWallWorldX = GetWorldPos({}).x;
    RightWallWorldX = GetWorldPos({PlayViewDefine::CellRange * PlayDefine::GridX - PlayViewDefine::CellRange, 0}).x;
    // Unlike the two values above, these lie a radius outside the columns, and the right one
    // follows column 10 whatever GridX is.
    PlayViewDefine::SetWorldWall(GetWorldPos({Utils::Hex::GetViewPosByVector2(0, 0).x - radius, 0}).x,
                                 GetWorldPos({Utils::Hex::GetViewPosByVector2(WallColumn, 0).x + radius, 0}).x);
}

void GridView::InitGrid() {
    CanMoveGrid = true;
    IsMoving = false;
}

// Undoes the scrolling of the level before. InitDisToRoundGo must come after this, because it
// measures the marker relative to grid_.
void GridView::StartGame() {
    float radius = PlayViewDefine::CellRadius;
    grid_->SetLocalPosition({radius - radius * PlayDefine::GridX, GridY, grid_->LocalPosition().z});
    GetNode().SetActive(true);
}

void GridView::InitDisToRoundGo() {
    // Measured once and then kept. While the page or its marker is not there the value stays
    // empty, 0 is used below, and the next call tries again.
    if (!roundGoY_) {
        auto* pages = UI::UIManager::Instance();
        Engine::Node* marker = pages ? pages->QueryTransform("GamePlayRoundGoTrans") : nullptr;
        if (marker) roundGoY_ = GetLocalPos(marker->Position()).y;
    }
    const auto* common = Config::ConfCommon::Get(0);
    // Assigned afresh before the corrections are added, so repeated calls do not pile up.
    OffsetY = roundGoY_.value_or(0) + (common ? common->Distance * Logic::Play::BoardPlace::NormalRow : 0);
    OffsetY -= Logic::Play::BoardPlace::NotchShift();
    // A board with fewer rows than fit into the view still begins at the top of it.
    int missingRows = PlayDefine::MaxLineVisible - 1 - GridData::Instance()->MaxLine;
    // If MaxLineVisible were 12 and MaxLine 8, three rows would be missing and the board would
    // rest three rows higher; from MaxLine 11 on nothing is added.
    if (missingRows > 0) OffsetY += static_cast<float>(missingRows) * Logic::Play::BoardPlace::NormalRow;
}

void GridView::InitTile() {
    auto& tile = GameViewFactory::Create<Engine::SpriteRenderer>("TileView", &GetHolder(HolderId::Tile));
    // A world position, so x and y are 0 wherever grid_ stands at this moment; the depth is still
    // the one its holder gave it.
    tile.GetNode().SetPosition({0, 0, tile.GetNode().Position().z});
    tile.SetLayer(Engine::Layer::Play);
    tile.SetOrder(TileOrder);
}

void GridView::ShowTopLine() {
    const GridData& board = *GridData::Instance();
    // Both ends are included, which makes XSpan + 11 pieces. When the free ones run out, more are
    // made and later kept by Reload.
    for (int x = -TopLineMargin; x <= board.XSpan + TopLineMargin; ++x) {
        Engine::Node* piece = freeTopLines_.Pop();
        if (!piece) piece = &CreateTopLine(GetHolder(HolderId::TopLine));
        // Adding the margin keeps the remainder from being negative: x = -5 takes slice 0, x = 0
        // slice 5, and x = 1 slice 0 again.
        Resource::ResManager::LoadPlaySprite(piece->Get<Engine::SpriteRenderer>(),
                                             fmt::format("TopLine{0}", (x + TopLineMargin) % TopLineSlices));
        Engine::Vec2 place = Utils::Hex::GetViewPosByVector2(x, board.MaxLine);
        piece->SetLocalPosition({place.x, place.y + PlayDefine::InnerRadius});
        Utils::TransformExtension::SetScaleXY(*piece, PlayDefine::RararaScale, PlayDefine::RararaScale);
        piece->SetActive(true);
        topLines_.push_back(piece);
    }
}

void GridView::GameEnd() {
    GetNode().SetActive(false);
    // The views stay bound to their elements; only Reload gives them back.
    for (Engine::Node* view : GetHolder(HolderId::Element).Children()) view->SetActive(false);
}

void GridView::Reload() {
    // Calls RecycleElement directly, since Unbind would remove entries from the map while it is
    // being walked. The map is emptied afterwards.
    for (auto& [element, view] : elementViews_) RecycleElement(element->GetElementType(), *view, true);
    elementViews_.Clear();
    for (Engine::Node* piece : topLines_) {
        piece->SetActive(false);
        freeTopLines_.Push(piece);
    }
    topLines_.clear();
    HideHelpLine();
    // With 0, AddElement refuses rows from 0 up unless forced, until SetVisibleLine is called for
    // the next level.
    visibleLine_ = 0;
}

// --- places

int GridView::GetElementKey(int x, int y) const { return y + x * GridData::Instance()->YSpan; }

Engine::Node& GridView::GetHolder(HolderId holder) {
    // A reference into the map: a holder asked for the first time has a null entry, which the
    // assignment below fills.
    Engine::Node*& node = holders_[static_cast<int>(holder)];
    if (!node) {
        node = Engine::Node::Create("Holder", grid_.Get());
        node->SetLocalPosition({0, 0, static_cast<float>(holder)});
        if (holder == HolderId::Effect) {  // over the elements, wherever their pictures sort
            auto* canvas = node->Add<Engine::Canvas>();
            canvas->SetLayer(Engine::Layer::Play);
            canvas->SetOrder(EffectOrder);
        }
    }
    return *node;
}

Vec3 GridView::GetWorldPos(Vec3 position, bool isZZero) const { return AtDepthZero(grid_->ToWorld(position), isZZero); }

Vec3 GridView::GetWorldPos(const ElementData& element) const {
    if (ElementView* view = GetElement(element)) return view->GetNode().Position();
    return GetWorldPos(Utils::Hex::GetViewPosByVector2(element.PosX, element.PosY));
}

Vec3 GridView::GetLocalPos(Vec3 position, bool isZZero) const { return AtDepthZero(grid_->ToLocal(position), isZZero); }

float GridView::GetWorldPosY(int z) const { return GetWorldPos({0, Utils::Hex::GetPosY(z)}).y; }

// --- scrolling

void GridView::MoveGrid(float line, float time, Call callback, bool force, Engine::Ease ease) {
    // A refused scroll still calls back at once, so that whoever waits for its end can go on.
    if (!CanMoveGrid && !force) {
        if (callback) callback();
        return;
    }
    ClearMoveGrid();
    float y = OffsetY - 1.5f * PlayDefine::InnerRadius * line + PlayViewDefine::LineLift;
    if (time <= 0) {
        Utils::TransformExtension::SetPositionY(*grid_, y, true);
        if (callback) callback();
        return;
    }
    IsMoving = true;
    // The flag falls before the callback runs, so a callback that starts another scroll does not
    // have its new IsMoving wiped out.
    move_ = Engine::MoveLocalYTo(*grid_, y, time).SetEase(ease).OnComplete([this, callback = std::move(callback)] {
        IsMoving = false;
        if (callback) callback();
    });
}

void GridView::ClearMoveGrid() {
    move_.Kill();
    move_ = {};
    IsMoving = false;
}

void GridView::GridShake(ShakeLevel level) {
    // Lets through only One to Three, which are valid indexes into Shakes.
    if (level <= ShakeLevel::None || level >= ShakeLevel::Length) return;
    // The shake before is brought to its end first, so that the new one does not start from a node
    // still displaced by it.
    shake_.Complete();
    const ShakeStrength& shake = Shakes[static_cast<int>(level)];
    shake_ = Engine::Shake(GetNode(), shake.seconds, shake.strength);
}

// --- views of elements

ElementView* GridView::AddElement(ElementData& element, bool force, bool addToGrid) {
    if (!force && element.PosY >= visibleLine_) return nullptr;
    ElementView* view = views_.PopElement(element.GetElementType(), &element);
    if (!view) return nullptr;
    // The three parts are set before Init, so that it finds them in place.
    AddBuff(element.BuffType, *view);
    AddObstacle(element.ObstacleType, *view);
    AddMonster(element.MonsterType, *view);
    view->Init(element);
    // The row was already checked above, hence the force. Without addToGrid the view is not in
    // elementViews_, so GetElement and Reload do not reach it.
    return addToGrid ? OnlyAddView(*view, true) : view;
}

ElementView* GridView::OnlyAddView(ElementView& view, bool force) {
    if (!force && view.Data->PosY >= visibleLine_) return nullptr;
    // Another view bound to the same element goes back to the pool, while the element stays.
    // Without the comparison, binding a view twice would recycle the very view being bound.
    if (GetElement(*view.Data) != &view) RemoveElementView(*view.Data);
    elementViews_[view.Data] = &view;
    view.EnterVisible();
    return &view;
}

ElementView* GridView::GetElement(const ElementData& element) const {
    return elementViews_.Get(const_cast<ElementData*>(&element));
}

void GridView::RemoveElement(ElementData& element) { Unbind(&element, true); }
void GridView::RemoveElementView(ElementData& element) { Unbind(&element, false); }

// The ref is taken by value because the element is still read after its entry has left the map.
// OutVisible is called only when the element itself lives on.
void GridView::Unbind(ElementRef element, bool pushData) {
    ElementView* view = GetElement(*element);
    if (!view) return;
    elementViews_.Remove(element);
    if (!pushData) view->OutVisible();
    RecycleElement(element->GetElementType(), *view, pushData);
}

void GridView::RecycleElement(Data::Play::ElementType type, ElementView& view, bool pushData) {
    view.HideGhost(false);
    RecycleBuff(view.BuffObj.Get());
    RecycleObstacle(view.ObstacleObj.Get());
    RecycleMonster(view.MonsterObj.Get());
    // Kept before Reload and Clear reset the view, since both pools below still need the element.
    // It is handed over last, when the view is done with it.
    ElementRef data = view.Data;
    view.Reload();
    view.Clear();
    view.GetNode().SetParent(&GetHolder(HolderId::Element));
    views_.PushElement(type, &view, data);
    if (pushData) Data::Play::PlayDataFactory::PushElement(std::move(data));
}

// --- what sits on an element

void GridView::AddBuff(Data::Play::BuffType type, ElementView& view) { view.SetBuffObj(views_.PopBuff(type)); }
void GridView::AddObstacle(Data::Play::ObstacleType type, ElementView& view) { view.SetObstacleObj(views_.PopObstacle(type)); }
void GridView::AddMonster(Data::Play::MonsterType type, ElementView& view) { view.SetMonsterObj(views_.PopMonster(type)); }

void GridView::RefreshRainbow() {
    for (const ElementRef& element : GridData::Instance()->Rainbows) {
        // The list holds rainbows and mirrors alike. The typed GetElement gives null for the other
        // kind and for an element without a view, so those are passed over.
        if (auto* rainbow = GetElement<Element::RainbowView>(*element)) rainbow->RefreshColorView();
        if (auto* mirror = GetElement<Element::MirrorView>(*element)) mirror->RefreshColorView();
    }
}

}  // namespace View::Play
