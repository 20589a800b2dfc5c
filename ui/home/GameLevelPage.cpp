/*
 * Runs the map page from its opening to the tap that starts a level. Prepare locks the page and
 * fills it from the data managers; AddEvent then connects messages and buttons and starts the
 * entry, which passes a possible choice of saves, a delay, the queued view commands and the
 * tutorial check before Unlock lets the player act. AddEvent relies on wait_, from_ and opening_
 * as Prepare has set them. Callbacks of the entry carry the opening_ they began with and leave the
 * page alone once Prepare or Clear has raised it.
 */
#include "ui/home/GameLevelPage.h"

#include "analytics/AnalyzeMgr.h"
#include "core/config/LevelTables.h"
#include "core/delay/DelayViewManager.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "core/resource/ResManager.h"
#include "core/sound/SoundManager.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/CommonData.h"
#include "engine/base/Guard.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiRect.h"
#include "events/activity/GameBundleManager.h"
#include "events/race/UnicornRaceDataManager.h"
#include "guide/GuideManager.h"
#include "platform/account/AbstractAuthDataManager.h"
#include "platform/cloud/CloudStoreDataManager.h"
#include "platform/cloud/CloudStoreManager.h"
#include "platform/support/AIHelpMgr.h"
#include "platform/webview/VelkarnManager.h"
#include "progress/cmd/CmdManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/CommonHandler.h"
#include "progress/handler/LevelChestHandler.h"
#include "progress/handler/ShopHandler.h"
#include "progress/handler/TaskHandler.h"
#include "progress/level/LevelDataManager.h"
#include "progress/quest/DailyTaskDataManager.h"
#include "progress/reward/ShowReward.h"
#include "progress/settings/SettingsDataManager.h"
#include "ui/bindings/GameLevelUI.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/effects/PfxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/ButtonExtension.h"
#include "ui/home/AddMoveBadge.h"
#include "ui/home/CoinItem.h"
#include "ui/home/GameNavigation.h"
#include "ui/home/IconColumns.h"
#include "ui/home/LevelMap.h"
#include "ui/home/QuestBar.h"
#include "ui/home/icon/ServiceIcons.h"
#include "ui/level/Notch.h"

using Data::Level::LevelDataManager;
using Data::Level::LevelMode;
using Data::LevelChest::LevelChestDataManager;
using Data::LevelChest::LevelChestType;
using Engine::Button;
using Handler::LevelChestHandler;
using Handler::ShopHandler;
using Logic::CloudStore::CloudStoreManager;
using Logic::Cmd::CmdManager;
using Logic::Cmd::ViewCmdTiming;
using Logic::FlyPfx::FlyPage;
using Logic::FlyPfx::FlyPfxManager;
using Logic::FlyPfx::FlyPos;
using Logic::Guide::GuideId;
using Logic::Guide::GuideManager;
using Message::MessageCmd;
using Message::Messager;
using Platform::Auth::Data::AbstractAuthDataManager;
using Resource::ResManager;
using UI::CommonReward::FlyRewardData;
using UI::CommonReward::RewardRef;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxInfoFactory;
using namespace Platform::Analyze;

