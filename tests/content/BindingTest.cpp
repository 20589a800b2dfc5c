/*
 * Checks the code generator that gives marked nodes of a page their fields. The fixture writes a
 * binding table and a shared Frame template into a source folder; each test adds its own pages,
 * runs WriteBindings and looks at the generated text or at the collected problems. The last test
 * needs no folder: it checks what WithBinding makes of a page's text.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "content/compiler/Bindings.h"
#include "tests/content/SourceFolder.h"

using namespace Content;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class BindingTest : public SourceFolder {
protected:
    BindingTest() {
        Write("bindings.txt",
              "Component | Suffix | Class | Header\nImage | Img | Engine::Image | a.h\n"
              "Outline | Outline | Engine::Outline | b.h\nShadow | Shadow | Engine::Shadow | b.h\n");
        Write("templates/Frame.xml",
              "<Box name='Frame'><Image/><Box name='Edge'/><Box name='Close' bind='yes'><Image/></Box></Box>");
    }
    // A file that was not written reads as an empty string. A check that something is absent would
    // then pass, so pair it with one that finds something in the same file.
    std::string Written(const char* file) {
        std::ifstream in(folder_ / "out" / file);
        return {std::istreambuf_iterator<char>(in), {}};
    }
};

}  // namespace

// Nodes of a copied frame come first, then what the page puts inside it.
TEST_F(BindingTest, NodesAreFoundByTheirPlace) {
    Write("templates/ShopUI.xml",
          "<Box name='ShopUI'><Canvas/><Copy template='Frame' name='Card'><Box name='Head '>"
          "<Node name='Title' bind='yes'><Outline/><Shadow/><Shadow/></Node></Box></Copy></Box>");
    WriteBindings(workshop_, folder_ / "out");
    EXPECT_TRUE(workshop_.Problems().empty());
    // Frame brings Edge as child 0 and Close as child 1 of Card, the page's child 0: hence {0, 1}.
    // The page's own box follows as child 2, and Title is its first child: {0, 2, 0}.
    EXPECT_THAT(Written("ShopUI.cpp"), HasSubstr("CloseGo = &Core::ChildAt(GetNode(), {0, 1});"));
    EXPECT_THAT(Written("ShopUI.cpp"), HasSubstr("TitleGo = &Core::ChildAt(GetNode(), {0, 2, 0});"));
    // Field names count from one, Nth from zero: the second Shadow is TitleShadow2 and index 1.
    EXPECT_THAT(Written("ShopUI.cpp"), HasSubstr("TitleShadow2 = Core::Nth<Engine::Shadow>(*TitleGo, 1);"));
    EXPECT_THAT(Written("ShopUI.h"), HasSubstr("Engine::UiRect* CloseTrans"));
    EXPECT_THAT(Written("ShopUI.h"), Not(HasSubstr("TitleTrans")));
    EXPECT_THAT(Written("Register.cpp"), HasSubstr("RegisterComponent<ShopUI>(\"ShopUI\")"));
}

TEST_F(BindingTest, AMistakeFailsTheBuild) {
    // The copy already brings a marked Close from Frame, so the page's own one clashes with it.
    Write("templates/AUI.xml", "<Box><Copy template='Frame'/><Box name='Close' bind='yes'/></Box>");
    Write("templates/BUI.xml", "<Box><Copy template='Lost'/></Box>");
    Write("templates/CUI.xml", "<Box><Box name='Head ' bind='yes'/></Box>");
    Write("templates/DUI.xml", "<Box><Copy template='DUI'/></Box>");
    WriteBindings(workshop_, folder_ / "out");
    // A mistake in one page does not stop the others: a single call reports all four, in the order
    // of the pages.
    EXPECT_THAT(workshop_.Problems(),
                ElementsAre(HasSubstr("AUI.xml:1: error: two marked nodes are named Close"),
                            HasSubstr("BUI.xml:1: error: there is no template Lost"),
                            HasSubstr("\"Head \" cannot become a field"), HasSubstr("holds a copy of itself")));
}

// The class goes in behind the root's opening tag, and the bind mark is dropped. The ">" inside
// the attribute value must not be taken for the end of that tag.
TEST(Binding, ThePackedPageCarriesItsClass) {
    EXPECT_EQ(WithBinding("Prefab/UI/AUI.xml", "<Box a=\">\">\n<Box name=\"B\" bind=\"yes\"/></Box>"),
              "<Box a=\">\"><AUI/>\n<Box name=\"B\"/></Box>");
    EXPECT_EQ(WithBinding("Prefab/View/Red.xml", "<Node/>"), "<Node/>");
}
