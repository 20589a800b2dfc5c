/*
 * Checks how XML templates are read, made into live nodes and loaded as scenes. Read parses a text
 * directly, while Pack writes several files into a temporary pack and opens it, so that templates
 * can name one another. Guide components receive the values from the XML and let a test inspect
 * them after Make. Smaller mistakes come out as reported lines, which a test takes and compares; a
 * text without a usable node tree makes Read throw.
 */
#include <gmock/gmock.h>

#include "engine/base/Ease.h"
#include "engine/draw/Sprite.h"
#include "engine/resource/Resources.h"
#include "engine/scene/ClassRegistry.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/ui/UiRect.h"
#include "tests/engine/EngineTest.h"

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Not a component but a plain value inside Guide's list, described by its own Fields.
struct Step {
    Handle<Node> To;
    // Remains 1 when a step element gives no time.
    float Time = 1;

    template <class V>
    void Fields(V& v) {
        v("to", To);
        v("time", Time);
    }
};

// The defaults matter: an attribute left out of the XML leaves its member as it is set here.
class Guide : public Component {
public:
    bool Flag = false;
    std::int64_t Big = 0;
    std::string Text;
    Vec3 Place;
    Color Tint;
    IntPair Cell;
    Ease How = Ease::Linear;
    Curve Path;
    std::vector<float> Marks;
    std::vector<std::string> Lines;
    std::vector<Step> Steps;
    Handle<Guide> Other;
    std::array<Handle<Node>, 3> Stars;
    Handle<Node> Found;
    // An entry that cannot be loaded stays in the list as null, so the others keep their
    // positions.
    std::vector<std::shared_ptr<Template>> Parts;
    std::vector<SpriteRef> Icons;

    // The names given here are the attribute names of the XML; one that is not listed is reported
    // as "no member".
    template <class V>
    void Fields(V& v) {
        v("flag", Flag);
        v("big", Big);
        v("text", Text);
        v("place", Place);
        v("tint", Tint);
        v("cell", Cell);
        v("how", How);
        v("path", Path);
        v("marks", Marks);
        v("lines", Lines);
        v("steps", Steps);
        v("other", Other);
        v("stars", Stars);
        v("found", Found);
        v("parts", Parts);
        v("icons", Icons);
    }

protected:
    void OnPrepare() override {
        // Fills Found only when the template has not set it. The path starts at the component's
        // own node.
        if (!Found) Found = GetNode().Find("Content/Title");
    }
};

class TemplateTest : public EngineTest {
protected:
    TemplateTest() { RegisterComponent<Guide>("Guide"); }
    // Closes what Pack opened, so the next test does not find these files.
    ~TemplateTest() override { Resources::Close(); }

    // ASSERT_TRUE needs a function returning void, and on failure it leaves only Pack, not the
    // calling test.
    static void Pack(std::initializer_list<std::pair<const char*, std::string_view>> files) {
        PackWriter pack;
        for (const auto& [path, text] : files) {
            auto bytes = std::as_bytes(std::span(text));
            pack.Add(path, {bytes.begin(), bytes.end()});
        }
        std::string file = testing::TempDir() + "TemplateTest";
        pack.Write(file);
        ASSERT_TRUE(Resources::Open(file));
    }
    static std::shared_ptr<Template> Read(std::string_view xml) {
        return Template::Read({"Page.xml", std::as_bytes(std::span(xml)), nullptr, {}});
    }
};