namespace UI::GameLevel {
namespace {

constexpr float BeforeNews = 0.1f;  // seconds, when no reward comes along

// The button to the next level in the mood of that level, and the ink around its letters.
struct PlayFace {
    const char *button, *ribbon;
    Engine::Color ink;
};
constexpr PlayFace EasyFace{"MapMainBtn0", "MainPanelHardBg", Engine::Color::Bytes(18, 86, 30)},
    HardFace{"MapMainBtn1", "MainPanelHardLevelBg1", Engine::Color::Bytes(84, 12, 102)},
    SuperHardFace{"MapMainBtn2", "MainPanelHardLevelBg2", Engine::Color::Bytes(110, 6, 36)};

// Modes other than Hard and SuperHard get the easy face. Its ribbon still matters: ShowPlayButton
// hides the ribbon for Easy alone, so an Expert level shows it beside the easy button.
const PlayFace& FaceOf(LevelMode mode) {
    return mode == LevelMode::SuperHard ? SuperHardFace : mode == LevelMode::Hard ? HardFace : EasyFace;
}

// A second tap may come before the page has covered the button.
bool IsOpen(UIType page) { return UIManager::Instance()->CheckPageIsOpening(page); }

// The words stay on one line.
std::string OneLine(std::string text) {
    constexpr const char* NoBreakSpace = "\u00A0";
    // In UTF-8 the no-break space takes two bytes. The search goes on at the second, which is not
    // a plain space, so nothing is replaced twice.
    for (std::size_t at = text.find(' '); at != std::string::npos; at = text.find(' ', at + 1)) text.replace(at, 1, NoBreakSpace);
    return text;
}

}  // namespace

// Defined here, where LevelMap, IconColumns, QuestBar and AddMoveBadge are complete types, which a
// unique_ptr needs in order to delete them.
GameLevelPage::GameLevelPage() = default;
GameLevelPage::~GameLevelPage() = default;

// --- The page's life

void GameLevelPage::Init() {
    // The parts made below take *ui_, so the bindings must be fetched first.
    ui_ = Get<GameLevelUI>();
    for (Engine::UiRect* group : {ui_->TopUITrans, ui_->LeftUITrans, ui_->RightUITrans}) Level::StandBelowNotch(*group);
    map_ = std::make_unique<LevelMap>(*ui_);
    map_->Init([this](int level) { OnClickLevelItem(level); });
    // Connected once for the life of the page, unlike the buttons in AddEvent, which are connected
    // anew at an opening.
    Extension::ButtonExtension::AddListener(ui_->PlayBtnBtn, [this] { OnClickPlayBtn(); });
    icons_ = std::make_unique<IconColumns>(*ui_, *this);
    quest_ = std::make_unique<QuestBar>(*ui_);
    moves_ = std::make_unique<AddMoveBadge>(*ui_);
    ui_->FacebookIconFacebookIcon->Init(*this);
    // RemoveEvent releases events_ but not lasting_, so these four stay connected between
    // openings.
    lasting_.Hear(MessageCmd::OnReloadData, [this] { quest_->ReloadProgress(); });
    // Just marks the wish. OnUpdate carries it out, so several requests in one frame cost one
    // refresh, and a resting map puts it off until it is shown again.
    lasting_.Hear(MessageCmd::GameLevelRefreshQuest, [this] { needsQuest_ = true; });
    lasting_.Hear(MessageCmd::EnterNavigationDrag, [this] { map_->SetCanDragInTabs(false); });
    lasting_.Hear(MessageCmd::ExitNavigationDrag, [this] { map_->SetCanDragInTabs(true); });
}

void GameLevelPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    IsShowAnim = false;
    ++opening_;
    canCheckGuide_ = isLeaving_ = needsQuest_ = false;
    isShow_ = true;
    // The arguments go by position: a reward, which may be empty, then where the player comes
    // from, then the seconds of the slide.
    auto reward = args.Get<RewardRef>(0);
    from_ = args.Get<GameLevelFrom>(1);
    float slideTime = args.Get<float>(2);
    // From here taps and drags wait until CheckGuide calls Unlock.
    Lock();

    const auto* task = Data::Task::TaskBankDataManager::Instance()->GetDailyTask();
    if (from_ == GameLevelFrom::EnterGame && task && task->State == Data::Task::TaskState::Finish) quest_->Redraw();
    Handler::TaskHandler::CheckCrossDay();
    Handler::TaskHandler::CheckTaskIsFinish();
    RefreshFacebook();
    quest_->Prepare();
    if (from_ == GameLevelFrom::EnterGame) GuideManager::Instance()->DealPushGuide();

    // Music starts when the player enters the game or returns from a level; a change of tab leaves
    // alone whatever is playing.
    bool isArrival = from_ == GameLevelFrom::EnterGame || from_ == GameLevelFrom::FromLevel;
    if (isArrival && Data::Settings::SettingsDataManager::Instance()->IsMusic())
        Sound::SoundManager::Instance()->PlayMusic(Sound::MusicIndex::MapBgm);

