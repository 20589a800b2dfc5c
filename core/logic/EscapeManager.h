#pragma once

#include "core/utils/Singleton.h"

namespace Logic::Escape {

// The back key asks whether to leave the game, unless something is open that must
// be finished first.
class EscapeManager : public Utils::Singleton<EscapeManager> {
public:
    void Init();
    void Release();

private:
    void OnUpdate();
    static bool IsCanShowQuitApp();
};

}  // namespace Logic::Escape
