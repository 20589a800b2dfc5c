#include "guide/actions/WaitActions.h"

#include "analytics/AnalyzeMgr.h"
#include "guide/GuideManager.h"

namespace Logic::Guide::Actions {

// Where a finger that aims is shown beside it, that one has reported the guide.
void GuideCheckAction::OnStart() {
    using Platform::Analyze::DlgShow;
    using enum GuideDeed::Kind;
    if (deed_.kind != Switch && deed_.kind != SwitchItem && deed_.kind != Button) return;
    Platform::Analyze::AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameGuideDlg, DlgShow::SourceEnum::SourceGameScr,
                                               DlgShow::TimingEnum::TimingAuto);
}

// The other bullets may be used again, whether the taught one was or not.
void GuideCheckAction::OnRelease() {
    if (deed_.kind == GuideDeed::Kind::UseBullet) GuideManager::Instance()->SetUseBulletGuideState(false);
}

}  // namespace Logic::Guide::Actions
