#pragma once

#include <cstdint>

#include "core/utils/Singleton.h"

// All vibration of the game: on or off as the player wants it, and never twice
// within a tenth of a second. Requests in between are dropped. Until the game is
// set up, and ticks, nothing vibrates.
namespace Logic {

enum class VibrateLevel { None, Level1, Level2, Level3 };

class VibrateManager : public Utils::Singleton<VibrateManager> {
public:
    // The phone's, set at the start. Takes milliseconds and a strength up to 255.
    static inline void (*Motor)(std::int64_t milliseconds, int amplitude) = nullptr;

    void Init();
    void Release();

    void SetVibrateState(bool on) { isOn_ = on; }
    void PlayVibrate(std::int64_t times, int amplitude);
    void PlayVibrate(VibrateLevel level);

private:
    void OnUpdate();

    bool isOn_ = true;
    bool canPlay_ = false;
    float gap_ = 0;
};

}  // namespace Logic
