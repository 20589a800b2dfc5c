#pragma once

#include <array>

#include "core/utils/ComponentSingleton.h"
#include "play/flow/ForbidOperateReason.h"

namespace Logic {

// What the player does in a level. Every touch comes here first; what is allowed
// becomes a switch of the play state machine, everything else is refused and
// forgotten. It also starts, repeats and leaves levels.
//
// The player may act in the play state None, when nothing that is being shown
// forbids it and the next bullet lies ready. Without a window nothing is shown, so
// only the state counts.
class LogicManager : public Utils::ComponentSingleton<LogicManager> {
public:
    using ForbidOperateReason = Play::ForbidOperateReason;

    bool IsForbidProps = false;   // bomb, laser and bubble may not be chosen
    bool IsForbidBullet = false;  // special bullets may not be used

    // --- the input lock. What is shown adds its reason and has it removed after its time.
    void AddForbidOperate(ForbidOperateReason reason);
    void RemoveForbidOperate(ForbidOperateReason reason);
    // After the delay. An earlier wish for a longer one stands, unless forced; with add it grows by the delay.
    void RemoveForbidOperate(ForbidOperateReason reason, float delay, bool add = false, bool force = false);
    bool CanOperate() const;  // no reason is left
    // With isPre the lock does not count.
    bool IsCanOperate(bool isPre = false) const;
    bool CanShoot() const;  // the next bullet lies ready
    void SetCanShoot(bool value) { canShoot_ = value; }

protected:
    void OnUpdate() override;

private:
    struct Forbid {
        bool holds = false;
        float left = -1;  // seconds until it ends; below 0 when nobody has asked yet
    };
    Forbid& ForbidOf(ForbidOperateReason reason);

    std::array<Forbid, 9> forbids_;
    bool canShoot_ = false;
};

}  // namespace Logic
