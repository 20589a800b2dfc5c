/*
 * Checks that a save survives whatever happens to the phone: damaged files, a killed process, a
 * full disk, lost preferences. Saves go in turn to two files, A and B, and a flag in the
 * preferences names the newer, so one good file is left while the other is replaced. The tests
 * change the store's root, save, spoil something on the disk, start again and look at the coins,
 * which tell which save was read. Logged errors are collected to see what was noticed. Further
 * tests check the text format, the limits put on what is read, and that no member of a record is
 * forgotten.
 */
#include <gmock/gmock.h>
#include <sys/resource.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "core/store/AllRecords.h"
#include "core/store/StoreManager.h"
#include "core/store/StoreRoot.h"
#include "core/store/StoreSerializer.h"
#include "core/utils/Scramble.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/time/Clock.h"

using namespace Store;
using Engine::Files;
using Engine::Preferences;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Every test plays on a phone of its own.
class StoreTest : public testing::Test {
protected:
    // What an earlier run left behind goes first. The listener is added before Start, so that
    // errors from the very first load are caught too.
    StoreTest() {
        std::filesystem::remove_all(Folder());
        Files::SetDataDirectory(Folder());
        listener_ = Engine::AddLogListener([this](const Engine::LogLine& line) {
            if (line.kind == Engine::LogKind::Error) errors.push_back(line.text);
        });
        Start();
    }
    // The listener holds this object and has to go first. The manager goes before the folder,
    // since it may still have a save to finish there.
    ~StoreTest() override {
        Engine::RemoveLogListener(listener_);
        StoreManager::Destroy();
        std::filesystem::remove_all(Folder());
    }

    static std::string Folder() { return testing::TempDir() + "StoreTest"; }
    static std::string FileA() { return Files::InData("Store/AStoreData"); }
    static std::string FileB() { return Files::InData("Store/BStoreData"); }

    // As after the power went: only what is on the disk counts.
    static void Start() {
        // The manager is destroyed before the preferences are read again, so that a save still
        // under way can finish and set its flag. The new manager then decides by what the file
        // says, not by values left in memory.
        StoreManager::Destroy();
        Preferences::Reload();
        StoreManager::Create();
    }
    static bool SaveWithCoins(int coins) {
        StoreRoot::Inst->Currency.CoinNum = coins;
        return StoreManager::Instance()->Save();
    }
    static int CoinsAfterStart() {
        Start();
        return StoreRoot::Inst->Currency.CoinNum;
    }

    std::vector<std::string> errors;

private:
    int listener_;
};

// Null means that nobody watches, and fsync then only does its work.
std::vector<std::string>* synced = nullptr;  // names of files and folders, while a test watches

}  // namespace

// Takes the place of the system's own in this program.
extern "C" int fsync(int file) {
    // The link /proc/self/fd/N leads to the path that is open as N; its last part is enough to
    // tell the files apart.
    if (synced) synced->push_back(std::filesystem::read_symlink("/proc/self/fd/" + std::to_string(file)).filename());
    // Goes to the kernel directly, since a call of fsync would end up in this function again.
    return static_cast<int>(syscall(SYS_fsync, file));
}

TEST_F(StoreTest, TheSaveIsOnTheDiskForGoodBeforeTheFlagNamesIt) {
    // Save also puts the level into maxLv. With the same value there already, the flag is the one
    // preference left to change, and the preferences appear once in the list.
    Preferences::SetInt("maxLv", StoreRoot::Inst->LevelStage.CurLevel);
    std::vector<std::string> order;
    synced = &order;
    EXPECT_TRUE(SaveWithCoins(10));
    synced = nullptr;
    std::string data = std::filesystem::path(Folder()).filename();
    // Syncing a folder is what makes a new name in it last. So the data folder comes first for the
    // new Store folder, then the content of the save, then the folder that holds its name, and
    // only then the preferences with the flag. With the flag written earlier, a power cut could
    // leave it naming a save that is not there.
    EXPECT_THAT(order, ElementsAre(data, "AStoreData.new", "Store", "Preferences.new", data));
}

