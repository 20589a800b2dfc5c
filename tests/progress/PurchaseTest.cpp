/*
 * Buys a product from a simulated phone store and counts the coins that reach the save. Start
 * loads the store's memory, restarts the game on its save and joins the two through ShopHandler's
 * listeners; after that Order asks for the product and Wait lets messages and frames run until the
 * answer is through. The data folder on the disk is the state that both sides share, so tests copy
 * it, cut it or put it back to play a game that ended at some moment. The later tests put a
 * listener of their own beside the game's or in its place, to see what the store does with each
 * answer.
 */
#include <sodium.h>

#include <filesystem>

#include "core/store/StoreManager.h"
#include "core/store/records/CurrencyData.h"
#include "device/Memory.h"
#include "device/Messages.h"
#include "device/Profile.h"
#include "device/libraries/Libraries.h"
#include "engine/files/Files.h"
#include "engine/files/Json.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/ShopHandler.h"
#include "tests/progress/ProgressTest.h"

using Data::Shop::ProductIds;
using Handler::ShopHandler;
using Message::MessageCmd;
using Message::Messager;
using Platform::Purchase::PurchaseMgr;

namespace fs = std::filesystem;
namespace Client = Varnholt::Orvik::Purchase::Runtime;

namespace {

constexpr int Price = 100;  // what the product brings, in coins

// The game and the phone's store, which both remember on the disk.
class PurchaseTest : public ProgressTest {
protected:
    // The product row has to be there before NewPlayer starts the store and the shop. Item 1 is
    // coins, so one purchase adds 100, and the pending time of 1 lies well inside the 35 rounds
    // that the longest test waits.
    PurchaseTest() {
        auto& product = Add<Config::ConfAndroidShop>(1);
        product.ProductId = ProductIds::RemoveAds;
        product.Reward = {{26, 1}, {1, Price}};
        Device::Profile::Current().pendingPurchaseSeconds = 1;
        NewPlayer();
    }
    ~PurchaseTest() override {
        Device::ForgetMessages();
        TakeLines();  // the store tells what it sells
    }

    // Zero coins are written to the save at once. A later Restart reads the save again, and the
    // sums in the tests count from 0.
    static void NewPlayer() {
        fs::remove_all(Engine::Files::InData(""));
        Start();
        Saved().Currency.CoinNum = 0;
        Store::StoreManager::Instance()->Save();
    }
    // Stands for a new process, so messages of the previous run are dropped first and the store's
    // memory is read from the disk. The listeners are added after Restart, to the manager of the
    // new game, and before PostInit, so that nothing it sets off can report a purchase that nobody
    // hears.
    static void Start() {
        Device::ForgetMessages();
        Device::Memory::Load();
        Device::AddStore();
        Device::AddAnalytics();
        Varnholt::Orvik::Analytics::Runtime::GameAnalytics::Init();
        Restart();
        auto& store = *PurchaseMgr::Instance();
        store.AddSuccessListener(ShopHandler::BuySuccess);
        store.AddFailListener(ShopHandler::BuyFail);
        store.PostInit();
    }
    // A round counts as a tenth of a second and delivers the phone's messages before its frame, so
    // the game sees an answer in the same round. Wait(0.2f) makes two rounds.
    static void Wait(float seconds) {
        for (float left = seconds; left > 0; left -= 0.1f) {
            Device::DeliverMessages();
            Frames(1);
        }
    }
    static void Order() {
        ShopHandler::BuyProduct(ProductIds::RemoveAds, ShopHandler::BuySourceEnum::BuySourceShop, {},
                                ShopHandler::BuyScene::Common);
    }
    static int Coins() { return Saved().Currency.CoinNum; }

    // What is on the disk at a moment, for a game that ends there.
    void KeepMoment() {
        // The number of moments so far makes the folder name, so copies of one run don't overwrite
        // each other.
        fs::path copy = fs::path(testing::TempDir()) / fmt::format("Moment{}", moments_.size());
        // An earlier run may have left this folder behind, and fs::copy throws when a file is
        // already there.
        fs::remove_all(copy);
        fs::copy(Engine::Files::InData(""), copy, fs::copy_options::recursive);
        moments_.push_back(copy);
    }
    // The save and the store's memory come back from the same moment, as they would after a real
    // end of the game. Files written since then have to go first, or they would mix with the old
    // ones.
    static void StartFrom(const fs::path& moment) {
        fs::remove_all(Engine::Files::InData(""));
        fs::copy(moment, Engine::Files::InData(""), fs::copy_options::recursive);
        Start();
    }

