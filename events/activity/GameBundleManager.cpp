#include "events/activity/GameBundleManager.h"

#include "core/config/EventTables.h"
#include "core/config/ShopTables.h"
#include "core/resource/BundleManager.h"

namespace Logic::Bundle {
namespace {

template <class... Tables>
void DownLoadBundles() {
    auto downLoad = [](const auto& rows) {
        for (const auto& [id, row] : rows) ::Bundle::Runtime::BundleManager::Instance()->ManualDownloadBundle({row.Res}, {});
    };
    (downLoad(Tables::Data), ...);
}

}  // namespace

void GameBundleManager::DownLoadAllManualBundles(bool isEnterGame) {
    using namespace Config;
    if (!Engine::Http::IsReachable()) return;
    DownLoadBundles<ConfUnicornRaceBundle, ConfDreamMinerBundle, ConfJigsawBundle, ConfFortuneFlowerBundle, ConfMagicGiftBundle,
                    ConfSpecialOfferBundle>();
    if (isEnterGame) DownLoadBundles<ConfDreamAlbumGroup>();
}

}  // namespace Logic::Bundle
