#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "analytics/GameAnalytics.h"
#include "analytics/Reports.h"
#include "engine/files/Json.h"
#include "play/model/PlayTypes.h"

namespace Platform::Analyze {

// Where the game reports what happens: one operation for each event, callable from the
// first line of the start-up on and whatever managers exist. What an event says of the game
// is read when it is sent; what belongs to it that has no value now is left out. The words to
// choose from (BtnClick::SourceEnum::SourceGameScr) are made from content/reports.txt.
class AnalyzeMgr {
public:
    using AnalyticsPlatform = Varnholt::Orvik::Analytics::Runtime::AnalyticsPlatform;
    using Args = Varnholt::Orvik::Analytics::Runtime::GameAnalytics::Args;
    using GameType = Data::Play::Game::GameType;

    static void Create();
    static std::string GetUuid();  // of the device

    // --- what brought the player here. Everything is absent until the phone knows it.
    struct AfData {
        std::optional<std::string> AfStatus, CampaignId, MediaSource, Campaign, AfAdSet, AfAd;
    };
    static const AfData& GetAfData();
    // Called with the first answer, or at once when there was one.
    static void GetAfDataAsync(std::function<void(const AfData&)> callback);
    static void GetAfDataAsync(std::function<void(const Engine::Json&)> callback);

    // --- events of any name
    static void SendEvent(const std::string& eventName, const Args& args, AnalyticsPlatform platform);
    static void SendEventCheckZqt(const std::string& eventName, const Args& args);  // where the phone sends it by itself
    static void SetUserProperty(const std::string& key, const std::string& value);
    static void SetEventProperty(const std::string& key, const std::string& value);  // of all later events

    // --- screens, dialogs, buttons. The last argument may be any text: a version, a level's number.
    static void SendSrcShow(ScrShow::ScrNameEnum name, ScrShow::SourceEnum source);
    static void SendDlgShow(DlgShow::DlgNameEnum name, DlgShow::SourceEnum source, DlgShow::TimingEnum timing);
    static void SendDlgShow(DlgShow::DlgNameEnum name, DlgShow::SourceEnum source, std::string_view timing);
    static void SendBtnClick(BtnClick::BtnNameEnum name, BtnClick::SourceEnum source, BtnClick::TimingEnum timing);
    static void SendBtnClick(BtnClick::BtnNameEnum name, BtnClick::SourceEnum source, std::string_view timing);

    // --- games
    static void SendGameCreate(GameCreate::SourceEnum source);
    static void SendRoundEnd();
    static void SendGameOutMove();
    static void SendGameEnd(GameEnd::TypeEnum type, bool isWin, int coin, GameType gameType);
    static void SendPropUse(GamePropUse::TypeEnum type);

    // --- what the player gains, spends and pays
    static void SendNewItemChangeEvent(NewItemChange::TypeEnum type, NewItemChange::TimingEnum timing, int itemId, int count,
                                       int duration, NewItemChange::SourceEnum source, NewItemChange::EventTypeEnum eventType);
    static void SendCardState(int cardId, bool isNew);
    // The pay id is the same for all reports of one purchase.
    static void SendEventItemBtnClick(std::string_view productId, std::string_view payId, ItemBtnClick::OriginalSourceEnum from,
                                      ItemBtnClick::BtnNameEnum button = ItemBtnClick::BtnNameEnum::BtnNameShopBtn,
                                      ItemBtnClick::SourceEnum source = ItemBtnClick::SourceEnum::SourceShopDlg);
    // Of a product that the store has not described nothing is sent.
    static void SendEventOrderPay(std::string_view productId, std::string_view payId, OrderPay::OriginalSourceEnum from,
                                  OrderPay::PayResultEnum result, std::string_view orderId, OrderPay::BuySourceEnum source,
                                  bool isDescribed = true,
                                  OrderPay::OrderTypeEnum orderType = OrderPay::OrderTypeEnum::OrderTypePurchase);
    static void SendAdShowTimingEvent(AdShowTiming::PlacementEnum placement, AdShowTiming::PlacementTypeEnum type,
                                      AdShowTiming::PositionEnum position, std::string_view showId);
    static void SendAdShowTimingEvent(AdShowTiming::PlacementEnum placement, AdShowTiming::PlacementTypeEnum type,
                                      std::string_view position, std::string_view showId);

    // --- daily quests. The index is counted from 1.
    static void SendQuestGroupStart(int groupId);
    static void SendQuestGroupEnd(int groupId);
    static void SendQuestStart(int groupId, int index);
    static void SendQuestEnd(int groupId, int index);

    // --- live events
    static void SendEventReview();                   // of all that run
    static void SendRankReview(std::int64_t start);  // when this round of the contest began, in seconds
    static void SendUserNameReview(std::string_view userName);
    static void SendEndlessTreasureReview(int round, int progress);

    // --- the start, downloads, services
    // How long the start took so far, in milliseconds, when this step of it was done.
    static void SendPerfMonitor(int totalTime, std::string_view step);
    static void SendReview();  // of the last day of play, once a day
    static void SendHotSwapBegin(std::string_view bundle, bool isConnected);
    static void SendHotSwapEnd(std::string_view bundle, int bundleCode, int time, bool isSuccess);
    static void SendPushClick(std::string_view pushId, std::string_view textKey, std::string_view date);
    static void SendLoginState(LoginReview::LoginStateEnum state, LoginReview::PlatformEnum platform);
    static void SendAuthInfo();  // has the phone tell its ids, once for each save
    static void SendRateState(RateState::RateShowEnum value);
    static void SendQuestionnaireShow(int answer1, int answer2, int answer3);  // counted from 1
    static void SendMiniGameReview(MinigameReview::QuitStateEnum quitState);
    static void SendMiniGameState(MinigameState::DownloadStateEnum state);
    static void SendLevelLockEvent(bool isLock, int level);

    static void SendTimeCheck(int minutes);  // played today; counted, not sent
};

}  // namespace Platform::Analyze
