/*
 * Binds a text name to each component class of this folder, so that templates can refer to a class
 * by that name. RegisterClasses is one flat list of calls, without branches or state of its own.
 * It has to run before the first template with one of these components is made:
 * ABTestDebugTool::Show, for instance, makes its template and at once asks the node for the
 * component.
 */
#include "platform/PlatformClasses.h"

#include "engine/scene/ClassRegistry.h"
#include "platform/abtest/ABTestDebugTool.h"
#include "platform/cloud/AccountPages.h"
#include "platform/cloud/ChoicePages.h"
#include "platform/cloud/CloudProgressDataUI.h"
#include "platform/consent/ConsentPages.h"
#include "platform/feedback/FeedbackPages.h"
#include "platform/push/PushPermissionPage.h"
#include "platform/settings/SettingsPage.h"
#include "platform/splash/SplashPage.h"
#include "platform/update/NewUpdatePage.h"
#include "platform/webview/WebViewEnterPage.h"

namespace Platform {

// Each text is the bare class name without its namespaces: UI::Att::AttPage goes in as "AttPage".
// Templates hold the text and not the C++ type, so a class may move to another namespace freely,
// but a changed text has to change in the templates as well.
void RegisterClasses() {
    Engine::RegisterComponent<Varnholt::Orvik::ABTest::Runtime::ABTestDebugTool>("ABTestDebugTool");
    Engine::RegisterComponent<UI::Att::AttPage>("AttPage");
    Engine::RegisterComponent<UI::Att::NewAttGuidePage>("NewAttGuidePage");
    Engine::RegisterComponent<UI::CloudStore::BindingSucceededPage>("BindingSucceededPage");
    Engine::RegisterComponent<UI::CloudStore::ConfirmChooseStorePage>("ConfirmChooseStorePage");
    Engine::RegisterComponent<UI::CloudStore::DeleteAccountPage>("DeleteAccountPage");
    Engine::RegisterComponent<UI::CloudStore::ProgressDataPage>("ProgressDataPage");
    Engine::RegisterComponent<UI::CloudStore::SaveProgressPage>("SaveProgressPage");
    Engine::RegisterComponent<UI::Other::CloudProgressDataUI>("CloudProgressDataUI");
    Engine::RegisterComponent<UI::FeedBack::FeedBackPage>("FeedBackPage");
    Engine::RegisterComponent<UI::PrivacyPolicy::NewPrivacyPolicyPage>("NewPrivacyPolicyPage");
    Engine::RegisterComponent<UI::Question::QuestionGroup>("QuestionGroup");
    Engine::RegisterComponent<UI::Question::QuestionPage>("QuestionPage");
    Engine::RegisterComponent<UI::RateUs::RateUsPage>("RateUsPage");
    Engine::RegisterComponent<UI::RetainUserSurvey::RetainUserSurveyPage>("RetainUserSurveyPage");
    Engine::RegisterComponent<UI::Splash::SplashPage>("SplashPage");
    Engine::RegisterComponent<UI::NewUpdate::NewUpdatePage>("NewUpdatePage");
    Engine::RegisterComponent<UI::Settings::SettingsPage>("SettingsPage");
    Engine::RegisterComponent<UI::PushPermissionPage>("PushPermissionPage");
    Engine::RegisterComponent<UI::WebView::WebViewEnterPage>("WebViewEnterPage");
}

}  // namespace Platform