TEST_F(StoreTest, WritesTheTwoFilesInTurn) {
    // A coin count of -1 marks a game without a save.
    EXPECT_EQ(StoreRoot::Inst->Currency.CoinNum, -1);
    StoreRoot::Inst->LevelStage.CurLevel = 12;
    StoreRoot::Inst->Other.UserName = "Zoë 冠 🫧";
    EXPECT_TRUE(SaveWithCoins(10));
    EXPECT_TRUE(std::filesystem::exists(FileA()));
    EXPECT_FALSE(std::filesystem::exists(FileB()));
    // 1 names file A and 0 names file B.
    EXPECT_EQ(Preferences::GetInt("StoreStoreData", -1), 1);
    EXPECT_EQ(Preferences::GetInt("maxLv"), 12);
    // The file is not plain text, so a member's name cannot be found in it.
    EXPECT_THAT(Files::Read(FileA()), Not(HasSubstr("UserName")));

    EXPECT_TRUE(SaveWithCoins(20));
    EXPECT_EQ(Preferences::GetInt("StoreStoreData", -1), 0);
    EXPECT_EQ(CoinsAfterStart(), 20);
    EXPECT_EQ(StoreRoot::Inst->Other.UserName, "Zoë 冠 🫧");
    EXPECT_EQ(StoreRoot::Inst->Version, 2);
    EXPECT_TRUE(errors.empty());
}

TEST_F(StoreTest, OneDamagedFileNeverCostsBoth) {
    struct Damage {
        const char* name;
        void (*make)(const std::string& file);
    };
    const Damage damages[] = {
        {"gone", [](const std::string& file) { std::filesystem::remove(file); }},
        {"empty", [](const std::string& file) { std::filesystem::resize_file(file, 0); }},
        {"half", [](const std::string& file) { std::filesystem::resize_file(file, std::filesystem::file_size(file) / 2); }},
        {"noise", [](const std::string& file) { Files::Write(file, std::string(5000, '\xA7')); }},
    };
    for (const Damage& damage : damages) {
        SCOPED_TRACE(damage.name);
        // Two saves fill both files: the newer holds 2 coins, the older 1.
        SaveWithCoins(1), SaveWithCoins(2);
        // Which file is newer depends on the rounds before, so the flag is asked.
        std::string newest = Preferences::GetInt("StoreStoreData") == 1 ? FileA() : FileB();
        damage.make(newest);
        EXPECT_EQ(CoinsAfterStart(), 1);

        // The next save goes over the damaged file, not over the good one.
        SaveWithCoins(3);
        // The same file is spoiled again. Had the save with 3 coins gone to the other one, the
        // save with 1 coin would be lost and could not come back below.
        damage.make(newest);
        EXPECT_EQ(CoinsAfterStart(), 1);
    }
    EXPECT_THAT(errors, Contains(HasSubstr("StoreData cannot be used")));
}

// Turns single bits of the newer file and starts the game each time. Either the newest state is
// loaded without an error, or the older one is loaded and an error names the file; a state that
// was never saved must not appear.
TEST_F(StoreTest, NoWrongBitGoesUnnoticed) {
    SaveWithCoins(1), SaveWithCoins(2);
    const std::string whole = Files::Read(FileB()), newest = StoreSerializer::Encode(*StoreRoot::Inst);
    StoreRoot::Inst->Currency.CoinNum = 1;
    const std::string older = StoreSerializer::Encode(*StoreRoot::Inst);
    // The first 100 bytes are tried one by one, the rest in steps of 41 to save time.
    for (std::size_t at = 0; at < whole.size(); at += at < 100 ? 1 : 41) {
        std::string altered = whole;
        // The bit moves with the position: byte 0 has bit 0 turned, byte 9 has bit 1.
        altered[at] ^= static_cast<char>(1 << at % 8);
        // The unnamed stream is closed at the end of this statement, so the file is complete
        // before Start reads it.
        std::ofstream(FileB(), std::ios::binary) << altered;
        errors.clear();
        Start();
        // A bit of the seal's name costs nothing.
        ASSERT_EQ(StoreSerializer::Encode(*StoreRoot::Inst), errors.empty() ? newest : older) << "at " << at;
        ASSERT_THAT(errors, testing::AnyOf(testing::IsEmpty(), ElementsAre(HasSubstr(FileB()))));
    }
}