    ShowPlayButton();
    map_->Open(slideTime);
    ui_->StarNumText->SetText(std::to_string(LevelDataManager::Instance()->TotalStar()));
    quest_->SetWaitsForBar(from_ == GameLevelFrom::EnterGame);
    // A reward for the whole set of daily quests shows the end of the bar. Otherwise it is redrawn
    // now if no entry commands are queued; if there are some, the bar is left to the entry.
    if (reward && reward->Type == CommonReward::RewardType::DailyQuestTotal) quest_->ShowEnd();
    else if (!CmdManager::Instance()->HaveViewCmd(ViewCmdTiming::EnterGameLevel)) quest_->Redraw();
    // With a slide of 0.3 seconds the entry waits 0.3 when a reward comes along and 0.4 when none
    // does.
    wait_ = reward ? slideTime : slideTime + BeforeNews;

    CheckChest();
    Handler::CommonHandler::CheckActivityProgressCanFly();
    if (Data::UnicornRace::UnicornRaceDataManager::Instance()->CanAddProcess())
        Data::UnicornRace::UnicornRaceDataManager::Instance()->UpdateRobot();
    if (Logic::VelkarnManager::Instance()->NeedShowSaveChickWebView()) GuideManager::Instance()->CheckEnterWebView();
    GuideManager::Instance()->CheckEnterLevel();
    // The badge is told whether a reward or queued commands are still to come; CheckGuide lets it
    // catch up after them.
    moves_->Open(reward || CmdManager::Instance()->HaveViewCmd(ViewCmdTiming::EnterGameLevel));
    icons_->Refresh();
    ui_->CoinItemCoinItem->SetCoinNum(Data::Currency::CurrencyDataManager::Instance()->ViewCoinNum());
    if (from_ == GameLevelFrom::FromLevel) Logic::Bundle::GameBundleManager::Instance()->DownLoadAllManualBundles(false);
    quest_->UpdateTime(true);
}

void GameLevelPage::AddEvent() {
    // Sets canOperate_ directly, without Lock or Unlock, so whether the map can be dragged in the
    // page stays as it was.
    events_.Hear(MessageCmd::GameLevelSetOperate, [this](bool canOperate) {
        canOperate_ = canOperate;
        isLeaving_ = !canOperate;
        if (canOperate) map_->Rise();
    });
    events_.Hear(MessageCmd::GameLevelOpenBg, [this] { isShow_ = true; });
    events_.Hear(MessageCmd::GameLevelCloseBg, [this] { isShow_ = false; });
    events_.Hear(MessageCmd::ShowEnterLevelPage, [](Action play, Action quit) {
        bool isThere = IsOpen(UIType::MagicGiftLevelEnter);
        if (isThere && play) play();  // the player was faster, and whoever asks must not wait for an answer
        if (isThere) return;
        bool isOpen = UIManager::Instance()->OpenPage(UIType::MagicGiftLevelEnter,
                                                      {"playBtn", LevelDataManager::Instance()->GetPlayId(), play, quit});
        // A dialog that didn't open can't give the player's answer, so quit is called in its place
        // and the sender isn't left waiting.
        if (!isOpen && quit) quit();
    });
    ListenToNews();
    icons_->Listen(events_);
    quest_->Listen(events_);
    using Platform::Auth::Data::ELoginType;
    events_.Hear(MessageCmd::OnAuthLoginSuccess, [this](ELoginType, bool) { RefreshFacebook(); });
    for (auto news : {MessageCmd::OnBindTessary, MessageCmd::OnAuthSignOut})
        events_.Hear(news, [this](ELoginType) { RefreshFacebook(); });
    events_.Hear(MessageCmd::EnterLoadCloudMoveSagaMap, [this] { map_->Sink(); });
    events_.Hear(MessageCmd::GameLevelMoveFloor, [this](int row) { map_->MoveToRow(row); });
    events_.Hear(MessageCmd::GameLevelSetDragSpeed, [this](float speed) { map_->SetDragSpeed(speed); });

    events_.Place("GameLevelCenterPos", *ui_->LoopViewGo);
    events_.Place("GameLevelCoinPos", *ui_->CoinIconGo);
    events_.Place("GameLevelPlayPos", *ui_->PlayBtnGo);
    auto& flights = *FlyPfxManager::Instance();
    // RemoveEvent must take both targets out again, or flights would still be aimed at a closed
    // page.
    flights.AddTransform(FlyPos::Coin, FlyPage::GameLevel, *ui_->CoinIconGo);
    flights.AddTransform(FlyPos::Item, FlyPage::GameLevel, *ui_->PlayBtnGo);

    Click(ui_->SettingsBtn, &GameLevelPage::OnClickSettings);
    Click(ui_->CoinItemBtn, &GameLevelPage::OnClickShop);
    Click(ui_->RararaHintBtn, &GameLevelPage::OnClickHints);
    Click(ui_->MainBarBtn, &GameLevelPage::OnClickQuest);
    Click(ui_->QuestBtnBtn, &GameLevelPage::OnClickReFreshQuest);
    // The entry starts last, when the listeners and fly targets above are in place for whatever it
    // sets off.
    StartEntry();
}

