#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "analytics/AnalyzeMgr.h"
#include "core/utils/ComponentSingleton.h"
#include "play/flow/AimAssist.h"
#include "play/flow/ForbidOperateReason.h"
#include "play/flow/StateData.h"
#include "play/view/ItemViewCache.h"
#include "progress/bullet/BulletDataManager.h"
#include "progress/reward/CommonReward.h"
#include "ui/framework/UIManager.h"

namespace Logic {

// What the player does in a level. Every touch comes here first; what is allowed
// becomes a switch of the play state machine, everything else is refused and
// forgotten. It also starts, repeats and leaves levels.
//
// The player may act in the play state None, when nothing that is being shown
// forbids it and the next bullet lies ready. Without a window nothing is shown, so
// only the state counts.
//
// LogicManager.cpp has the lock, the aim and the launcher, SpecialBullets.cpp the bullets
// from the stock, Levels.cpp starts and leaves, AddMoves.cpp the offers when the moves are
// used up, EventAds.cpp the ads of the timed events, LevelEditor.cpp the editor, Background.cpp what runs meanwhile.
class LogicManager : public Utils::ComponentSingleton<LogicManager> {
public:
    using BulletRararaType = Data::Play::BulletRararaType;
    using ForbidOperateReason = Play::ForbidOperateReason;
    using GameFrom = Data::Play::Game::GameFrom;
    using GameType = Data::Play::Game::GameType;
    using UseBulletResultType = Data::Bullet::UseBulletResultType;
    using PanelDataType = Data::Play::Panel::PanelDataType;
    using PlayLevelConfig = Data::Play::Config::PlayLevelConfig;

    bool IsForbidProps = false;   // bomb, laser and bubble may not be chosen
    bool IsForbidBullet = false;  // special bullets may not be used

    // --- the input lock. What is shown adds its reason and has it removed after its time.
    void AddForbidOperate(ForbidOperateReason reason);
    void RemoveForbidOperate(ForbidOperateReason reason);
    // After the delay. An earlier wish for a longer one stands, unless forced; with add it grows by the delay.
    void RemoveForbidOperate(ForbidOperateReason reason, float delay, bool add = false, bool force = false);
    void ForbidOperateFor(ForbidOperateReason reason, float seconds) {
        AddForbidOperate(reason);
        RemoveForbidOperate(reason, seconds);
    }
    bool CanOperate() const;                      // no reason is left
    bool IsCanOperate(bool isPre = false) const;  // with isPre the lock does not count
    bool CanShoot() const;                        // the next bullet lies ready
    void SetCanShoot(bool value) { canShoot_ = value; }

    // --- aim and shot: the touch and the launcher, in the world
    bool ShootOnScreen(Engine::Vec3 touchPos, Engine::Vec3 startPos);  // the finger moved
    bool OnShoot(Engine::Vec3 touchPos, Engine::Vec3 startPos);        // ... and let go
    void OnShootFail() { HideLine(); }                                 // ... without a shot
    void HideLine();
    // A tutorial aims; the line is the player's as soon as he does so himself.
    void ShootOnScreenForGuide(Engine::Vec3 touchPos, Engine::Vec3 startPos);
    void HideLineForGuide();
    void ShowHelpLine(Engine::Vec3 touchPos, Engine::Vec3 startPos);  // ... and shows where to aim, with a line of its own
    void HideHelpLine();
    void CheckShootHelp(Engine::Vec3 startPos, Engine::Vec3 touchPos, Utils::Hex target) {
        aimAssist_.Check(startPos, touchPos, target);
    }
    void ResetShootHelp() { aimAssist_.Reset(); }
    static bool CheckBadForElement(const Data::Play::Element::ElementData& element);  // painters like to paint over it

    // --- the launcher
    bool OnSwitchRarara();
    bool OnClickItem(PanelDataType type);                          // bomb, laser, or bubbles again
    bool ChargePanelItem(PanelDataType type);                      // for coins
    UseBulletResultType OnAddItemRarara(BulletRararaType type);    // a special bullet from the stock
    UseBulletResultType OnClickBullet(BulletRararaType type);      // the same, when it is open and there is one
    bool CheckCoinEnoughToBuyBullet(BulletRararaType type) const;  // for pages that offer one without a dialog
    // The price is taken unasked; the bullets fly from one point to the other.
    void OnClickAddBullet(BulletRararaType type, int price, Engine::Vec3 startPos, Engine::Vec3 endPos);

