/*
 * Plays single event effects on small templates and reads back what they show: sprite names,
 * texts, the clip that runs. The fixture first fills configuration entries, writes a bundle of
 * tiny atlases with its manifest into a temporary folder, and starts the bundle manager on it. A
 * test then builds a node with Make, hands data to its effect with Play, and compares the result
 * through Shown or Clip. Play calls OnShow directly, so the effect manager only lends its parent
 * node. The log has to be empty when a test ends, so an expected message must be taken out of it.
 */
#include <fmt/format.h>

#include <filesystem>
#include <map>
#include <set>

#include "core/config/EventTables.h"
#include "core/resource/ResManager.h"
#include "core/store/records/DreamMinerData.h"
#include "core/store/records/OneActivityData.h"
#include "core/store/records/OtherData.h"
#include "engine/files/Hash.h"
#include "engine/files/JsonFields.h"
#include "engine/resource/AtlasFile.h"
#include "engine/ui/UiRect.h"
#include "events/activity/LiveEvent.h"
#include "events/miner/DreamMinerDataManager.h"
#include "events/pet/PetActivityDataManager.h"
#include "tests/effects/PfxTest.h"
#include "ui/effects/actions/EventPfx.h"
#include "ui/events/contest/WeeklyContestViewDefine.h"

using namespace View::Effect::Pfx::PfxData;
using Bundle::Runtime::BundleManager;
using Engine::Files;
using testing::ElementsAre;
using testing::IsEmpty;
using View::Effect::Pfx::Base::PfxBase;
using View::Effect::Pfx::Base::PfxDataBase;

namespace {

// Sprites by atlas path, without the file's extension. A name that is absent here cannot come from
// these atlases, which some tests use to see an image left without a sprite.
const std::map<std::string, std::set<std::string>> Atlases{
    {"AtlasRemote/JigsawMask", {"JigsawBg2", "JigsawBg7", "JigsawFg2", "JigsawFg7"}},
    {"AtlasRemote/JigsawBg", {"JigsawPuzzleDuplicate", "JigsawPuzzleNew"}},
    {"AtlasRemote/Harbour", {"Boat", "Gull"}},
    {"AtlasRemote/DreamMiner", {"MineChest", "MineFossil4"}},
    {"AtlasRemote/UnicornRace", {"Unicorn2nd", "UnicornFlag"}},
    {"AtlasRemote/FortuneFlowerMain", {"FortuneFlowerWater"}},
    {"Atlas/WeeklyContest", {"WeeklyBg1", "WeeklyGreenFg"}},
    {"Atlas/DailyPuzzle", {"DailyPuzzleBlockWord_1", "DailyPuzzleBlockWord_3"}},
};

// The effects of events, each on the smallest template that it needs, with a bundle of sprites that have only names.
class EventTest : public PfxTest {
protected:
    EventTest() {
        Store::StoreRoot::Inst = std::make_unique<Store::StoreRoot>();
        // Round 2 covers icons 26 to 50, which makes 25 pieces. A piece's icon is StartIndex +
        // PieceId - 1: piece 2 is icon 27, the gull, and piece 7 is icon 32, the boat.
        Config::ConfJigsawRound::Data[2].Atlas = "AtlasRemote/Harbour";
        Config::ConfJigsawRound::Data[2].StartIndex = 26;
        Config::ConfJigsawRound::Data[2].EndIndex = 50;
        Config::ConfJigsawIcon::Data[27].PieceIcon = "Gull";
        Config::ConfJigsawIcon::Data[32].PieceIcon = "Boat";
        // The bundle, its manifest and the directories must be in place before the manager starts
        // its Init routine, and the short run afterwards gives that routine the frames it needs.
        ShipAtlases();
        BundleManager::Create(*services);
        BundleManager::Instance()->StartRoutine(BundleManager::Instance()->Init());
        Run(0.1f);
        // These two would be built in; a pool stays with the source that it was first asked for.
        for (const char* atlas : {"Atlas/WeeklyContest", "Atlas/DailyPuzzle"}) Resource::ResManager::GetAtlasPool(atlas, true);
    }
    ~EventTest() override {
        // This runs after every test, so one that provokes a message has to check it and empty
        // Logged with std::exchange.
        EXPECT_THAT(Logged, IsEmpty());
        std::filesystem::remove_all(folder_);
    }

