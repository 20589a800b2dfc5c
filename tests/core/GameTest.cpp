/*
 * Runs the game headless from start to map, level and dialog, and checks its save, its pages, its
 * log and what it told the phone. Each test hands a story to WholeGame::Play, which runs it in a
 * child process and judges it by the exit code. A story prepares files, starts the game, waits for
 * the first OnUpdate message and then steps frames, changing the save or the tables in between.
 * Warnings and errors are collected all the while, so a story that provokes some has to take them
 * out before it ends.
 */
#include <gmock/gmock.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>

#include "app/Game.h"
#include "core/config/CommonTable.h"
#include "core/config/ItemTables.h"
#include "core/config/LevelTables.h"
#include "core/locale/LocaleManager.h"
#include "core/message/Messager.h"
#include "core/resource/BundleManifest.h"
#include "core/store/StoreManager.h"
#include "core/store/StoreRoot.h"
#include "core/store/StoreSerializer.h"
#include "core/store/records/ActivityData.h"
#include "core/store/records/BulletData.h"
#include "core/store/records/CommonData.h"
#include "core/store/records/CurrencyData.h"
#include "core/store/records/LevelStageData.h"
#include "core/store/records/OneActivityData.h"
#include "core/store/records/SettingsData.h"
#include "core/store/records/ShopData.h"
#include "core/store/records/TaskData.h"
#include "core/store/records/TimerData.h"
#include "core/store/records/UnlockData.h"
#include "core/store/records/VersionUpdateData.h"
#include "device/Calls.h"
#include "device/Memory.h"
#include "device/Phone.h"
#include "device/Profile.h"
#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Hash.h"
#include "engine/files/JsonFields.h"
#include "engine/files/Preferences.h"
#include "engine/resource/PackFile.h"
#include "engine/scene/ClassRegistry.h"
#include "engine/scene/Template.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Selectable.h"
#include "guide/GuideManager.h"
#include "play/flow/LogicManager.h"
#include "play/level/ResultPage.h"
#include "play/level/WinProgress.h"
#include "play/model/GameDataManager.h"
#include "progress/cmd/CmdManager.h"
#include "progress/days/EnvDataManager.h"
#include "progress/handler/CommonHandler.h"
#include "progress/handler/PlayHandler.h"
#include "progress/handler/TaskHandler.h"
#include "start/GameManager.h"
#include "ui/bindings/DailySignUI.h"
#include "ui/bindings/NewUpdateUI.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/UIManager.h"
#include "ui/home/Loading.h"
#include "ui/retired/CommonRewardPages.h"

using Engine::Application;
using Engine::Files;
using Message::MessageCmd;
using Store::StoreRoot;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The whole game, from the splash on. Its services are made to last, so each test has a process of its own.
class WholeGame {
public:
    template <class Story>
    static void Play(Story story) {
        // In this style the child runs the test binary anew and repeats the test up to this
        // statement, so it inherits no threads or services. The parent sees nothing but the exit
        // code, which is why PlayAndExit must turn failures into one.
        GTEST_FLAG_SET(death_test_style, "threadsafe");
        EXPECT_EXIT(WholeGame().PlayAndExit(story), testing::ExitedWithCode(0), "");
    }