void GameLevelPage::RemoveEvent() {
    events_.Release();
    auto& flights = *FlyPfxManager::Instance();
    flights.RemoveTransform(FlyPos::Coin, FlyPage::GameLevel);
    flights.RemoveTransform(FlyPos::Item, FlyPage::GameLevel);
}

void GameLevelPage::Clear() {
    GamePage::Clear();
    // Raised on closing as well, so that a delay or command still pending can't go on with the
    // entry of a closed page.
    ++opening_;
    map_->Close();
    // ShowNews and RefreshQuest end with the same call; here it covers a page that closes before
    // their callbacks have run.
    CmdManager::Instance()->RunViewCmd(ViewCmdTiming::None);
    FlyPfxManager::Instance()->RemoveAllFlyPfx();
}

void GameLevelPage::SetVisible(bool isVisible) {
    GamePage::SetVisible(isVisible);
    ui_->MapStarPfxGo->SetActive(isVisible);
}

void GameLevelPage::SetOrder(int order) {
    // An order of 10 puts Canvas at 9, the star particles at 10 and ContentCanvas at 11, so the
    // stars are drawn between the two.
    ui_->Canvas->SetOrder(order - 1);
    ui_->EffStarParticleSys->SetOrder(order);
    ui_->ContentCanvas->SetOrder(order + 1);
}

void GameLevelPage::OnUpdate() {
    GamePage::OnUpdate();
    // While the map rests, timers stand still and needsQuest_ keeps its mark for the first frame
    // after.
    if (!isShow_) return;
    // The mark is cleared before the refresh runs, so a request that arrives during it is kept for
    // the next frame.
    if (std::exchange(needsQuest_, false)) RefreshQuest();
    icons_->UpdateTimers();
    quest_->UpdateTime(false);
}

Data::Activity::ActivityType GameLevelPage::DownloadIconType() const { return icons_->DownloadIconType(); }

// New players are asked to sign in, until they have.
void GameLevelPage::RefreshFacebook() {
    constexpr int FirstDays = 7;
    const auto& accounts = *AbstractAuthDataManager::Instance();
    // Either account is enough to hide the icon. Without one it shows while PlayDays is at most 6
    // and goes at 7.
    bool isSignedIn = accounts.AlreadyLoginFacebook() || accounts.AlreadyLoginApple();
    ui_->FacebookIconGo->SetActive(!isSignedIn && Store::StoreRoot::Inst->Common.PlayDays < FirstDays);
}