    // Folders in the order they were taken. The test that fills the list deletes them itself.
    std::vector<fs::path> moments_;
};

// Whoever buys, without the game.
struct Customer : Client::IPurchaseListener {
    // Tests change this between purchases: Pending plays a game that could not keep the goods,
    // Complete one that did.
    Client::PurchaseProcessingResult answer = Client::PurchaseProcessingResult::Complete;
    // Counts calls and not sales: a purchase that was answered with Pending and is handed over
    // again counts twice.
    int bought = 0;
    std::vector<Client::PurchaseErrorReason> failed;

    void OnInitialized() override {}
    void OnInitializeFailed(const Client::PurchaseErrorMsg&) override {}
    Client::PurchaseProcessingResult ProcessPurchase(const Client::PurchaseProduct&) override {
        ++bought;
        return answer;
    }
    void OnPurchaseFailed(const Client::PurchaseProduct&, const Client::PurchaseErrorMsg& error) override {
        failed.push_back(error.reason);
    }
    void OnProductUpdate() override {}
    void OnSubscriptionUpdate() override {}
    void SendEvent(const std::string&, const Client::EventParams&) override {}
};

}  // namespace

// The save already holds a payment whose reward was not given. The first order has to give that
// one out in place of a sale, the second is an ordinary purchase.
TEST_F(PurchaseTest, WhatWasPaidLateIsHandedOutAndNotSoldAgain) {
    Store::PaidProduct paid{.ProductId = ProductIds::RemoveAds, .TransactionId = "late", .OrderId = {}, .Chosen = {}};
    paid.Chosen.BuyScene = static_cast<int>(ShopHandler::BuyScene::Common);
    Data::Shop::ShopDataManager::Instance()->AddPaidProduct(paid, false);
    Order();
    Wait(2);
    // If the first order had handed out the old payment and sold another one too, this would be
    // 200.
    EXPECT_EQ(Coins(), Price);
    Order();
    Wait(2);
    EXPECT_EQ(Coins(), 2 * Price) << "a second one is sold";
}

// Bought, paid later, or reported again: wherever the game ends, the next one has what was paid for, once.
TEST_F(PurchaseTest, WhatIsPaidArrivesOnceWhereverTheGameEnds) {
    for (const char* outcome : {"buy", "pending"}) {
        Device::Profile::Current().purchase.outcome = outcome;
        NewPlayer();
        moments_.clear();
        // Between the note and the reward, and between the reward and the word to the store.
        auto keep = [this](auto...) { KeepMoment(); };
        // The three delegates copy the folder from inside the message, at points that lie between
        // two rounds of the loop below and that it would step over.
        Engine::Delegate<void()> answered([&] { keep(); });
        Engine::Delegate<void(bool)> given([&](bool) { keep(); });
        Engine::Delegate<void(std::string, UI::CommonReward::FlyRewardData)> shown(
            [&](std::string, UI::CommonReward::FlyRewardData) { keep(); });
        Messager::Add(MessageCmd::ReceiveBuyResult, answered);
        Messager::Add(MessageCmd::GetRemoveAdRights, given);
        Messager::Add(MessageCmd::BuySuccess, shown);
        // Gives the store two rounds to get through its start before something is ordered.
        Wait(0.2f);
        Order();
        for (int frame = 0; frame < 35; ++frame) {
            Wait(0.1f);
            KeepMoment();
        }
        // The delegates are locals and must be off the Messager before they go. The replays below
        // could also raise these messages again, and a new entry in moments_ would break the loop
        // that walks over it.
        Messager::Remove(MessageCmd::ReceiveBuyResult, answered);
        Messager::Remove(MessageCmd::GetRemoveAdRights, given);
        Messager::Remove(MessageCmd::BuySuccess, shown);
        EXPECT_EQ(Coins(), Price) << outcome;
        ASSERT_GT(moments_.size(), 20u);

        for (const fs::path& moment : moments_) {
            SCOPED_TRACE(fmt::format("{}, {}", outcome, moment.string()));
            // Moments don't influence each other, as the whole data folder is replaced before each
            // one.
            StartFrom(moment);
            Wait(2);
            while (ShopHandler::SuccessProduct()) ShopHandler::DoBuySuccess({});  // as the home screens do
            bool isPaid = Device::Memory::Get().orders > 0;                       // the store has taken money
            // A moment from before the payment must end with 0 coins, one from after it with 100,
            // whether the reward had been saved by then or not.
            EXPECT_EQ(Coins(), isPaid ? Price : 0);
            EXPECT_TRUE(Device::Memory::Get().purchases.empty());
            // Makes the store report what it has once more. A reward that was already given would
            // show here as 200.
            Device::Send("PurchaseInitMessageHandler", "OnSkuDetailsUpdate");  // it asks again
            Wait(0.3f);
            EXPECT_EQ(Coins(), isPaid ? Price : 0);
        }
        for (const fs::path& moment : moments_) fs::remove_all(moment);
    }
}

