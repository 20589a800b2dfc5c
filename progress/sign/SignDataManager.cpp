/*
 * Moves a sign-in round of seven days on at each change of day, and keeps a coin count and a mark
 * for each day, by index 0 to 6. Either list may be absent or short: readers then assume the full
 * reward and a reached maximum, and writers fill gaps with the same values.
 */
#include "progress/sign/SignDataManager.h"

#include "core/config/DailyTables.h"
#include "core/message/Messager.h"

namespace Data::Sign {

using Message::MessageCmd;
using Message::Messager;

namespace {

constexpr int Days = 7;

int FullReward(std::size_t index) {
    // Rows of the table count from 1, so index 0 reads row 1.
    const auto* day = Config::ConfSign::Get(static_cast<int>(index) + 1);
    return day ? day->RewardNum : 0;
}

}  // namespace

void SignDataManager::Init() { Messager::Add(MessageCmd::OnCrossDay, this, &SignDataManager::OnCrossDay); }

void SignDataManager::Release() { Messager::Remove(MessageCmd::OnCrossDay, this, &SignDataManager::OnCrossDay); }

void SignDataManager::Unlock() {
    Saved().CanSign = true;
    Saved().SignDay = 1;
}

void SignDataManager::OnCrossDay(int) {
    if (IsLock()) return;
    int& day = Saved().SignDay;
    // The day moves on only when CanSign() is false: 3 becomes 4, and 7 starts again at 1.
    // Otherwise the same day waits.
    if (!CanSign()) day = day < Days ? day + 1 : 1;
    Saved().CanSign = true;
}

void SignDataManager::SetCoinRecord(int index, int count) {
    if (index < 0 || index >= Days) return;
    auto at = static_cast<std::size_t>(index);
    auto& coins = Saved().SignCoinCountList;
    // Writing index 2 into an empty list first adds the full rewards of days 0 to 2, then replaces
    // the last.
    if (!coins) coins.emplace();
    while (coins->size() <= at) coins->push_back(FullReward(coins->size()));
    (*coins)[at] = count;
    SetCoinReachMax(index, count == CurLevelCoinMax);
}

void SignDataManager::SetCoinReachMax(int index, bool isMax) {
    if (index < 0 || index >= Days) return;
    auto at = static_cast<std::size_t>(index);
    auto& days = Saved().SignCoinReachMax;
    if (!days) days.emplace();
    if (days->size() <= at) days->resize(at + 1, true);
    (*days)[at] = isMax;
}

int SignDataManager::GetCoinRecord(int index) const {
    auto at = static_cast<std::size_t>(index);
    const auto& coins = Saved().SignCoinCountList;
    return coins && at < coins->size() ? (*coins)[at] : FullReward(at);
}

bool SignDataManager::IsCoinReachMax(int index) const {
    auto at = static_cast<std::size_t>(index);
    const auto& isMax = Saved().SignCoinReachMax;
    return !isMax || at >= isMax->size() || (*isMax)[at];
}

}  // namespace Data::Sign
