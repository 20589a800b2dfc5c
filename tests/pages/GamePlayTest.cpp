/*
 * Plays on the real level page with touches, messages and frames, and checks what the page shows
 * and what the rules record. The fixture fills the tables, builds a headless game and the
 * managers, then opens the page; Start lays a small board, loads the launcher and begins a game,
 * and may be called again within a test. Input and messages take effect over the following frames,
 * so tests call Frames before they look. Rules and page are joined by Messager, and many tests
 * dispatch its messages directly instead of playing up to them.
 */
#include <optional>

#include "autoplay/HeadlessGame.h"
#include "core/config/CommonTable.h"
#include "core/config/LevelTables.h"
#include "core/delay/DelayViewManager.h"
#include "core/logic/VibrateManager.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/BulletData.h"
#include "core/store/records/CurrencyData.h"
#include "core/store/records/UnlockData.h"
#include "engine/ui/Canvas.h"
#include "guide/GuideManager.h"
#include "play/flow/LogicManager.h"
#include "play/model/BoardText.h"
#include "play/model/GameDataManager.h"
#include "play/model/GridData.h"
#include "play/model/PanelData.h"
#include "play/model/PlayDataManager.h"
#include "play/shot/BoardPlace.h"
#include "play/view/GameViewFactory.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewDefine.h"
#include "play/view/PlayViewManager.h"
#include "progress/unlock/UnlockDataManager.h"
#include "tests/pages/PagesTest.h"
#include "tools/GameRecord.h"
#include "ui/bindings/GamePlayUI.h"
#include "ui/effects/PfxManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/PelixSlider.h"

using namespace Data::Play;
using Engine::Vec2;
using Game::GameDataManager;
using Game::GamePlayMode;
using Game::GameType;
using Grid::ElementList;
using Message::MessageCmd;
using Message::Messager;
using Panel::PanelData;
using Panel::PanelDataType;
using UI::UIType;
using Unlock = Data::Unlock::UnlockState;

namespace {

// The page of a level over a small board; the rules run, so that touches shoot.
class GamePlayTest : public PagesTest {
protected:
    GamePlayTest() {
        ::Config::ConfCommon common;
        common.VisibleLines = 11;
        // Ten charges fill the bomb and three the rocket, so one charge shows as 10% and 33% in
        // the tests below.
        common.BombCharge = 10;
        common.RocketCharge = 3;
        common.ScoreMatch = 10;
        common.BulletsUnlock = {1, 1, 1, 30};
        ::Config::ConfCommon::Data.Set(0, common);
        ::Config::ConfStage stage;
        stage.ID = stage.StageID = 1;
        stage.ScoreLv = 2000;
        // The star tests score 995, which passes the first mark alone, and then 2095, which passes
        // all three.
        stage.ScoreStar = {500, 1000, 2000};
        ::Config::ConfStage::Data.Set(1, stage);
        // Built after the tables are filled and before the managers and the page, which work with
        // its data.
        game_.emplace();
        Store::StoreRoot::Inst->Unlock.BombUnlockState = Store::StoreRoot::Inst->Unlock.BulletFuncUnlockState = Unlock::Unlock;

        Engine::Node& services = *Engine::Node::Create("Game");
        Delay::DelayViewManager::Create(services);
        Logic::VibrateManager::Create();
        Logic::VibrateManager::Instance()->SetVibrateState(false);
        Pages();
        View::Effect::Pfx::PfxManager::Create(services);
        View::Effect::Pfx::PfxManager::Instance()->CreateUi();
        Logic::Play::PlayDefine::Init();
        View::Play::PlayViewDefine::Init(1.5f);
        View::GameViewFactory::CreatePlayViewManager();
        // Comes last, so the page finds the managers and view definitions made above.
        Open();
    }
    ~GamePlayTest() override {
        // Handlers go first, so that no message can reach parts of the game while they are taken
        // down; the tables stay until the game is gone.
        Messager::Clear();
        game_.reset();
        ::Config::ConfCommon::Data.Clear();
        ::Config::ConfStage::Data.Clear();
    }