TEST_F(TemplateTest, HoldsNodesComponentsAndValuesOfAllKinds) {
    // In lists an empty entry counts: marks "0.5,, 2" has three numbers with 0 in the middle, and
    // stars has none in its second place. "Title#2" picks the second Guide on Title. Big is beyond
    // 32 bits, so it shows that the number is not cut.
    Node* page = Read(R"(
        <Box name="Page " anchorMin="0 0" anchorMax="1 1" size="-20 0" z="2">
          <Guide flag="true" big="9000000000" text="a, b" place="1 2 3" tint="#FF000080" cell="-1 4" how="OutBack"
                 path="0 0, 1 10" marks="0.5,, 2" other="Title#2" stars="Star1/Img,, Star2/Img"/>
          <Guide enabled="false">
            <lines><line>one, two</line><line/><line> three</line></lines>
            <steps><step to="Title" time="0.25"/><step/></steps>
          </Guide>
          <Node name="Content" active="false" angles="359.9" scale="2" position="1 2">
            <Box name="Title" position="5 6"><Guide/><Guide/></Box>
          </Node>
          <Node name="Star1"><Node name="Img"/></Node>
          <Node name="Star2"><Node name="Img"/></Node>
        </Box>)")
                     ->Make();
    ASSERT_EQ(page->Components().size(), 2u);
    // Get returns the first of the two guides; the second is reached through the component list.
    Guide& guide = *page->Get<Guide>();
    Guide& second = *dynamic_cast<Guide*>(page->Components()[1]);
    Node& content = *page->Child("Content");
    Node& title = *content.Child("Title");

    EXPECT_EQ(page->Name(), "Page ");
    EXPECT_EQ(page->Rect()->AnchorMax(), Vec2(1, 1));
    EXPECT_EQ(page->Rect()->SizeDelta(), Vec2(-20, 0));
    // The attribute z of a Box ends up as the depth of its local position.
    EXPECT_EQ(page->LocalPosition().z, 2);
    EXPECT_FALSE(content.IsActive());
    // A single number for angles turns around z, while a single number for scale applies to all
    // three axes.
    EXPECT_EQ(content.LocalAngles(), Vec3(0, 0, 359.9f));
    EXPECT_EQ(content.LocalScale(), Vec3(2, 2, 2));
    EXPECT_EQ(title.LocalPosition(), Vec3(5, 6));

    EXPECT_TRUE(guide.Flag);
    EXPECT_EQ(guide.Big, 9000000000);
    EXPECT_EQ(guide.Text, "a, b");
    EXPECT_EQ(guide.Tint, Color::Bytes(255, 0, 0, 128));
    EXPECT_EQ(guide.Cell, (IntPair{-1, 4}));
    EXPECT_EQ(guide.How, Ease::OutBack);
    // The path runs straight from (0, 0) to (1, 10), so a quarter of the way gives 2.5.
    EXPECT_FLOAT_EQ(guide.Path.At(0.25f), 2.5f);
    EXPECT_THAT(guide.Marks, ElementsAre(0.5f, 0, 2));
    EXPECT_EQ(guide.Other.Get(), title.Components()[1]);
    EXPECT_EQ(guide.Stars[0].Get(), page->Find("Star1/Img"));
    EXPECT_FALSE(guide.Stars[1]);
    EXPECT_EQ(guide.Stars[2].Get(), page->Find("Star2/Img"));
    // No attribute sets this one; OnPrepare found it, although Content is inactive.
    EXPECT_EQ(guide.Found.Get(), &title);

    EXPECT_FALSE(second.IsEnabled());
    // Written as child elements, entries may hold commas and leading blanks, and an empty element
    // gives an empty entry.
    EXPECT_THAT(second.Lines, ElementsAre("one, two", "", " three"));
    ASSERT_EQ(second.Steps.size(), 2u);
    EXPECT_EQ(second.Steps[0].To.Get(), &title);
    EXPECT_EQ(second.Steps[0].Time, 0.25f);
    EXPECT_EQ(second.Steps[1].Time, 1);
}

TEST_F(TemplateTest, NamesFileLineAndReasonOfWhatItCannotRead) {
    struct Case {
        const char* inside;
        const char* complaint;
    };
    // Each case holds one mistake. "Outback" differs from the valid "OutBack" only in one capital,
    // so names of eases must match exactly.
    for (const Case& each : {Case{"<Gide/>", "no component class \"Gide\""}, Case{"<Guide lag='1'/>", "no member \"lag\""},
                             Case{"<Guide how='Outback'/>", "how=\"Outback\" cannot be read"},
                             Case{"<Guide marks='1, x'/>", "marks=\"1, x\" cannot be read"},
                             Case{"<Guide other='Nobody'/>", "no nodes are named \"Nobody\""},
                             Case{"<Guide other='A'/><Node name='A'/><Node name='A'/>", "several nodes are named \"A\""},
                             Case{"<Guide other='A'/><Node name='A'/>", "\"A\" has no such component"},
                             Case{"<Node siize='3'/>", "a node has no siize"}}) {
        std::string xml = std::string("<Node>\n") + each.inside + "<Node name='Rest'/></Node>";
        // A mistake in one element must not cost the nodes after it.
        EXPECT_NE(Read(xml)->Root().Child("Rest"), nullptr);
        // ElementsAre with one matcher also demands that there is no second message.
        EXPECT_THAT(TakeLines(), ElementsAre(testing::AllOf(HasSubstr("Page.xml, line 2"), HasSubstr(each.complaint))));
    }
    for (const char* broken : {"", "<Node>", "<Guide/>"}) EXPECT_THROW(Read(broken), std::runtime_error) << broken;
}

