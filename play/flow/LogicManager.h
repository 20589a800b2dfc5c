#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "core/utils/ComponentSingleton.h"
#include "play/flow/AimAssist.h"
#include "play/flow/ForbidOperateReason.h"
#include "play/flow/StateData.h"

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
    using BulletRararaType = Data::Play::BulletRararaType;
    using ForbidOperateReason = Play::ForbidOperateReason;
    using GameFrom = Data::Play::Game::GameFrom;
    using GameType = Data::Play::Game::GameType;
    using PanelDataType = Data::Play::Panel::PanelDataType;
    using PlayLevelConfig = Data::Play::Config::PlayLevelConfig;

    bool IsForbidProps = false;   // bomb, laser and bubble may not be chosen
    bool IsForbidBullet = false;  // special bullets may not be used

    // --- the input lock. What is shown adds its reason and has it removed after its time.
    void AddForbidOperate(ForbidOperateReason reason);
    void RemoveForbidOperate(ForbidOperateReason reason);
    // After the delay. An earlier wish for a longer one stands, unless forced; with add it grows by the delay.
    void RemoveForbidOperate(ForbidOperateReason reason, float delay, bool add = false, bool force = false);
    bool CanOperate() const;  // no reason is left
    bool IsCanOperate(bool isPre = false) const;  // with isPre the lock does not count
    bool CanShoot() const;    // the next bullet lies ready
    void SetCanShoot(bool value) { canShoot_ = value; }

    // --- aim and shot: the touch and the launcher, in the world
    bool ShootOnScreen(Engine::Vec3 touchPos, Engine::Vec3 startPos);  // the finger moved
    bool OnShoot(Engine::Vec3 touchPos, Engine::Vec3 startPos);        // ... and let go
    void CheckShootHelp(Engine::Vec3 startPos, Engine::Vec3 touchPos, Utils::Hex target) {
        aimAssist_.Check(startPos, touchPos, target);
    }
    void ResetShootHelp() { aimAssist_.Reset(); }
    static bool CheckBadForElement(const Data::Play::Element::ElementData& element);  // painters like to paint over it

    // --- the launcher
    bool OnSwitchRarara();
    bool OnClickItem(PanelDataType type);      // bomb, laser, or bubbles again
    bool ChargePanelItem(PanelDataType type);  // for coins
    enum class AddResult { None = 0, Added = 1, Full = 4 };
    AddResult OnAddItemRarara(BulletRararaType type);  // one from the stock

    // --- levels
    void StartGameOnFirst();  // one of random colours
    bool PlayByConfig(GameType type, GameFrom from, int id);  // false when there is no such level
    void PlayByConfig(PlayLevelConfig config, GameFrom from, GameType type);
    bool PlayByConfigList(GameType type, GameFrom from, std::vector<int> ids);  // a run of the daily challenge
    bool RecordByConfig(int id, int random);  // a recorded game, with its seed
    bool ReplayGame(GameFrom from, bool force);
    bool GoHome();

    // --- out of moves: buy more, or don't. False when nothing is offered.
    bool OnClickAddMoveByCoin();
    bool OnClickAddMoveThree();  // for watching an ad
    bool ForgiveAddMove();

    // --- ads that the player watches for a reward
    struct RewardAd {
        std::string Tag;  // the place in the game
        std::function<void()> OnSuccess, OnClose = {}, OnShow = {};
        std::function<void(bool hasNetwork)> OnNotReady = {};
        bool IsOnlyShow = false;  // does not ask first whether one is ready
        bool CanFakeAd = true;    // a page of our own may take its place
    };
    static void ShowRewardAd(RewardAd ad);

protected:
    void OnUpdate() override;

private:
    struct Forbid {
        bool holds = false;
        float left = -1;  // seconds until it ends; below 0 when nobody has asked yet
    };
    Forbid& ForbidOf(ForbidOperateReason reason);
    static PlayLevelConfig FindLevel(int id);
    static void StartLevel(StateBase::DataRef data);
    void CheckVibrate(Engine::Vec3 direction);

    std::array<Forbid, 9> forbids_;
    bool canShoot_ = false;
    Play::AimAssist aimAssist_;
    double vibrateTime_ = -1;  // when the aim last made the device vibrate,
    float vibrateAngle_ = -1;  // and at which angle
};

}  // namespace Logic