    void Open() {
        Pages().OpenPage(UIType::GamePlay);
        // The pointer belongs to one opening of the page, so a test that closes all pages must
        // come through here again before it uses ui.
        ui = Pages().GetPage<UI::GamePage>(UIType::GamePlay)->Get<UI::GamePlayUI>();
    }

    // A game of this kind begins, with these bullets in the launcher.
    void Start(std::string_view bullets = "RY", GameType type = GameType::Main, GamePlayMode mode = GamePlayMode::Normal) {
        BoardText::Read("R . G . B\n . . . .\n. . . . .");
        auto& game = *GameDataManager::Instance();
        game.Reload();
        game.SetGameType(type);
        game.GamePlayMode = mode;
        game.LevelId = 1;
        // A former round may have left this set, as the case AfterTheGame does. The 20 moves below
        // are what the tests count from: 19 means one shot.
        PlayDataManager::Instance()->IsGameEnd = false;
        PlayDataManager::Instance()->MoveNum = 20;
        // Empties the launcher before the new bullets go in; without it a second Start would add
        // to the old ones.
        PanelData::Instance()->Reload();
        for (char bullet : bullets) Add(bullet);

        View::Play::PlayViewDefine::ChangeData(Logic::Play::PlayDefine::RararaScale);
        Logic::Play::PlayViewManager::Instance()->StartGame();
        View::Play::GridView::Instance()->InitDisToRoundGo();
        Messager::Dispatch(MessageCmd::GamePlayShow);
        Messager::Dispatch(MessageCmd::PanelViewOnGameStart);
        // Shooting is allowed only once board, launcher and page are set up. The half second of
        // frames after it lets the opening movements settle.
        Logic::LogicManager::Instance()->SetCanShoot(true);
        Frames(30);
    }
    static void Add(char letter) {
        auto& launcher = *PanelData::Instance();
        auto bullet = BoardText::ReadElement(std::string(1, letter));
        // Fills the first free place in the order Use, Pre, Queue. "RY" puts R in Use and Y in
        // Pre; with "BGRYR" the last three go to the queue.
        launcher.AddRararaData(bullet, !launcher.UseRararaCanUse()   ? WaitType::Use
                                       : !launcher.PreRararaCanUse() ? WaitType::Pre
                                                                     : WaitType::Queue);
    }
    static void Frames(int count) {
        for (int i = 0; i < count; ++i) {
            // The rules' update goes before the engine's step of 1/60 s, so 60 frames are one
            // second of play.
            Messager::Dispatch(MessageCmd::OnUpdate);
            Engine::Application::Step(1.0f / 60);
        }
    }

    // From the bullet in the launcher, in canvas units.
    Vec2 FromLauncher(Vec2 way) const { return ui->UseGo->Position().XY() * 100 + way; }

    // The shown bullets by their pictures, and where they stand: degrees clockwise from the top.
    std::vector<std::pair<std::string, int>> Ring() const {
        std::vector<std::pair<std::string, int>> ring;
        for (Engine::Image* image :
             {ui->UseRararaImg, ui->PreRararaImg, ui->QueueItemImg, ui->QueueItem1Img, ui->QueueItem2Img, ui->QueueItem3Img}) {
            if (!image->GetNode().IsActiveInTree()) continue;
            Vec2 place = (image->GetNode().Position() - ui->RararaGo->Position()).XY();
            // With x before y, atan2 measures from the top and clockwise: a bullet to the right
            // (1, 0) gives 90. One to the left (-1, 0) gives -90, which the next line turns into
            // 270.
            int angle = static_cast<int>(std::lround(std::atan2(place.x, place.y) * 57.29578f));
            ring.emplace_back(image->GetSprite() ? image->GetSprite()->name : "special", (angle + 360) % 360);
        }
        return ring;
    }

