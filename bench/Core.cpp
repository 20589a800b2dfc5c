/*
 * Times three things the whole game leans on: reading the tables and levels, saving a large store,
 * and sending messages. Each benchmark creates what it needs outside the timed call and takes it
 * down afterwards, so that the next one starts without it. The two save benchmarks share the same
 * filled store and differ only in the call they time.
 */
#include "bench/Bench.h"
#include "core/message/Messager.h"
#include "core/resource/BundleManager.h"
#include "core/resource/ConfigManager.h"
#include "core/store/StoreManager.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/AnalyzeData.h"
#include "core/store/records/CurrencyData.h"
#include "core/store/records/DailyChallengeData.h"
#include "core/store/records/LevelStageData.h"
#include "engine/app/Application.h"
#include "engine/files/Files.h"
#include "engine/resource/Resources.h"
#include "play/model/PlayStageLoader.h"

using namespace Message;

namespace {

// Does next to nothing with a message, so that the time is that of the sending.
struct Listener {
    int sum = 0;
    void Hear(int value) { sum += value; }
};

// Three years of play.
void FillSave(Store::StoreRoot& root) {
    // Play counts run from 1 to 7, and every third level gets two stars, which makes 1333 entries.
    for (int level = 1; level <= 4000; ++level) {
        root.Analyze.PlayTimes[level] = level % 7 + 1;
        root.Analyze.PlayTimes3Star[level] = 1;
        root.Analyze.WinTimes[level] = 1;
        if (level % 3 == 0) root.LevelStage.StarNum[level] = 2;
    }
    // Day 400 becomes [2025][1][28]: years have 365 days and months 31, counted from zero. No two
    // days share an entry, so there are 1095.
    for (int day = 0; day < 3 * 365; ++day)
        root.DailyChallenge.DayCompleteData[2024 + day / 365][day % 365 / 31][day % 31] = true;
    for (int item = 0; item < 300; ++item) (*root.Currency.CurrencyBag)[item] = item;
}

// The store is filled once, before the clock runs, and all 51 saves write the same content.
double MiddleSaveMs(const std::function<void()>& save) {
    Store::StoreManager::Create();
    FillSave(*Store::StoreRoot::Inst);
    double time = Bench::MiddleMs(51, save);
    Store::StoreManager::Destroy();
    return time;
}

}  // namespace

double Bench::PacksMs() {
    using Bundle::Runtime::BundleManager;
    Engine::Resources::Open(Engine::Files::InPackage("BuiltIn.pack"));  // whose settings are read once, for all benchmarks
    BundleManager::Create(*Engine::Node::Create("Bundles"));
    // The routine goes on only while the application steps, hence the loop that follows.
    BundleManager::Instance()->StartRoutine(BundleManager::Instance()->Init());
    while (!BundleManager::Instance()->HasInit()) Engine::Application::Step();
    // The tables and the level loader are both made inside the timed call; opening the pack and
    // starting the bundles are not.
    double time = MiddleMs(51, [] {
        Config::ConfigManager::Create(true, Data::Play::Config::PlayStageBinLoader::HasAllStages);
        auto levels = Config::ConfigManager::Instance()->StageBin()->Bytes();
        Data::Play::Config::PlayStageBinLoader loader({levels.begin(), levels.end()});
    });
    Config::ConfigManager::Destroy();
    BundleManager::Destroy();
    return time;
}

double Bench::SaveMs() {
    return MiddleSaveMs([] { Store::StoreManager::Instance()->Save(); });
}

double Bench::SaveWaitMs() {
    return MiddleSaveMs([] { Store::StoreManager::Instance()->SaveLater(); });
}

double Bench::PostUs() {
    constexpr int Posts = 10'000;
    Listener listeners[20];
    for (Listener& listener : listeners) Messager::Add(MessageCmd::RefreshCoinNum, &listener, &Listener::Hear);
    // One post is too short to time alone. If 10,000 take 5 ms, one takes 0.5 us, for all twenty
    // listeners together.
    double time = MiddleMs(51, [] {
        for (int post = 0; post < Posts; ++post) Messager::Dispatch(MessageCmd::RefreshCoinNum, post);
    });
    // The listeners live on this function's stack, so they must be taken off before it returns.
    for (Listener& listener : listeners) Messager::Remove(MessageCmd::RefreshCoinNum, &listener, &Listener::Hear);
    return time * 1000 / Posts;
}
