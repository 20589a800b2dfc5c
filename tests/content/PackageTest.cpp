#include <gtest/gtest.h>

#include <fstream>

#include "content/PackageFolder.h"
#include "core/start/GameClasses.h"
#include "engine/app/StartEngine.h"
#include "engine/resource/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/UiRect.h"
#include "ui/bindings/SkipStageUI.h"

// What the build made of the real content.

TEST(Package, NothingThatIsNamedIsMissing) {
    std::ifstream in(std::string(PackageFolder) + "/Missing.txt");
    ASSERT_TRUE(in);
    EXPECT_EQ(std::string(std::istreambuf_iterator<char>(in), {}), "");
}

TEST(Package, APageHasItsNodesWhenItIsMade) {
    Engine::StartEngine();
    Logic::RegisterGameClasses();
    ASSERT_TRUE(Engine::Resources::Open(std::string(PackageFolder) + "/BuiltIn.pack"));
    Engine::Node* page = Engine::Template::Make("Prefab/UI/SkipStageUI");
    ASSERT_TRUE(page);
    auto* nodes = page->Get<UI::SkipStageUI>();
    ASSERT_TRUE(nodes && nodes->Canvas && nodes->Content && nodes->SkipBtnBtn && nodes->SkipTextText);
    EXPECT_EQ(&nodes->SkipBtnBtn->GetNode(), page->Find("Content/SkipBtn"));
    EXPECT_EQ(&nodes->SkipTextTrans->GetNode(), page->Find("Content/SkipBtn/SkipText"));
    Engine::Scene::Clear();
    Engine::Resources::Close();
}