// One save means one file, so there is no older one to go back to. The altered file is used, and
// the error says so.
TEST_F(StoreTest, AnAlteredSaveIsBetterThanNone) {
    SaveWithCoins(70);
    std::string altered = Files::Read(FileA());
    altered[20] ^= 1;
    Files::Write(FileA(), altered);
    EXPECT_EQ(CoinsAfterStart(), 70);
    EXPECT_THAT(errors, ElementsAre(HasSubstr("not what was written")));
}

// Saves in a process of its own that is killed at some moment, ten times over.
TEST_F(StoreTest, ThePlugMayBePulledAtAnyMoment) {
    // The last number known to be saved. The child reports a number through the pipe only after
    // Save has returned true for it.
    int saved = 0;
    for (int kill = 0; kill < 10; ++kill) {
        int told[2];
        ASSERT_EQ(pipe(told), 0);
        pid_t game = fork();
        if (game == 0) {
            for (int coins = saved + 1;; ++coins) {
                // A write as small as an int goes into a pipe whole, so the reader never gets half
                // a number, even when the child is killed.
                if (!SaveWithCoins(coins) || write(told[1], &coins, sizeof coins) != sizeof coins) _exit(1);
            }
        }
        // While this end stays open here, the reads below would wait forever after the child's
        // death instead of ending.
        close(told[1]);
        // Lets the child get some saves done first: to 5 in the first round, to 10 in the second.
        // It ends too if the child gives up and the pipe closes.
        while (saved < 5 * (kill + 1) && read(told[0], &saved, sizeof saved) == sizeof saved) {
        }
        // From 0 to 6.3 milliseconds, so that the kill falls into different steps of a save.
        usleep(kill * 700);
        ::kill(game, SIGKILL);
        waitpid(game, nullptr, 0);
        // Takes in what the child still reported before it died.
        while (read(told[0], &saved, sizeof saved) == sizeof saved) {
        }
        close(told[0]);

        int found = CoinsAfterStart();
        // The child may die after a save but before its report. With 12 reported, 12 or 13 may be
        // found, but not 11, which would be a lost save.
        EXPECT_GE(found, saved);
        EXPECT_LE(found, saved + 1);
        // The next child is a copy of this process, which has just loaded the save, and counts on
        // from there.
        saved = found;
    }
    EXPECT_TRUE(errors.empty());
}

// Whoever can read them one day finds his level again.
TEST_F(StoreTest, SavesThatCannotBeUsedAreKeptBesideTheNewOnes) {
    for (const char* text : {"null", "{}", "[]", R"({"Version":2,"LevelStage":{"CurLevel":-3}})",
                             R"({"Version":2,"LevelStage":{"CurLevel":2147483647}})", R"({"Version":2,"LevelStage":"none"})"}) {
        SCOPED_TRACE(text);
        SaveWithCoins(1), SaveWithCoins(2);
        std::string newest = Preferences::GetInt("StoreStoreData") == 1 ? FileA() : FileB();
        std::string other = newest == FileA() ? FileB() : FileA();
        const std::string useless = Utils::Scramble(text, "m4Vt-Wq9#rLz_7Kc+uX2pHd!");
        Files::Write(newest, useless);
        // The newer file is of no use, so the older one with 1 coin is taken.
        EXPECT_EQ(CoinsAfterStart(), 1);

        // With both files useless the game begins anew, and the two saves after that need the
        // places of both.
        Files::Write(other, useless);
        EXPECT_EQ(CoinsAfterStart(), -1);
        SaveWithCoins(3), SaveWithCoins(4);
        EXPECT_EQ(CoinsAfterStart(), 4);
        // Each useless file is still there byte for byte under another name, although new saves
        // have taken its place.
        for (const std::string& file : {newest, other}) EXPECT_EQ(Files::Read(file + ".damaged"), useless);
        // Removed so that the next text cannot pass with copies from this one.
        std::filesystem::remove(newest + ".damaged");
        std::filesystem::remove(other + ".damaged");
    }
}