void GameLevelPage::ShowPlayButton() {
    int level = LevelDataManager::Instance()->GetPlayId();
    ui_->PlayNumText->Lang("1", std::to_string(level));
    // Read back after Lang has put in the translated words, since the spaces to replace are in
    // those.
    ui_->PlayNumText->SetText(OneLine(ui_->PlayNumText->Text()));
    // A level without a config is treated as Easy, which also hides the ribbon.
    const auto* stage = LevelDataManager::Instance()->GetConfig(level);
    LevelMode mode = stage ? stage->DifficultLv : LevelMode::Easy;
    const PlayFace& face = FaceOf(mode);
    ResManager::LoadCommonBgSprite(ui_->PlayImg, face.button);
    ui_->PlayNumText->SetOutlineColor(face.ink);
    ui_->HardLevelBgGo->SetActive(mode != LevelMode::Easy);
    ResManager::LoadCommonBgSprite(ui_->HardLevelBgImg, face.ribbon);
    ui_->HardLevelTextText->Lang(mode == LevelMode::SuperHard ? "400" : "399");
}

// --- From the opening to the first tap. An earlier opening has no say in it.

void GameLevelPage::Lock() {
    canOperate_ = false;
    map_->SetCanDragInPage(false);
}

void GameLevelPage::Unlock() {
    canOperate_ = true;
    map_->SetCanDragInPage(true);
}

void GameLevelPage::StartEntry() {
    // When the choice of saves opens, this entry stops and the answer starts it again. When the
    // choice can't be opened, the entry goes on without it rather than leave the page locked.
    if (Data::CloudStore::CloudStoreDataManager::Instance()->NeedChoose() && OpenProgressData()) return;
    Delay::DelayViewManager::Instance()->Delay(wait_, [this, opening = opening_] {
        if (opening == opening_) ShowNews();
    });
}

// Two saves, one player: his answer comes before all else. With the other save everything begins anew.
bool GameLevelPage::OpenProgressData() {
    return CloudStoreManager::OpenProgressData([this, opening = opening_](bool newData) {
        // Must come before StartEntry, which asks NeedChoose again and would otherwise find the
        // choice still undecided.
        CloudStoreManager::Instance()->DealStoreData(newData);
        if (!newData && opening == opening_) StartEntry();
    });
}

void GameLevelPage::ShowNews() {
    CmdManager::Instance()->RunViewCmd(ViewCmdTiming::EnterGameLevel, [this, opening = opening_] {
        // Done before the opening is compared, so that the timing goes back to None even if the
        // page has closed or opened again meanwhile.
        CmdManager::Instance()->RunViewCmd(ViewCmdTiming::None);
        if (opening != opening_) return;
        // A failure in these checks must not keep CheckGuide from running, because the page is
        // unlocked there.
        Engine::Guarded("ShowNews", [] {
            GuideManager::Instance()->CheckRaceActivityFinish();
            GuideManager::Instance()->CheckJigsawCollectCheck();
        });
        CheckGuide(GuideId::Any);
    });
}

void GameLevelPage::CheckGuide(int id) {
    canCheckGuide_ = true;
    moves_->CatchUp();
    // An exception from a tutorial is logged and goes no further, so that Unlock still follows;
    // otherwise the player would face a map that takes no taps.
    try {
        RunGuide(id);
    } catch (const std::exception& error) {
        Log::D::Error(error.what());
    }
    Unlock();
}

void GameLevelPage::RunGuide(int id) {
    auto& guide = *GuideManager::Instance();
    // For a player from another tab, Any is narrowed to Roulette, while a particular id such as
    // DailyTask passes unchanged. The two other origins pass the id as it is.
    if (from_ == GameLevelFrom::OtherNavigation) guide.GuideForEnterGame(id == GuideId::Any ? GuideId::Roulette : id);
    if (from_ == GameLevelFrom::FromLevel) guide.GuideForBackMain(id);
    if (from_ == GameLevelFrom::EnterGame) guide.GuideForEnterGame(id);
}

// --- News

