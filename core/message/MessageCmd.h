#pragma once

namespace Message {

// Everything that can be posted on the message bus. Values count up from 0.
enum class MessageCmd {
    // clang-format off
    OnUpdate, OnCrossDay, OnTimeChange, PanelViewOnUseDone, PanelViewOnGameStart, PanelViewOnPreToUse,
    PanelViewOnRararaUpdate, PanelViewOnGenerate, PanelViewOnSwitch, PanelViewOnReload,
    PanelViewOnSwitchItem, PanelViewOnBombTip, PanelViewOnLaserTip, PanelViewOnBombDone,
    PanelViewOnLaserDone, PanelViewOnBombEnergyAdd, PanelViewOnBombEnergyAddMany, PanelViewOnLaserEnergyAdd,
    PanelViewOnLaserEnergyAddMany, PanelViewOnBombEnergyUpdate, PanelViewOnLaserEnergyUpdate,
    PanelViewOnAddScore, PanelViewOnScoreUpdate, PanelViewOnScoreMoveUpdate, PanelViewOnGoalCountUpdate,
    PanelViewOnGoalCountAdd, PanelViewOnScoreStarPosUpdate, PanelViewOnGameWinMoveStepUpdate,
    PanelViewOnGameForceEnd, PanelViewOnGameFail, PanelViewOnGameWin, PanelViewOnHideArrow,
    PanelViewOnAddQueue, PanelViewOnUpdatePot, PanelViewOnForceRefresh, BulletViewOnBulletsNumChange,
    OnMoveChanged, OnMoveChangedAdd, OnLaserEnergyMax, GamePlayOnAddCoin, GamePlayOnAddActivityTarget,
    GamePlayCloseSetting, GamePlayShow, GamePlayHide, GamePlayTopBg, CloseLoadCloud,
    EnterLoadCloudMoveSagaMap, OnEnterByLevelEditor, RefreshUser, RefreshPlayCount, RefreshTurnTime,
    NoneStateEnter, NoViewStateEnter, CanShootEnter, MoveGridStart, MoveGridDone, SaveTouchPos, CalcAngle,
    ShowTargetAngleInfo, ShowAllTarget, EnterMarket, OnUpdateHexPos, OnUpdateGroupId, OnUpdateFollowNum,
    OnChangeLanguage, CanRobot, ShootAfterSwitch, RefreshCoinNum, GameLevelSetOperate, GameLevelOpenBg,
    GameLevelCloseBg, GameLevelRefreshQuest, GameLevelShowQuest, GameLevelHideQuest,
    GameLevelAcceptDailyTask, GameLevelFinishDailyTask, GameLevelAddDailyTask, GameLevelFlyDailyTask,
    GameLevelOpenTaskLevel, GameLevelFlyCoinsForSpecial, GameLevelChestFly, RefreshCoinNumByPlimsel,
    GameLevelOpenLevelChest, PlayBtnReaction, GameLevelRefreshQuestError, GameLevelMoveFloor,
    GameLevelSetDragSpeed, FeedChange, FeedCountChange, ActivityStart, ActivityEnd, ActivityWaitEnd,
    PetActivityShow, MinerActivityShow, ActivityStartInPage, AdFail, NetworkError, MinerReceiveOre,
    MinerRefreshPickaxeNum, MinerRefreshKeyNum, MinerTreasureStoreShow, ShopItemReachLimit, BuySuccess,
    ReceiveBuyResult, ShowLevelChestAppearAni, ShowLevelChestAppearAniOnItem, ShowLevelChestIcon,
    ShowOpenChestIcon, ShowChestBackToMain, CloseAllChest, ShowLuckyRouletteAppearAni,
    ShowLuckyRouletteAppearAniOnItem, ShowOpenRouletteIcon, RefreshBoosterItemState, RefreshBoosterNum,
    RefreshSelectState, SetCanSelect, HideSelectBg, ShowWatchAd, RefreshDcRedPoint, ShowEnterLevelPage,
    OnClickLeftBtn, OnClickRightBtn, OnClickPlayBtn, SendDCBtnShow, DCUnlock, OpenReward, ShowAddMoveReward,
    RefreshAddMoveNum, SetAddMoveNum, PlayProgressAnim, ShowUnicornIconOnActivityStart, SetInfoCanClick,
    UnicornMainOperate, InitUnicornRace, ResetUnicornProgress, UnicornBundleDownload,
    OpenDreamMinerCollectChest, PlayDreamMinerProgressAnim, SetCurrentFuelOnClose,
    ShowDreamMinerIconOnActivityStart, SetFlyStarNum, DreamMinerFinish, ShowDreamMinerIcon,
    DreamMinerBundleDownload, PlayJigsawPuzzleProgressAnim, ShowJigsawPuzzleIconOnActivityStart,
    OpenJigsawPuzzleChest, PlayJigsawProgressAnim, InitJigsawIcon, JigsawProcessForAlbum,
    JigsawBundleDownload, DailyPuzzleWordsFly, DailyPuzzleWordUnlock, SetDailyPuzzleInPrepare,
    SetDailyPuzzleUITranslucent, DailyPuzzleResetEachDelay, RefreshWordOnWin, OnAccountNumberChange,
    OnAuthLoginFail, OnMergeSuccess, OnAuthLoginSuccess, OnBindTessary, OnAuthSignOut, OnAuthDeleteAccount,
    OnAuthDeleteAccountFail, OnPostStoreResult, OnGetStoreFail, OnGetStoreSuccess, OnReloadData,
    ClearMagicGiftLocalData, PlayMagicGiftProgressAnim, ShowMagicGiftIconOnActivityStart,
    MagicGiftBundleDownload, InitMagicGiftIcon, SwitchNotifyIsFalse, ShowFortuneFlowerIcon,
    CollectCoinOnClicked, ShowFortuneFlowerReward, OnAdFinish, RemoveNewUserPfx, ProductItemInPage,
    FortuneFlowerCoinMax, PlayFlowerProgressAnim, FortuneFlowerFinish, CollectDreamAlbumOnClick,
    FlowerBundleDownload, OnUnreadMessage, OnSelectItem, OnExchangeGold, OnTakeFreePhotoSuccess,
    OnTakeFreePhotoFail, OnFinishOpenReward, PlayDreamAlbumUnlockAnim, OnRefreshAlbumItem,
    RefreshExchangeProgress, RefreshAlbumRedPoint, SetCurrentIndex, SetAlbumCanDrag, SetPhotoBtnEnable,
    OnRefreshAlbumAndPhotoProgress, AutoPointPhoto, AddForbidNavigationReason, RemoveForbidNavigationReason,
    EnterNavigationDrag, ExitNavigationDrag, RefreshWeeklyBoard, OnClaimWeeklyReward, ChangeName,
    PlayRankUnlockAnim, RefreshRankRedPoint, GetRemoveAdRights, ConfirmChooseStoreUIShow, ForceChooseStore,
    FriendsTreasureRewardFlyFinish, ShowFriendsTreasureIconOnActivityStart, ShowLuckyRouletteReward,
    // clang-format on
    TrueSpinRoulette,
    Count
};

}  // namespace Message