// The game counts on from whatever it reads.
TEST_F(StoreTest, CountersFromElsewhereHaveRoomToGrow) {
    auto save = StoreSerializer::Read(R"({"Version":2, "Common":{"SessionCountToday":2147483647},
        "Currency":{"CoinNum":1999999999}, "Analyze":{"PlayTimes":{"3":2147483647}},
        "UnicornRace":{"AiList":[{"Seed":2147483647,"CurProgress":-2147483648}]}})");
    // Counters are cut to 10 million either way, so that adding to them cannot overflow an int.
    // The coins keep their far larger number, and a seed keeps its value, since it is not counted
    // on and another value would change what is drawn from it.
    EXPECT_EQ(save->Common.SessionCountToday, 10'000'000);
    EXPECT_EQ(save->Currency.CoinNum, 1'999'999'999);
    EXPECT_EQ(save->Analyze.PlayTimes.Get(3), 10'000'000);
    EXPECT_EQ((*save->UnicornRace.AiList)[0]->CurProgress, -10'000'000);
    EXPECT_EQ((*save->UnicornRace.AiList)[0]->Seed, 2147483647);
}

TEST_F(StoreTest, ListsFromElsewhereLoseWhatTheGameDoesNotKnow) {
    auto save = StoreSerializer::Read(R"({"Version":2, "UnicornRace":{"AiList":[null,{"Index":1},null]},
        "WeeklyRank":{"AiList":[null]}, "FortuneFlower":{"OldRewards":[1,77,6,4]}})");
    // The two nulls are dropped and the real entry stays, so code that walks the list need not
    // expect null.
    EXPECT_EQ(save->UnicornRace.AiList->size(), 1u);
    // A list of nothing but null becomes an empty list, not a missing one.
    EXPECT_TRUE(save->WeeklyRank.AiList->empty());
    using enum Data::FortuneFlower::FlowerRewardType;
    // Two of the four numbers fall out, and the others keep their order.
    EXPECT_THAT(*save->FortuneFlower.OldRewards, testing::ElementsAre(Coin1, Chest));
}

TEST_F(StoreTest, WhatCannotEvenBeReadIsNeverWrittenOver) {
    SaveWithCoins(1), SaveWithCoins(2);
    for (const std::string& file : {FileA(), FileB()}) {
        std::filesystem::rename(file, file + ".here");
        std::filesystem::create_directory(file);  // reading it fails, as on a broken disk
    }
    EXPECT_EQ(CoinsAfterStart(), -1);
    // The game runs on a new state here, and writing it could destroy saves that are merely out of
    // reach. So Save refuses, and both are back below.
    EXPECT_FALSE(SaveWithCoins(9));
    for (const std::string& file : {FileA(), FileB()}) {
        // This removes a folder only if it is empty, so it also shows that nothing was put inside.
        std::filesystem::remove(file);
        std::filesystem::rename(file + ".here", file);
    }
    EXPECT_EQ(CoinsAfterStart(), 2);
}

TEST_F(StoreTest, PreferencesThatCannotBeWrittenStopNoSave) {
    SaveWithCoins(1), SaveWithCoins(2);
    const std::string preferences = Files::InData("Preferences"), blocked = preferences + ".new";
    // Preferences are written to this name first, as a new file, and a folder there makes that
    // fail. The flag then stays as it was.
    std::filesystem::create_directory(blocked);  // in the way of every change
    for (int coins : {3, 4, 5}) {
        StoreRoot::Inst->LevelStage.CurLevel = coins;
        EXPECT_TRUE(SaveWithCoins(coins));
        // The newest save is found although the flag could not follow it, so the flag alone cannot
        // be what decides.
        EXPECT_EQ(CoinsAfterStart(), coins);
    }
}

TEST_F(StoreTest, AFullDiskKeepsTheLastSaveAndSaysSo) {
    SaveWithCoins(5);
    // Going over the size limit sends this signal, which ends the process by default. Ignored, it
    // lets the write fail with an error, as on a full disk.
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit before;
    getrlimit(RLIMIT_FSIZE, &before);
    rlimit full = before;
    // Only the soft limit is lowered; the hard one stays, so the old value can be set again
    // without special rights.
    full.rlim_cur = 1000;  // enough for the preferences, not for a save
    setrlimit(RLIMIT_FSIZE, &full);
    bool saved = SaveWithCoins(6);
    // The limit holds for the whole process, so it is lifted before anything else is written.
    setrlimit(RLIMIT_FSIZE, &before);

    EXPECT_FALSE(saved);
    EXPECT_THAT(errors, ElementsAre(HasSubstr("The save was not written")));
    // The failed write did not touch the save that was there.
    EXPECT_EQ(CoinsAfterStart(), 5);
    EXPECT_TRUE(SaveWithCoins(7));
    EXPECT_EQ(CoinsAfterStart(), 7);
}

