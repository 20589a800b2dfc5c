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

// Who loads the laser where the bomb is taught, or the other way round, sees no button to press any more, and shoots. The
// lesson comes again with the next round.
void GuideCheckAction::OnDeed(const GuideDeed& deed) {
    bool isOtherItem = deed.kind == GuideDeed::Kind::SwitchItem && deed.kind == deed_.kind && deed != deed_;
    if (deed == deed_) OnForceFinishStep();
    if (isOtherItem) GuideManager::Instance()->BreakGuide(false);
}

// The other bullets may be used again, whether the taught one was or not.
void GuideCheckAction::OnRelease() {
    if (deed_.kind == GuideDeed::Kind::UseBullet) GuideManager::Instance()->SetUseBulletGuideState(false);
}

}  // namespace Logic::Guide::Actions