    static void Wait(float seconds) {
        // Time here is game time, stepped as fast as the machine allows: one second is about 20
        // frames of 0.05 s, and Wait(Frame) is a single step.
        for (; seconds > 0; seconds -= Frame) Application::Step(Frame);
    }
    void WaitForTick() {
        // Gives up after 1000 frames, which is 50 seconds of game time. The count must be exactly
        // 1 afterwards, so call this before the story has waited past the first tick. A failed
        // ASSERT leaves this method but not the story, which goes on.
        for (int frame = 0; frame < 1000 && Ticks == 0; ++frame) Application::Step(Frame);
        ASSERT_EQ(Ticks, 1);
    }
    static void Start() { Game::Start({.dataFolder = Files::InData(""), .isHeadless = true}); }
    static void PauseAndResume() {
        Application::Pause();
        // Frames are stepped during the pause too, so whatever still runs then gets its chance to
        // do harm.
        Wait(1);
        Application::Resume();
        Wait(Frame);
    }
    static void PlayFromMap(int level) {
        using Handler::PlayHandler;
        PlayHandler::OnClickPlayLevel(level, PlayHandler::GameFrom::LevelEnter, level, {});
        // Leaves time for the level to open, or for a refusal to bring the map back, before the
        // caller looks.
        Wait(8);
    }
    // The map counts as reached when its navigation bar is open, the loading cloud is gone and
    // input is accepted again; a cloud left behind or blocked input would leave the player stuck.
    static void ExpectMap() {
        const auto& pages = *UI::UIManager::Instance();
        EXPECT_TRUE(pages.CheckPageIsOpening(UI::UIType::GameNavigationBar));
        EXPECT_FALSE(pages.CheckPageIsOpening(UI::UIType::LoadingCloud));
        EXPECT_TRUE(pages.IsInputActive());
    }

    // A page that nothing opens any more.
    static UI::GamePage& OpenRetired(const char* name, const char* look, const UI::PageArgs& args) {
        auto& pages = *UI::UIManager::Instance();
        Engine::Node* node = Engine::Template::Make(std::string("Prefab/UI/") + look, &pages.UICanvas()->GetNode());
        // The page class is found by its name and added to the node by hand. The cast is to a
        // reference, so a class that is no GamePage throws instead of giving null.
        auto& page = dynamic_cast<UI::GamePage&>(*node->Add(*Engine::FindClass(name)));
        // UIManager doesn't open this page, so the calls are made here in the order create, then
        // open. The caller has to call OnClose and destroy the node in the same way.
        page.OnCreate(pages, UI::UIType::GameMain);
        page.OnOpen(args);
        return page;
    }

    // The texts that the phone got in this place of a method's arguments.
    static std::vector<std::string> Told(std::string_view method, std::size_t argument, std::string_view key = {}) {
        std::vector<std::string> texts;
        for (const auto& call : Device::Calls::Recorded()) {
            // With a key, the argument just before the wanted one must equal it, so argument must
            // then be at least 1. For example, argument 2 with key "step" takes the calls whose
            // arguments[1] is "step" and returns their arguments[2]. Both must hold strings, or
            // std::get throws.
            if (call.method != method || (!key.empty() && std::get<std::string>(call.arguments[argument - 1]) != key)) continue;
            texts.push_back(std::get<std::string>(call.arguments[argument]));
        }
        return texts;
    }

    // Counts the OnUpdate messages since the story began; zero means that the game is still
    // starting.
    int Ticks = 0;
    std::vector<std::string> Errors;  // none may be left at the end

private:
    static constexpr float Frame = 0.05f;

    void Tick() { ++Ticks; }

    template <class Story>
    void PlayAndExit(Story story) {
        // Must be set before the game starts SDL, so that no window or display is needed.
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        // Listens before the story begins, so faults during the start count too. Warnings are kept
        // along with errors and exceptions.
        Engine::AddLogListener([this](const Engine::LogLine& line) {
            if (line.kind != Engine::LogKind::Log) Errors.push_back(line.text);
        });
        Message::Messager::Add(MessageCmd::OnUpdate, this, &WholeGame::Tick);
        story(*this);
        // Comes before the look at Errors, so that anything logged while the store shuts down also
        // fails the test.
        Store::StoreManager::Destroy();
        EXPECT_THAT(Errors, IsEmpty());
        Device::StopPhone();  // its log of events would write into the folder again
        std::filesystem::remove_all(testing::TempDir());
        const testing::TestResult& result = *testing::UnitTest::GetInstance()->current_test_info()->result();
        // The parent can't read the child's test results, so they are printed to stderr, where the
        // death test picks them up.
        for (int part = 0; part < result.total_part_count(); ++part) std::cerr << result.GetTestPartResult(part);
        // Leaves at once, without running static destructors or exit handlers over services that
        // are still alive. Failed() gives 1 for a failed story, which the parent's
        // ExitedWithCode(0) rejects.
        _exit(result.Failed());
    }
};

}  // namespace

