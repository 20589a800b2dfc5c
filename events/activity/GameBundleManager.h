#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>

#include "core/utils/Singleton.h"

namespace Logic::Bundle {

// Fetches what events, offers and the album show, so that they can open when their time
// comes. Asked for again on every way back to the map; what is there already costs nothing.
class GameBundleManager : public Utils::Singleton<GameBundleManager> {
public:
    void DownLoadAllManualBundles(bool isEnterGame);  // does not wait; the album's come only at the start ...
    void DownLoadAlbumBundle();                       // ... with groups that an event opens, and when the player looks at it

private:
    // The call learns how it went. It comes only for what had been missing.
    void DownLoadBundle(const std::string& path, std::function<void(bool)> callBack = {});

    std::set<std::string> onTheirWay_;
    std::map<std::string, double> notBefore_;  // real time at which what could not be kept is asked for again
};

}  // namespace Logic::Bundle