void GameLevelPage::ListenToNews() {
    events_.Hear(MessageCmd::GameLevelRefreshQuestError, [] { FlyPfxManager::Instance()->ShowNetworkErrorPfxInfo(); });
    events_.Hear(MessageCmd::ShowLevelChestAppearAni, this, &GameLevelPage::PlayLevelChestShowAni);
    events_.Hear(MessageCmd::GameLevelOpenLevelChest, this, &GameLevelPage::OpenLevelChest);
    events_.Hear(MessageCmd::GameLevelFlyCoinsForSpecial, this, &GameLevelPage::FlyCoinsForSpecial);
    events_.Hear(MessageCmd::PlayBtnReaction, [this] { SwallowReward(); });
    events_.Hear(MessageCmd::ShowAddMoveReward, [this](Action done, int moves) { moves_->ShowReward(std::move(done), moves); });
    events_.Hear(MessageCmd::RefreshAddMoveNum, [this](int moves, float flyTime) { moves_->Add(moves, flyTime); });
    events_.Hear(MessageCmd::RefreshCoinNumByPlimsel, [this](int coins, int more, float seconds, float delay) {
        // The message brings an increase, and the seconds before the delay; the coin item wants
        // the new total, and the delay first. With 100, 20, 0.1 and 0.5 the number starts after
        // 0.5 seconds and goes from 100 to 120 in ten beats of 0.1, so in 1 second.
        ui_->CoinItemCoinItem->RefreshCoinNumByTavrel(coins, coins + more, delay, seconds);
        Sound::SoundManager::Instance()->PlaySound(Sound::SoundIndex::FrogThrow);
    });
    auto showUnread = [this](int count) { ui_->SettingsRedDotGo->SetActive(count > 0); };
    events_.Hear(MessageCmd::OnUnreadMessage, showUnread);
    // The message reports changes, and this request fetches the count at the opening; both end in
    // the same red dot.
    Platform::AIHelp::AIHelpMgr::Instance()->HasMissingReplay(showUnread);
}

// New quests have come while the map is open: they are shown at once.
void GameLevelPage::RefreshQuest() {
    // Without queued commands a redraw is enough, and the player needn't be locked out.
    if (!CmdManager::Instance()->HaveViewCmd(ViewCmdTiming::EnterGameLevel)) return quest_->Redraw();
    if (!canOperate_) return;  // the entry shows them, or the next one: a level begins
    // The commands now run over a map in use, so taps and drags are shut out until CheckGuide
    // unlocks the page again.
    Lock();
    CmdManager::Instance()->RunViewCmd(ViewCmdTiming::EnterGameLevel, [this, opening = opening_] {
        CmdManager::Instance()->RunViewCmd(ViewCmdTiming::None);
        if (opening == opening_) CheckGuide(GuideId::DailyTask);
    });
}

void GameLevelPage::CheckChest() {
    const auto& chests = *LevelChestDataManager::Instance();
    // Read before TryUnlockNewChestLevel, which may move the next chest on, while
    // TryShowMissedChest needs the level that held until now.
    int passed = chests.NextLevel();
    bool isNew = LevelChestHandler::TryUnlockNewChestLevel();
    // The missed chest is asked about just when the player enters the game; for other origins the
    // left side is already true and the call is skipped.
    bool comesFromLevel = from_ != GameLevelFrom::EnterGame || LevelChestHandler::TryShowMissedChest(passed);
    // If nothing is to appear, the cells are told whether to show the resting icon. NextLevel is
    // asked afresh here: an unlock level of 20 with the next chest at 30 sends true, 30 and 30
    // sends false.
    if (isNew && comesFromLevel) LevelChestHandler::TryShowLevelChest();
    else Messager::Dispatch(MessageCmd::ShowLevelChestIcon, chests.GetUnlockLevel() < chests.NextLevel());
}

