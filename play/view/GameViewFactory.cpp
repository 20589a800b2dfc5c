/*
 * Turns a path below "Prefab/View" into a live node and returns the wanted component from its
 * root. GameViewFactory's functions only build the path; Load does the work, taking the stored
 * template when its root has the component and otherwise reading the small text kept here for that
 * class. The text depends on the type alone, so a bare monster is the same whichever name was
 * asked for.
 */
#include "play/view/GameViewFactory.h"

#include <fmt/format.h>

#include <set>

#include "engine/base/Log.h"
#include "engine/resource/Resources.h"
#include "engine/scene/Template.h"
#include "play/view/BgView.h"
#include "play/view/ElementView.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewManager.h"

namespace View {
namespace {

using Engine::Node;
using Engine::Template;
using Logic::Play::PlayViewManager;
using namespace View::Play;

// The least that each class needs in order to work. They name no file: any may be lost.
template <class T>
constexpr std::nullptr_t StandIn = nullptr;
// The general StandIn is a null pointer, from which Load cannot build its span, so a class without
// a text of its own fails at compile time.
template <>
constexpr std::string_view StandIn<PlayViewManager> = "<Node><PlayViewManager/></Node>";
template <>
constexpr std::string_view StandIn<BgView> = "<Node><BgView/></Node>";
template <>
constexpr std::string_view StandIn<TargetView> = "<Node><TargetView/></Node>";
template <>
constexpr std::string_view StandIn<Engine::SpriteRenderer> = "<Node><SpriteRenderer/></Node>";
template <>
constexpr std::string_view StandIn<Buff::BuffView> = "<Node><BuffView/></Node>";
template <>
constexpr std::string_view StandIn<Obstacle::ObstacleView> = "<Node><ObstacleView/></Node>";
template <>
constexpr std::string_view StandIn<Monster::MonsterView> = "<Node><MonsterView/></Node>";
// The attributes are the names that GridView::Fields asks for, their values the paths of the
// children. Each line needs its first piece here, because AimLine::PieceAt copies the others from
// it.
template <>
constexpr std::string_view StandIn<GridView> = R"(
    <Node scale="0.98 0.98">
      <GridView grid="Grid" line="Line" linePiece="Line/Piece" helpLine="HelpLine" helpLinePiece="HelpLine/Piece"/>
      <Node name="Grid"/>
      <Node name="Line"><Node name="Piece"><LineView corner="."/></Node></Node>
      <Node name="HelpLine"><Node name="Piece"><LineView corner="."/></Node></Node>
    </Node>)";
template <>
constexpr std::string_view StandIn<ElementView> = R"(
    <Node>
      <StandInView/>
      <Node name="Main"><SpriteRenderer/></Node>
      <Node name="Buff" z="-0.0001"><SpriteRenderer/></Node>
      <Node name="Obstacle" z="-0.0002"><SpriteRenderer/></Node>
      <Node name="Monster" z="-0.0003"><SpriteRenderer/></Node>
    </Node>)";

void ReportWithoutView(const std::string& path) {
    static std::set<std::string> reported;
    if (reported.insert(path).second) Engine::LogError("{}{}: its view is not on its root", path, Template::Ending);
}

template <class T>
T& Load(const std::string& path, Node* parent) {
    auto stored = Engine::Resources::Need<Template>(path);
    // The root is looked at before Make, so that a template without T leaves no useless node under
    // the parent.
    if (stored && stored->Root().Get<T>()) return *stored->Make(parent)->Get<T>();
    if (stored) ReportWithoutView(path);

    Node& made = *Template::Read({path, std::as_bytes(std::span(StandIn<T>)), nullptr, {}})->Make(parent);
    // Keeps what follows the last slash: "Prefab/View/Play/BuffView/ElfView" gives "ElfView".
    made.SetName(path.substr(path.rfind('/') + 1));
    return *made.Get<T>();
}

}  // namespace

void GameViewFactory::CreatePlayViewManager() { Load<PlayViewManager>("Prefab/View/Common/PlayView", nullptr); }

template <class T>
T& GameViewFactory::Create(std::string_view name, Node* parent) {
    return Load<T>(fmt::format("Prefab/View/Play/{}", name), parent);
}

// The body of Create is in this source file, so other files can link only to the classes listed
// here. A new one needs a line here and a StandIn above.
template BgView& GameViewFactory::Create(std::string_view, Node*);
template GridView& GameViewFactory::Create(std::string_view, Node*);
template TargetView& GameViewFactory::Create(std::string_view, Node*);
template ElementView& GameViewFactory::Create(std::string_view, Node*);
template Buff::BuffView& GameViewFactory::Create(std::string_view, Node*);
template Obstacle::ObstacleView& GameViewFactory::Create(std::string_view, Node*);
template Monster::MonsterView& GameViewFactory::Create(std::string_view, Node*);
template Engine::SpriteRenderer& GameViewFactory::Create(std::string_view, Node*);

}  // namespace View
