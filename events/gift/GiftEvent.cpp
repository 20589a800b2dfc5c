/*
 * Describes the magic gift event as one constant record of settings and small functions, through
 * which shared event code can handle it without knowing its classes. The functions pass on to the
 * data manager for state and to the handler for the rule on wins. Won flags wait in MagicFlagNum
 * until they are shown on the map's icon.
 */
#include "core/config/EventTables.h"
#include "core/resource/ResManager.h"
#include "events/activity/LiveEvent.h"
#include "events/gift/MagicGiftDataMgr.h"
#include "events/gift/MagicGiftHandler.h"

namespace Data::Activity {

using MagicGift::MagicGiftDataMgr;

// Without extern a constant at namespace scope would be visible in this source file only. The
// designated fields must keep the order in which LiveEvent declares them. Pieces hands out a
// reference, so its caller can change the counter itself.
extern const LiveEvent MagicGiftEvent{
    .Type = ActivityType::MagicGift,
    .HasManager = IsMade<MagicGiftDataMgr>,
    .UnlockLevel = UnlockLevelOf<Config::ConfMagicGiftCommon>,
    .Bundles = BundlesOf<Config::ConfMagicGiftBundle>,
    .BundleHasCome = Message::MessageCmd::MagicGiftBundleDownload,

    .IsAnswered = [] { return MagicGiftDataMgr::Instance()->CanShowMagicGiftIcon(); },
    .Answer = [] { MagicGiftDataMgr::Instance()->AnswerEnterDlg(); },
    .IsJoined = [] { return MagicGiftDataMgr::Instance()->IsOpening(); },
    .Join = [] { return MagicGiftDataMgr::Instance()->Join(); },

    .Icon = UI::GameLevel::IconType::MagicGift,
    .ShowIcon = Message::MessageCmd::ShowMagicGiftIconOnActivityStart,
    .HideIcon = Message::MessageCmd::InitMagicGiftIcon,
    .IconPlace = "GameLevelMagicGiftPos",
    .Pieces = []() -> int& { return MagicGiftDataMgr::Instance()->MagicFlagNum; },
    .PiecesArrived = Message::MessageCmd::PlayMagicGiftProgressAnim,
    .PieceSprite = [] { return Resource::ResManager::LoadCommonUISprite("RainbowElf"); },
    .PieceJoy = 0.5f,

    .LevelWon =
        [] {
            // The flag follows the win: one that the handler turns down, say because the hat is
            // already full, adds nothing to fly to the icon.
            if (Handler::MagicGiftHandler::TryAddCollectActivityWinCount()) ++MagicGiftDataMgr::Instance()->MagicFlagNum;
        },

    .Rank = Guide::GuideRank::GuideMagicGiftCheck,
    .StartPage = UI::Core::UIType::MagicGiftMain,
    .StartArgs = [](UI::Action join, UI::Action close) -> UI::PageArgs {
        return {true, join, close};
    },
    .StartReport = LiveEvent::Reports::DlgNameEnum::DlgNameMagicDlg,
    .RulesPage = UI::Core::UIType::MagicGiftInfo,

    .ComesFirst = true,
    .Board = "Prefab/UI/LevelEnter/MagicGift",
    .GetWords = []() -> LiveEvent::Words {
        return {"579", "975", nullptr};
    },
    .InvitedReport = LiveEvent::Reports::DlgNameEnum::DlgNameMagicDlg,
};

}  // namespace Data::Activity