TEST_F(StoreTest, LostPreferencesStillFindTheNewestSave) {
    SaveWithCoins(1), SaveWithCoins(2);
    // Without the flag the times of the files decide. Two saves in quick succession may be too
    // close to tell apart, so A is made clearly older.
    std::filesystem::last_write_time(FileA(), std::filesystem::last_write_time(FileB()) - std::chrono::seconds(5));
    // A lone brace cannot be read as preferences, so the flag is lost.
    Files::Write(Files::InData("Preferences"), "{");
    EXPECT_EQ(CoinsAfterStart(), 2);
}

// An empty object gives the starting values of a new game. An object with content is an old save:
// what it lacks becomes 0 or stays away instead of getting a starting value, apart from the
// timer's -1. Text that cannot be read, or null, gives a new game again.
TEST(StoreSerializer, KnowsThreeStartingStates) {
    auto fresh = StoreSerializer::Decode("{}");
    EXPECT_EQ(fresh->Currency.CoinNum, -1);
    EXPECT_TRUE(fresh->Currency.CurrencyBag);
    EXPECT_EQ(fresh->Common.AbTestGroupId, -1);
    EXPECT_FALSE(fresh->DreamAlbum.DreamAlbumPhotoBag);

    auto old = StoreSerializer::Decode(R"({"Currency":{"CoinNum":5},"Common":{"PlayDays":3}})");
    EXPECT_EQ(old->Currency.CoinNum, 5);
    EXPECT_FALSE(old->Currency.CurrencyBag);
    EXPECT_EQ(old->Common.AbTestGroupId, 0);
    EXPECT_EQ(old->Common.PlayDays, 3);
    EXPECT_EQ(old->Timer.Timer, -1);

    for (const char* noSave : {"", "null", R"({"Currency":{"CoinNum":)"})
        EXPECT_EQ(StoreSerializer::Decode(noSave)->Currency.CoinNum, -1);
}

TEST(StoreSerializer, WritesTheKeysOfTheFormat) {
    StoreRoot root;
    (*root.Activity.ActivityLastDay)[Data::Activity::ActivityType::FortuneFlower] = 20000;
    auto& event = (*root.Activity.SimpleActivityData)[Data::Activity::ActivityType::Race];
    event = new Data::Activity::OneActivityData;
    // Too large for 32 bits, so it shows that times are written in full.
    event->EndTime = 5'000'000'000;
    auto slot = Pool::Make<OneTaskData>();
    slot->Id = 4;
    // This belongs to the pool and must not turn up in the text, as the expected task below shows.
    slot->InPool = true;
    root.Task.AllTask.push_back({slot});
    root.Common.InstallTime = Engine::DateTime(2026, 12, 26, 8, 5);

    std::string text = StoreSerializer::Encode(root);
    EXPECT_THAT(text, HasSubstr(R"("ActivityLastDay":{"FortuneFlower":20000})"));
    EXPECT_THAT(text, HasSubstr(R"("SimpleActivityData":{"Race":{"State":0,"Type":0,"StartTime":0,"EndTime":5000000000,)"));
    EXPECT_THAT(text, HasSubstr(R"("AllTask":[[{"Id":4,"Count":0,"State":0,"FinishType":0}]])"));
    // A time that was not set is written as the first day of year 1.
    EXPECT_THAT(text, HasSubstr(R"("InstallTime":"2026-12-26T08:05:00","LastOpenAIHelpTime":"0001-01-01T00:00:00")"));
    EXPECT_THAT(text, Not(HasSubstr("null")));
    // Reading the text and writing it again gives the same text, so nothing is lost or changed on
    // the way.
    EXPECT_EQ(StoreSerializer::Encode(*StoreSerializer::Decode(text)), text);
}