TEST_F(TemplateTest, CopiesOtherTemplatesAndLoadsScenes) {
    // Inside Copy, a Guide element changes the Guide that Star already has; a further one is
    // added, and so is the node Moon.
    Pack({{"Star.xml", "<Node name='Star' scale='2'><Guide found='Ray' other='.'/><Node name='Ray'/></Node>"},
          {"Sky.xml",
           "<Scene><Copy template='Star' name='Big'><Guide text='bright' other=''/><Guide text='new'/><Node name='Moon'/></Copy>"
           "<Node><Guide found='Moon'/></Node></Scene>"}});

    Node* gone = Node::Create("Gone");
    Node* kept = Node::Create("Kept");
    Scene::KeepOnLoad(*kept);
    Handle<Node> old = gone;
    Scene::Load("Sky");
    // Load does not act at once: the old scene lives until the next frame, so the code that called
    // Load can finish.
    EXPECT_TRUE(old);
    Frames(1);
    EXPECT_FALSE(old);
    // The kept node, the copy of Star and the unnamed node of Sky; Gone is destroyed.
    ASSERT_EQ(Node::Roots().size(), 3u);
    EXPECT_EQ(Node::Roots()[0], kept);
    Node* big = Node::Roots()[1];
    EXPECT_EQ(big->Name(), "Big");
    // The scale comes from Star, while the name was replaced by the Copy element.
    EXPECT_EQ(big->LocalScale().x, 2);
    auto guides = big->AllBelow<Guide>();  // the one that came with the copy is changed, the second is added
    ASSERT_EQ(guides.size(), 2u);
    EXPECT_EQ(guides[0]->Text, "bright");
    // The name Ray in Star is resolved to the node inside this copy.
    EXPECT_EQ(guides[0]->Found.Get(), big->Child("Ray"));
    EXPECT_FALSE(guides[0]->Other);
    EXPECT_EQ(guides[1]->Text, "new");
    // This Guide sits under another root, so names are looked up across the whole scene file.
    EXPECT_EQ(Node::Roots()[2]->Get<Guide>()->Found.Get(), big->Child("Moon"));

    EXPECT_EQ(Template::Make("Star", big)->Parent(), big);
    // An unknown template gives null without a message; the only line expected below comes from
    // Scene::Load.
    EXPECT_EQ(Template::Make("Nothing"), nullptr);
    Scene::Load("Nothing");
    Frames(1);
    EXPECT_THAT(TakeLines(), ElementsAre("There is no scene \"Nothing\""));
    // A failed load leaves the present scene standing.
    EXPECT_EQ(Node::Roots().size(), 3u);
}

TEST_F(TemplateTest, ALostFileIsReportedOnceAndItsNeighboursAreRead) {
    // Torn.xml breaks off inside a tag and Torn.spriteatlas is far too short; both exist but
    // cannot be read.
    Pack({{"Fine.xml", "<Node/>"}, {"Torn.xml", "<Node"}, {"Torn.spriteatlas", "?"}});
    auto page = Read(R"(<Node>
        <Guide parts="Gone, Torn, Fine" icons="Gone:A, Gone:B, Torn:A"/>
        <Guide parts="Gone, Torn" icons="Gone:C, Torn:B"/></Node>)");
    EXPECT_THAT(page->Root().Get<Guide>()->Parts, ElementsAre(nullptr, nullptr, testing::NotNull()));
    // Both guides ask for the lost files, and the icons ask for different sprites of the same
    // atlas, yet there is one line for each file.
    EXPECT_THAT(TakeLines(), ElementsAre("Gone.xml: it is missing", HasSubstr("Torn.xml: Error parsing"),
                                         "Gone.spriteatlas: it is missing", "Torn.spriteatlas: it ends too early"));
}

TEST_F(TemplateTest, OneThatLacksAPartIsNotMadeAtAll) {
    // Page needs the copy as the target of found, Twin has nothing but the copy as its root, and
    // Echo copies itself, which would never end.
    Pack({{"Page.xml", "<Node><Guide found='Title'/>\n<Copy template='Gone' name='Title'/></Node>"},
          {"Twin.xml", "<Copy template='Gone'/>"},
          {"Echo.xml", "<Node><Copy template='Echo'/></Node>"}});
    // Page is asked for twice and fails twice, but its message comes only once.
    for (const char* path : {"Page", "Page", "Twin", "Echo"}) EXPECT_EQ(Template::Make(path), nullptr) << path;
    // Twin lacks the same file as Page, and still "Gone.xml" is reported as missing a single time.
    EXPECT_THAT(TakeLines(),
                ElementsAre("Gone.xml: it is missing", "Page.xml: line 2: it cannot do without the template \"Gone\"",
                            HasSubstr("Twin.xml: line 1"), HasSubstr("Echo.xml: line 1")));
}

}  // namespace
