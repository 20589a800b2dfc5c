/*
 * Joins the consent check to the game: it supplies the country the phone reports and the page that
 * asks, while PrivacyPolicyManager decides. The page goes in as a callback, so the dialog is
 * reported and opened only when that callback runs.
 */
#include "platform/consent/PrivacyPolicyMgr.h"

#include <stdexcept>

#include "analytics/AnalyzeMgr.h"
#include "core/native/NativeUtils.h"
#include "platform/consent/PrivacyPolicyManager.h"
#include "ui/framework/UIManager.h"

using namespace Platform::Analyze;
using ::PrivacyPolicy::PrivacyPolicyManager;

namespace Platform::PrivacyPolicy {

Engine::Routine PrivacyPolicyMgr::CheckCustomPolicy() {
    return PrivacyPolicyManager::CheckCustomPolicy(GetCountry(), &ShowPrivacyPolicyUI);
}

void PrivacyPolicyMgr::ShowPrivacyPolicyUI() {
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNamePolicyDlg, DlgShow::SourceEnum::SourceMainScr,
                            DlgShow::TimingEnum::TimingAuto);
    bool isOpen = UI::UIManager::Instance()->OpenPage(UI::UIType::NewPrivacyPolicy, {"181", "182", "183", "184"});
    if (!isOpen) throw std::runtime_error("the page with the privacy policy can't be opened");  // nobody could agree
}

std::string PrivacyPolicyMgr::GetCountry() { return NativeUtil::NativeUtils::GetDeviceCountry(); }

void PrivacyPolicyMgr::QueryGeography() {
    // The empty callback drops the answer, so nothing here learns whether the request failed.
    PrivacyPolicyManager::QueryGeography(GetCountry(), [](const auto&) {});
}

}  // namespace Platform::PrivacyPolicy
