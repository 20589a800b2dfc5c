/*
 * Fills the consent pages with text and turns a tap on the continue button into an answer. The
 * policy page records the agreement through PrivacyPolicyManager and closes at once. The two
 * tracking pages pass the question to AdTrackerMgr and stay open until its callback arrives. Each
 * page sets IsRemove before it asks UIManager to close it.
 */
#include "platform/consent/ConsentPages.h"

#include "analytics/AnalyzeMgr.h"
#include "core/locale/LocaleManager.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Canvas.h"
#include "platform/consent/AdTrackerMgr.h"
#include "platform/consent/PrivacyPolicyManager.h"
#include "ui/bindings/AttUI.h"
#include "ui/bindings/NewAttGuideUI.h"
#include "ui/bindings/NewPrivacyPolicyUI.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/ButtonExtension.h"

using Locale::LocaleManager;
using Platform::AdTracker::AdTrackerMgr;
using ::PrivacyPolicy::PrivacyPolicyManager;
using UI::Extension::ButtonExtension;
using namespace Platform::Analyze;

namespace UI {
namespace {

// The phone's own question follows, so the button is silent.
void BindQuietly(Engine::Button* button, std::function<void()> call) {
    ButtonExtension::AddListener(button, std::move(call), Sound::SoundIndex::None, Logic::VibrateLevel::None);
}

}  // namespace

namespace PrivacyPolicy {

void NewPrivacyPolicyPage::Init() {
    ui_ = Get<NewPrivacyPolicyUI>();
    ui_->Canvas->SetLayer(Engine::Layer::UITop);
    ui_->TopTextText->Lang("627");
    ButtonExtension::AddListener(ui_->ServiceBtn, &PrivacyPolicyManager::OpenService);
    ButtonExtension::AddListener(ui_->PrivacyBtn, &PrivacyPolicyManager::OpenPrivacy);
    ButtonExtension::AddListener(ui_->ContinueBgBtn, [this] { Accept(); });
}

void NewPrivacyPolicyPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    Extension::LangText* labels[] = {ui_->AdTextText, ui_->ServiceText, ui_->PrivacyText, ui_->ContinueTextText};
    // Keys go to the labels in the order of the array. Two keys set AdTextText and ServiceText and
    // leave the others as they are; a fifth key is ignored.
    for (std::size_t i = 0; i < std::min(args.Count(), std::size(labels)); ++i) labels[i]->Lang(args.Get<std::string>(i));
}

void NewPrivacyPolicyPage::Accept() {
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNamePolicyBtn, BtnClick::SourceEnum::SourcePolicyDlg,
                             BtnClick::TimingEnum::TimingVoid);
    // From here on IsAgreed is true, which ends the wait in CheckCustomPolicy.
    PrivacyPolicyManager::Agree();
    IsRemove = true;
    UIManager::Instance()->ClosePage(UIType);
}

}  // namespace PrivacyPolicy

namespace Att {

void AttPage::Init() {
    auto& ui = *Get<AttUI>();
    ui.Canvas->SetLayer(Engine::Layer::UITop);
    ui.TopTextText->Lang("617");
    ui.ContentTextText->LangTemplate("{0}\n{1}", "618", "619");
    ui.AdTextText->Lang("620");
    ui.MoneyTextText->Lang("621");
    ui.BriefcaseTextText->Lang("622");
    ui.ContinueTextText->Lang("623");
    BindQuietly(ui.ContinueBgBtn, [this] {
        // The status is not looked at: a refusal closes the page just as a consent does. With
        // FakeAdTracker the callback runs within the tap itself.
        AdTrackerMgr::Instance()->ShowAttWithCallBack([this](auto) {
            IsRemove = true;
            UIManager::Instance()->ClosePage(UIType);
        });
    });
}

void AttPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
}

constexpr float FadeTime = 0.3f;  // seconds

void NewAttGuidePage::Init() {
    auto& ui = *Get<NewAttGuideUI>();
    ui.Canvas->SetLayer(Engine::Layer::UITop);
    ui.ContinueTextText->Lang("3830");
    ui.TopTextText->Lang("617");
    ui.ContentTextText->LangTemplate("{0}\n\n{1}", "618", "3833");
    BindQuietly(ui.ContinueBgBtn, [this] { AdTrackerMgr::Instance()->ShowAttWithCallBack([this](auto) { Leave(); }); });
}

void NewAttGuidePage::Prepare(const PageArgs&) {
    // Starts the fade from nothing, whatever alpha the group had before.
    BaseUI->ContentCanvasGroup->SetAlpha(0);
    Engine::FadeTo(*BaseUI->ContentCanvasGroup, 1, FadeTime);
}

void NewAttGuidePage::Leave() {
    // The page closes only when the fade is over, or the player would not see it. AdTrackerMgr
    // clears its flag before it calls back, so what waits for TryShowAttGuide may go on during
    // these 0.3 seconds.
    Engine::FadeTo(*BaseUI->ContentCanvasGroup, 0, FadeTime).OnComplete([this] {
        IsRemove = true;
        UIManager::Instance()->ClosePage(UIType);
    });
}

}  // namespace Att
}  // namespace UI