    UI::GamePlayUI* ui = nullptr;

private:
    // Optional, so that it can be built after the tables and taken down in the destructor before
    // they are cleared.
    std::optional<Logic::HeadlessGame> game_;
};

TEST_F(GamePlayTest, IsItselfAgainAfterARestoredSaveClosedAllPages) {
    Pages().CloseAll();
    // The new page must answer messages as the first did: one charge of ten shows 10%, and the
    // named start position has to be the launcher of this page, not of the closed one.
    Open();
    Start();
    Messager::Dispatch(MessageCmd::PanelViewOnBombEnergyAdd);
    EXPECT_EQ(ui->BombProText2Text->Text(), "10%");
    EXPECT_EQ(Pages().QueryTransform("GamePlayShootStartPos"), ui->UseGo);
}

TEST_F(GamePlayTest, WithoutAnEditorItsButtonsStayHiddenAndThePagesShown) {
    Start();
    // Shown by hand, since there would otherwise be nothing to click. The click finds no editor
    // scene, which leaves a line in the log and must not take the page away.
    ui->EditorBtnEditorGo->SetActive(true);
    Engine::EventSystem::Current()->Click(*ui->EditorBtnEditorGo);
    Frames(12);
    EXPECT_THAT(TakeLines(), testing::Contains(testing::HasSubstr("no scene Scene/LevelEditor")));
    EXPECT_TRUE(ui->RoundGo->IsActiveInTree());
    Logic::LogicManager::LoadFromLevelEditor("", false);
    EXPECT_FALSE(ui->EditorBtnEditorGo->IsActive());
}

TEST_F(GamePlayTest, AnItemThatWasNotPaidIsNotShownInTheLauncher) {
    Start();
    ::Config::ConfCommon common = *::Config::ConfCommon::Get(0);
    // One coin more than the player owns. The charge itself is accepted, as the assertion shows,
    // but after a second the launcher must still hold the ordinary bullet.
    common.BombPrice = Store::StoreRoot::Inst->Currency.CoinNum + 1;
    ::Config::ConfCommon::Data.Set(0, common);
    ASSERT_TRUE(Logic::LogicManager::Instance()->ChargePanelItem(PanelDataType::Bomb));
    Frames(60);
    EXPECT_FALSE(ui->BombPanelGo->IsActive());
    EXPECT_TRUE(ui->UseGo->IsActive());
}

TEST_F(GamePlayTest, AShotGoesWhereTheFingerLeaves) {
    struct {
        Vec2 finger, aimed;  // from the launcher
        bool shoots;
    } cases[] = {
        {{100, 500}, {1, 5}, true},
        {{530, 300}, {5.1f, 3}, true},   // no further to the side
        {{200, 103}, {2, 1.07f}, true},  // a little too low
        {{200, 90}, {}, false},
    };
    // A finger 103 units above the launcher still shoots, one at 90 does not, and then the number
    // of moves stays at 20.
    for (const auto& [finger, aimed, shoots] : cases) {
        Start();
        Press(FromLauncher({0, 400}));
        Move(FromLauncher(finger));
        Release();
        EXPECT_EQ(PlayDataManager::Instance()->MoveNum, 20) << "the rules have not run yet";
        Frames(1);
        EXPECT_EQ(PlayDataManager::Instance()->MoveNum, shoots ? 19 : 20) << finger.x;
        if (!shoots) continue;
        EXPECT_FALSE(ui->UseRararaGo->IsActive()) << "it leaves in the same frame";
        const auto& turn = Logic::GameRecord::Instance()->Turns().back();
        EXPECT_NEAR(turn.TSY - ui->UseGo->Position().y, 4, 0.02f);
        // Lets the shot run its course before the next case starts a new game.
        Frames(200);
    }
}

// The table of ui/level/AimInput.h, above the launcher.
TEST_F(GamePlayTest, OnlyAFingerThatIsMeantToShoots) {
    enum Finger { InTime, TooEarly, Lost, AfterTheGame };
    const struct {
        Finger finger;
        bool moves, aims, shoots;
    } cases[] = {{InTime, false, true, true},  {InTime, true, true, true}, {TooEarly, false, true, false},
                 {TooEarly, true, true, true}, {Lost, true, true, false},  {AfterTheGame, true, false, false}};
    for (const auto& [finger, moves, aims, shoots] : cases) {
        Start();
        // Set after Start, which clears it. Input is then off just for the press of a finger that
        // comes too early, and on again before it moves or leaves.
        PlayDataManager::Instance()->IsGameEnd = finger == AfterTheGame;
        Pages().SetInputActive(finger != TooEarly);
        Press(FromLauncher({100, 400}));
        Pages().SetInputActive(true);
        Frames(2);
        if (moves) Move(FromLauncher({200, 400}));
        Frames(20);
        EXPECT_EQ(ui->ArrowBgCanvasGroup->Alpha(), aims ? 1 : 0) << finger;
        // The top bar is dimmed exactly while there is an aim, so both are checked against the
        // same flag.
        EXPECT_EQ(ui->TopUICanvasGroup->Alpha() < 1, aims) << finger;
        // A lost finger vanishes without a release: its arrow has to go like the others, but no
        // move may be spent.
        finger == Lost ? Lose() : Release();
        Frames(20);
        EXPECT_EQ(PlayDataManager::Instance()->MoveNum, shoots ? 19 : 20) << finger << moves;
        EXPECT_EQ(ui->ArrowBgCanvasGroup->Alpha(), 0) << finger;
        Frames(200);
    }
}

TEST_F(GamePlayTest, AFingerThatWaitsGetsItsAimWithoutMoving) {
    Start();
    auto& board = *View::Play::GridView::Instance();
    board.IsMoving = true;
    Press(FromLauncher({100, 400}));
    Messager::Dispatch(MessageCmd::NoneStateEnter);  // the rules rest before the picture does
    Frames(10);
    EXPECT_EQ(ui->ArrowBgCanvasGroup->Alpha(), 0);

    // Nothing but the board's rest changes here. The finger neither moves nor presses again, so
    // the aim must come from the waiting press itself.
    board.IsMoving = false;
    Frames(10);
    EXPECT_EQ(ui->ArrowBgCanvasGroup->Alpha(), 1);
}

TEST_F(GamePlayTest, APressOfTheLauncherThatIsBrokenOffLeavesNoArrow) {
    Start();
    Press(FromLauncher({0, 20}));
    Frames(10);
    EXPECT_EQ(ui->ArrowBgCanvasGroup->Alpha(), 1);
    // Switching input off stands for the break: no release arrives, yet the arrow must go.
    Pages().SetInputActive(false);
    Frames(10);
    EXPECT_EQ(ui->ArrowBgCanvasGroup->Alpha(), 0);
    Pages().SetInputActive(true);
}

TEST_F(GamePlayTest, AFingerThatComesBackToTheSamePlaceAimsAgain) {
    Start();
    Press(FromLauncher({100, 400}));
    Move(FromLauncher({100, 50}));  // better not
    Release();
    Frames(10);
    // Exactly the point of the first press, so noticing a changed position would not be enough to
    // bring the aim back.
    Press(FromLauncher({100, 400}));
    Frames(10);
    EXPECT_EQ(ui->ArrowBgCanvasGroup->Alpha(), 1);
}

TEST_F(GamePlayTest, AnAimIsTimedFromItsFirstPoint) {
    Start();
    Press(FromLauncher({100, 50}));  // too low
    Frames(100);
    Move(FromLauncher({100, 400}));
    // 6 / 60 = 0.1 s of aiming. Counted from the press, with its 100 frames too low, it would be
    // about 1.8 s. The finger is 400 canvas units above the launcher, which are 4 units in the
    // scene.
    Frames(6);
    Release();
    Frames(1);
    const auto& turn = Logic::GameRecord::Instance()->Turns().back();
    EXPECT_NEAR(turn.TouchTime, 0.1f, 0.03f);
    EXPECT_NEAR(turn.TSY - ui->UseGo->Position().y, 4, 0.02f);
}

TEST_F(GamePlayTest, AnAimThatCannotShootLeavesTopBarAndSettingsBright) {
    Start();
    Press(FromLauncher({100, 400}));
    // The swap begins while the finger is aiming, so the release finds a launcher that can't
    // shoot. The bar dimmed by the aim must still become bright again.
    Messager::Dispatch(MessageCmd::PanelViewOnSwitch);
    Release();  // while the bullets hop
    Frames(30);
    EXPECT_EQ(ui->TopUICanvasGroup->Alpha(), 1);

    // Positions in the scene are multiplied by 100 to get the canvas units that Press takes.
    Press(ui->BtnSettingGo->Position().XY() * 100);
    Release();
    Frames(40);
    EXPECT_TRUE(ui->SettingGo->IsActive());
    EXPECT_EQ(ui->TopUICanvasGroup->Alpha(), 1);
}

TEST_F(GamePlayTest, ASwapThatIsCutShortDoesNotJamTheLauncher) {
    Start("RY");
    Messager::Dispatch(MessageCmd::PanelViewOnSwitch);
    // Comes in the same frame as the swap, before its movement can finish. Were the launcher left
    // waiting for that end, the shot below would not bring the moves to 19.
    Messager::Dispatch(MessageCmd::PanelViewOnGenerate, 1, ElementList());
    Frames(30);
    Press(FromLauncher({0, 400}));
    Release();
    Frames(1);
    EXPECT_EQ(PlayDataManager::Instance()->MoveNum, 19);
}

TEST_F(GamePlayTest, ATapOnTheLauncherSwapsAndALongPressOrAnAimDoesNot) {
    using enum Logic::Guide::GuideForbidOperateReason;
    const struct {
        int frames;
        // Held for 22 frames (0.37 s) it is still a tap, for 26 (0.43 s) no longer. During the
        // lesson both limits fall away: 100 frames swap, and so does a finger that has aimed in
        // between.
        bool aims, isLesson, swaps;
    } cases[] = {{2, false, false, true}, {22, false, false, true}, {26, false, false, false},
                 {2, true, false, false}, {100, false, true, true}, {2, true, true, true}};
    Logic::Guide::GuideManager::Create();
    auto& guide = *Logic::Guide::GuideManager::Instance();
    for (const auto& [frames, aims, isLesson, swaps] : cases) {
        Start("RY");
        if (isLesson) guide.AddForbidOperate(ShootGuide);
        // A spot 125 units below the launcher's bullet, where a press counts as one on the
        // launcher and not as an aim.
        Press(FromLauncher({0, -125}));
        if (aims) Move(FromLauncher({100, 400}));
        if (aims) Move(FromLauncher({0, -125}));  // better not
        Frames(frames);
        Release();
        Frames(40);
        // Start put red in front and yellow behind, so yellow in front means that they were
        // swapped.
        EXPECT_EQ(PanelData::Instance()->GetUseRararaColor(), swaps ? ItemColor::Yellow : ItemColor::Red) << frames << aims;
        // Taken back in each round, so that a lesson does not reach into the next case.
        guide.RemoveForbidOperate(ShootGuide);
    }
    Logic::Guide::GuideManager::Destroy();
}

TEST_F(GamePlayTest, BulletsStandInTheirPlacesHoweverFastTheyChange) {
    using Bullets = std::vector<std::pair<std::string, int>>;
    Start("RY");
    // Two bullets stand a quarter turn apart; with more, the circle is shared out evenly: 360 / 5
    // = 72 degrees, and 360 / 4 = 90 further down.
    EXPECT_EQ(Ring(), (Bullets{{"ElementRed", 0}, {"ElementYellow", 90}}));
    auto queue = [](int from) {
        auto all = PanelData::Instance()->GetBullets();
        // Leaves out the first bullets, as many as from says, so each message in the loop below
        // carries one more than the last.
        return ElementList(all.begin() + from, all.end());
    };
    Start("BGRYR");
    for (int hidden : {2, 1, 0}) {  // the filler's three, one after another, before the last has arrived
        Messager::Dispatch(MessageCmd::PanelViewOnAddQueue, BulletRararaType::RararaFiller, queue(hidden));
        Frames(3);
    }
    Frames(30);
    EXPECT_EQ(
        Ring(),
        (Bullets{{"ElementBlue", 0}, {"ElementGreen", 72}, {"ElementRed", 144}, {"ElementYellow", 216}, {"ElementRed", 288}}));

    // The data changes first, then the messages tell the page. Blue leaves, so the order is green,
    // red, yellow, red.
    PanelData::Instance()->RararaDone(WaitType::Use);
    PanelData::Instance()->PreToUse();
    Messager::Dispatch(MessageCmd::PanelViewOnUseDone);
    Messager::Dispatch(MessageCmd::PanelViewOnPreToUse, false, 5, PanelData::Instance()->GetBullets());
    Frames(2);
    // Only two frames later, while the bullets still move up. The swap turns the whole ring by one
    // place: green goes from the front to the end, which gives red, yellow, red, green.
    PanelData::Instance()->RararaSwitch();
    Messager::Dispatch(MessageCmd::PanelViewOnSwitch);
    Frames(30);
    EXPECT_EQ(Ring(), (Bullets{{"ElementRed", 0}, {"ElementYellow", 90}, {"ElementRed", 180}, {"ElementGreen", 270}}));
}

TEST_F(GamePlayTest, TheScoreRunsAfterTheRealOneAndLightsStars) {
    Start();
    auto& game = *GameDataManager::Instance();
    // Tells whether the effect of a star on its way is in the scene; the star itself lights up
    // when that has had time to arrive.
    auto flying = [] { return Engine::Node::FindInScene("GetStarPfx") != nullptr; };
    game.AddScore(995);
    Messager::Dispatch(MessageCmd::PanelViewOnScoreUpdate);
    Frames(2);  // two steps a frame
    // A step is 995 / 10 = 99, rounded down, and two frames make four steps: 4 * 99 = 396. Five
    // frames later the shown score has reached 995 and stops there.
    EXPECT_EQ(ui->ScoreCountText->Text(), "396");
    Frames(5);
    EXPECT_EQ(ui->ScoreCountText->Text(), "995");
    EXPECT_TRUE(flying());
    Frames(130);
    EXPECT_TRUE(ui->Star1ActiveGo->IsActive());
    EXPECT_FALSE(ui->Star2ActiveGo->IsActive());

    // 995 + 1100 = 2095 passes the marks at 1000 and 2000 at once, so two stars have to light up
    // from a single update.
    game.AddScore(1100);
    Messager::Dispatch(MessageCmd::PanelViewOnScoreUpdate);
    Frames(140);
    EXPECT_TRUE(ui->Star2ActiveGo->IsActive() && ui->Star3ActiveGo->IsActive());
}

TEST_F(GamePlayTest, ItemsFillAndAreReadyUntilTheGameEnds) {
    Start();
    for (int i = 0; i < 9; ++i) Messager::Dispatch(MessageCmd::PanelViewOnBombEnergyAdd);
    EXPECT_EQ(ui->BombProText2Text->Text(), "90%");
    // Nine charges and five more would be 14 of 10; the display stops at 100%.
    Messager::Dispatch(MessageCmd::PanelViewOnBombEnergyAddMany, 5);
    EXPECT_EQ(ui->BombProText2Text->Text(), "100%");
    EXPECT_TRUE(ui->SkillreadyBombGo->IsActive());
    Messager::Dispatch(MessageCmd::PanelViewOnLaserEnergyAddMany, 1);
    EXPECT_EQ(ui->LaserProText2Text->Text(), "33%");

    Messager::Dispatch(MessageCmd::PanelViewOnGameWin);
    EXPECT_FALSE(ui->SkillreadyBombGo->IsActive());
    // With the one from before this makes 3 of 3. The charge lights still follow, but after a win
    // the full rocket must not be offered as ready.
    Messager::Dispatch(MessageCmd::PanelViewOnLaserEnergyAddMany, 2);
    EXPECT_TRUE(ui->LaserChargeLight2Go->IsActive());
    EXPECT_FALSE(ui->SkillreadyRocketGo->IsActive());
}

TEST_F(GamePlayTest, EveryKindOfGameHasItsPanel) {
    struct {
        GameType type;
        GamePlayMode mode;
        // Null where none of the five panels belongs to the game; the comparison below then
        // expects all of them hidden.
        Engine::Node* panel;
    } cases[] = {
        {GameType::Main, GamePlayMode::Normal, ui->NormalGo},
        {GameType::Sign, GamePlayMode::Normal, ui->DailySignGo},
        {GameType::Dc, GamePlayMode::Normal, ui->DailyChallengeGo},
        {GameType::Special, GamePlayMode::SavePot, ui->BonusLevelGo},
        {GameType::Special, GamePlayMode::Word, ui->DailyPuzzleGo},
        {GameType::Special, GamePlayMode::Normal, nullptr},
        {GameType::Test, GamePlayMode::Normal, nullptr},
    };
    for (const auto& [type, mode, panel] : cases) {
        // The page stays open from case to case, so the panel of the former game has to disappear
        // too, not just the right one come up.
        Start("RY", type, mode);
        for (Engine::Node* each : {ui->NormalGo, ui->DailySignGo, ui->DailyChallengeGo, ui->BonusLevelGo, ui->DailyPuzzleGo}) {
            EXPECT_EQ(each->IsActive(), each == panel) << static_cast<int>(type) << " " << each->Name();
        }
        EXPECT_EQ(ui->BtnReplayGo->IsActive(), type != GameType::Sign);
    }
}

TEST_F(GamePlayTest, BulletsTellWhatTheyAre) {
    auto& saved = *Store::StoreRoot::Inst;
    // The laser bullet is left out, and its lock is what the page must show further down.
    saved.Unlock.SmallBombUnlockState = saved.Unlock.ChainBombUnlockState = saved.Unlock.ElfBombUnlockState = Unlock::Unlock;
    saved.Bullet.SmallBombCount = 2;
    Start();
    EXPECT_EQ(ui->SmallBombBulletNumText2Text->Text(), "2");
    EXPECT_TRUE(ui->SmallBombBulletNum2Go->IsActive());
    EXPECT_TRUE(ui->ChainBulletAdded2Go->IsActive());
    EXPECT_TRUE(ui->LaserBulletLocked2Go->IsActive());

    // The store has the new number at once, while the label waits for the flying bullets: still 2
    // after one second, 5 after two.
    saved.Bullet.SmallBombCount = 5;
    Messager::Dispatch(MessageCmd::BulletViewOnBulletsNumChange, BulletRararaType::BlackHoleBomb, 2, 5, true);
    Frames(60);
    EXPECT_EQ(ui->SmallBombBulletNumText2Text->Text(), "2") << "they still fly";
    Frames(60);
    EXPECT_EQ(ui->SmallBombBulletNumText2Text->Text(), "5");

    // The same saved unlocks as above, but in this kind of game the small bomb shows its lock all
    // the same.
    Start("RY", GameType::Dc);  // the player has not come far enough for those
    EXPECT_TRUE(ui->SmallBombBulletLocked2Go->IsActive());
}

}  // namespace