    // Its code, and beside it a clip player; below it an image for each of `images` and a label for each of `texts`.
    void Make(std::string_view code, std::initializer_list<const char*> images = {},
              std::initializer_list<const char*> texts = {}) {
        // The code sits directly in the root box, so "." in its attributes means the root and a
        // Box written beside it becomes a child. PopIn comes first among the clips, which lets a
        // test tell a clip chosen by name from the default one.
        std::string xml = fmt::format(R"(<Box>{}<ClipPlayer clips="Motion/PopIn, Motion/Breathe"/>)", code);
        for (const char* name : images) xml += fmt::format(R"(<Box name="{}"><Image/></Box>)", name);
        for (const char* name : texts)
            xml += fmt::format(R"(<Box name="{}"><LangText font="Font/Title"/><Outline/></Box>)", name);
        xml += "</Box>";
        // The template reads from the local `xml`, so the node is made in the same statement.
        // `effect` moves on to the new node, and pointers a test took from the former one no
        // longer belong to it.
        effect =
            Engine::Template::Read({"Test.xml", std::as_bytes(std::span(xml)), nullptr, {}})->Make(Effects().DefaultParent());
    }
    // The data may be null, which some effects accept and others log. One frame passes after
    // OnShow, so a check right after Play sees the effect just begun.
    void Play(PfxDataBase* data) {
        View::Effect::Pfx::Base::PfxInfo request;
        request.Duration = 0.5f;
        effect->Get<PfxBase>()->OnShow(data, request);
        Run(Frame);
    }
    void PlayNumber(int value) {
        // The number is gone when this returns while the effect may play on, so an effect must
        // take over what it needs and not keep the pointer.
        IntPfxData number;
        number.value = value;
        Play(&number);
    }

    // For each of these nodes its text or the name of its sprite; "hidden" when it is not seen.
    std::vector<std::string> Shown(std::initializer_list<const char*> names) const {
        std::vector<std::string> shown;
        for (const char* name : names) {
            // The name must exist below the effect, as the result is used unchecked. A hidden node
            // counts as "hidden" whatever it carries, an image without a sprite gives an empty
            // string, and a node without an image must have a label.
            Node& node = *effect->Find(name);
            auto* image = node.Get<Engine::Image>();
            if (!node.IsActive()) shown.push_back("hidden");
            else if (!image) shown.push_back(node.Get<Engine::Label>()->Text());
            else shown.push_back(image->GetSprite() ? image->GetSprite()->name : "");
        }
        return shown;
    }
    std::string Clip() const {
        auto* clips = effect->Get<Engine::ClipPlayer>();
        return clips->IsPlaying() ? clips->Current()->name : "";
    }

    Node* effect = nullptr;

private:
    void ShipAtlases() {
        Engine::PackWriter bundle;
        std::vector<std::string> paths;
        for (const auto& [name, sprites] : Atlases) {
            Engine::AtlasFile atlas;
            atlas.pages = {{1, 1}};
            for (const std::string& sprite : sprites) {
                // The size of 60 by 80 is independent of the single pixel on the page; the test of
                // the word game counts on the width of 60.
                atlas.sprites.push_back(
                    {.name = sprite, .width = 1, .height = 1, .size = {60, 80}, .part = {0, 0, 60, 80}, .border = {}});
            }
            // The same path names the atlas in the pack, leads to the path of its page, and goes
            // into the manifest, so the three cannot drift apart.
            bundle.Add(paths.emplace_back(name + ".spriteatlas"), atlas.Write());
            bundle.Add(Engine::AtlasFile::PagePath(paths.back(), 0), std::vector<std::byte>(4));
        }
        std::filesystem::create_directories(folder_ + "/AssetBundle");
        Files::SetPackageDirectory(folder_);
        Files::SetDataDirectory(folder_ + "/data");
        bundle.Write(Files::InPackage("AssetBundle/events"));
        // The pack is read back from disk because the manifest states the size and hash of the
        // very bytes that were written.
        std::string bytes = Files::Read(Files::InPackage("AssetBundle/events"));
        Bundle::Runtime::Manifest manifest;
        manifest.BundleVersion = "0.1.0";
        manifest.BundleInfos = {{"events", static_cast<int>(bytes.size()), Engine::Sha256(bytes), false, false, {}, paths}};
        Files::Write(Files::InPackage("AssetBundle/manifest.json"), Engine::WriteJson(manifest));
    }

