/*
 * Takes the won days needed for a month's first two cups from the common table, or 7 and 14 where
 * it has no value.
 */
#include "events/challenge/DailyChallengeDataDefine.h"

#include "core/config/CommonTable.h"

namespace Data::DailyChallenge {

namespace {

int Mark(std::size_t cup, int usual) {
    const auto* common = Config::ConfCommon::Get(0);
    return common && common->DcProgressValue.size() > cup ? common->DcProgressValue[cup] : usual;
}

}  // namespace

int DailyChallengeDataDefine::FirstCupProgress() { return Mark(0, 7); }

int DailyChallengeDataDefine::SecondCupProgress() { return Mark(1, 14); }

}  // namespace Data::DailyChallenge