// The map goes to the level of the next chest and comes back.
void GameLevelPage::PlayLevelChestShowAni(std::function<void()> done, int level, LevelChestType type) {
    constexpr float Way = 1, Look = 1.5f, Back = 1;  // seconds
    // With the next chest at level 30 and the player at 24 this is 6: the map glides by 6 and
    // later by -6.
    int levels = LevelChestDataManager::Instance()->NextLevel() - LevelDataManager::Instance()->NextLevelId();
    // A drag in between would shift the map, and gliding back by the same number would no longer
    // end where it began.
    map_->PauseDrag();
    map_->GlideBy(levels);
    // The chest appears after 1 second, the way back begins at 2.5, and done is called at 3.5. The
    // appearance goes out as a message because the cells find out by level which of them is meant.
    Engine::Sequence()
        .AppendInterval(Way)
        .AppendCallback([=] { Messager::Dispatch(MessageCmd::ShowLevelChestAppearAniOnItem, level, type); })
        .AppendInterval(Look)
        .AppendCallback([=, this] { map_->GlideBy(-levels); })
        .AppendInterval(Back)
        .AppendCallback([=, this] {
            if (done) done();
            map_->ResumeDrag();
        });
}

void GameLevelPage::OpenLevelChest(RewardRef reward, std::function<void()> done) {
    constexpr float AfterTap = 2;
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameRewardDlg, DlgShow::SourceEnum::SourceMainScr,
                            DlgShow::TimingEnum::TimingAuto);
    CommonReward::ShowReward(
        {.Reward = reward, .Type = CommonReward::ChestKelvorType::Green, .CallBack = done, .Delay = AfterTap});
}

// A bonus or word level was won: a great coin leaps up, and opens the reward.
void GameLevelPage::FlyCoinsForSpecial(FlyRewardData data) {
    constexpr float Up = 4, Half = 0.25f;
    // The capture copies the sender's callback before the assignment replaces it, so the new one
    // calls the old and not itself. The sender is answered in either case; the tutorial check
    // belongs to this opening alone.
    data.CallBack = [this, opening = opening_, done = data.CallBack] {
        if (done) done();
        if (opening == opening_) CheckGuide(GuideId::Any);
    };
    auto coin = PfxInfoFactory::Pop(PfxType::CoinFlyWithoutAnim, ui_->RewardEndPosGo->Position());
    PfxManager::Instance()->ShowEffect(coin);
    // Copies data, so it must be made after the callback in it has been wrapped.
    auto open = [=] {
        PfxManager::Instance()->RemoveEffect(coin);
        CommonReward::ShowReward(data);
    };
    Engine::Node* node = PfxManager::Instance()->GetEffect(coin);
    // Without a node there is nothing to animate, and the reward opens at once so that its
    // callback isn't lost.
    if (!node) return open();
    float start = node->Position().y;
    // Growing to scale 2 takes 0.5 seconds, the same as the rise by 4 and the fall back at 0.25
    // each, so both are over when the reward opens.
    ScaleTo(*node, 2, Half * 2);
    Engine::Sequence()
        .Append(MoveYTo(*node, start + Up, Half))
        .Append(MoveYTo(*node, start, Half).SetEase(Engine::Ease::InSine))
        .AppendCallback(open);
}

void GameLevelPage::SwallowReward() {
    PfxManager::Instance()->ShowEffect(PfxInfoFactory::Pop(PfxType::CollectCoinPfx, ui_->PlayBtnGo->Position(), {.Duration = 2}));
    Sound::SoundManager::Instance()->PlaySound(Sound::SoundIndex::FrogThrow);
    ui_->PlayBtnAnim->Play("GameLevelBtnAni02");
    // Queued behind the reaction, so the button goes on with this clip by itself.
    ui_->PlayBtnAnim->Queue("GameLevelBtnAni01");
}

// --- Buttons

// A pop-up or tutorial that has begun takes a moment to cover the map. And a tap acts a moment later: another tab or an
// event's page may have taken the place of the map.
bool GameLevelPage::CanPageOperate() {
    using GameNavigation::GameNavigationBarPage;
    const auto& guide = *GuideManager::Instance();
    // The order counts: IsOpening is asked before Instance is used, so the bar's page is not
    // touched when it isn't open.
    return canOperate_ && guide.CanGameLevel() && !guide.HasGuide() && GameNavigationBarPage::IsOpening() &&
           GameNavigationBarPage::Instance()->IsPageOpening(UIType);
}

