#include <gmock/gmock.h>
#include <unistd.h>

#include <filesystem>

#include "core/message/Messager.h"
#include "core/store/StoreManager.h"
#include "core/store/StoreRoot.h"
#include "core/store/StoreSerializer.h"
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
    for (const auto& [local, cloud, decision] : cases)
        EXPECT_EQ(CloudStoreManager::DoCheckUpload(cloud, local), decision) << cloud.Text();
    EXPECT_THROW(CloudStoreManager::DoCheckUpload({"", "soon", 0, 0, 0}, {}), std::exception);
}

namespace {

// A player in his 40th game, signed in, and what the backend has of him.
class CloudTest : public testing::Test {
protected:
    CloudTest() {
        std::filesystem::remove_all(Folder());
        Engine::Files::SetDataDirectory(Folder());
        Engine::Preferences::Reload();
        Utils::ServiceSettings::Get().Backend = "https://backend.test/v1";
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

    static std::string Folder() { return testing::TempDir() + "/CloudTest" + std::to_string(getpid()); }

    void OnGetStoreFail(EHttpState state) { fails.push_back(state); }
    void OnDeleteFail(std::string account) { undeleted.push_back(account); }

    Engine::HttpAnswer Answer(const Engine::HttpCall& call) {
        if (call.method == "POST") uploads.push_back(call.body);
        Engine::Json envelope = Engine::Json::Parse(R"({"status": {"code": 200}})");
        envelope.Set("data", Engine::ToJson(copy));
        return {status, envelope.Text(), 0};
    }
    // Downloads and compares, as after a sign-in.
    static void Sync() {
        CloudStoreDataManager::Instance()->TrySyncStoreData(AuthUserType::Default);
        Wait();
    }
    static void Buy() {
        CloudStoreManager::Instance()->PostCurrentData(false);
        Wait();
    }
    static void Wait() {
        for (int frame = 0; frame < 5; ++frame) {
            Engine::Clock::Step(0.1f);
            Http::Update();
        }
    }

    int status = 200;
    StoreData copy{.store_abstract = AbstractData{"1.0.0", "1.0.0", 3, 0, 45}, .store_content = R"({"Version": 2})"};
    std::vector<std::string> uploads, undeleted;
    std::vector<EHttpState> fails;
};

}  // namespace

TEST_F(CloudTest, APurchaseOverwritesNoCopyThatThePlayerMayStillWant) {
    Sync();
    EXPECT_TRUE(CloudStoreDataManager::Instance()->NeedChoose());
    Buy();
    EXPECT_THAT(uploads, IsEmpty());
    CloudStoreDataManager::Instance()->ResetNeedChoose();
    Buy();
    EXPECT_THAT(uploads, SizeIs(1));

    copy.store_abstract->GameVersion = "99.0.0";
    Sync();
    Buy();
    EXPECT_THAT(uploads, SizeIs(1));
}

// The game was started without a network, and the player went on elsewhere since.
TEST_F(CloudTest, APurchaseLooksAtACopyThatNobodyHasSeenYet) {
    Buy();
    EXPECT_THAT(uploads, IsEmpty());
    EXPECT_TRUE(CloudStoreDataManager::Instance()->NeedChoose());
}

TEST_F(CloudTest, WhatWasBoughtSinceTheLastGameIsUploadedToo) {
    copy.store_abstract->Process = StoreRoot::Inst->Analyze.TotalCount;
    copy.store_abstract->DataVersionCode = StoreRoot::Inst->Common.DataVersionCode;
    Buy();
    EXPECT_THAT(uploads, SizeIs(1));
}

// The account before is told first of what it lacks; that says nothing about the new one.
TEST_F(CloudTest, AnotherAccountsSaveIsOnlyOverwrittenByChoice) {
    copy.store_abstract->Process = 10;
    copy.store_abstract->DataVersionCode = 0;
    Sync();
    EXPECT_THAT(uploads, SizeIs(1));
    AbstractAuthDataManager::Instance()->SetAuthorizationIdInfo("friend", "2");
    Messager::Dispatch(MessageCmd::OnAccountNumberChange);
    Wait();
    EXPECT_THAT(uploads, SizeIs(2));
    Sync();
    EXPECT_TRUE(CloudStoreDataManager::Instance()->NeedChoose());
    EXPECT_THAT(uploads, SizeIs(2));
}

TEST_F(CloudTest, ACopyThatCannotBePlayedIsNotOfferedAndNotOverwritten) {
    for (const char* content : {"", "{", R"({"Currency": {}})", R"({"Version": 2, "LevelStage": {"CurLevel": -5}})"}) {
        copy.store_content = content;
        Sync();
        EXPECT_FALSE(CloudStoreDataManager::Instance()->NeedChoose()) << content;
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
    Http::SetReachable(true);
    EXPECT_THAT(undeleted, ElementsAre("me", "me"));
    EXPECT_TRUE(AbstractAuthDataManager::Instance()->AlreadyLoginFacebook());
    EXPECT_EQ(StoreRoot::Inst->Analyze.TotalCount, 40);
}

TEST_F(CloudTest, WhatWasPaidForOutlivesTheSave) {
    StoreRoot::Inst->Shop.PaidProducts = {{"coins", "1", "", {}}, {"chest", "2", "", {}}};
    StoreRoot::Inst->Shop.GrantedTransactions = {"3", "4"};
    auto other = std::make_unique<StoreRoot>();
    other->Shop.PaidProducts = {{"gift", "4", "", {}}};  // handed out after this copy was made
    other->Shop.GrantedTransactions = {"2"};
    Store::StoreManager::Instance()->Replace(std::move(other));
    Store::StoreManager::Instance()->ForgetReplaced();
    const auto& shop = StoreRoot::Inst->Shop;
    EXPECT_THAT(shop.PaidProducts, ElementsAre(testing::Field(&Store::PaidProduct::TransactionId, "4"),
                                               testing::Field(&Store::PaidProduct::TransactionId, "1")));
    EXPECT_THAT(shop.GrantedTransactions, ElementsAre("2", "3"));
}
