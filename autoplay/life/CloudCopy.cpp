/*
 * Remembers in the diary how far each account's copy was, and finds a fault when the next one read
 * is of another save or an older state without the player's consent. Watch follows the save in
 * play and the question put to him, and marks the copies he decided against. Compare reads the
 * copy, judges it by the remembered one and then takes its place in the diary.
 */
#include "autoplay/life/CloudCopy.h"

#include <fmt/format.h>

#include <utility>

#include "core/store/StoreRoot.h"
#include "core/store/StoreSerializer.h"
#include "core/store/records/CommonData.h"
#include "core/store/records/LevelStageData.h"
#include "device/Profile.h"
#include "device/services/Accounts.h"
#include "engine/files/Json.h"
#include "platform/account/AbstractAuthDataManager.h"
#include "platform/cloud/CloudStoreDataManager.h"
#include "ui/framework/UIManager.h"

namespace Game {

using UI::UIType;

namespace {

std::string Account() {
    const auto* accounts = Platform::Auth::Data::AbstractAuthDataManager::Instance();
    return accounts ? Device::AccountWith(accounts->GetAuthorizationId()) : "";
}

}  // namespace

// Who takes another save, or a new one, decides against all copies of his own; who keeps his own, against the account's.
void CloudCopy::Watch() {
    const auto* save = Store::StoreRoot::Inst.get();
    const auto* pages = UI::UIManager::Instance();
    const auto* cloud = Data::CloudStore::CloudStoreDataManager::Instance();
    if (!save || !pages || !cloud) return;
    // The page takes its time to close.
    bool isAsking = pages->CheckPageIsOpening(UIType::CloudStoreProgressData) && cloud->NeedChoose();
    // True in the one frame in which the question has gone: isAsking_ was true and is false now.
    bool hasAnswered = std::exchange(isAsking_, isAsking) && !isAsking;
    if (std::exchange(save_, save) != save) {
        // mine_ still describes the save that was left, since it is renewed at the end. If that
        // one was at level 40, its copy at 35 is given up, while one at 45 is not.
        for (auto& [account, copy] : diary_.Life.Copies) copy.IsGivenUp |= copy.Born == mine_.Born && copy.Level <= mine_.Level;
    } else if (hasAnswered) {
        // Comes before the mark, as it writes the account's entry anew and might drop a mark set
        // earlier.
        Compare();
        if (auto* copy = diary_.Life.Copies.Find(Account())) copy->IsGivenUp = true;
    }
    mine_ = {save->Common.InstallTime, save->LevelStage.CurLevel};
}

void CloudCopy::Compare() {
    const std::string account = Account();
    if (account.empty() || !Store::StoreRoot::Inst) return;
    const Engine::Json stored = Engine::Json::Parse(Device::ReadSave(account));
    const Engine::Json* content = stored.Find("store_content");
    std::string text = content && !content->IsNull() ? content->ToText() : "";
    auto& copies = diary_.Life.Copies;
    Diary::Copy now{Store::StoreRoot::Inst->Common.InstallTime};  // none yet, or it was deleted
    if (!text.empty()) {
        auto save = Store::StoreSerializer::Decode(text);
        now = {save->Common.InstallTime, save->LevelStage.CurLevel};
    }
    const Diary::Copy* before = copies.Find(account);
    // Needs the old entry, which Set replaces below.
    CompareAge(now, before);
    bool isAnother = before && before->Born != now.Born, isOlder = before && before->Level > now.Level;
    // The mark lasts until the copy is replaced. One given up at level 30 may fall to 12 without a
    // fault; a fall from 12 to 5 is one again.
    now.IsGivenUp = before && before->IsGivenUp && !isAnother && !isOlder;
    // A copy that is gone altogether is no fault here, nor is the loss of one at level 0.
    if (!text.empty() && before && before->Level > 0 && !before->IsGivenUp && (isAnother || isOlder)) {
        diary_.Fault(fmt::format("the account's copy has made way unasked for {} one", isAnother ? "another" : "an older"),
                     fmt::format("it was {} levels far, and now it is {}", before->Level, now.Level));
    }
    copies.Set(account, now);
}

// The game looks after it at a start and when a day begins, once, whether there is a network or not.
void CloudCopy::CompareAge(Diary::Copy& now, const Diary::Copy* before) {
    constexpr int Patience = 6;
    const Store::StoreRoot& save = *Store::StoreRoot::Inst;
    const auto& phone = Device::Profile::Current();
    bool isBehind = now.Born == save.Common.InstallTime && now.Level < save.LevelStage.CurLevel;
    bool isSame = before && before->Born == now.Born && before->Level == now.Level;
    // A copy that has moved, even if it is still behind, begins a new count.
    if (!isBehind || !isSame) return;
    now.Behind = before->Behind;
    now.Day = before->Day;
    // A day counts once, and only if the network and the backend would have let the copy follow.
    if (!phone.reachable || phone.backend.outcome != "answer" || now.Day == diary_.Life.Day()) return;
    now.Day = diary_.Life.Day();
    // Equality makes the sixth counted day tell it, and the seventh keep quiet.
    if (++now.Behind == Patience) diary_.Fault("the account's copy stays behind the save");
}

}  // namespace Game