TEST(WholeGame, StartsItsServicesInOrderAndOnlyThenTicksAndSaves) {
    WholeGame::Play([](WholeGame& game) {
        // Written before Start, so the phone already has this setting when the game comes to its
        // notification step.
        Files::Write(Files::InData("phone.json"), R"({"mayNotify": false})");
        game.Start();
        game.Wait(8);
        ASSERT_TRUE(Logic::GameManager::Instance());
        game.PauseAndResume();
        // The game manager exists, but no tick has come yet. A pause at this point must not write
        // a save, or a half-started game could overwrite the player's progress.
        EXPECT_FALSE(std::filesystem::exists(Files::InData("Store")));

        game.WaitForTick();
        EXPECT_THAT(game.Told("addEventPairString", 2, "step"),
                    ElementsAre("start", "ovex", "analyze", "abtest", "adsdk", "adtracker", "notification", "push",
                                "privacypolicy", "iap", "loading_scr"));
        EXPECT_THAT(game.Told("requestPushPermission", 1), ElementsAre("launch"));
        EXPECT_EQ(StoreRoot::Inst->Currency.CoinNum, Config::ConfCommon::Get(0)->CoinDefaultNum);

        game.Wait(5);
        game.PauseAndResume();
        // The pause has just saved. Creating the manager again loads that file, so the checks
        // below see what was written and not what was in memory.
        Store::StoreManager::Create();  // what is on the disk
        EXPECT_GE(StoreRoot::Inst->Timer.Timer, 5);
        EXPECT_EQ(StoreRoot::Inst->Common.BigVersion, "1.0.0");
    });
}

TEST(WholeGame, AReplacedSaveIsSetUpOnce) {
    WholeGame::Play([](WholeGame& game) {
        constexpr auto Contest = Data::Activity::ActivityType::WeeklyRank;
        constexpr std::int64_t Day = 24 * 60 * 60;
        game.Start();
        game.WaitForTick();
        game.Wait(3);
        // An empty save takes the place of the loaded one, and the contest and the race below are
        // put into it before it is set up.
        StoreRoot::Inst = std::make_unique<StoreRoot>();
        auto contest = Pool::Make<Data::Activity::OneActivityData>();
        contest->Type = Contest;
        contest->State = Data::Activity::ActivityState::Opening;
        const std::int64_t end = Engine::Clock::Now().AddDays(3).SecondsSince1970();
        // The contest lasts seven days and ends three days from now. Setting up the save moves its
        // end one day earlier, and a second set-up must not take off another day.
        contest->StartTime = end - 7 * Day;
        contest->EndTime = end;
        StoreRoot::Inst->Activity.SimpleActivityData->Set(Contest, contest);
        auto race = Pool::Make<Data::Activity::OneActivityData>();  // long over: it must not end before it is known
        race->Type = Data::Activity::ActivityType::Race;
        race->State = Data::Activity::ActivityState::WaitGuideEnd;
        // With end three days ahead, this race ended 57 days ago.
        race->EndTime = end - 60 * Day;
        StoreRoot::Inst->Activity.SimpleActivityData->Set(race->Type, race);
        for (int coins : {Config::ConfCommon::Get(0)->CoinDefaultNum, 0}) {
            Logic::GameManager::Instance()->ReloadSetUp();
            game.Wait(10);
            EXPECT_EQ(contest->EndTime, end - Day);
            // The first round brings the default coins, and the exchange then empties the purse.
            // The second round must find 0, because a save that was already set up gets no
            // starting coins again.
            EXPECT_EQ(std::exchange(StoreRoot::Inst->Currency.CoinNum, 0), coins);
        }
    });
}

