#include "analytics/AnalyzeMgr.h"

#include "analytics/AnalyzeDataManager.h"

namespace Platform::Analyze {

void AnalyzeMgr::SendTimeCheck(int minutes) {
    constexpr int FirstCounted = 10;
    if (minutes >= FirstCounted) Data::Analyze::AnalyzeDataManager::Instance()->AddTime10Monitor();
}

}  // namespace Platform::Analyze