    std::string folder_ = testing::TempDir() + "EventTest";
};

}  // namespace

TEST_F(EventTest, APieceOfTheJigsawFliesInItsShapeAndIsRemembered) {
    Make(R"(<FavoriteItemPfx mask="Mask" piece="Piece" counter="Edge"/>)", {"Mask", "Piece", "Edge"});
    JigsawPfxData piece;
    piece.Round = 2;
    piece.PieceId = 7;
    Play(&piece);
    // Neither data of another type nor null replaces the piece already shown, and of the two only
    // null leaves a message.
    PlayNumber(2);
    Play(nullptr);
    EXPECT_THAT(Shown({"Mask", "Piece", "Edge"}), ElementsAre("JigsawBg7", "Boat", "JigsawFg7"));
    EXPECT_THAT(std::exchange(Logged, {}), ElementsAre("[FavoriteItemPfx] PfxData is null"));

    // Piece 26 would be icon 26 + 26 - 1 = 51, past the round's EndIndex of 50. The old picture
    // must go, not stay under the wrong piece.
    piece.PieceId = 26;  // the picture has 25
    Play(&piece);
    EXPECT_THAT(Shown({"Piece"}), ElementsAre(""));
    EXPECT_THAT(std::exchange(Logged, {}), ElementsAre(testing::HasSubstr("out of range")));

    Make(R"(<JigsawSingleCollectionPfx icon="Mask"/>)", {"Mask"});
    PlayNumber(2);
    EXPECT_THAT(Shown({"Mask"}), ElementsAre("JigsawBg2"));
}

TEST_F(EventTest, ACardOfTheJigsawIsNewOrWorthCoins) {
    JigsawItemPfxData card;
    card.Round = card.PieceId = 2;
    // Breathe is the second clip of the player, so seeing it run proves that the card's own choice
    // is followed.
    card.Anim = "Breathe";
    card.CoinNum = 15;
    Make(R"(<JigsawItemPfx animation="." mask="Mask" piece="Piece" counter="Edge" newImg="New"/>)",
         {"Mask", "Piece", "Edge", "New"});
    Play(&card);
    EXPECT_THAT(Shown({"Mask", "Piece", "Edge", "New"}), ElementsAre("JigsawBg2", "Gull", "JigsawFg2", "JigsawPuzzleNew"));
    EXPECT_EQ(Clip(), "Breathe");

    Make(
        R"(<JigsawItemDuplicate animation="." mask="Mask" piece="Piece" counter="Edge" num="Num" duplicateImg="Twice" goldImg="Coin"/>)",
        {"Mask", "Piece", "Edge", "Twice", "Coin"}, {"Num"});
    Play(&card);
    EXPECT_THAT(Shown({"Piece", "Num", "Twice", "Coin"}), ElementsAre("Gull", "15", "JigsawPuzzleDuplicate", "MainPanelCoinFg"));
}

TEST_F(EventTest, AChestOfTheMineHoldsAnItemOrATreasure) {
    Make(R"(<MinerChestPfx icon="Icon" count="Count" res="."/>
            <UIRes><pictures><picture image="Chest" sprite="AtlasRemote/DreamMiner:MineChest"/></pictures></UIRes>)",
         {"Chest", "Icon"}, {"Count"});
    auto open = [&](bool isTreasure, int id) {
        MinerChestPfxData chest;
        chest.IsTreasure = isTreasure;
        chest.RewardId = id;
        chest.RewardNum = 12;
        Play(&chest);
        return Shown({"Chest", "Icon", "Count"});
    };
    // A treasure and an unknown item both hide the count and leave the icon empty. The known item
    // comes last, so it also shows that the hidden label returns.
    EXPECT_THAT(open(true, 1), ElementsAre("MineChest", "", "hidden"));
    EXPECT_THAT(open(false, 999), ElementsAre("MineChest", "", "hidden"));
    EXPECT_THAT(open(false, 1), ElementsAre("MineChest", "IconCoin", "x12"));
}

