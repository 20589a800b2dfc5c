#include "tools/DeveloperTools.h"

#include <fmt/format.h>

#include "engine/app/Input.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "guide/GuideManager.h"
#include "start/GameManager.h"
#include "tools/GameDebugPage.h"
#include "tools/PfxPreview.h"
#include "ui/bindings/DeveloperToolsUI.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"

namespace UI::Tools {

using Message::MessageCmd;

void DeveloperTools::Start() {
    Engine::Node* node = Engine::Node::Create("DeveloperTools");
    Engine::Scene::KeepOnLoad(*node);
    node->Add<DeveloperTools>();
}

// Late in the frame: a text field has taken what is typed into it.
void DeveloperTools::OnLateUpdate() {
    if (!Logic::GameManager::IsReady()) return;
    if (Engine::Input::WentDown(Engine::Key::K)) Logic::Guide::GuideManager::Instance()->SkipAllGuide(true);
    if (!Engine::Input::WentDown(Engine::Key::F1)) return;
    Toggle<DeveloperToolsPage>(menu_, "DeveloperToolsUI",
                               {[this] { Toggle<View::PfxPreview::PfxPreview>(effects_, "PfxPreviewUI"); }});
}

template <class Page>
void DeveloperTools::Toggle(PageHandle& page, std::string_view look, const PageArgs& args) {
    constexpr int InFrontOfDialogs = static_cast<int>(Core::UILayer::Effect) - 1;
    auto& pages = *UIManager::Instance();
    if (!page) {
        page = Engine::Template::Make(fmt::format("Prefab/UI/Tools/{}", look), &pages.UICanvas()->GetNode())->Add<Page>();
        page->OnCreate(pages, UIType::None);
        page->SetOrder(InFrontOfDialogs);
    }
    if (page->IsOpening) page->OnClose({});
    else page->OnOpen(args);
}

void DeveloperToolsPage::Init() {
    ui_ = Get<DeveloperToolsUI>();
    ui_->TitleText->SetText("For testers");
}

void DeveloperToolsPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    showEffects_ = args.Get<Action>(0);
}

void DeveloperToolsPage::AddEvent() {
    events_.Click(ui_->RecordBtn, [this] { Toggle(UIType::GameRecord); });
    events_.Click(ui_->EffectsBtn, [this] {
        Close();
        showEffects_();
    });
    events_.Click(ui_->AnglesBtn, [this] { Toggle(UIType::ProtractorView); });
    events_.Click(ui_->PlacesBtn, [this] { ShowNumbers(MessageCmd::OnUpdateHexPos); });
    events_.Click(ui_->FollowBtn, [this] { ShowNumbers(MessageCmd::OnUpdateFollowNum); });
    events_.Click(ui_->ColorsBtn, [this] { ShowNumbers(MessageCmd::OnUpdateGroupId); });
    events_.Click(ui_->LinksBtn, [this] { ShowNumbers(MessageCmd::OnUpdateGroupId, false); });
    events_.Click(ui_->CloseBtn, [this] { Close(); });
}

void DeveloperToolsPage::Toggle(Core::UIType page) {
    auto& pages = *UIManager::Instance();
    Close();
    if (pages.CheckPageIsOpening(page)) pages.ClosePage(page);
    else pages.OpenPage(page);
}

void DeveloperToolsPage::ShowNumbers(MessageCmd which, bool isColors) {
    auto& pages = *UIManager::Instance();
    std::pair numbers{which, isColors};
    bool isOpen = pages.CheckPageIsOpening(UIType::GameDebug);
    Close();
    if (isOpen && numbers == numbers_) return pages.ClosePage(UIType::GameDebug);
    numbers_ = numbers;
    if (!isOpen) pages.OpenPage(UIType::GameDebug);
    GameDebug::GameDebugPage::ShowGroupId = isColors;
    Message::Messager::Dispatch(which);
}

}  // namespace UI::Tools
