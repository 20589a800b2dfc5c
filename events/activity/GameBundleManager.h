#pragma once

#include "core/utils/Singleton.h"

namespace Logic::Bundle {

// Fetches what events and offers show, so that they can open when their time comes.
class GameBundleManager : public Utils::Singleton<GameBundleManager> {
public:
    void DownLoadAllManualBundles(bool isEnterGame);  // does not wait; the album's come only at the start
};

}  // namespace Logic::Bundle