// One save may live on two phones, each with a store that knows nothing of the other's orders.
TEST_F(PurchaseTest, AnotherPhoneSellsToTheSamePlayer) {
    for (int bought = 1; bought <= 2; ++bought) {
        Wait(0.2f);
        Order();
        Wait(2);
        EXPECT_EQ(Coins(), bought * Price);
        // Takes away the store's memory and leaves the save beside it. The coins of the first
        // round stay, so the second expects 200.
        fs::remove_all(Engine::Files::InData("Phone"));
        Start();
    }
}

// Answers that cannot be trusted end the waiting, bring nothing and leave no token in the log.
TEST_F(PurchaseTest, BadAnswersBringNothing) {
    Wait(0.2f);
    int answers = 0;
    Engine::Delegate<void()> answered([&] { ++answers; });
    Messager::Add(MessageCmd::ReceiveBuyResult, answered);
    // Answers to a purchase go to a node of their own, named after the product; general news goes
    // to the name without the ending.
    const std::string node = "PurchaseInitMessageHandler_" + std::string(ProductIds::RemoveAds);
    // In turn: JSON that breaks off, a list where an object belongs, an answer for a product that
    // was not ordered, and a failure without a number.
    const std::pair<const char*, const char*> cases[] = {
        {"OnSuccess", "{\"productId\": \"secret"},
        {"OnSuccess", "[\"secret\"]"},
        {"OnSuccess", R"({"productId": "another", "orderId": "o1", "purchaseToken": "secret"})"},
        {"OnFail", "no number"},
    };
    for (const auto& [message, text] : cases) {
        answers = 0;
        Order();
        Device::ForgetMessages();  // the store's own answer
        Device::Send(node, message, text);
        Wait(0.2f);
        // With 0 the shop would go on waiting, with 2 it would take one order for two.
        EXPECT_EQ(answers, 1) << text;
        EXPECT_EQ(Coins(), 0) << text;
    }
    // Both the delegate and the counter it writes to end with this test.
    Messager::Remove(MessageCmd::ReceiveBuyResult, answered);
    for (const std::string& line : TakeLines()) EXPECT_EQ(line.find("secret"), line.npos) << line;
}

// One purchase that cannot be read, or is not paid yet, doesn't keep the others back, nor
// does another one of the same product.
TEST_F(PurchaseTest, GoodPurchasesComeThroughAmongBadOnes) {
    Wait(0.2f);
    // An event that cannot be read comes first, to show that it doesn't stop the messages after
    // it.
    Device::Send("PurchaseInitMessageHandler", "SendEvent", "{\"eventNameKey");
    // Of the five entries the first is no object, t1 is in state 4 and the third has no token.
    // That leaves t2 and t3, two purchases of one product, so 200 coins.
    Device::Send("PurchaseInitMessageHandler", "OnQueryPurchaseInApp",
                 fmt::format(R"(["?", {{"productId": "{0}", "purchaseToken": "t1", "purchaseState": 4}},
                              {{"productId": "{0}"}}, {{"productId": "{0}", "purchaseToken": "t2"}},
                              {{"productId": "{0}", "purchaseToken": "t3"}}])",
                             ProductIds::RemoveAds));
    Wait(0.2f);
    EXPECT_EQ(Coins(), 2 * Price);
    // The same t1 is reported twice. In state 4 it still brings nothing and the sum stays 200; in
    // state 0 it counts and makes 300.
    for (auto [state, coins] : {std::pair{4, 2 * Price}, {0, 3 * Price}}) {
        Device::Send(
            "PurchaseInitMessageHandler", "OnPendingPurchaseFinished",
            fmt::format(R"({{"productId": "{}", "purchaseToken": "t1", "purchaseState": {}}})", ProductIds::RemoveAds, state));
        Wait(0.2f);
        EXPECT_EQ(Coins(), coins) << "in state " << state;
    }
}

TEST_F(PurchaseTest, WhatTheGameFailedToTakeStaysWithTheStore) {
    // Joins ShopHandler's listener and doesn't replace it. std::exchange returns true once, so the
    // first call throws and later ones answer Pending; that answer doesn't keep the coins back, as
    // the second hand-over shows.
    PurchaseMgr::Instance()->AddSuccessListener([isFirst = true](const Client::PurchaseProduct&) mutable {
        if (std::exchange(isFirst, false)) throw std::runtime_error("no room");
        return Client::PurchaseProcessingResult::Pending;
    });
    Wait(0.2f);
    Order();
    Wait(2);
    EXPECT_EQ(Coins(), 0);
    EXPECT_EQ(Device::Memory::Get().purchases.size(), 1u);
    // Nothing new is ordered here: the purchase that stayed with the store is offered again and
    // this time brings its 100.
    PurchaseMgr::Instance()->ReportOpen();
    Wait(0.2f);
    EXPECT_EQ(Coins(), Price);
    EXPECT_TRUE(Device::Memory::Get().purchases.empty());
}