TEST(WholeGame, YetAnotherSaveMayComeWhileOneIsSetUp) {
    WholeGame::Play([](WholeGame& game) {
        game.Start();
        game.WaitForTick();
        game.Wait(3);
        // The second reload comes at once or up to four seconds into the first, to catch it in
        // different stages. In each case the loading page must go away and the map must come back.
        for (float meanwhile : {0.0f, 0.5f, 2.0f, 3.0f, 4.0f}) {
            Logic::GameManager::Instance()->ReloadSetUp();
            game.Wait(meanwhile);
            Logic::GameManager::Instance()->ReloadSetUp();
            game.Wait(12);
            EXPECT_FALSE(UI::Loading::Loading::Instance()) << meanwhile;
            game.ExpectMap();
        }
    });
}

// Its last table, level or text lacks a byte.
TEST(WholeGame, ADownloadedSetWithAnythingUselessGivesWayToThePackagedOne) {
    for (std::string path : {"Config/Core/config.bytes", "Config/levels_bin.bytes", "Locale/LanguageSource/en"}) {
        WholeGame::Play([path](WholeGame& game) {
            auto set = Bundle::Runtime::Manifest::Read(Files::Read(Files::InPackage("AssetBundle/manifest.json")));
            // Finds the packaged bundle that holds this asset, so the test needn't know the
            // bundle's name.
            auto packaged = std::ranges::find_if(
                set.BundleInfos, [&](const auto& bundle) { return std::ranges::count(bundle.Addressables, path) > 0; });
            auto asset = Engine::PackFile::Open(Files::InPackage("AssetBundle/" + packaged->BundleName))->Read(path);
            std::filesystem::create_directories(Files::InData("AssetBundle"));
            Engine::PackWriter writer;
            // Leaves out the last byte of the asset.
            writer.Add(path, std::vector(asset.bytes.begin(), asset.bytes.end() - 1));
            writer.Write(Files::InData("AssetBundle/news"));
            std::string news = Files::Read(Files::InData("AssetBundle/news"));
            // Size and hash are taken from the shortened bundle itself, so they match and the
            // fault shows only when the content is read. The bundle goes to the front of the list,
            // ahead of the packaged one that holds the same path.
            set.BundleInfos.insert(
                set.BundleInfos.begin(),
                {"news", static_cast<int>(news.size()), Engine::Sha256(news), false, false, std::vector<std::string>(), {path}});
            Files::Write(Files::InData("AssetBundle/manifest.json"), Engine::WriteJson(set));
            Engine::Preferences::SetText("UpdateBundleOfAppVersion", "99.0");
            game.Start();
            game.WaitForTick();
            // The complaint is expected, so the errors are taken out here; otherwise the check at
            // the end of the story would fail on them.
            EXPECT_THAT(std::exchange(game.Errors, {}), testing::Contains(testing::HasSubstr("the packaged bundles are")));
            EXPECT_EQ(Locale::LocaleManager::Translate("3"), "Play") << path;
        });
    }
}

TEST(WholeGame, OnlyFaultsReachThePlayersTerminal) {
    WholeGame::Play([](WholeGame& game) {
        game.Start();
        game.WaitForTick();
        // Capturing begins after the start, so the text compared below holds nothing but the lines
        // written here.
        testing::internal::CaptureStderr();
        for (auto kind : {Engine::LogKind::Log, Engine::LogKind::Warning, Engine::LogKind::Error, Engine::LogKind::Exception}) {
            Engine::WriteLog(kind, "news");
        }
        for (const char* file : {"save", "settings"}) Engine::LogError("cannot write {}: the disk is full", file);
        EXPECT_EQ(testing::internal::GetCapturedStderr(),
                  "error: news\nexception: news\nerror: cannot write save: the disk is full\n");
        // The listener hears more than the terminal shows: the warning, the error, the exception
        // and the two failed writes make five, while the terminal got four lines.
        EXPECT_THAT(std::exchange(game.Errors, {}), testing::SizeIs(5));
    });
}

