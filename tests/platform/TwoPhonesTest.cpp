/*
 * Plays random lives of one player on one or two phones against a simulated backend and checks
 * that no account loses anything he has not given up. Every win or purchase gets a number that is
 * stored inside the save, so comparing two saves means comparing two sets. After each frame the
 * saves in the server's folder are compared with those last seen; the first fault ends the life
 * and is printed with its story. Live does the random things, and Rest then gives the phone a
 * working network and waits until the account has all that the phone has.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <filesystem>
#include <functional>
#include <map>
#include <random>
#include <set>
#include <thread>

#include "core/message/Messager.h"
#include "core/store/StoreManager.h"
#include "core/store/StoreRoot.h"
#include "core/store/StoreSerializer.h"
#include "core/store/records/AnalyzeData.h"
#include "core/store/records/ShopData.h"
#include "core/store/records/SurveyData.h"
#include "core/utils/ServiceSettings.h"
#include "device/Phone.h"
#include "device/Profile.h"
#include "device/services/Accounts.h"
#include "device/services/Identity.h"
#include "engine/app/Application.h"
#include "engine/files/Files.h"
#include "engine/files/Hash.h"
#include "engine/files/Json.h"
#include "engine/files/Preferences.h"
#include "engine/net/Http.h"
#include "engine/time/Clock.h"
#include "guide/GuideManager.h"
#include "platform/account/AbstractAuthDataManager.h"
#include "platform/account/AuthManager.h"
#include "platform/cloud/CloudStoreDataManager.h"
#include "platform/cloud/CloudStoreManager.h"
#include "platform/cloud/LoginMgr.h"
#include "progress/record/VersionUpdateDataManager.h"
#include "start/GameManager.h"

using Data::CloudStore::CloudStoreDataManager;
using Data::VersionUpdate::VersionUpdateDataManager;
using Engine::Files;
using Logic::CloudStore::CloudStoreManager;
using Logic::CloudStore::LoginMgr;
using Message::MessageCmd;
using Message::Messager;
using Platform::Auth::AuthManager;
using Platform::Auth::Data::AbstractAuthDataManager;
using Store::StoreRoot;

namespace {

using Deeds = std::set<int>;  // what somebody has won and bought: each has a number of its own

// One player with two phones and a social account, whose friend signs in there, too. They do things at random while the
// network comes and goes. Each save knows all deeds that led to it, so it can be told whether one that took another's
// place has lost any.
class TwoPhones {
public:
    // TakePhone begins with PutAway, so that has to work even when nothing has been created yet.
    explicit TwoPhones(unsigned seed, int phones = 2) : phones_(phones), chance_(seed) {
        std::filesystem::remove_all(Folder());
        Utils::ServiceSettings::Get().Backend = "https://backend.example/v1";
        TakePhone(0);
    }
    // The network and the clock belong to the whole process and are set back for the next life.
    ~TwoPhones() {
        PutAway();
        Engine::Http::SetReachable(true);
        Engine::Clock::SetNow(start_);
        std::filesystem::remove_all(Folder());
    }

    void Live(int steps) {
        for (int step = 0; step < steps && fault.empty(); ++step) {
            // The question is answered in two of three steps; in the others he goes on and leaves
            // it open.
            if (IsAsked() && Draw(3) > 1) Answer(Draw(2) == 1);
            else DoSomething();
            // In one of three steps only 1 to 5 frames pass, so the next deed falls into the
            // middle of running requests. Otherwise it is 20 frames, or 2 s.
            Frames(Draw(3) == 1 ? Draw(5) : 20);
        }
    }
    // When all goes well his account gets what the phone in his hand has: at the next start, or when the phone is awake.
    void Rest() {
        constexpr int Most = 10'000;  // frames
        bool isOpen = Draw(2) == 1;
        // Either the game stays open after a login that found no network, and must recover by
        // itself, or it is started anew.
        if (isOpen) {
            HaveNetwork(false, {});
            LoginMgr::Instance()->Login();  // a new day
        }
        HaveNetwork(true, {0, "answer"});
        if (isOpen) Engine::Application::Step(300);  // a few minutes later
        else TakePhone(phone_);
        for (int frame = 0; fault.empty() && !IsSafe(); ++frame) {
            // He keeps his own save here, since the loop waits for just that save to reach the
            // account.
            if (IsAsked()) Answer(false);
            // Setting the fault also ends the loop, after one more frame.
            if (frame == Most) Tell("his account lacks what he has done");
            Frames(1, 1000);
        }
    }

    std::string fault, story;

private:
    static std::string Folder() { return testing::TempDir() + "TwoPhones"; }
    // From 1 to most, both included. The standard does not fix how this distribution draws, so a
    // seed may lead to another life with another standard library.
    int Draw(int most) { return std::uniform_int_distribution(1, most)(chance_); }
    void Note(const std::string& what) { story += what + "\n"; }
    void Tell(const std::string& what) { Note(fault = what); }

    // The list of survey questions serves as the list of deeds, because it is stored and uploaded
    // with the save.
    static std::vector<int>& Done() { return StoreRoot::Inst->Survey.QuestionIdList; }
    static Deeds DeedsOf(const StoreRoot& save) { return {save.Survey.QuestionIdList.begin(), save.Survey.QuestionIdList.end()}; }
    // A missing file and an account without a save both give an empty set.
    static Deeds DeedsOf(const std::string& copy) {
        std::string text = copy.empty() ? "" : Engine::Json::Parse(copy).Find("store_content")->ToText();
        return text.empty() ? Deeds() : DeedsOf(*Store::StoreSerializer::Decode(text));
    }
    static std::string Account() { return Device::AccountWith(AbstractAuthDataManager::Instance()->GetAuthorizationId()); }
    static bool IsAsked() { return CloudStoreDataManager::Instance()->NeedChoose(); }
    static bool IsSafe() {
        if (StoreRoot::Inst->Analyze.TotalCount <= 2) return true;  // hardly begun
        // The account may have more than the phone, but nothing less. Both sides are sets and
        // therefore sorted, as includes demands.
        return !Account().empty() && std::ranges::includes(DeedsOf(Device::ReadSave(Account())), DeedsOf(*StoreRoot::Inst));
    }

    // Takes down in the reverse order of TakePhone. The messages are cleared last, so no handler
    // outlives its phone.
    static void PutAway() {
        LoginMgr::Destroy();
        CloudStoreManager::Destroy();
        CloudStoreDataManager::Destroy();
        Logic::Guide::GuideManager::Destroy();
        VersionUpdateDataManager::Destroy();
        Store::StoreManager::Destroy();
        AuthManager::Destroy();
        AbstractAuthDataManager::Destroy();
        Device::StopPhone();
        Engine::Application::Close();
        Messager::Clear();
    }
    // Its game starts anew: the one before was killed.
    void TakePhone(int phone) {
        PutAway();
        phone_ = phone;
        Note(fmt::format("takes phone {}", phone));
        Engine::Clock::SetNow(Engine::Clock::Now().AddSeconds(60));
        // Each phone has a folder of its own, but both name the same server folder beside it, so
        // they share accounts and saves.
        Files::SetDataDirectory(fmt::format("{}/{}", Folder(), phone));
        Files::Write(Files::InData("phone.json"), R"({"serverFolder": "../server"})");
        Engine::Preferences::Reload();
        Device::StartPhone();
        Engine::Http::JoinFrame();
        // The new phone meets the network's present state, not a fresh one.
        Device::Profile::Current().backend = backend_;
        Device::SocialNetwork::Instance().Initialise([] {});
        Store::StoreManager::Create();
        VersionUpdateDataManager::Create();
        Logic::Guide::GuideManager::Create();
        AuthManager::Create();
        CloudStoreDataManager::Create();
        CloudStoreManager::Create();
        LoginMgr::Create();
        Logic::GameManager::StampVersions();
        Frames(3);
        // What was paid for but not handed out before the game was killed comes now, ahead of the
        // login.
        TakeGoods();
        LoginMgr::Instance()->Login();
    }
    void HaveNetwork(bool isReachable, Device::Answer backend) {
        Note(fmt::format("network {}, backend {} after {} s", isReachable, backend.outcome, backend.delay));
        Engine::Http::SetReachable(isReachable);
        // Kept here as well, for the phone that is taken next.
        backend_ = Device::Profile::Current().backend = std::move(backend);
    }

    // The identity service has threads of its own, which want some real time.
    void Frames(int count, int microseconds = 200) {
        for (int frame = 0; frame < count; ++frame) {
            std::this_thread::sleep_for(std::chrono::microseconds(microseconds));
            Engine::Application::Step(0.1f);
            Messager::Dispatch(MessageCmd::OnUpdate);
            // Looked at after every frame, so a loss is noticed even if a later upload makes up
            // for it.
            LookAtServer();
            if (phones_ == 1 && IsAsked()) Tell("he is asked which save is his, and has only one");
        }
    }
    // Nothing gets lost there but what he has given up.
    void LookAtServer() {
        std::filesystem::path saves = Folder() + "/server/Saves";
        if (!std::filesystem::exists(saves)) return;
        for (const auto& file : std::filesystem::directory_iterator(saves)) {
            // The first four characters of the file's name stand for the account, in the story and
            // as key of copies_.
            std::string account = file.path().stem().string().substr(0, 4), copy = Files::Read(file.path().string());
            std::string before = std::exchange(copies_[account], copy);
            if (before == copy) continue;
            Deeds kept = DeedsOf(copy), lost;
            Note(fmt::format("account {} has {}", account, fmt::join(kept, " ")));
            // If the account had 1, 2 and 3 and now has 1 and 3, then 2 is lost, unless he gave it
            // up when he was asked.
            kept.insert(givenUp_.begin(), givenUp_.end());
            std::ranges::set_difference(DeedsOf(before), kept, std::inserter(lost, lost.end()));
            if (!lost.empty()) Tell(fmt::format("account {} has lost {} unasked", account, fmt::join(lost, " ")));
        }
    }

    void TakeGoods() {
        auto& shop = StoreRoot::Inst->Shop;
        while (!shop.PaidProducts.empty()) {
            // Copied, because the entry is erased in the next step and the purchase is needed
            // until the end.
            Store::PaidProduct purchase = shop.PaidProducts.front();
            shop.PaidProducts.erase(shop.PaidProducts.begin());
            shop.GrantedTransactions.push_back(purchase.TransactionId);
            int deed = std::stoi(purchase.TransactionId);
            // Catches goods that a merge of two saves has left both owed and already received.
            if (std::ranges::count(Done(), deed) > 0) Tell(fmt::format("{} comes twice", deed));
            Done().push_back(deed);
            CloudStoreManager::Instance()->PostPurchase(purchase);
            Store::StoreManager::Instance()->Save();
        }
    }

    void Answer(bool takesCopy) {
        Note(takesCopy ? "chooses the account's copy" : "chooses his own");
        // Both sets are read before Settle, which may put the copy in the place of the save.
        Deeds copy = DeedsOf(*CloudStoreDataManager::Instance()->ChooseData()), own = DeedsOf(*StoreRoot::Inst);
        // Who takes the copy leaves what he has in other accounts; nobody has asked him about those.
        if (!takesCopy) std::ranges::set_difference(copy, own, std::inserter(givenUp_, givenUp_.end()));
        CloudStoreManager::Instance()->Settle(takesCopy);
        if (!takesCopy) return;
        CloudStoreDataManager::Create();  // for the new save, as all others
        Store::StoreManager::Instance()->ForgetReplaced();
        // Purchases from the replaced save may have come over unpaid out, so they are handed out
        // at once.
        TakeGoods();
    }

    void DoSomething() {
        struct {
            int weight;
            std::function<void()> thing;
        } things[] = {
            {4,
             [&] {
                 // The counter runs on over both phones, so a number never stands for two deeds.
                 Note(fmt::format("wins {}", ++deed_));
                 ++StoreRoot::Inst->Analyze.TotalCount;
                 Done().push_back(deed_);
                 // One win in five is not scheduled for saving.
                 if (Draw(5) > 1) Store::StoreManager::Instance()->SaveLater();
             }},
            {1,
             [&] {
                 Note(fmt::format("buys {}", ++deed_));
                 StoreRoot::Inst->Shop.PaidProducts.push_back({"coins", std::to_string(deed_), "", {}});
                 TakeGoods();
             }},
            {2, [&] { TakePhone(Draw(phones_) - 1); }},
            {2,
             [&] {
                 std::string& user = Device::Profile::Current().socialUser;
                 user = Draw(3) == 1 && phones_ > 1 ? "a friend" : "the player";
                 Note(user + " signs in, or out");
                 CloudStoreManager::Instance()->OnClickFacebook();
             }},
            {2,
             [&] {
                 // The network is there in three of four cases. A delay of 5 s is longer than the
                 // 2 s that most steps last, so other things happen before the answer.
                 HaveNetwork(Draw(4) > 1, {Draw(3) == 1 ? 5.0f : 0.2f, Draw(4) > 1 ? "answer" : "fail"});
             }},
            {1, [&] { LoginMgr::Instance()->Login(); }},  // a new day
            {1, [&] { EndToken(); }},
            {3, [&] { Frames(80); }},
        };
        // The weights add up to 16, and the draw has to match them. A 5 passes the 4 of winning
        // with 1 left and ends at buying.
        int lot = Draw(16);
        for (auto& [weight, thing] : things) {
            lot -= weight;
            if (lot <= 0) return thing();
        }
    }
    void EndToken() {
        const std::string token = AbstractAuthDataManager::Instance()->GetAuthorizationId(), account = Account();
        Note("the backend forgets a token");
        // The server keeps one entry from token to account and one the other way, each in a file
        // named by the hash of its text. Removing a file that does not exist does nothing.
        for (const std::string& entry : {"token:" + token, "token of " + account})
            std::filesystem::remove(Folder() + "/server/Accounts/" + Engine::Sha256(entry));
    }

    // Set before the constructor's body runs, and so before TakePhone moves the clock on.
    Engine::DateTime start_ = Engine::Clock::Now();
    const int phones_;  // with one he has no friend, either
    std::mt19937 chance_;
    int phone_ = 0, deed_ = 0;
    Device::Answer backend_{0.2f, "answer"};
    std::map<std::string, std::string> copies_;  // by account, as last seen
    // Counts for all accounts together and only grows.
    Deeds givenUp_;
};

}  // namespace

TEST(Accounts, LoseNothingOfOnePlayerWithTwoPhonesAndGetAllInTheEnd) {
    constexpr unsigned Lives = 20;
    for (unsigned seed = 1; seed <= Lives; ++seed) {
        TwoPhones life(seed);
        life.Live(60);
        life.Rest();
        // The seed and the story tell how the fault came about. The assertion leaves the test, but
        // the destructor still cleans up.
        ASSERT_EQ(life.fault, "") << "seed " << seed << "\n" << life.story;
    }
}

TEST(Accounts, AskNothingOfAPlayerWithOnePhone) {
    constexpr unsigned Lives = 10;
    for (unsigned seed = 1; seed <= Lives; ++seed) {
        // With one phone there is no friend, so the account's copy can only stem from this phone,
        // and any question is a fault.
        TwoPhones life(seed, 1);
        life.Live(60);
        life.Rest();
        ASSERT_EQ(life.fault, "") << "seed " << seed << "\n" << life.story;
    }
}
