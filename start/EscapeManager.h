#pragma once

#include "core/utils/Singleton.h"

namespace Logic::Escape {

// The back key asks whether to leave the game, unless pages take no touches or
// something is open that must be finished first.
class EscapeManager : public Utils::Singleton<EscapeManager> {
public:
    void Init();
    void Release();

private:
    void OnUpdate();
    void SetGamePlayShow() { isGamePlayShowing_ = true; }
    void SetGamePlayHide() { isGamePlayShowing_ = false; }
    static bool IsCanShowQuitApp();

    bool isGamePlayShowing_ = false;  // the player is in a level, for reports
};

}  // namespace Logic::Escape