TEST(WholeGame, AVersionThatMustBeUpdatedOffersTheStoreOrTheWayOut) {
    WholeGame::Play([](WholeGame& game) {
        game.Start();
        while (!Logic::GameManager::Instance()) Application::Step();
        // Set once the save is loaded but before the first tick, so that the running version is
        // already listed as forced when the game looks.
        StoreRoot::Inst->VersionUpdate.ForceVersions = std::vector{Device::Profile::Current().applicationVersion};
        game.WaitForTick();
        game.Wait(3);
        auto& pages = *UI::UIManager::Instance();
        auto& dialog = *pages.GetPage<UI::GamePage>(UI::UIType::NewUpdate)->Get<UI::NewUpdateUI>();
        dialog.UpdateBtnBtn->Clicked();
        game.Wait(1);
        // Going to the store neither closes the dialog nor quits, so a player who returns without
        // updating still faces it. Closing it is the way that quits.
        EXPECT_TRUE(pages.CheckPageIsOpening(UI::UIType::NewUpdate));
        EXPECT_FALSE(Application::IsQuitting());
        dialog.CloseBtn->Clicked();
        game.Wait(0.2f);
        EXPECT_TRUE(Application::IsQuitting());
    });
}

TEST(WholeGame, WhoseNextLevelIsRefusedStaysOnTheMap) {
    WholeGame::Play([](WholeGame& game) {
        game.Start();
        game.WaitForTick();
        game.Wait(6);
        StoreRoot::Inst->LevelStage.CurLevel = 1;
        // Changes the loaded table in memory, pointing level 2 at a stage that doesn't exist. It
        // needn't be put back, as the process ends with the story.
        Config::ConfStage::Data.Find(2)->StageID = 99999;
        Logic::Play::ResultPage::OpenHome();
        game.Wait(6);
        game.PlayFromMap(2);
        EXPECT_THAT(std::exchange(game.Errors, {}), testing::Contains("error stageId : 99999"));
        game.ExpectMap();
        // The refused level must not count as reached, so the save still says 1.
        EXPECT_EQ(StoreRoot::Inst->LevelStage.CurLevel, 1);
    });
}

TEST(WholeGame, AFirstLevelThatIsRefusedKeepsNobodyOnTheLoadingScreen) {
    WholeGame::Play([](WholeGame& game) {
        game.Start();
        while (!Logic::GameManager::Instance()) Application::Step();
        // Done before the first tick because a new player is led straight into level 1. The real
        // stage is kept to be put back further down.
        int stage = std::exchange(Config::ConfStage::Data.Find(1)->StageID, 99999);
        game.WaitForTick();
        game.Wait(3);
        EXPECT_THAT(std::exchange(game.Errors, {}), testing::Contains("error stageId : 99999"));
        EXPECT_FALSE(UI::Loading::Loading::Instance());
        game.ExpectMap();

        Config::ConfStage::Data.Find(1)->StageID = stage;
        // With the stage restored the same level opens and can be played, so the earlier refusal
        // left nothing blocked.
        game.PlayFromMap(1);
        EXPECT_TRUE(Logic::LogicManager::Instance()->IsCanOperate());
    });
}

TEST(WholeGame, HearsFromTheStoreAndTheServer) {
    WholeGame::Play([](WholeGame& game) {
        // Both files must be there before Start: one is the server's answer, the other a purchase
        // that was paid for in an earlier run and never handed out.
        Files::Write(Files::InData("Phone/Server/VersionUpdate/manifest.json"), R"({"MinVersion": "1.2.0"})");
        Files::Write(
            Files::InData("Phone/Memory.json"),
            R"({"purchases": [{"productId": "com.quillon.rarara.adremovebundle1", "orderId": "7", "token": "paid before"}]})");
        game.Start();
        game.Wait(55);
        // The purchase has moved from the phone's memory into the save, where it waits. It is in
        // one of the two places until it is handed out, so it is neither lost nor given twice.
        EXPECT_THAT(StoreRoot::Inst->Shop.PaidProducts, ElementsAre(testing::Field(&Store::PaidProduct::OrderId, "7")));
        EXPECT_THAT(Device::Memory::Get().purchases, IsEmpty());
        EXPECT_EQ(StoreRoot::Inst->VersionUpdate.MinAppVersion, "1.2.0");

        // Taken before the hand-out, so that the rise below can be put down to it.
        int coins = StoreRoot::Inst->Currency.CoinNum;
        Logic::Guide::GuideManager::Instance()->UpdateFromGameEnd();  // the first level has its lesson
        Logic::Play::ResultPage::OpenHome();                          // there it is handed out, after a look at the first chest
        game.Wait(5);
        EXPECT_THAT(StoreRoot::Inst->Shop.PaidProducts, IsEmpty());
        EXPECT_GT(StoreRoot::Inst->Currency.CoinNum, coins);
    });
}

