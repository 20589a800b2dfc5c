#pragma once

#include <array>

#include "play/model/PlayTypes.h"

namespace UI {
class GamePlayUI;
namespace Core {
class PageEvents;
}
}  // namespace UI

namespace UI::GamePlay {

// The four special bullets at the foot of a level. Each shows how many there are,
// or that there is no end of them while a tutorial teaches it, that more can be
// had, or that it is locked. A tap puts one into the launcher.
class BulletBar {
public:
    using BulletType = Data::Play::BulletRararaType;

    explicit BulletBar(GamePlayUI& ui) : ui_(ui) {}
    void Listen(Core::PageEvents& events);

    void Start(int level);  // a game starts
    void SetIsShowing(bool isShowing) { isShowing_ = isShowing; }
    static bool IsUnlocked();  // the bar belongs to the game that runs

private:
    static constexpr int BulletCount = 4;
    struct Bullet;
    static const Bullet Bullets[BulletCount];

    void StandAboveBanner();
    void OnClick(const Bullet& bullet);
    void ShowTip(const Bullet& bullet, const std::string& text);
    void ShowCount(BulletType type, int count, bool isTaught = false);
    void ShowStock(BulletType type);
    void OnCountChange(BulletType type, int before, int now, bool isAnimated);
    void CountUp(const Bullet& bullet, int from, int to);

    GamePlayUI& ui_;
    std::array<int, BulletCount> shown_{};
    int level_ = 1;
    double nextTap_ = 0;  // the moment from which the buttons take one
    bool isShowing_ = false;
};

}  // namespace UI::GamePlay