    // --- levels
    void StartGameOnFirst();                                  // one of random colours
    bool PlayByConfig(GameType type, GameFrom from, int id);  // false when there is no such level
    void PlayByConfig(PlayLevelConfig config, GameFrom from, GameType type, int random = 0);
    bool PlayByConfigList(GameType type, GameFrom from, std::vector<int> ids, int random = 0);  // a run of the daily challenge
    bool RecordByConfig(int id, int random);  // a recorded game. Only recorded games take the seed that they are given
    bool ReplayGame(GameFrom from, bool force);
    bool ReplayGameInGame(GameFrom from, bool force);  // gives up the running one
    bool GoHome();                                     // false when the player is asked first
    void SkipOverRarara(UI::PageArgs victory);         // the rest of the celebration, once a game

    // --- a level editor, which is a scene of its own. The game as it is shipped has none.
    static inline std::string LevelInEditor;               // the level that it handed over, as text
    static constexpr bool IsTestLevel() { return false; }  // the display shows the editor's buttons
    static void LoadFromLevelEditor(std::string config, bool openLevel);
    static void LoadLevelEditor();  // back to it
    void LevelEditorReplay();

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
        Platform::Analyze::BtnClick::SourceEnum Source = Platform::Analyze::BtnClick::SourceEnum::SourceDcDlg;  // who asks
    };
    static void ShowRewardAd(RewardAd ad);
    // For an ad the chosen past day of the daily challenge may be played. The callback hears of
    // every answer, a reward or none. False when it is known at once that there is no ad.
    static bool UnlockOldLevel(std::function<void()> onSuccess, std::function<void()> callback = {});
    // The chest of the flower; the callback gets what it held, or none.
    static void FortuneFlowerTryOpenChest(std::function<void(UI::CommonReward::RewardRef)> onSuccess,
                                          std::function<void(bool hasNetwork)> onNotReady);
    // A free card, for an album that asks for an ad; this one's only waits for the next day.
    static void DreamAlbumTakeFree(std::function<void()> onSuccess, std::function<void(bool hasNetwork)> onNotReady);
    static void LuckyRouletteWatchAd(std::function<void()> onSuccess);

    static void OnFinishRaceActivity(int raceId, int rank, bool canOpen);  // UnicornRaceHandler::FinishTurn
    static void UpdateTimeByApplicationPause();                            // the clock went on without the game

    // --- in the background. Trims what is kept for reuse, a part each frame: before an
    // ad more, and at the start of a level what it does not use.
    void RemoveGc(View::Play::UsedKinds used, bool isBeforeAd = false, std::function<void()> then = {});
    // Whether the network answers, and after how many milliseconds.
    void PingConnect(float timeOut, std::function<void(int, bool)> callback);

protected:
    void OnCreate() override;
    void OnUpdate() override;

private:
    struct Forbid {
        bool holds = false;
        float left = -1;  // seconds until it ends; below 0 when nobody has asked yet
    };
    Forbid& ForbidOf(ForbidOperateReason reason);
    void UpdateForbidOperate();
    void UpdateTimer();
    static PlayLevelConfig FindLevel(int id);
    static void StartLevel(StateBase::DataRef data);
    void AskToLeave(const std::string& question);
    void Leave();
    static Engine::Routine Trim(View::Play::UsedKinds used, bool isBeforeAd, std::function<void()> then);
    void CheckVibrate(Engine::Vec3 direction);

    std::array<Forbid, 9> forbids_;
    bool canShoot_ = false;
    bool isAiming_ = false;  // the line on the board is the player's
    Play::AimAssist aimAssist_;
    double lastTouch_ = 0;
    double vibrateTime_ = -1;  // when the aim last made the device vibrate,
    float vibrateAngle_ = -1;  // and at which angle
};

}  // namespace Logic