// Its records lack most of their members, it holds more than may be held and things that
// the tables don't know, and it was written a year from now.
TEST(WholeGame, GoesOnFromAnOldAndOddSave) {
    WholeGame::Play([](WholeGame& game) {
        game.Start();
        while (!Logic::GameManager::Instance()) Application::Step();
        // Swapped in before the first tick, so the normal start has to cope with it. The coins and
        // the bombs are at 2147483647, the most an int holds, so adding even one without a limit
        // would overflow.
        StoreRoot::Inst = Store::StoreSerializer::Read(R"({"Version": 1,
            "Activity": {}, "Analyze": {}, "DailyChallenge": {}, "DreamAlbum": {}, "DreamMiner": {}, "FortuneFlower": {},
            "FriendsTreasure": {}, "JigsawPuzzle": {}, "LevelChest": {}, "MagicGift": {}, "Other": {}, "Question": {},
            "Settings": {}, "Shop": {}, "Timer": {"TodayTimer": 500}, "UnicornRace": {}, "Unlock": {}, "VersionUpdate": {},
            "WeeklyRank": {}, "Common": {"InstallVersion": "1.1.27"},
            "Bullet": {"SmallBombCount": 2147483647}, "Currency": {"CoinNum": 2147483647},
            "LevelStage": {"CurLevel": 40, "StarNum": {"1": 3, "2": 1}},
            "Task": {"DailyTaskUnlock": 2, "DailyTaskGroup": 777, "DailyTaskIndex": 9, "AllTask": [[{"Id": 999}, null]]}})");
        StoreRoot& save = *StoreRoot::Inst;
        save.Common.InstallTime = Engine::Clock::Now().AddDays(300);
        // The last day played lies a year ahead, so plain subtraction would give negative times;
        // the checks below want them to be zero or more.
        save.Common.LastDayTime = Engine::Clock::Now().AddDays(365).DaysSince1970();
        // Made anew after the save and its two dates are in place.
        Data::EnvDataManager::Create();
        game.WaitForTick();
        game.Wait(40);
        game.PlayFromMap(41);
        EXPECT_EQ(Data::Play::Game::GameDataManager::Instance()->LevelId, 41);
        EXPECT_TRUE(Logic::LogicManager::Instance()->IsCanOperate());

        Logic::Play::WinProgress::Finish();
        Logic::Play::WinProgress::UpdateTasks(10, 3);
        Logic::Play::WinProgress::UpdateEvents();
        Handler::TaskHandler::CheckCrossDay();
        Handler::CommonHandler::DoReward(1, 5);
        game.Wait(1);
        // The win, the tasks and the reward may queue commands; after one second none may be left,
        // or the game would hang on it.
        EXPECT_FALSE(Logic::Cmd::CmdManager::Instance()->HasLogicCmd());
        // Winning level 41 moves the save on from 40.
        EXPECT_EQ(save.LevelStage.CurLevel, 41);
        // Of the two star records, the one with a single star stays and the one with three stars
        // is dropped.
        EXPECT_EQ(save.LevelStage.StarNum.Get(2), 1);
        EXPECT_FALSE(save.LevelStage.StarNum.Has(1));
        // The coins are held at a round limit below the int maximum, while the bombs are held at
        // the Max of their own item row.
        EXPECT_EQ(save.Currency.CoinNum, 2'000'000'000);
        EXPECT_EQ(save.Bullet.SmallBombCount, Config::ConfItem::Get(2)->Max);
        // Group 777 and task 999 are unknown to the tables. The group is replaced by one that
        // exists, and the list of two entries, one of them null, comes out with one.
        EXPECT_EQ(save.Task.DailyTaskGroup, 20);
        EXPECT_THAT(save.Task.AllTask, ElementsAre(testing::SizeIs(1)));
        EXPECT_GE(save.Timer.LastTodayTimeS, 0);
        EXPECT_GE(save.Timer.TodayTimeS, 0);
        EXPECT_FALSE(save.Settings.IsMusicOn);
        EXPECT_TRUE(Store::StoreManager::Instance()->Save());
    });
}