TEST_F(EventTest, WhatWasDugUpFliesInTheLookOfItsMine) {
    Data::DreamMiner::DreamMinerDataManager::Create();
    // The theme decides which atlas holds the treasure's picture, so it has to be set before the
    // first play.
    Store::StoreRoot::Inst->DreamMiner.ThemeId = 3;
    Make(R"(<ChangeIconFlyPfx icon="Icon"/>)", {"Icon"});
    // The id 4 is used both as a treasure and as an item, so only the flag can account for the
    // different sprites.
    for (auto [isTreasure, id, sprite] :
         {std::tuple{true, 4, "MineFossil4"}, {false, 4, "IconBulletElf"}, {false, 999, "IconBulletElf"}}) {
        ChangeIconPfxData prize;
        prize.IsTreasure = isTreasure;
        prize.Id = id;
        Play(&prize);
        EXPECT_THAT(Shown({"Icon"}), ElementsAre(sprite));
    }
    Data::DreamMiner::DreamMinerDataManager::Destroy();

    Make(R"(<MinerChangeIconPfx main="Head" trail="Tail" trailTime="0.3"/>)", {"Head", "Tail"});
    // With a number, head and tail are both still there after a second. With null, the head goes
    // when the 0.5 s of Play are over and the tail 0.3 s later, its trailTime; the checks at about
    // 0.6 s and 0.9 s fall on either side of the tail's end.
    PlayNumber(1);
    Run(1);
    EXPECT_THAT(Shown({"Head", "Tail"}), ElementsAre("", ""));
    Play(nullptr);
    Run(0.6f);
    EXPECT_THAT(Shown({"Head", "Tail"}), ElementsAre("hidden", ""));
    Run(0.3f);
    EXPECT_THAT(Shown({"Tail"}), ElementsAre("hidden"));
}

TEST_F(EventTest, AShutChestStandsStillInItsOwnColoursWhateverItWasBefore) {
    using enum UI::CommonReward::ChestKelvorType;
    // Builds a new chest, puts it through the looks in order, and returns the colours of its mesh
    // as they are after the last one.
    auto colorsAfter = [&](std::initializer_list<UI::CommonReward::ChestKelvorType> looks) {
        Make(
            R"(<ChangeChestPfx giftChest="Chest" chestKelvor="Chest"/><Box name="Chest"><UiSkeletonPlayer skeleton="Motion/Chest"/></Box>)");
        for (auto look : looks) PlayNumber(static_cast<int>(look));
        Run(0.2f);
        std::vector<Engine::Color32> colors;
        for (const auto& corner : effect->GetBelow<Engine::UiSkeletonPlayer>()->GetMesh().vertices)
            colors.push_back(corner.color);
        return colors;
    };
    auto gold = colorsAfter({Gold});
    // Wood has to differ from gold, or the next comparison would pass even if looks never changed
    // a colour. That one passes through several looks and ends on Easter, so any tint left over
    // from them would show.
    EXPECT_NE(colorsAfter({Wood}), gold);
    EXPECT_EQ(colorsAfter({Gift, Green, Silver, Wood, Gold, Easter}), gold);
    auto* shown = effect->GetBelow<Engine::UiSkeletonPlayer>()->Current(0);
    EXPECT_EQ(shown->Name(), "box3_idle");
    // The animation is set but its time is still 0 after the 0.2 s run, which is what standing
    // still means here.
    EXPECT_EQ(shown->Time(), 0);

    effect->Get<View::Effect::Pfx::Actions::ChangeChestPfx>()->CloseAllChest();
    EXPECT_THAT(Shown({"Chest"}), ElementsAre("hidden"));
}

