/*
 * Checks what happens when the save on the phone and the copy in the player's account differ: the
 * save is uploaded, both stay as they are, or the player is asked. The fixture answers the HTTP
 * calls itself from a map with one copy for each account and records uploads and failures. A test
 * changes the save in StoreRoot or the map, lets a sync, a purchase or a sign-in run for some
 * frames of the stepped clock, and then looks at IsAsked and the recorded uploads. The constructor
 * creates the managers in a fixed order and the destructor takes them down in reverse.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <filesystem>
#include <map>

#include "core/message/Messager.h"
#include "core/store/StoreManager.h"
#include "core/store/StoreRoot.h"
#include "core/store/StoreSerializer.h"
#include "core/store/records/AnalyzeData.h"
#include "core/store/records/CommonData.h"
#include "core/store/records/LevelStageData.h"
#include "core/store/records/ShopData.h"
#include "core/utils/ServiceSettings.h"
#include "device/libraries/Libraries.h"
#include "engine/files/Files.h"
#include "engine/files/JsonFields.h"
#include "engine/files/Preferences.h"
#include "engine/net/Http.h"
#include "engine/time/Clock.h"
#include "guide/GuideManager.h"
#include "platform/account/AbstractAuthDataManager.h"
#include "platform/cloud/CloudStoreDataManager.h"
#include "platform/cloud/CloudStoreManager.h"
#include "platform/cloud/LoginMgr.h"
#include "progress/record/VersionUpdateDataManager.h"

using namespace Data::CloudStore;
using Data::VersionUpdate::VersionUpdateDataManager;
using Engine::Http;
using Logic::CloudStore::CloudStoreManager;
using Message::MessageCmd;
using Message::Messager;
using Platform::Auth::Data::AbstractAuthDataManager;
using Platform::Auth::Data::EHttpState;
using Store::StoreRoot;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// Versions are compared part by part as numbers, so 1.10.0 is newer than 1.2.0, and a missing part
// counts as older than a zero. With equal versions both the third and the last number matter: 5
// and 30 here against 1 and 31 there point in opposite directions, so the player has to choose,
// while 5 and 30 against 5 and 29 is plainly ahead and goes up.
TEST(CloudSave, TheOneThatIsAheadWinsAndWhereThatIsNotPlainThePlayerChooses) {
    struct {
        AbstractData local, cloud;
        UploadStoreType decision;
    } cases[] = {
        {{"", "1.2.0", 5, 0, 30}, {"", "1.10.0", 1, 0, 1}, UploadStoreType::NeedUpdateGame},
        {{"", "1.2", 5, 0, 30}, {"", "1.2.0", 5, 0, 30}, UploadStoreType::NeedUpdateGame},
        {{"", "1.2.0", 5, 0, 30}, {"", "1.2.0", 5, 0, 30}, UploadStoreType::NoNeedUpload},
        {{"", "1.2.0", 5, 0, 30}, {"", "1.2.0", 1, 0, 31}, UploadStoreType::NeedChoose},
        {{"", "1.2.0", 5, 0, 30}, {"", "1.2.0", 9, 0, 29}, UploadStoreType::NeedChoose},
        {{"", "1.2.0", 5, 0, 30}, {"", "1.2.0", 5, 0, 29}, UploadStoreType::UploadStore},
        {{"", "1.2.0", 5, 0, 30}, {}, UploadStoreType::UploadStore},  // an account that has no save
    };
    // The table lists the local save first, but DoCheckUpload takes the cloud's first.
    for (const auto& [local, cloud, decision] : cases)
        EXPECT_EQ(CloudStoreManager::DoCheckUpload(cloud, local), decision) << cloud.Text();
    // A version that is no number ends in an exception, not in a decision that could overwrite
    // something.
    EXPECT_THROW(CloudStoreManager::DoCheckUpload({"", "soon", 0, 0, 0}, {}), std::exception);
}

namespace {

const StoreData Nothing{.store_abstract = AbstractData(), .store_content = ""};  // an account without a save

// A player in his 40th game, signed in, and what the backend has of him.
class CloudTest : public testing::Test {
protected:
    // The folder is emptied and the preferences are read again before any manager exists, so that
    // no notes of the test before are found. The save gets 40 games while the account "me" holds
    // 45, so a first look at the untouched account leads to the question.
    CloudTest() {
        std::filesystem::remove_all(Folder());
        Engine::Files::SetDataDirectory(Folder());
        Engine::Preferences::Reload();
        Utils::ServiceSettings::Get().Backend = "https://backend.test/v1";
        // The route keeps a pointer to this fixture, which is why the destructor has to replace
        // it.
        Http::Route("backend.test", [this](const Engine::HttpCall& call) { return Answer(call); });
        Store::StoreManager::Create();
        StoreRoot::Inst->Analyze.TotalCount = 40;
        StoreRoot::Inst->Common.GameVersion = "1.0.0";
        VersionUpdateDataManager::Create();
        Device::AddExperiments();
        Logic::Guide::GuideManager::Create();
        AbstractAuthDataManager::Create();
        AbstractAuthDataManager::Instance()->SetAuthorizationIdInfo("me", "1");
        CloudStoreDataManager::Create();
        CloudStoreManager::Create();
        Messager::Add(MessageCmd::OnGetStoreFail, this, &CloudTest::OnGetStoreFail);
        Messager::Add(MessageCmd::OnAuthDeleteAccountFail, this, &CloudTest::OnDeleteFail);
    }
    // The handlers go first, as they point to this object, and the managers follow in the reverse
    // order of their creation.
    ~CloudTest() override {
        Messager::Remove(MessageCmd::OnGetStoreFail, this, &CloudTest::OnGetStoreFail);
        Messager::Remove(MessageCmd::OnAuthDeleteAccountFail, this, &CloudTest::OnDeleteFail);
        CloudStoreManager::Destroy();
        CloudStoreDataManager::Destroy();
        AbstractAuthDataManager::Destroy();
        Logic::Guide::GuideManager::Destroy();
        VersionUpdateDataManager::Destroy();
        Store::StoreManager::Destroy();
        Http::Route("backend.test", {});
        std::filesystem::remove_all(Folder());
    }

    static std::string Folder() { return testing::TempDir() + "CloudTest"; }

    void OnGetStoreFail(EHttpState state) { fails.push_back(state); }
    void OnDeleteFail(std::string account) { undeleted.push_back(account); }

    // Keeps one copy for each account.
    Engine::HttpAnswer Answer(const Engine::HttpCall& call) {
        // The header's value is the account's name and the key of the map. It is used without a
        // check, so a call to this backend has to carry one.
        auto sender = std::ranges::find(call.headers, "Authorization", &std::pair<std::string, std::string>::first);
        // An account that is seen for the first time gets an entry without a save, even if the
        // call only reads.
        auto [place, isNew] = copies.try_emplace(sender->second, Nothing);
        StoreData& copy = place->second;
        // With any other status nothing is stored or recorded, so uploads lists only what has
        // really arrived.
        if (status == 200 && call.method == "POST") {
            Engine::ReadJson(call.body, copy);
            uploads.push_back(sender->second);
            // The copy is already stored and recorded here; only the game hears of a failure. The
            // exchange sets the flag back, so this happens to a single upload.
            if (std::exchange(losesAnswer, false)) return {500, "", 0};
        }
        Engine::Json envelope = Engine::Json::Parse(R"({"status": {"code": 200}})");
        // The copy is written into the answer now, not when the answer arrives. With a delay the
        // game may thus receive a state that a later upload has already replaced.
        envelope.Set("data", Engine::ToJson(copy));
        return {status, envelope.Text(), seconds};
    }
    // Downloads and compares, as after a sign-in.
    static void Sync() {
        CloudStoreDataManager::Instance()->TrySyncStoreData(AuthUserType::Current);
        Wait();
    }
    static void Buy() {
        // Counts on through all tests of the process, so no two purchases share a transaction
        // number.
        static int number = 0;
        CloudStoreManager::Instance()->PostPurchase({"coins", std::to_string(++number), "", {}});
        Wait();
    }
    // Five frames of 0.1 s make half a second: enough for an answer without delay and for the
    // calls that follow from it, but not for one that takes 0.8 s.
    static void Wait() {
        for (int frame = 0; frame < 5; ++frame) {
            Engine::Clock::Step(0.1f);
            Http::Update();
        }
    }

    // The player goes on on another phone.
    void PlayElsewhere(int games) {
        // Changes the save and its summary alike, since a copy whose content has less than its
        // summary says is refused. From the first copy, one game makes 46 games and version code
        // 4. The account must hold a readable save.
        StoreData& copy = copies["me"];
        auto save = Store::StoreSerializer::Read(copy.store_content);
        copy.store_abstract->Process = save->Analyze.TotalCount += games;
        copy.store_abstract->DataVersionCode = ++save->Common.DataVersionCode;
        copy.store_content = Store::StoreSerializer::Encode(*save);
    }
    void LoseNotes() { CloudStoreDataManager::Instance()->ForgetAccount("me"); }
    // The new id must be set before the message goes out, since those who hear it ask for the
    // current account.
    static void SignInTo(const char* account) {
        AbstractAuthDataManager::Instance()->SetAuthorizationIdInfo(account, "1");
        Messager::Dispatch(MessageCmd::OnAccountNumberChange);
        Wait();
    }
    // Signing out means going over to the account of the device, followed by the login that
    // reports the default type.
    static void SignOut() {
        SignInTo("device");
        Logic::CloudStore::LoginMgr().OnLoginSuccess(Platform::Auth::Data::ELoginType::Default, false);
        Wait();
    }
    // True takes the account's copy, false keeps the save on the phone.
    static void Choose(bool copy) {
        EXPECT_TRUE(CloudStoreManager::Instance()->Settle(copy));
        Wait();
    }
    // The next start of the game.
    static void Restart() {
        // Only these two managers start anew. StoreRoot stays as it is, so a test can change the
        // save before the restart and find it changed afterwards.
        CloudStoreManager::Create();
        CloudStoreDataManager::Create();
    }
    static bool IsAsked() { return CloudStoreDataManager::Instance()->NeedChoose(); }

    // Holds for downloads and uploads alike.
    int status = 200;
    float seconds = 0;         // until an answer arrives
    bool losesAnswer = false;  // to the next upload, which arrives all the same
    // Summary and content agree: 45 games and version code 3.
    std::map<std::string, StoreData> copies{
        {"me",
         {.store_abstract = AbstractData{"1.0.0", "1.0.0", 3, 0, 45},
          .store_content = R"({"Version": 2, "Common": {"GameVersion": "1.0.0", "DataVersionCode": 3},
                               "Analyze": {"TotalCount": 45}})"}}};
    // In the order of arrival, with an account listed once for each upload.
    std::vector<std::string> uploads, undeleted;  // the accounts
    std::vector<EHttpState> fails;
};

}  // namespace

// Each kind of copy in each kind of account, met after a restart.
TEST_F(CloudTest, OnlyACopyThatThePlayerKnowsIsOverwrittenUnasked) {
    enum Outcome { Left, Uploaded, Asked };
    // Taken before the first case clears the map.
    const StoreData anothers = copies["me"];
    // A reference into the save, valid as long as no case replaces StoreRoot; hence none of them
    // takes the account's copy.
    int& games = StoreRoot::Inst->Analyze.TotalCount;
    const struct {
        const char* copy;
        std::function<void()> happens;  // after this save was uploaded
        // The same event is met in three ways: the save is noted as belonging to "me", it is noted
        // as belonging to "friend" but compared with "me", or the player goes from "me" to
        // "friend".
        Outcome own, anothersAccount, accountBefore;
    } cases[] = {
        {"none yet", [&] { copies.clear(), LoseNotes(); }, Uploaded, Uploaded, Uploaded},
        {"none yet, for the first was lost on its way",
         [&] {
             // While the status is 500 nothing gets stored, so the account is still without a save
             // at the restart.
             copies.clear(), LoseNotes();
             status = 500;
             Sync();
             status = 200;
         },
         Uploaded, Uploaded, Uploaded},
        {"the same", [] {}, Left, Left, Left},
        {"behind", [&] { ++games; }, Uploaded, Asked, Uploaded},
        {"the same, and the notes are lost", [&] { LoseNotes(); }, Left, Asked, Left},
        {"behind, and the notes are lost", [&] { LoseNotes(), ++games; }, Uploaded, Asked, Left},
        {"decided against",
         [&] { CloudStoreDataManager::Instance()->SetChosen("me", copies["me"].store_abstract.value(), true); }, Uploaded, Asked,
         Left},
        {"left for a save from elsewhere", [&] { CloudStoreDataManager::Instance()->ForgetCopies(); }, Asked, Asked, Left},
        {"behind, but changed elsewhere", [&] { PlayElsewhere(1), games += 5; }, Asked, Asked, Left},
        {"another's, behind", [&] { copies["me"] = anothers, games = 100; }, Asked, Asked, Left},
        {"emptied elsewhere", [&] { copies["me"] = Nothing; }, Asked, Asked, Left},
        {"ahead, for the save was lost", [&] { games = 3; }, Asked, Asked, Left},
        {"of a newer game", [&] { copies["me"].store_abstract->GameVersion = "99.0.0"; }, Left, Left, Left},
    };
    for (const auto& each : cases) {
        for (auto [account, expected] : {std::pair{"me", each.own}, {"friend", each.anothersAccount}, {"", each.accountBefore}}) {
            SCOPED_TRACE(fmt::format("{}, matched with '{}'", each.copy, account));
            copies.clear();
            // Each round begins alike: 40 games, no copies, no notes about "me", and then one
            // upload that makes save and copy equal. Without forgetting the notes, the round
            // before would decide this one.
            games = 40;
            SignInTo("me");
            CloudStoreDataManager::Instance()->ForgetAccount("me");
            Sync();
            ASSERT_EQ(std::exchange(uploads, {}).back(), "me");
            each.happens();
            // An empty name leaves the save with "me"; the sign-in to "friend" after the restart
            // then shows what becomes of the account before.
            if (*account) CloudStoreDataManager::Instance()->SetCurStoreId(account);
            Restart();
            *account ? Sync() : SignInTo("friend");
            // A question counts before an upload, so a case that expects Asked does not tell
            // whether something was uploaded as well.
            EXPECT_EQ(IsAsked() ? Asked : uploads.empty() ? Left : Uploaded, expected);
            // Otherwise the open question would reach into the next round.
            CloudStoreDataManager::Instance()->ResetNeedChoose();
            uploads.clear();
        }
    }
}

TEST_F(CloudTest, APurchaseOverwritesNoCopyThatThePlayerMayStillWant) {
    Buy();  // the first look at it: the game was started without a network
    EXPECT_TRUE(IsAsked());
    Buy();
    // Neither purchase may go up while the question is open.
    EXPECT_THAT(uploads, IsEmpty());
    Choose(false);
    Buy();
    Buy();
    // One upload for the answer and one for each of the two purchases.
    EXPECT_THAT(uploads, SizeIs(3));
    PlayElsewhere(1);
    Buy();
    EXPECT_TRUE(IsAsked());
}

TEST_F(CloudTest, APurchaseThatCouldNotBeUploadedIsMadeUpForAtTheNextStart) {
    copies.clear();
    Sync();
    status = 500;
    Buy();
    status = 200;
    Restart();
    Sync();
    Restart();
    Sync();
    // The first sync and the one after the failed purchase. The second restart finds save and copy
    // equal and adds none.
    EXPECT_THAT(uploads, SizeIs(2));
}

TEST_F(CloudTest, AGameThatWasKilledDuringAnUploadKnowsItsOwnCopy) {
    copies.clear();
    // The account has the copy, but the game never learns that it arrived, just as if it had been
    // killed in between.
    losesAnswer = true;
    Sync();
    EXPECT_THAT(uploads, SizeIs(1));
    // The store is read anew in each pass, so the subtraction does not add up: first the version
    // code is as written, then one lower.
    for (int unwritten : {0, 1}) {
        Store::StoreManager::Create();  // reads what was written: perhaps not yet that there was another upload
        StoreRoot::Inst->Common.DataVersionCode -= unwritten;
        Restart();
        Sync();
        EXPECT_FALSE(IsAsked());
    }
}

TEST_F(CloudTest, AnAnswerThatAnUploadHasOvertakenIsNotTakenForAnotherPhones) {
    copies.clear();
    Sync();
    ++StoreRoot::Inst->Analyze.TotalCount;
    // The answer is due after 0.8 s, and Sync waits only 0.5 s. The purchase is therefore uploaded
    // first, and the old answer, which still shows the copy from before, comes in during the wait
    // of Buy.
    seconds = 0.8f;
    Sync();
    seconds = 0;
    Buy();
    ASSERT_THAT(uploads, SizeIs(2));
    Wait();
    EXPECT_FALSE(IsAsked());
    EXPECT_THAT(uploads, SizeIs(2));
}

// He may close the game at the question, and another phone may go on while it is open.
TEST_F(CloudTest, TheQuestionStandsUntilItIsAnsweredAndIsAboutTheCopyThatWasShown) {
    for (int start = 0; start < 3; ++start) {
        Restart();
        Sync();
        EXPECT_TRUE(IsAsked());
    }
    PlayElsewhere(1);
    // The answer was given for 45 games, but the account now has 46. Settle still returns true,
    // yet nothing is uploaded and the question is put again for the new copy.
    Choose(false);
    EXPECT_TRUE(IsAsked());
    EXPECT_THAT(uploads, IsEmpty());
    Choose(false);
    EXPECT_FALSE(IsAsked());
    EXPECT_THAT(uploads, ElementsAre("me"));
}

// The account of the device may be somebody else's: a friend has signed in to his own here, and out again.
TEST_F(CloudTest, ASaveThatCameFromAnotherAccountReplacesNoCopyUnasked) {
    SignInTo("device");
    Sync();
    SignInTo("me");
    Sync();
    ASSERT_TRUE(IsAsked());
    // From here on the save is that of "me", while "device" still holds the 40 games uploaded
    // above.
    Choose(true);
    SignOut();
    EXPECT_TRUE(IsAsked());
    EXPECT_THAT(uploads, ElementsAre("device"));
    for (bool isAnswered : {false, true}) {  // once, unless he goes on on either side
        if (isAnswered) Choose(false);
        SignInTo("me");
        Sync();
        EXPECT_FALSE(IsAsked());
        SignOut();
        // In the first pass nobody has answered, so the question returns with the account of the
        // device. In the second it was answered in favour of the save, and coming back raises it
        // no more.
        EXPECT_EQ(IsAsked(), !isAnswered);
    }
}

TEST_F(CloudTest, WhatOnlyTheAccountBeforeGotTheNewOneStillLacks) {
    copies.clear();
    Sync();
    // Unlike a status of 500, this keeps the call from reaching Answer at all.
    Http::SetReachable(false);
    Buy();
    Http::SetReachable(true);
    ++StoreRoot::Inst->Analyze.TotalCount;
    SignInTo("friend");
    // The sign-in first brings the account before up to date. The purchase stays noted all the
    // same, because "friend" has not received it yet.
    EXPECT_THAT(uploads, ElementsAre("me", "me"));
    EXPECT_THAT(CloudStoreDataManager::Instance()->Purchases(), SizeIs(1));
    CloudStoreManager::Instance()->PostCurrentData();
    Wait();
    EXPECT_EQ(uploads.back(), "friend");
    EXPECT_THAT(CloudStoreDataManager::Instance()->Purchases(), IsEmpty());
}

TEST_F(CloudTest, WhoSignsOutAndInAgainIsAskedOnlyIfHeHasPlayedBetween) {
    copies.clear();
    Sync();
    for (int games : {0, 1}) {
        SignOut();
        // With one game the save has 41 and the copy 40. It is ahead, but it was played in the
        // account of the device, so it may not go over the copy unasked.
        StoreRoot::Inst->Analyze.TotalCount += games;
        SignInTo("me");
        Sync();
        EXPECT_EQ(IsAsked(), games > 0);
    }
}

TEST_F(CloudTest, WhatWasDeletedOnAnotherPhoneIsOfferedAsANewGame) {
    copies.clear();
    Sync();
    copies["me"] = Nothing;
    Buy();
    ASSERT_TRUE(IsAsked());
    // An empty account is shown as a save at the very beginning, so the player can choose it like
    // any other.
    EXPECT_EQ(CloudStoreDataManager::Instance()->ChooseData()->LevelStage.CurLevel, 0);
    Choose(false);
    EXPECT_THAT(uploads, SizeIs(2));
}

// Who takes one that has less than its summary says would be asked again without end.
TEST_F(CloudTest, ACopyThatCannotBePlayedIsNotOfferedAndNotOverwritten) {
    // The summary keeps saying 45 games throughout. The last content is readable but has no games
    // in it, so it falls short of its summary.
    for (const char* content : {"", "{", R"({"Currency": {}})", R"({"Version": 2, "LevelStage": {"CurLevel": -5}})",
                                R"({"Version": 2, "Common": {"GameVersion": "1.0.0", "DataVersionCode": 3}})"}) {
        copies["me"].store_content = content;
        Sync();
        EXPECT_FALSE(IsAsked()) << content;
        // One failure for each sync; the exchange empties the list for the next content.
        EXPECT_THAT(std::exchange(fails, {}), ElementsAre(EHttpState::ContentError)) << content;
    }
    EXPECT_THAT(uploads, IsEmpty());
}

TEST_F(CloudTest, AnAccountThatCouldNotBeEmptiedIsKept) {
    AbstractAuthDataManager::Instance()->SetFacebookUserId("friend");
    status = 500;
    CloudStoreManager::Instance()->DeleteAccountData();
    Wait();
    Http::SetReachable(false);
    CloudStoreManager::Instance()->DeleteAccountData();
    // There is no wait before this, since without a network the failure is reported before
    // DeleteAccountData returns.
    Http::SetReachable(true);
    EXPECT_THAT(undeleted, ElementsAre("me", "me"));
    EXPECT_TRUE(AbstractAuthDataManager::Instance()->AlreadyLoginFacebook());
    EXPECT_EQ(StoreRoot::Inst->Analyze.TotalCount, 40);
}

TEST_F(CloudTest, NoUploadBringsBackWhatIsBeingEmptied) {
    copies.clear();
    Sync();
    AbstractAuthDataManager::Instance()->SetFacebookUserId("friend");
    ++StoreRoot::Inst->Analyze.TotalCount;
    CloudStoreManager::Instance()->PostCurrentData();  // looks at the copy first
    // The next upload is stored but answered with 500. If the emptying meets this, the game takes
    // it for failed, and still the upload begun before must not fill the account again.
    losesAnswer = true;
    CloudStoreManager::Instance()->DeleteAccountData();
    Wait();
    EXPECT_TRUE(copies["me"].IsEmpty());
}

TEST_F(CloudTest, WhatWasPaidForOutlivesTheSave) {
    // Replacing merges both shops by transaction. The old save has paid for 1 and 2 and handed out
    // 3 and 4; the new one has paid for 4 and handed out 2. So 1 is still owed, 2 is not given
    // again, and 4 stays owed, because the new save lacks those goods. Of the old handed-out ones
    // only 3 is added.
    StoreRoot::Inst->Shop.PaidProducts = {{"coins", "1", "", {}}, {"chest", "2", "", {}}};
    StoreRoot::Inst->Shop.GrantedTransactions = {"3", "4"};
    StoreRoot::Inst->Shop.ChosenOffers.Set("festival", {.OfferType = 4, .BuyScene = 6});  // not paid yet
    auto other = std::make_unique<StoreRoot>();
    other->Shop.PaidProducts = {{"gift", "4", "", {}}};  // handed out after this copy was made
    other->Shop.GrantedTransactions = {"2"};
    Store::StoreManager::Instance()->Replace(std::move(other));
    Store::StoreManager::Instance()->ForgetReplaced();
    const auto& shop = StoreRoot::Inst->Shop;
    EXPECT_THAT(shop.PaidProducts, ElementsAre(testing::Field(&Store::PaidProduct::TransactionId, "4"),
                                               testing::Field(&Store::PaidProduct::TransactionId, "1")));
    EXPECT_THAT(shop.GrantedTransactions, ElementsAre("2", "3"));
    EXPECT_EQ(shop.ChosenOffers.Get("festival").OfferType, 4);
}