void GameLevelPage::Click(Button* button, void (GameLevelPage::*action)()) {
    events_.Click(button, [this, action] {
        // Asked at the tap and not when connecting, so the buttons can stay connected while the
        // page is locked.
        if (CanPageOperate()) (this->*action)();
    });
}

void GameLevelPage::OnClickPlayBtn() {
    if (CanPageOperate()) OpenLevel("playBtn", LevelDataManager::Instance()->GetPlayId());
}

void GameLevelPage::OnClickLevelItem(int level) {
    // The map rests below the dialog, which wakes it when it closes.
    if (CanPageOperate() && OpenLevel("stageBtn", level)) isShow_ = false;
}

bool GameLevelPage::OpenLevel(const char* from, int level) {
    // False when the dialog is there already or can't be opened. OnClickLevelItem depends on this:
    // it puts the map to rest just for a dialog that its own tap has opened, since no other would
    // be sure to wake it.
    return !IsOpen(UIType::MagicGiftLevelEnter) && UIManager::Instance()->OpenPage(UIType::MagicGiftLevelEnter, {from, level});
}

void GameLevelPage::OnClickSettings() {
    // Leaving before the report keeps a second tap from being counted as another showing.
    if (IsOpen(UIType::Settings)) return;
    UIManager::Instance()->OpenPage(UIType::Settings);
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameSettingDlg, DlgShow::SourceEnum::SourceMainScr,
                            DlgShow::TimingEnum::TimingClick);
}

void GameLevelPage::OnClickShop() {
    // The first callback hides the map, the second brings it back and reads the coins again, as a
    // purchase may have changed them meanwhile.
    ShopHandler::OpenShop(
        ShopHandler::OrderPay::OriginalSourceEnum::OriginalSourceMainScr,
        ShopHandler::ItemBtnClick::OriginalSourceEnum::OriginalSourceMainScr, [this] { SetVisible(false); },
        [this] {
            SetVisible(true);
            ui_->CoinItemCoinItem->SetCoinNum(Data::Currency::CurrencyDataManager::Instance()->ViewCoinNum());
        },
        Shop::ShopFrom::Enter, false);
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameShopBtn, BtnClick::SourceEnum::SourceMainScr,
                             BtnClick::TimingEnum::TimingVoid);
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameShopDlg, DlgShow::SourceEnum::SourceMainScr,
                            DlgShow::TimingEnum::TimingClick);
}

void GameLevelPage::OnClickQuest() {
    // Once the daily tasks are done a tap on the bar opens nothing and reports nothing.
    if (Data::Task::DailyTaskDataManager::Instance()->IsDailyTaskAllDone() || IsOpen(UIType::DailyQuest)) return;
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameQuestDailyBar, BtnClick::SourceEnum::SourceMainScr,
                             BtnClick::TimingEnum::TimingVoid);
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameQuestDailyDlg, DlgShow::SourceEnum::SourceMainScr,
                            DlgShow::TimingEnum::TimingClick);
    UIManager::Instance()->OpenPage(UIType::DailyQuest);
}

void GameLevelPage::OnClickReFreshQuest() {
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameQuestRefreshBtn, BtnClick::SourceEnum::SourceMainScr,
                             BtnClick::TimingEnum::TimingVoid);
    // The bar isn't redrawn here; that happens once GameLevelRefreshQuest is heard.
    Handler::TaskHandler::RefreshQuest();
}

void GameLevelPage::OnClickHints() {
    // As with the settings, a page that is already opening is neither opened nor reported again.
    if (IsOpen(UIType::RararaHints)) return;
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameElementhintDlg, DlgShow::SourceEnum::SourceMainScr,
                            DlgShow::TimingEnum::TimingClick);
    UIManager::Instance()->OpenPage(UIType::RararaHints);
}

}  // namespace UI::GameLevel