TEST_F(EventTest, ThePetMovesOnlyWhileItCanBeFed) {
    using Data::Activity::PetActivityDataManager;
    PetActivityDataManager::Create();
    Make(R"(<ChangePetPfx animation="."/>)");
    Play(nullptr);
    // Without a current activity nothing plays. The data is null both times, so the change to
    // PopIn below comes from the manager's state alone.
    EXPECT_EQ(Clip(), "");
    PetActivityDataManager::Instance()->SetCurActivity(Pool::Make<Data::Activity::PetActivityData>());
    Play(nullptr);
    EXPECT_EQ(Clip(), "PopIn");
    PetActivityDataManager::Destroy();
}

TEST_F(EventTest, MedalsGoByPlaces) {
    struct Case {
        int value;
        const char* sprite;
    };
    for (const Case& each : {Case{2, "Unicorn2nd"}, {4, ""}}) {
        // The icon starts with a coin and is built anew for each case, so an empty name for place
        // 4 proves that the sprite was cleared, not that it was never set.
        Make(R"(<UnicornMedalFlyPfx icon="Icon"/><Box name="Icon"><Image sprite="Atlas/CommonUI:IconCoin"/></Box>)");
        PlayNumber(each.value);
        EXPECT_THAT(Shown({"Icon"}), ElementsAre(each.sprite));
    }
}

TEST_F(EventTest, EachEventHasAPieceOfItsOwn) {
    using enum Data::Activity::ActivityType;
    for (auto [type, sprite] : {std::pair{Race, "UnicornFlag"},
                                {DreamMiner, "IconDreamMiner"},
                                {FortuneFlower, "FortuneFlowerWater"},
                                {MagicGift, "RainbowElf"},
                                {FriendsTreasure, ""}}) {
        Make(R"(<ActivityFlyIconPfx icon="Icon"/><Box name="Icon"><Image sprite="Atlas/CommonUI:IconCoin"/></Box>)");
        EventPiecePfxData piece;
        // The sprite comes from the event's own entry, so each type listed here must have one.
        // FriendsTreasure yields no picture, and the coin from the template must disappear.
        piece.Sprite = Data::Activity::FindLiveEvent(type)->PieceSprite;
        Play(&piece);
        EXPECT_THAT(Shown({"Icon"}), ElementsAre(sprite));
    }
}

TEST_F(EventTest, TheRaceCongratulatesAndTheHatWearsItsLevel) {
    Make(R"(<UnicornCongrats bg="." fg=".#2"/><LangTextPro text="Bg"/><LangTextPro uiMeshText="Fg"/>)", {}, {"Bg", "Fg"});
    // Nothing has been played yet, so the effect must fill both labels when its node is made. The
    // ".#2" lets it reach the second text component on the root.
    EXPECT_THAT(Shown({"Bg", "Fg"}), ElementsAre("text 960", "text 960"));

    effect = Engine::Template::Make("Prefab/View/Pfx/MagicGiftPfx/MagicGiftPfx", Effects().DefaultParent());
    // Levels 1 and 3 wear the cap of their number, while 0 and 9 fall back to cap5. All four play
    // on the same node, so each must replace the skin before it.
    for (auto [level, skin] : {std::pair{3, "cap3"}, {0, "cap5"}, {1, "cap1"}, {9, "cap5"}}) {
        PlayNumber(level);
        auto* hat = effect->GetBelow<Engine::SkeletonPlayer>();
        EXPECT_EQ(hat->Skin(), skin);
        EXPECT_EQ(hat->Current(0)->Name(), "cap_active");
    }
}

TEST_F(EventTest, ThePlayersRowClimbsAndThenTellsItsNewRank) {
    Make(R"(<WeeklyContestItemFlyPfx simpleNameText="Initial" nameText="Name" avatar="Avatar" rankText="Rank" scoreText="Score"
              itemBg="Row" scoreTextOutline="Score" row="Row" goldCupBg="Cup"/>)",
         {"Row", "Avatar", "Cup"}, {"Initial", "Name", "Rank", "Score"});
    Node& row = *effect->Child("Row");
    WeeklyContestItemFlyPfxData climb;
    climb.Rank = 20;
    climb.EndRank = 19;
    // Count is EndRank - Rank, negative for a climb: 19 - 20 = -1 here and 6 - 9 = -3 below.
    climb.Count = -1;
    Play(&climb);
    EXPECT_THAT(Shown({"Name"}), ElementsAre("3498"));  // who has given no name is "you" in every language
    Run(0.5f);                                          // and is shown anew before it has arrived

    Store::StoreRoot::Inst->Other.UserName = "zoe";
    climb.Rank = 9;
    climb.EndRank = 6;
    climb.Count = -3;
    climb.Score = 41;
    climb.EndPos = -410;
    Play(&climb);
    // The row starts below its goal by 160 for each place climbed: -410 - 3 * 160 = -890. Position
    // and scale must be set afresh, as the play before was cut off halfway.
    EXPECT_EQ(row.Rect()->AnchoredPosition().y, -890);
    EXPECT_EQ(row.LocalScale().x, 1);
    // The old rank stays through the climb and changes to the new one only between this check and
    // the one 0.14 s later.
    Run(1.1f);
    EXPECT_THAT(Shown({"Initial", "Name", "Rank", "Score", "Row", "Cup"}),
                ElementsAre("Z", "zoe", "9", "41", "WeeklyBg1", "WeeklyGreenFg"));
    EXPECT_EQ(effect->Child("Score")->Get<Engine::Outline>()->GetColor(), UI::WeeklyContest::WeeklyContestViewDefine::SelfColor);
    Run(0.14f);
    EXPECT_THAT(Shown({"Rank"}), ElementsAre("6"));
    EXPECT_EQ(row.LocalPosition(), (Vec3{0, -410, 0}));
    EXPECT_EQ(row.LocalScale().x, 1);
}

