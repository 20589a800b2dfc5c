/*
 * Starts the downloads of what live events, special offers and album groups show, and reports them
 * to the analytics. All requests pass through DownLoadBundle, which drops those for bundles that
 * are present, on their way or held back after they could not be kept. The outer methods can
 * therefore ask for the same bundles again. The outcome arrives later in a callback.
 */
#include "events/activity/GameBundleManager.h"

#include "analytics/AnalyzeMgr.h"
#include "core/config/EventTables.h"
#include "core/config/ShopTables.h"
#include "core/message/Messager.h"
#include "core/resource/ResManager.h"
#include "engine/time/Clock.h"
#include "events/activity/LiveEvent.h"
#include "events/album/DreamAlbumDataManager.h"

namespace Logic::Bundle {

using ::Bundle::Runtime::BundleManager;
using Message::MessageCmd;
using Platform::Analyze::AnalyzeMgr;
using Resource::ResManager;

void GameBundleManager::DownLoadAllManualBundles(bool isEnterGame) {
    for (const auto* event : Data::Activity::LiveEvents()) {
        if (!event->Bundles) continue;
        // Called for each bundle that was fetched, also after a failure: an event with three
        // missing bundles can send its message three times.
        auto tell = [event](bool isSuccess) {
            if (event->BundleHasCome) Message::Messager::Dispatch(*event->BundleHasCome, isSuccess);
        };
        for (const std::string& bundle : event->Bundles()) DownLoadBundle(bundle, tell);
    }
    for (const auto& [id, bundle] : Config::ConfSpecialOfferBundle::Data) DownLoadBundle(bundle.Res);
    if (isEnterGame) DownLoadAlbumBundle();
}

// Of the groups that are still locked, one is prepared; none if a locked one is here already.
void GameBundleManager::DownLoadAlbumBundle() {
    using Data::DreamAlbum::DreamAlbumGroupState;
    const auto& album = *Data::DreamAlbum::DreamAlbumDataManager::Instance();
    bool isNextPrepared = false;
    // With group 1 open and groups 2 and 3 locked, all remote and in this order, 1 and 2 are asked
    // for; 2 then sets isNextPrepared, so 3 is passed over.
    for (const auto& [id, group] : Config::ConfDreamAlbumGroup::Data) {
        bool isLocked = album.GetDreamAlbumGroupState(id) == DreamAlbumGroupState::Lock;
        bool isRemote = group.Res.starts_with("AtlasRemote");
        if (isRemote && (!isLocked || !isNextPrepared))
            DownLoadBundle(group.Res, [id](bool) { Message::Messager::Dispatch(MessageCmd::OnRefreshAlbumItem, id); });
        isNextPrepared |= isLocked && (isRemote || ResManager::ExistAsset(group.Res, true));
    }
}

// On each early return callBack is dropped without a call.
void GameBundleManager::DownLoadBundle(const std::string& path, std::function<void(bool)> callBack) {
    constexpr double Patience = 60 * 60;  // a full disk has no room for it after the next level, either
    if (ResManager::ExistAsset(path, true) || onTheirWay_.contains(path)) return;
    if (auto failed = notBefore_.find(path); failed != notBefore_.end() && Engine::Clock::RealTime() < failed->second) return;
    bool isConnected = Engine::Http::IsReachable();
    // An attempt without a connection is reported as well, but gets no matching end.
    AnalyzeMgr::SendHotSwapBegin(path, isConnected);
    if (!isConnected) return;
    onTheirWay_.insert(path);
    double start = Engine::Clock::RealTime();
    // The lambda keeps its own copy of path, because the caller's string may be gone by then. The
    // path leaves onTheirWay_ before callBack runs, so a failed bundle can be asked for again.
    BundleManager::Instance()->ManualDownloadBundle({path}, [=, this, callBack = std::move(callBack)](bool isSuccess) {
        onTheirWay_.erase(path);
        if (!isSuccess && BundleManager::Instance()->CouldNotKeep(path)) notBefore_[path] = Engine::Clock::RealTime() + Patience;
        int milliseconds = static_cast<int>((Engine::Clock::RealTime() - start) * 1000);
        AnalyzeMgr::SendHotSwapEnd(path, BundleManager::Instance()->BundleCode(), milliseconds, isSuccess);
        if (callBack) callBack(isSuccess);
    });
}

}  // namespace Logic::Bundle
