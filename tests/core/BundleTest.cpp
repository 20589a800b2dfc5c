/*
 * Drives the real BundleManager against a package folder, a data folder and a server that answers
 * inside the program. A test describes what the phone was shipped with (Ship) and what the server
 * offers (Offer), then Start writes both manifests and runs the manager's Init through the
 * application's frames. After that it loads, unloads or downloads, and looks at reference counts,
 * at the files on disk, at what the server was asked and at the errors logged. The manager, the
 * settings, the routes and the directories are global, so the fixture sets them up and undoes much
 * of it for each test.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "core/log/Log.h"
#include "core/resource/BundleAssetHandle.h"
#include "core/resource/BundleManager.h"
#include "core/resource/ResManager.h"
#include "engine/app/Application.h"
#include "engine/draw/Atlas.h"
#include "engine/files/Files.h"
#include "engine/files/Hash.h"
#include "engine/files/JsonFields.h"
#include "engine/files/Preferences.h"
#include "engine/resource/AtlasFile.h"
#include "engine/resource/RawBytes.h"
#include "tests/net/OneAnswer.h"

using namespace Bundle::Runtime;
using Engine::Files;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// A phone with a package of its own, and a content server inside the program.
class BundleTest : public testing::Test {
protected:
    BundleTest() {
        // Remains of the test before would count as downloaded bundles. The folders are set before
        // the preferences are reloaded, so that these come from the empty data directory.
        std::filesystem::remove_all(folder_);
        std::filesystem::create_directories(folder_);
        Files::SetDataDirectory(folder_ + "/data");
        Files::SetPackageDirectory(folder_ + "/package");
        Engine::Preferences::Reload();
        Log::D::IsDebug = true;
        // Gathers errors only. Tests that list the errors with ElementsAre therefore also prove
        // that there were no others.
        listener_ = Engine::AddLogListener([this](const Engine::LogLine& line) {
            if (line.kind == Engine::LogKind::Error) errors.push_back(line.text);
        });
        // The settings are global; what another test switched on, such as remote bundles, must not
        // reach this one.
        BundleSettings::Get() = {};
        BundleSettings::Get().Host = "https://content.test";
        BundleSettings::Get().CheckRemoteBundleDelayTime = 0;
        package.BundleVersion = server.BundleVersion = "0.1.0";
        package.BundleCode = 1;
        // Higher than the package's 1, so the server's set counts as the newer one.
        server.BundleCode = 2;
        Engine::Http::JoinFrame();
        // Only the last part of the path decides the answer, so a file is found whatever folder of
        // the server is asked. Names that are not in files get a 404. The function uses this
        // fixture, so the destructor has to take the route away.
        Engine::Http::Route("content.test", [this](const Engine::HttpCall& call) -> Engine::HttpAnswer {
            asked.push_back(call.Path().substr(call.Path().rfind('/') + 1));
            lastUrl = call.url;
            auto file = files.find(asked.back());
            return file == files.end() ? Engine::HttpAnswer{404, ""} : Engine::HttpAnswer{200, file->second};
        });
    }
    ~BundleTest() override {
        // The manager goes first, while the route, the listener and the folder it works with still
        // exist. The listener is removed because it writes into errors, a member of this object.
        BundleManager::Destroy();
        Engine::Http::Route("content.test", {});
        Engine::RemoveLogListener(listener_);
        std::filesystem::remove_all(folder_);
    }

    // The bytes of a bundle with one asset, "NAME.bytes" unless told otherwise.
    std::string Pack(const std::string& name, std::string_view content, std::string path = "") {
        // Goes through a file, since the writer writes to a path. The file is overwritten by each
        // call; only the returned bytes count.
        Engine::PackWriter writer;
        auto bytes = std::as_bytes(std::span(content));
        writer.Add(path.empty() ? name + ".bytes" : path, std::vector(bytes.begin(), bytes.end()));
        writer.Write(folder_ + "/made");
        return Files::Read(folder_ + "/made");
    }
    // Takes size and hash from the bytes given, so a test that changes the bytes afterwards gets a
    // manifest that no longer fits them. The one asset is listed as "NAME.bytes"; a bundle with
    // another path needs its Addressables replaced.
    BundleInfo Info(const std::string& name, const std::string& bytes, std::vector<std::string> dependencies = {}) {
        return {name,  static_cast<int>(bytes.size()), Engine::Sha256(bytes), false,
                false, std::move(dependencies),        {name + ".bytes"}};
    }
    // The bytes of a bundle with an atlas of one sprite, "shell".
    std::string PackAtlas(const std::string& path) {
        Engine::AtlasFile atlas;
        atlas.pages = {{1, 1}};
        atlas.sprites.emplace_back().name = "shell";
        auto bytes = atlas.Write();
        return Pack("", {reinterpret_cast<const char*>(bytes.data()), bytes.size()}, path);
    }
    // Puts the file into the package at once, but the manifest entry only into memory. It reaches
    // the disk with the next Start.
    void Ship(const std::string& name, std::string_view content, std::vector<std::string> dependencies = {}) {
        std::string bytes = Pack(name, content);
        Files::Write(Files::InPackage("AssetBundle/" + name), bytes);
        package.BundleInfos.push_back(Info(name, bytes, std::move(dependencies)));
    }
    void Offer(const std::string& name, std::string_view content, std::vector<std::string> dependencies = {}) {
        // The server can hand out the file from now on, while the phone learns of it only from the
        // manifest that Start makes.
        files[name] = Pack(name, content);
        server.BundleInfos.push_back(Info(name, files[name], std::move(dependencies)));
    }

    void Start() {
        Files::Write(Files::InPackage("AssetBundle/manifest.json"), Engine::WriteJson(package));
        // A manifest that is already there is kept. This lets a test serve a broken one, but it
        // also means that later changes to server have no effect until files is cleared.
        if (!files.contains("manifest.json")) files["manifest.json"] = Engine::WriteJson(server);
        Restart();
    }
    static void Restart(EBundleRuntimeEnv env = EBundleRuntimeEnv::Release) {
        // Stands for closing and opening the game: the old manager is destroyed and a new one
        // starts from what lies on disk. Init is a routine that needs frames, so it has not
        // finished before Run.
        BundleManager::Destroy();
        Engine::Node* node = Engine::Node::Create("Launcher");
        BundleManager::Create(*node);
        BundleManager::Instance()->StartRoutine(BundleManager::Instance()->Init(env));
        Run();
    }
    static void Run() {
        // Nothing tells when the work is done; 30 frames are taken to be enough for the small
        // bundles here.
        for (int frame = 0; frame < 30; ++frame) Engine::Application::Step();
    }
    static int RefCount(std::string_view bundle) { return BundleManager::Instance()->Loader().RefCount(bundle); }
    static std::string Text(const std::string& name) {
        // Every success also leaves a reference on the bundle. Some tests call this just for that
        // and give the reference back with Unload.
        auto asset = BundleManager::Instance()->Load<Engine::RawBytes>(name + ".bytes");
        return asset ? std::string(asset->Text()) : "none";
    }

    // What the application was shipped with, and what the server has to offer. Tests may change
    // both until Start writes them out.
    Manifest package, server;
    std::map<std::string, std::string> files;  // on the server
    std::vector<std::string> asked, errors;
    std::string lastUrl;

private:
    // The same for all tests of this fixture, each of which empties it first, so they have to run
    // one after another.
    std::string folder_ = testing::TempDir() + "BundleTest";
    int listener_;
};

}  // namespace

TEST_F(BundleTest, CountsReferencesAlongTheDependencies) {
    Ship("base", "b");
    Ship("left", "l", {"base"});
    Ship("top", "t", {"left", "base"});
    Start();
    auto& manager = *BundleManager::Instance();
    std::shared_ptr<Engine::RawBytes> kept;
    for (int time = 0; time < 3; ++time) kept = manager.Load<Engine::RawBytes>("top.bytes");
    // Each Load counts top once, left once through top, and base twice, through top and through
    // left. Three loads give 3, 3 and 6, and three unloads must take back exactly that.
    EXPECT_EQ(RefCount("top"), 3);
    EXPECT_EQ(RefCount("left"), 3);
    EXPECT_EQ(RefCount("base"), 6);
    for (int time = 0; time < 3; ++time) manager.Unload("top.bytes");
    EXPECT_EQ(RefCount("top") + RefCount("left") + RefCount("base"), 0);
    EXPECT_EQ(kept->Text(), "t");  // what was taken out lives on
    EXPECT_THAT(errors, IsEmpty());

    EXPECT_EQ(Text("nothing"), "none");
    EXPECT_THAT(errors, ElementsAre("[BundleManager] Bundle nothing.bytes is not in map.",
                                    "[BundleManager] Sync load asset failed: nothing.bytes"));
}

TEST_F(BundleTest, ASecondEntryOfABundlePromisesNothing) {
    Ship("base", "b");
    package.BundleInfos.push_back(package.BundleInfos[0]);
    package.BundleInfos[1].Addressables = {"ghost.bytes"};
    // The package now lists "base" twice, and the copy claims an asset that the bundle does not
    // have. The first entry has to win.
    Start();
    EXPECT_EQ(Text("base"), "b");
    EXPECT_FALSE(BundleManager::Instance()->Exist("ghost.bytes", true));
}

TEST_F(BundleTest, ANewerSetIsLoadedAndStays) {
    BundleSettings::Get().EnableRemoteBundle = true;
    Ship("texts", "old");
    Offer("texts", "new");
    Offer("more", "extra");
    Start();
    EXPECT_EQ(Text("texts"), "new");
    EXPECT_EQ(Text("more"), "extra");

    // With remote bundles switched off nothing can be fetched, so the code 2 and the text below
    // must come from the set kept on disk.
    BundleSettings::Get().EnableRemoteBundle = false;
    Start();
    EXPECT_EQ(BundleManager::Instance()->BundleCode(), 2);
    EXPECT_EQ(Text("more"), "extra");

    // The set is used whole or not at all, and then fetched again.
    Files::Write(Files::InData("AssetBundle/more"), Pack("more", "false"));
    // The file is a proper bundle, but not the one the manifest describes. The downloaded texts is
    // still whole, yet it is dropped with the rest, and the package's "old" returns.
    Start();
    EXPECT_THAT(errors, ElementsAre(HasSubstr("AssetBundle/more is missing or damaged")));
    EXPECT_EQ(Text("texts"), "old");
    BundleSettings::Get().EnableRemoteBundle = true;
    Start();
    EXPECT_EQ(Text("more"), "extra");
    BundleSettings::Get().EnableRemoteBundle = false;

    // An update of the application clears out what it does not know.
    package.BundleCode = 3;
    // 3 is higher than the 2 of the downloaded set, so the package is now the newer one and the
    // files of that set are deleted.
    Start();
    EXPECT_EQ(Text("texts"), "old");
    EXPECT_FALSE(std::filesystem::exists(Files::InData("AssetBundle/more")));
}

TEST_F(BundleTest, RefusesWhatTheManifestDidNotPromise) {
    BundleSettings::Get().EnableRemoteBundle = true;
    Ship("texts", "old");
    struct Case {
        const char* name;
        std::function<void()> spoil;
        const char* reason;
    };
    // Each function spoils one thing after Offer has made a correct bundle and manifest entry. The
    // first three change the bytes behind the entry's back; the last three change the entry
    // itself.
    const Case cases[] = {
        {"one byte more", [this] { files["texts"] += "x"; }, "size error"},
        {"one byte less", [this] { files["texts"].pop_back(); }, "size error"},
        {"other content", [this] { files["texts"].back() ^= 1; }, "content is not what the manifest says"},
        {"missing file", [this] { files.erase("texts"); }, "Downloading bundle texts failed"},
        {"broken manifest", [this] { files["manifest.json"] = "{\"BundleCode\":"; }, "Decoding server manifest failed"},
        {"a way out of the folder", [this] { server.BundleInfos[0].BundleName = "../Store/AStoreData"; }, "no plain file name"},
        {"the name of the manifest", [this] { server.BundleInfos[0].BundleName = "manifest.json"; }, "no plain file name"},
        {"a circle", [this] { server.BundleInfos[0].Dependencies = {"texts"}; }, "in a circle"},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.name);
        // Clearing files also removes the manifest of the case before. Otherwise Start would keep
        // it and the new entry would never be served.
        files.clear(), errors.clear(), server.BundleInfos.clear();
        Offer("texts", "new");
        each.spoil();
        Start();
        EXPECT_THAT(errors, Contains(HasSubstr(each.reason)));
        // The shipped text must still be there, and neither the bundle nor the manifest may stay
        // in the data folder. This also lets the next case begin from the same state.
        EXPECT_EQ(Text("texts"), "old");
        EXPECT_FALSE(std::filesystem::exists(Files::InData("AssetBundle/texts")));
        EXPECT_FALSE(std::filesystem::exists(Files::InData("AssetBundle/manifest.json")));
    }
}

TEST_F(BundleTest, NoDamageToADownloadedManifestCostsAnAsset) {
    BundleSettings::Get().EnableRemoteBundle = true;
    Ship("texts", "old");
    Offer("texts", "new");
    Start();
    BundleSettings::Get().EnableRemoteBundle = false;
    const std::string whole = files["manifest.json"];
    for (std::size_t at = 0; at < whole.size(); ++at) {
        std::string altered = whole;
        // Changes the lowest bit only, so many results still look sensible: a '2' becomes a '3',
        // and a letter becomes its neighbour. Such a manifest can often still be read, with a
        // wrong number or name in it.
        altered[at] ^= 1;
        std::ofstream(Files::InData("AssetBundle/manifest.json")) << altered;
        // Written again each time, because the start before may have thrown the downloaded files
        // away.
        std::ofstream(Files::InData("AssetBundle/texts")) << files["texts"];
        Restart();
        // "new" and "old" are both right here, depending on what the damage hit. Only a missing
        // asset is a failure.
        ASSERT_NE(Text("texts"), "none") << altered;
    }
}

TEST_F(BundleTest, TwoManifestsMayMakeACircleTogether) {
    BundleSettings::Get().EnableRemoteBundle = true;
    Ship("hen", "h", {"egg"});
    // The server knows hen without its dependency and adds an egg that needs hen. Each manifest is
    // fine alone, but the package's hen needs egg, so together they go round. The server has no
    // file for hen, and the list of errors shows that none was missed.
    server.BundleInfos = package.BundleInfos;
    server.BundleInfos[0].Dependencies.clear();
    Offer("egg", "e", {"hen"});
    Start();
    EXPECT_EQ(Text("egg"), "e");
    EXPECT_THAT(errors, ElementsAre(HasSubstr("depends on itself")));
}

TEST_F(BundleTest, StartsThoughNothingCanBeWritten) {
    Ship("texts", "old");
    // A folder with this name stands where the preferences would be written, so writing them
    // fails.
    std::filesystem::create_directories(Files::InData("Preferences.new"));
    Start();
    EXPECT_EQ(Text("texts"), "old");
    EXPECT_THAT(errors, ElementsAre(HasSubstr("cannot write")));
}

TEST_F(BundleTest, FetchesNothingOverAnOpenLine) {
    BundleSettings::Get().EnableRemoteBundle = true;
    // Plain http instead of https. Neither the start nor a download asked for by hand may then
    // send a request.
    BundleSettings::Get().Host = "http://content.test";
    Offer("event", "e");
    package.BundleInfos = server.BundleInfos;
    package.BundleInfos[0].IsRemoteOnly = true;
    Start();
    BundleManager::Instance()->ManualDownloadBundle({"event.bytes"}, {});
    Run();
    EXPECT_THAT(asked, IsEmpty());
}

TEST_F(BundleTest, ADoubledTreeOfDependenciesIsRefused) {
    for (int layer = 0; layer < 60; ++layer) {
        std::string below = "b" + std::to_string(layer - 1);
        package.BundleInfos.emplace_back().BundleName = "b" + std::to_string(layer);
        // Each bundle names the one below twice, so the ways down double with every layer: b59
        // reaches b0 in 2^59 ways. Reading must refuse this, not follow them all.
        if (layer > 0) package.BundleInfos.back().Dependencies = {below, below};
    }
    EXPECT_THROW(Manifest::Read(Engine::WriteJson(package)), std::runtime_error);
}

TEST_F(BundleTest, FetchesAnEventWithAllItNeeds) {
    Offer("base", "b");
    Offer("event", "e", {"base"});
    Ship("here", "h");
    // Works on copies, so only the package's entries are marked as not shipped and to be fetched
    // by hand. The server's stay as they were.
    for (BundleInfo info : server.BundleInfos) {
        info.IsRemoteOnly = info.IsManualOnly = true;
        package.BundleInfos.push_back(info);
    }
    Start();
    EXPECT_EQ(Text("event"), "none");
    EXPECT_FALSE(Resource::ResManager::ExistAsset("event.bytes", true));

    std::vector<bool> results;
    std::uint64_t seen = 0, total = 0;
    auto note = [&](bool good) { results.push_back(good); };
    auto& manager = *BundleManager::Instance();
    // Both calls come before any frame has run. Each must get its answer, yet event is fetched
    // only once, together with the base it needs. "here" was shipped and is not asked for.
    manager.ManualDownloadBundle({"event.bytes", "here.bytes"}, note,
                                 [&](std::uint64_t bytes, std::uint64_t all) { seen = bytes, total = all; });
    manager.ManualDownloadBundle({"event.bytes"}, note);
    Run();
    EXPECT_THAT(results, ElementsAre(true, true));
    EXPECT_THAT(asked, testing::UnorderedElementsAre("event", "base"));
    // The last progress reported has to reach the total.
    EXPECT_EQ(seen, total);
    EXPECT_EQ(Text("event"), "e");

    errors.clear();
    manager.ManualDownloadBundle({"event.bytes", "lost.bytes"}, note);
    manager.ManualDownloadBundle({}, note);
    manager.ManualDownloadBundle({""}, note);
    // The three false answers are there without another Run, so a request that cannot be met is
    // answered within the call. One unknown name is enough to refuse the whole list.
    EXPECT_THAT(results, ElementsAre(true, true, false, false, false));
}

TEST_F(BundleTest, ADamagedEventIsFetchedAgain) {
    Offer("event", "whole");
    package.BundleInfos = server.BundleInfos;
    package.BundleInfos[0].IsRemoteOnly = package.BundleInfos[0].IsManualOnly = true;
    Start();
    auto fetch = [] {
        BundleManager::Instance()->ManualDownloadBundle({"event.bytes"}, {});
        Run();
    };
    fetch();
    std::string bytes = files["event"];
    // The length stays the same, so only a check of the content can find the damage.
    bytes.back() ^= 1;
    Files::Write(Files::InData("AssetBundle/event"), bytes);
    // The damage is found at a start. The bundle then counts as not there, which lets the same
    // call fetch it again.
    Restart();
    EXPECT_EQ(Text("event"), "none");
    EXPECT_THAT(errors, Contains(HasSubstr("AssetBundle/event is damaged")));
    EXPECT_FALSE(Resource::ResManager::ExistAsset("event.bytes", true));
    fetch();
    EXPECT_EQ(Text("event"), "whole");
}

TEST_F(BundleTest, KnowsWhatCouldNotBeKeptFromWhatNeverCame) {
    Offer("event", "e");
    package.BundleInfos = server.BundleInfos;
    package.BundleInfos[0].IsRemoteOnly = package.BundleInfos[0].IsManualOnly = true;
    Start();
    // In both cases the asset is missing afterwards; the return value tells whether it came but
    // could not be stored.
    auto failsToKeep = [] {
        BundleManager::Instance()->ManualDownloadBundle({"event.bytes"}, {});
        Run();
        EXPECT_FALSE(Resource::ResManager::ExistAsset("event.bytes", true));
        return BundleManager::Instance()->CouldNotKeep("event.bytes");
    };
    // A folder that is not empty stands in the bundle's place, so the downloaded file cannot be
    // put there.
    std::filesystem::create_directories(Files::InData("AssetBundle/event/in the way"));
    EXPECT_TRUE(failsToKeep());
    // The folder is still in the way, but now the server answers 404. Since nothing came, nothing
    // failed to be kept.
    files.clear();
    EXPECT_FALSE(failsToKeep());
}

TEST_F(BundleTest, GivesUpOnASilentServer) {
    Offer("event", "e");
    package.BundleInfos = server.BundleInfos;
    package.BundleInfos[0].IsRemoteOnly = true;
    Start();
    // Takes the place of the fixture's route. The answer is delayed by 1000, far more than the 64
    // steps below let pass.
    Engine::Http::Route("content.test", [](const Engine::HttpCall&) { return Engine::HttpAnswer{200, "late", 1000}; });
    std::vector<bool> results;
    BundleManager::Instance()->ManualDownloadBundle({"event.bytes"}, [&](bool good) { results.push_back(good); });
    // After 59 steps the download must still be waiting, and within the next five it must have
    // failed. A change of the time limit has to move both loops.
    for (int second = 0; second < 59; ++second) Engine::Application::Step(1);
    EXPECT_THAT(results, IsEmpty());
    for (int second = 0; second < 5; ++second) Engine::Application::Step(1);
    EXPECT_THAT(results, ElementsAre(false));
    EXPECT_THAT(errors, Contains(HasSubstr("sends nothing more")));
}

TEST_F(BundleTest, AnAtlasIsThereOnceItsBundleCame) {
    const std::string path = "AtlasRemote/Shells.spriteatlas";
    // Built by hand, because Offer would pack a "shells.bytes" and not an atlas. For the same
    // reason the Addressables are replaced below.
    files["shells"] = PackAtlas(path);
    package.BundleInfos.push_back(Info("shells", files["shells"]));
    package.BundleInfos[0].IsRemoteOnly = true;
    package.BundleInfos[0].Addressables = {path};
    Start();

    using Resource::ResManager;
    EXPECT_FALSE(ResManager::GetSpriteFromPool("AtlasRemote/Shells", "shell", true));
    BundleManager::Instance()->ManualDownloadBundle({path}, {});
    Run();
    EXPECT_TRUE(ResManager::GetSpriteFromPool("AtlasRemote/Shells", "shell", true));
    EXPECT_FALSE(ResManager::GetSpriteFromPool("AtlasRemote/Shells", "pearl", true));
    // The atlas was asked for twice since it came, once for a sprite it lacks, but the pool holds
    // just one reference to its bundle. One call to UnloadAtlasFromPool gives it back.
    EXPECT_EQ(RefCount("shells"), 1);
    ResManager::UnloadAtlasFromPool("AtlasRemote/Shells");
    EXPECT_EQ(RefCount("shells"), 0);
}

TEST_F(BundleTest, ATemplateFindsAnAtlasThatThenGoesWithItsLastSprites) {
    const std::string path = "AtlasRemote/Shells.spriteatlas", bytes = PackAtlas(path);
    Ship("sprite_big", "b");
    Ship("sprite_small", "s");
    // Put into the package by hand, since Ship would make no atlas. The entry lists two paths that
    // both end in Shells, which gives the first error expected at the end.
    Files::Write(Files::InPackage("AssetBundle/shells"), bytes);
    package.BundleInfos.push_back(Info("shells", bytes, {"sprite_big", "sprite_small"}));
    package.BundleInfos.back().Addressables = {path, "Old/Shells.spriteatlas"};
    Start();
    auto& manager = *BundleManager::Instance();
    // Called for the references they leave. These are what the Unload calls below give back.
    Text("sprite_big"), Text("sprite_small");

    Engine::SpriteRef sprite;
    // The text is the path of the atlas without its ending, then a colon and the sprite. For a
    // missing atlas the sprite stays empty and an error is logged.
    FromText("AtlasRemote/Pearls:shell", sprite);
    EXPECT_FALSE(sprite);
    FromText("AtlasRemote/Shells:shell", sprite);
    EXPECT_TRUE(sprite);
    manager.Unload("sprite_big.bytes");
    // Nobody unloads the atlas that FromText loaded. It stays while one of the two sprite bundles
    // it depends on is still in use, and goes with the second.
    EXPECT_EQ(RefCount("shells"), 1);
    manager.Unload("sprite_small.bytes");
    EXPECT_EQ(RefCount("shells"), 0);

    EXPECT_TRUE(Resource::ResManager::LoadAsset<Engine::Atlas>(path));
    manager.Unload(path);

    // This time the atlas was loaded by a direct call, so its reference belongs to the caller and
    // has to survive when both sprite bundles are unloaded.
    EXPECT_TRUE(manager.Load<Engine::Atlas>(path));
    manager.UnloadSelectedBundles({"sprite_big", "sprite_small"});
    EXPECT_EQ(RefCount("shells"), 1);
    EXPECT_THAT(errors,
                ElementsAre("[BundleManager] Atlas with the same name: Shells", "AtlasRemote/Pearls.spriteatlas: it is missing"));
}

TEST_F(BundleTest, RequestsAreServedInLaterFrames) {
    for (const char* name : {"base", "first", "second", "aborted", "brief", "briefer", "broken"}) Ship(name, name);
    Ship("heard", "heard", {"base"});
    Start();
    // Removed after the start, so the manifest still promises the bundle and the failure shows
    // only when it is loaded.
    std::filesystem::remove(Files::InPackage("AssetBundle/broken"));
    auto& manager = *BundleManager::Instance();
    std::vector<std::string> heard;
    auto hear = [&](AssetRequest& request) {
        auto asset = request.Asset<Engine::RawBytes>();
        heard.emplace_back(asset ? asset->Text() : "none");
    };
    // Aborted before its first frame, so hear must not be called for it and no reference may
    // remain.
    manager.LoadAsync<Engine::RawBytes>("aborted.bytes", hear)->Abort();
    // Kept without a listener, so that one can be added below when the asset is already loaded.
    auto first = manager.LoadAsync<Engine::RawBytes>("first.bytes");
    manager.LoadAsync<Engine::RawBytes>("second.bytes");
    manager.LoadAsync<Engine::RawBytes>("heard.bytes", hear);
    manager.LoadAsync<Engine::RawBytes>("broken.bytes", hear);
    // The requests are given back before they were served. Their counts must end at 0 and not be
    // raised by a late load.
    for (const char* path : {"brief.bytes", "briefer.bytes"}) manager.Unload(*manager.LoadAsync<Engine::RawBytes>(path));
    EXPECT_THAT(heard, IsEmpty());

    Engine::Application::Step();
    // One frame serves the two requests that have a listener, in the order they were made. The
    // broken one is also answered, with no asset.
    EXPECT_THAT(heard, ElementsAre("heard", "none"));
    EXPECT_THAT(errors, testing::Contains("[BundleLoader]: Async load broken bundle failed"));
    EXPECT_EQ(RefCount("base"), 1);
    EXPECT_EQ(RefCount("second"), 0);  // nobody waits for it
    Run();
    EXPECT_EQ(RefCount("second"), 1);
    EXPECT_EQ(RefCount("aborted") + RefCount("brief") + RefCount("briefer"), 0);

    first->OnComplete(hear);
    // A listener added to a finished request is called at once, without another frame.
    EXPECT_THAT(heard, ElementsAre("heard", "none", "first"));
    manager.Unload(*first);
    EXPECT_EQ(RefCount("first"), 0);
    // A name that is not in the manifest gives no request at all, and the error is logged within
    // the call.
    EXPECT_FALSE(manager.LoadAsync<Engine::RawBytes>("nothing.bytes", hear));
    EXPECT_EQ(errors.back(), "[BundleManager] Async load asset failed: nothing.bytes");
}

TEST_F(BundleTest, ABundleGoesWhenItIsSelectedOrItsLastObjectDoes) {
    Ship("base", "b");
    Ship("top", "t", {"base"});
    Start();
    // top now counts 2 and base 3: one of its own and two through top.
    Text("base"), Text("top"), Text("top");
    // Unlike Unload, this drops all references to top at once, and with them the two it held on
    // base. The unknown name is passed over without an error.
    BundleManager::Instance()->UnloadSelectedBundles({"top", "unknown"});
    EXPECT_EQ(RefCount("top"), 0);
    EXPECT_EQ(RefCount("base"), 1);

    Engine::Node* made[] = {Engine::Node::Create("One"), Engine::Node::Create("Other")};
    // Adding a handle does not raise the count. The two handles share the one reference that Text
    // left on base, and it is given back when the second node is destroyed, not the first.
    for (Engine::Node* node : made) node->Add<BundleAssetHandle>()->AddEntivoToDic("base");
    for (Engine::Node* node : made) {
        EXPECT_EQ(RefCount("base"), 1);
        node->Destroy();
    }
    EXPECT_EQ(RefCount("base"), 0);
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(BundleTest, EachEnvironmentHasItsPlaceOnTheServer) {
    BundleSettings::Get().EnableRemoteBundle = true;
    Start();
    // Only the package gets a manifest of this name. The server answers 404 for it, so PreRelease
    // stays with the package's code 1, while the other two end with the server's 2.
    Files::Write(Files::InPackage("AssetBundle/manifest_prerelease.json"), Engine::WriteJson(package));
    for (auto [env, place] : {std::pair{EBundleRuntimeEnv::Debug, "debug/Android/0.1.0/manifest.json"},
                              {EBundleRuntimeEnv::Release, "release/Android/0.1.0/manifest.json"},
                              {EBundleRuntimeEnv::PreRelease, "release/Android/0.1.0/manifest_prerelease.json"}}) {
        Restart(env);
        EXPECT_EQ(lastUrl, std::string("https://content.test/project/bundle/") + place);
        EXPECT_EQ(BundleManager::Instance()->BundleCode(),
                  env == EBundleRuntimeEnv::PreRelease ? package.BundleCode : server.BundleCode);
    }
}

TEST_F(BundleTest, OverARealLineOnlyTheWholeFileCounts) {
    Offer("event", std::string(200'000, 'e'));
    package.BundleInfos = server.BundleInfos;
    package.BundleInfos[0].IsRemoteOnly = true;
    Start();
    const std::string whole = files["event"], half = whole.substr(0, whole.size() / 2);
    std::string altered = whole;
    // One bit in the middle is changed and the length kept, so this gets past the size check and
    // must be caught by the content.
    altered[half.size()] ^= 1;
    struct Case {
        std::size_t announced;
        std::string sent;
        const char* reason;
    };
    // The first line breaks off before the announced length. The second is complete as HTTP but
    // shorter than the manifest says. The good case has no reason and has to come last, because
    // its file stays on disk and the others expect none.
    const Case cases[] = {
        {whole.size(), half, "Downloading bundle event failed"},
        {half.size(), half, "size error"},
        {whole.size(), altered, "content is not what the manifest says"},
        {whole.size(), whole, nullptr},
    };
    for (const Case& each : cases) {
        // Answers a single request, so each case opens its own and points Host to it in place of
        // the route inside the program.
        OneAnswer line("HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(each.announced) + "\r\n\r\n" + each.sent);
        BundleSettings::Get().Host = line.Url();
        errors.clear();
        std::optional<bool> result;
        BundleManager::Instance()->ManualDownloadBundle({"event.bytes"}, [&](bool good) { result = good; });
        // The bytes come over a real connection and need real time, so each frame sleeps as long
        // as it claims to last. Without a result the loop ends after 2000 frames, about 10
        // seconds.
        for (int frame = 0; frame < 2000 && !result; ++frame) {
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
            Engine::Application::Step(0.005f);
        }
        // An empty result equals neither true nor false, so a download that never answers fails
        // here too.
        ASSERT_EQ(result, !each.reason);
        EXPECT_THAT(line.Heard(), testing::StartsWith("GET /project/bundle/release/Android/0.1.0/event "));
        EXPECT_EQ(std::filesystem::exists(Files::InData("AssetBundle/event")), !each.reason);
        if (each.reason) {
            EXPECT_THAT(errors, ElementsAre(HasSubstr(each.reason)));
        }
    }
    EXPECT_EQ(Text("event").size(), 200'000u);
}