TEST(WholeGame, ItsRetiredPagesStillWork) {
    WholeGame::Play([](WholeGame& game) {
        game.Start();
        game.Wait(8);
        game.WaitForTick();
        // One reward is shared by both reward pages below, so showing it must not use it up.
        UI::CommonReward::RewardRef reward = std::make_shared<UI::CommonReward::ManyCommonReward>(
            UI::CommonReward::RewardType::LevelChest, std::vector<Config::ConfigIdCount>{{1, 200}, {20, 3}, {16, 15}});
        // The class of the page, the prefab it is put on and the arguments it is opened with.
        struct Retired {
            const char *page, *look;
            UI::PageArgs args;
        };
        for (const auto& [name, look, args] :
             {Retired{"LevelEnterBPage", "LevelEnterBUI", {"playBtn", 1}},
              Retired{"LevelEnterBPage", "LevelEnterBUI", {"gameFail", 1}}, Retired{"LevelUnlockPage", "LevelUnlockUI", {}},
              Retired{"LevelVictoryPage", "LevelVictoryUI", {0, 3, 100, 150, 0, 3}}, Retired{"GameOverPage", "GameOverUI", {}},
              Retired{"CommonRewardPage", "Retired/CommonRewardUI", {reward, UI::CommonReward::ChestKelvorType::Gold}},
              Retired{"CommonRewardAutoClosePage",
                      "Retired/CommonRewardAutoCloseUI",
                      {UI::CommonReward::CommonRewardAutoClose{reward, UI::CommonReward::ChestKelvorType::Green, "Yes!", "Thanks",
                                                               2}}},
              Retired{"BannerPage", "BannerUI", {}}, Retired{"DailySignPage", "Retired/DailySignUI", {}}}) {
            UI::GamePage& page = game.OpenRetired(name, look, args);
            game.Wait(4);
            EXPECT_TRUE(page.IsOpening) << name;
            // Closed by hand, just as it was opened. The node is destroyed afterwards, so the next
            // page doesn't open on top of this one.
            page.OnClose({});
            game.Wait(1);
            EXPECT_FALSE(page.IsOpening) << name;
            page.GetNode().Destroy();
        }
    });
}

TEST(WholeGame, TheSignInStillLeadsToTheLevelOfTheDay) {
    WholeGame::Play([](WholeGame& game) {
        game.Start();
        game.WaitForTick();
        game.Wait(6);
        StoreRoot::Inst->LevelStage.CurLevel = 1;
        Logic::Play::ResultPage::OpenHome();
        game.Wait(6);
        Handler::PlayHandler::DoGameEnd();
        // The state has to be set before CheckSignUnlock, which acts on it.
        StoreRoot::Inst->Unlock.SignUnlockState = Data::Unlock::UnlockState::CanGuide;
        Handler::CommonHandler::CheckSignUnlock();
        UI::GamePage& page = game.OpenRetired("DailySignPage", "Retired/DailySignUI", {});
        game.Wait(2);
        page.GetNode().Get<UI::DailySignUI>()->AdBtnBtn->Clicked();
        game.Wait(8);
        // The click must lead all the way into play: the game type is the daily one, the cloud is
        // gone and the player can touch the screen again.
        EXPECT_EQ(Data::Play::Game::GameDataManager::Instance()->GameType, Data::Play::Game::GameType::Sign);
        EXPECT_FALSE(UI::UIManager::Instance()->CheckPageIsOpening(UI::UIType::LoadingCloud));
        EXPECT_TRUE(UI::UIManager::Instance()->IsInputActive());
    });
}
