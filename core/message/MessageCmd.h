#pragma once

#include "engine/base/Enum.h"

namespace Message {

// Everything that can be posted on the message bus, with what it carries. Values count up from 0.
// A spare one keeps its number for a screen or a service that the game does without today.
enum class MessageCmd {
    // clang-format off
    OnUpdate,
    OnCrossDay,  // int days
    OnTimeChange, PanelViewOnUseDone, PanelViewOnGameStart,
    PanelViewOnPreToUse,  // bool isShortOfColors, int before, ElementList bullets
    PanelViewOnRararaUpdate,
    PanelViewOnGenerate,  // int count, ElementList waiting
    PanelViewOnSwitch, PanelViewOnReload,
    PanelViewOnSwitchItem,  // PanelDataType now
    PanelViewOnBombTip, PanelViewOnLaserTip, PanelViewOnBombDone, PanelViewOnLaserDone, PanelViewOnBombEnergyAdd,
    PanelViewOnBombEnergyAddMany,  // int energy
    PanelViewOnLaserEnergyAdd,  // spare
    PanelViewOnLaserEnergyAddMany,  // int energy
    PanelViewOnBombEnergyUpdate, PanelViewOnLaserEnergyUpdate,
    PanelViewOnAddScore,  // AddScoreReason
    PanelViewOnScoreUpdate, PanelViewOnScoreMoveUpdate,
    PanelViewOnGoalCountUpdate,  // int goals
    PanelViewOnGoalCountAdd,
    PanelViewOnScoreStarPosUpdate,  // spare
    PanelViewOnGameWinMoveStepUpdate, PanelViewOnGameForceEnd, PanelViewOnGameFail, PanelViewOnGameWin,
    PanelViewOnHideArrow,
    PanelViewOnAddQueue,  // BulletType, ElementList bullets
    PanelViewOnUpdatePot,  // int saved
    PanelViewOnForceRefresh,  // spare
    BulletViewOnBulletsNumChange,  // BulletType, int before, int now, bool isAnimated
    OnMoveChanged,  // int offset from the player's moves
    OnMoveChangedAdd,  // int moves
    OnLaserEnergyMax,
    GamePlayOnAddCoin,  // int coins
    GamePlayOnAddActivityTarget,  // int pieces
    GamePlayCloseSetting, GamePlayShow, GamePlayHide, GamePlayTopBg, CloseLoadCloud, EnterLoadCloudMoveSagaMap,
    OnEnterByLevelEditor, RefreshUser, RefreshPlayCount,
    RefreshTurnTime,  // spare
    NoneStateEnter,
    NoViewStateEnter,  // std::string command
    CanShootEnter, MoveGridStart, MoveGridDone,  // spare
    SaveTouchPos,  // Vec3 point
    CalcAngle,
    ShowTargetAngleInfo,  // Hex cell, Vec3 position
    ShowAllTarget, EnterMarket,  // spare
    OnUpdateHexPos, OnUpdateGroupId, OnUpdateFollowNum,
    OnChangeLanguage, CanRobot, ShootAfterSwitch,  // spare
    RefreshCoinNum,
    GameLevelSetOperate,  // bool canOperate
    GameLevelOpenBg, GameLevelCloseBg, GameLevelRefreshQuest, GameLevelShowQuest, GameLevelHideQuest,
    GameLevelAcceptDailyTask,  // DailyTaskData, std::function<void()> done
    GameLevelFinishDailyTask,  // DailyTaskData, RewardRef one, RewardRef many, std::function<void()> done
    GameLevelAddDailyTask,  // DailyTaskAdd, bool isRewardUnlock
    GameLevelFlyDailyTask, GameLevelOpenTaskLevel,  // spare
    GameLevelFlyCoinsForSpecial,  // FlyRewardData
    GameLevelChestFly,  // spare
    RefreshCoinNumByPlimsel,  // int shown, int more, float seconds, float delay
    GameLevelOpenLevelChest,  // RewardRef, std::function<void()> done
    PlayBtnReaction, GameLevelRefreshQuestError,
    GameLevelMoveFloor,  // int row
    GameLevelSetDragSpeed,  // float speed
    FeedChange, FeedCountChange,  // spare
    ActivityStart,  // ActivityType
    ActivityEnd,  // ActivityType
    ActivityWaitEnd,  // ActivityType
    PetActivityShow, MinerActivityShow,  // spare
    ActivityStartInPage,  // spare
    AdFail, NetworkError,
    MinerReceiveOre, MinerRefreshPickaxeNum, MinerRefreshKeyNum, MinerTreasureStoreShow,  // spare
    ShopItemReachLimit,  // std::string productId
    BuySuccess,  // std::string productId, FlyRewardData
    ReceiveBuyResult,
    ShowLevelChestAppearAni,  // std::function<void()> done, int level, LevelChestType
    ShowLevelChestAppearAniOnItem,  // int level, LevelChestType
    ShowLevelChestIcon,  // bool canShow
    ShowOpenChestIcon,  // bool canShow
    ShowChestBackToMain,  // spare
    CloseAllChest,
    ShowLuckyRouletteAppearAni, ShowLuckyRouletteAppearAniOnItem, ShowOpenRouletteIcon,  // spare
    RefreshBoosterItemState,
    RefreshBoosterNum,  // GameStartEffect booster, int before, int after
    RefreshSelectState, SetCanSelect, HideSelectBg, ShowWatchAd,  // spare
    RefreshDcRedPoint,
    ShowEnterLevelPage,  // Action play, Action quit
    OnClickLeftBtn, OnClickRightBtn, OnClickPlayBtn, SendDCBtnShow,  // spare
    DCUnlock,
    OpenReward,  // spare
    ShowAddMoveReward,  // Action done, int moves
    RefreshAddMoveNum,  // int moves, float flyTime
    SetAddMoveNum,  // int moves
    PlayProgressAnim,  // int cups
    ShowUnicornIconOnActivityStart,
    SetInfoCanClick,  // bool canClick
    UnicornMainOperate,  // bool canOperate
    InitUnicornRace,  // bool isShown
    ResetUnicornProgress, UnicornBundleDownload,
    OpenDreamMinerCollectChest,  // RewardRef, ChestKelvorType, std::function<void()> done
    PlayDreamMinerProgressAnim,  // int fuel
    SetCurrentFuelOnClose,  // int fuel
    ShowDreamMinerIconOnActivityStart,
    SetFlyStarNum,  // spare
    DreamMinerFinish,
    ShowDreamMinerIcon,  // bool isShown
    DreamMinerBundleDownload,
    PlayJigsawPuzzleProgressAnim,  // spare
    ShowJigsawPuzzleIconOnActivityStart,
    OpenJigsawPuzzleChest,  // RewardRef, std::function<void()> done
    PlayJigsawProgressAnim,  // int pieces
    InitJigsawIcon,  // bool isShown
    JigsawProcessForAlbum,  // int pieces, std::shared_ptr<OneCommonReward>
    JigsawBundleDownload,
    DailyPuzzleWordsFly,  // Vec3 start, int letter
    DailyPuzzleWordUnlock, SetDailyPuzzleInPrepare,
    SetDailyPuzzleUITranslucent,  // bool isTranslucent
    DailyPuzzleResetEachDelay, RefreshWordOnWin, OnAccountNumberChange,
    OnAuthLoginFail,  // ELoginType
    OnMergeSuccess,  // spare
    OnAuthLoginSuccess,  // ELoginType, bool isLogin
    OnBindTessary,  // ELoginType
    OnAuthSignOut,  // ELoginType
    OnAuthDeleteAccount,  // std::string authorization
    OnAuthDeleteAccountFail,  // std::string authorization
    OnPostStoreResult,  // EHttpState
    OnGetStoreFail,  // EHttpState
    OnGetStoreSuccess,  // spare
    OnReloadData,
    ClearMagicGiftLocalData,  // spare
    PlayMagicGiftProgressAnim,  // int hats
    ShowMagicGiftIconOnActivityStart, MagicGiftBundleDownload,
    InitMagicGiftIcon,  // bool isShown
    SwitchNotifyIsFalse, ShowFortuneFlowerIcon,
    CollectCoinOnClicked,  // spare
    ShowFortuneFlowerReward,  // int coins, Vec3 start, std::function<void()> then
    OnAdFinish, RemoveNewUserPfx,  // spare
    ProductItemInPage, FortuneFlowerCoinMax,
    PlayFlowerProgressAnim,  // int water
    FortuneFlowerFinish,
    CollectDreamAlbumOnClick,  // std::vector<DrawCardResult>
    FlowerBundleDownload,
    OnUnreadMessage,  // int count
    OnSelectItem,  // spare
    OnExchangeGold,  // DrawCardResult
    OnTakeFreePhotoSuccess,  // DrawCardResult
    OnTakeFreePhotoFail,  // spare
    OnFinishOpenReward,  // int groupId, OneCommonReward
    PlayDreamAlbumUnlockAnim,
    OnRefreshAlbumItem,  // int groupId
    RefreshExchangeProgress, RefreshAlbumRedPoint,
    SetCurrentIndex,  // int row
    SetAlbumCanDrag,  // bool canDrag
    SetPhotoBtnEnable,  // bool isEnabled
    OnRefreshAlbumAndPhotoProgress,
    AutoPointPhoto,  // int groupIndex
    AddForbidNavigationReason,  // BottomNavigationForbidReason
    RemoveForbidNavigationReason,  // BottomNavigationForbidReason
    EnterNavigationDrag, ExitNavigationDrag, RefreshWeeklyBoard,
    OnClaimWeeklyReward,  // std::shared_ptr<ManyCommonReward>, int rank
    ChangeName,  // std::string name
    PlayRankUnlockAnim, RefreshRankRedPoint,
    GetRemoveAdRights,  // bool isBought
    ConfirmChooseStoreUIShow,  // bool canClick
    ForceChooseStore,  // bool isCloud
    FriendsTreasureRewardFlyFinish,  // bool hasCards
    ShowFriendsTreasureIconOnActivityStart,
    ShowLuckyRouletteReward,  // RewardRef, ChestKelvorType
    TrueSpinRoulette,  // int prize
    // clang-format on
    Count
};

}  // namespace Message

template <>
inline constexpr int Engine::EnumLimit<Message::MessageCmd> = static_cast<int>(Message::MessageCmd::Count);
