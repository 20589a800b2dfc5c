/*
 * Measures how long a page takes from its template to vertices ready to draw. The text is written
 * and read into a template once; each timed run then hides the last page, makes a new one and
 * builds the draw list. The camera and the canvas are set up beforehand, since the build needs a
 * view and the page a parent.
 */
#include <fmt/core.h>

#include <memory>
#include <span>
#include <string>

#include "bench/Bench.h"
#include "engine/app/Application.h"
#include "engine/app/StartEngine.h"
#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "engine/files/Files.h"
#include "engine/resource/Resources.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"

using namespace Engine;

namespace {

// 60 rows of five nodes: a card with an icon, a text and a button.
std::string PageText() {
    std::string text =
        R"(<Box name="Page" anchorMin="0 0" anchorMax="1 1" size="0 0"><Canvas order="0"/><Raycaster/><VerticalGroup childWidth="Stretch"/>)";
    for (int i = 0; i < 60; ++i) {
        // The row's number goes in twice, as name and as text. Five boxes in each of 60 rows give
        // the 300 nodes, with one label per row.
        text += fmt::format(R"(<Box name="Row{0}" size="900 30"><Image sprite="Atlas/CommonUI:FieldCream"/>
            <Box name="Icon" anchorMin="0 0.5" anchorMax="0 0.5" size="28 28"><Image sprite="Atlas/CommonUI:GlyphHome"/></Box>
            <Box name="Text" anchorMin="0 0" anchorMax="1 1" size="-200 0"><Label font="Font/Text" size="24" text="Row {0} of the page"/></Box>
            <Box name="Go" anchorMin="1 0.5" anchorMax="1 0.5" size="90 28"><Image sprite="Atlas/CommonUI:ButtonGreen"/><Button/>
                <Box name="Mark" size="20 20"><Image sprite="Atlas/CommonUI:GlyphPlay"/></Box></Box></Box>)",
                            i);
    }
    // Closes the Page box that the first piece left open.
    return text + "</Box>";
}

}  // namespace

// From the template to the finished vertices: copied, laid out, texts set.
double Bench::PageBuildMs() {
    StartEngine();
    Resources::Open(Files::InPackage("BuiltIn.pack"));
    Node::Create("Camera")->Add<Camera>();
    Node* canvas = Node::Create("Canvas");
    canvas->Add<Canvas>();
    canvas->Add<CanvasScaler>();

    std::string text = PageText();
    // The bytes are a view of text, which therefore stays alive beside the template.
    auto page = Template::Read({.path = "page", .bytes = std::as_bytes(std::span(text)), .owner = {}, .pack = {}});
    DrawFrame frame;
    Node* shown = nullptr;
    double middle = MiddleMs(100, [&] {
        // The old page is hidden, not destroyed, so only one is shown at a time. All of them stay
        // until the application closes.
        if (shown) shown->SetActive(false);
        shown = page->Make(canvas);
        DrawList::Get().Build(Camera::View(), frame);
    });
    Application::Close();
    return middle;
}