namespace {

// Become whatever a member is made from. An optional one takes the first for its content, and needs the second.
struct Anything {
    template <class T>
    operator T() const {
        std::abort();  // nobody calls it
    }
};
struct AnyOptional {
    template <class T>
    operator std::optional<T>() const {
        std::abort();
    }
};

// As many values as fit between a record's braces: for its base if it has one, and for each member.
template <class Record, class... Values>
constexpr int CountValues() {
    // Tries one value more than fitted so far and goes on as long as the braces still compile. A
    // record of two ints takes two values but not three, so the answer is 2. This is settled at
    // compile time, and no record is made.
    if constexpr (requires { Record{Values{}..., Anything{}}; }) return CountValues<Record, Values..., Anything>();
    else if constexpr (requires { Record{Values{}..., AnyOptional{}}; }) return CountValues<Record, Values..., AnyOptional>();
    else return sizeof...(Values);
}

// Passed to a record's Fields, which calls it once for each member that it lists.
struct MemberCounter {
    int members = 0;
    template <class T>
    void operator()(std::string_view, T&) {
        ++members;
    }
};

struct RecordCheck {
    void operator()(std::string_view, int&) {}  // the version
    template <class T>
    void operator()(std::string_view name, T& record) {
        MemberCounter saved;
        record.Fields(saved);
        // The braces take the base as a value of its own, so it is subtracted: a record with a
        // base and three members counts 4 - 1 = 3.
        int members = CountValues<T>() - std::is_base_of_v<Store::Record<T>, T>;
        EXPECT_EQ(saved.members, members) << name << ": FIELDS lacks a member, which is never saved";
    }
};

}  // namespace

TEST(StoreRoot, EveryMemberOfEveryRecordIsSaved) {
    StoreRoot root;
    RecordCheck check;
    root.Fields(check);
    // Records inside a list or a map are not reached through the root's Fields, so one entry of
    // each is made and checked by hand.
    check("PaidProducts", root.Shop.PaidProducts.emplace_back());
    check("ChosenOffers", root.Shop.ChosenOffers["offer"]);
}

TEST(StoreRoot, AnAccountDeletionKeepsOnlyWhatBelongsToTheDevice) {
    StoreRoot root;
    root.Currency.CoinNum = 900;
    root.DreamAlbum.DreamAlbumPhotoBag.emplace()[3] = 1;
    root.DreamMiner.Treasures = {1, 2};
    root.Analyze.LastLogin = Engine::DateTime(2026, 1, 2);
    root.Common.BigVersion = "1.0.0";
    root.VersionUpdate.MinRAM = 2;
    // Has to bring back starting values, not zeros: the coins go to -1, the photo bag is gone
    // again, and the treasures are an empty list. The last login and the version data stay.
    root.Reset();
    EXPECT_EQ(root.Currency.CoinNum, -1);
    EXPECT_FALSE(root.DreamAlbum.DreamAlbumPhotoBag);
    EXPECT_THAT(*root.DreamMiner.Treasures, ElementsAre());
    EXPECT_EQ(root.Analyze.LastLogin, Engine::DateTime(2026, 1, 2));
    EXPECT_EQ(root.Common.BigVersion, "1.0.0");
    EXPECT_EQ(root.VersionUpdate.MinRAM, 2);
}

TEST_F(StoreTest, WhatIsWrittenBesideTheGameArrivesInOrder) {
    for (int coins = 1; coins <= 50; ++coins) {
        StoreRoot::Inst->Currency.CoinNum = coins;
        // Takes the state as it is at this call: the coins change again at once, and the file must
        // not get a later number.
        StoreManager::Instance()->SaveLater();
    }
    StoreRoot::Inst->Currency.CoinNum = 1000;  // not asked for any more
    // Start destroys the manager, which first finishes the saves that wait; otherwise fewer than
    // 50 could be found.
    EXPECT_EQ(CoinsAfterStart(), 50);

    std::filesystem::remove_all(Files::InData("Store"));
    // A plain file where the folder should be makes the write fail.
    Files::Write(Files::InData("Store"), "no folder");
    StoreManager::Instance()->SaveLater();
    // Waits for the save under way, so its error has arrived before the check.
    StoreManager::Instance()->Release();
    EXPECT_THAT(errors, ElementsAre(HasSubstr("The save was not written")));
}