// With a key in the settings only what the store has signed counts.
TEST_F(PurchaseTest, ASignatureMustBeTheStores) {
    using namespace Varnholt::Orvik::Purchase::Runtime;
    Customer listener;
    // A fresh pair of keys for this run, so no key has to be kept with the tests.
    unsigned char publicKey[crypto_sign_PUBLICKEYBYTES], secretKey[crypto_sign_SECRETKEYBYTES];
    crypto_sign_keypair(publicKey, secretKey);
    // The length from libsodium includes the closing zero that sodium_bin2base64 writes, and
    // pop_back takes it off again. A public key of 32 bytes needs 45 characters and gives a text
    // of 44.
    auto base64 = [](const unsigned char* bytes, std::size_t count) {
        std::string text(sodium_base64_ENCODED_LEN(count, sodium_base64_VARIANT_ORIGINAL), 0);
        sodium_bin2base64(text.data(), text.size(), bytes, count, sodium_base64_VARIANT_ORIGINAL);
        text.pop_back();
        return text;
    };
    // The fixture has already started the manager for the game. It is closed first so that Init
    // can take this listener and the key.
    PurchaseManager::Close();
    PurchaseManager::Init(
        listener, PurchaseSettings().SetInAppProductIds({"coins"}).SetStorePublicKey(base64(publicKey, sizeof publicKey)));
    PurchaseManager::Purchase("coins", {});
    // The order stays open while the store's own answer is thrown away, so the two answers below
    // are what the manager gets.
    Device::ForgetMessages();

    Engine::Json purchase = Engine::Json::Parse(R"({"productId": "coins", "purchaseToken": "t1"})");
    // The text is taken before the signature goes into the object, so the signature covers the
    // purchase without itself.
    std::string text = purchase.Text();
    unsigned char signature[crypto_sign_BYTES];
    crypto_sign_detached(signature, nullptr, reinterpret_cast<const unsigned char*>(text.data()), text.size(), secretKey);
    purchase.Set("signature", base64(signature, sizeof signature));
    // Carries the real signature of t1 but the token t2. It is sent first, so the good answer also
    // has to get through after a refused one.
    Engine::Json forged = purchase;
    forged.Set("purchaseToken", "t2");
    Device::Send("PurchaseInitMessageHandler_coins", "OnSuccess", forged.Text());
    Device::Send("PurchaseInitMessageHandler_coins", "OnSuccess", purchase.Text());
    Wait(0.2f);
    EXPECT_EQ(listener.bought, 1);
    EXPECT_THAT(listener.failed, testing::ElementsAre(PurchaseErrorReason::SignatureInvalid));
    // The listener is a local, so the manager has to let go of it before the test ends.
    PurchaseManager::Close();
}

// The disk was full when the goods came; it need not be at the next purchase.
TEST_F(PurchaseTest, WhatIsNotSafeComesAgainWhenItIsAskedFor) {
    using namespace Client;
    Wait(0.2f);
    Customer customer;
    customer.answer = PurchaseProcessingResult::Pending;
    PurchaseManager::Close();
    PurchaseManager::Init(customer, PurchaseSettings().SetInAppProductIds({ProductIds::RemoveAds}));
    Wait(0.2f);
    PurchaseManager::Purchase(ProductIds::RemoveAds, {});
    Wait(2);
    EXPECT_EQ(customer.bought, 1);
    // The first purchase still lies with the store after its Pending, so this order fails as a
    // duplicate and nothing is handed over: bought stays 1.
    PurchaseManager::Purchase(ProductIds::RemoveAds, {});
    Wait(2);
    EXPECT_THAT(customer.failed, testing::ElementsAre(PurchaseErrorReason::DuplicateTransaction));

    customer.answer = PurchaseProcessingResult::Complete;
    // The first call hands over the open purchase and gets Complete, the second must find nothing
    // left. That makes 2 and not 3, without a frame in between.
    PurchaseManager::ReportOpen();
    PurchaseManager::ReportOpen();
    EXPECT_EQ(customer.bought, 2);
    // Once the old purchase is finished the product can be sold again.
    PurchaseManager::Purchase(ProductIds::RemoveAds, {});
    Wait(2);
    EXPECT_EQ(customer.bought, 3);
    PurchaseManager::Close();
}