TEST_F(EventTest, LettersFlyToTheirWordAndTheWordFillsItsSlots) {
    Make(R"(<GetWordPfx animation="." icon="Letter" main="Letter" trail="Tail"/><Box name="Tail" active="false"><Image/></Box>)",
         {"Letter"});
    PlayNumber(3);
    // The tail is inactive in the template, so an empty name in place of "hidden" shows that the
    // effect switched it on.
    EXPECT_THAT(Shown({"Letter", "Tail"}), ElementsAre("BlockWord_3", ""));
    EXPECT_EQ(Clip(), "PopIn");

    effect = Engine::Template::Make("Prefab/View/Pfx/GetWrongWord", Effects().DefaultParent());
    PlayNumber(5);
    EXPECT_EQ(effect->GetBelow<Engine::SpriteRenderer>()->GetSprite()->name, "BlockWord_5");

    Make(R"(<WordGameWinPfx words="A, B, C"/>)", {"A", "B", "C"});
    WordGameWinPfxData word;
    word.Words = {3, 1};
    Play(&word);
    EXPECT_THAT(Shown({"A", "B", "C"}), ElementsAre("DailyPuzzleBlockWord_3", "DailyPuzzleBlockWord_1", "hidden"));
    // The slot may grow by its rect or by its scale, so the product is compared: the sprite's 60
    // times 2.4 gives 144.
    EXPECT_FLOAT_EQ(effect->Child("A")->Rect()->Width() * effect->Child("A")->LocalScale().x, 60 * 2.4f);
    // Four letters meet three slots: the first three are shown, the fourth is dropped, and C,
    // hidden by the shorter word before, must come back.
    word.Words = {1, 1, 3, 3};
    Play(&word);
    EXPECT_THAT(Shown({"C"}), ElementsAre("DailyPuzzleBlockWord_3"));
}

TEST_F(EventTest, TheAlbumsFingerFadesIn) {
    Make(R"(<AlbumFingerPress hand="Hand" canvasGroup="."/><CanvasGroup/><Box name="Hand" active="false"/>)");
    GuideFingerPfxData finger;
    Play(&finger);
    EXPECT_TRUE(effect->Child("Hand")->IsActive());
    // After one frame the fade has barely begun; half a second later it must have reached exactly
    // 1.
    EXPECT_LT(effect->Get<Engine::CanvasGroup>()->Alpha(), 0.2f);
    Run(0.5f);
    EXPECT_EQ(effect->Get<Engine::CanvasGroup>()->Alpha(), 1);
}
