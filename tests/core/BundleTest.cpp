#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "core/log/Log.h"
#include "core/resource/BundleManager.h"
#include "core/resource/ResManager.h"
#include "engine/app/Application.h"
#include "engine/files/Files.h"
#include "engine/files/Hash.h"
#include "engine/files/JsonFields.h"
#include "engine/files/Preferences.h"
#include "engine/resource/AtlasFile.h"
#include "engine/resource/RawBytes.h"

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
        std::filesystem::remove_all(folder_);
        std::filesystem::create_directories(folder_);
        Files::SetDataDirectory(folder_ + "/data");
        Files::SetPackageDirectory(folder_ + "/package");
        Engine::Preferences::Reload();
        Log::D::IsDebug = true;
        listener_ = Engine::AddLogListener([this](const Engine::LogLine& line) {
            if (line.kind == Engine::LogKind::Error) errors.push_back(line.text);
        });
        BundleSettings::Get() = {};
        BundleSettings::Get().Host = "https://content.test";
        BundleSettings::Get().CheckRemoteBundleDelayTime = 0;
        package.BundleVersion = server.BundleVersion = "0.1.0";
        package.BundleCode = 1;
        server.BundleCode = 2;
        Engine::Http::JoinFrame();
        Engine::Http::Route("content.test", [this](const Engine::HttpCall& call) -> Engine::HttpAnswer {
            asked.push_back(call.Path().substr(call.Path().rfind('/') + 1));
            auto file = files.find(asked.back());
            return file == files.end() ? Engine::HttpAnswer{404, ""} : Engine::HttpAnswer{200, file->second};
        });
    }
    ~BundleTest() override {
        BundleManager::Destroy();
        Engine::Http::Route("content.test", {});
        Engine::RemoveLogListener(listener_);
        std::filesystem::remove_all(folder_);
    }

    // The bytes of a bundle with one asset, "NAME.bytes" unless told otherwise.
    std::string Pack(const std::string& name, std::string_view content, std::string path = "") {
        Engine::PackWriter writer;
        auto bytes = std::as_bytes(std::span(content));
        writer.Add(path.empty() ? name + ".bytes" : path, std::vector(bytes.begin(), bytes.end()));
        writer.Write(folder_ + "/made");
        return Files::Read(folder_ + "/made");
    }
    BundleInfo Info(const std::string& name, const std::string& bytes, std::vector<std::string> dependencies = {}) {
        return {name, static_cast<int>(bytes.size()), Engine::Sha256(bytes), false, false, std::move(dependencies), {name + ".bytes"}};
    }
    void Ship(const std::string& name, std::string_view content, std::vector<std::string> dependencies = {}) {
        std::string bytes = Pack(name, content);
        Files::Write(Files::InPackage("AssetBundle/" + name), bytes);
        package.BundleInfos.push_back(Info(name, bytes, std::move(dependencies)));
    }
    void Offer(const std::string& name, std::string_view content, std::vector<std::string> dependencies = {}) {
        files[name] = Pack(name, content);
        server.BundleInfos.push_back(Info(name, files[name], std::move(dependencies)));
    }

    void Start() {
        Files::Write(Files::InPackage("AssetBundle/manifest.json"), Engine::WriteJson(package));
        if (!files.contains("manifest.json")) files["manifest.json"] = Engine::WriteJson(server);
        Restart();
    }
    static void Restart() {
        BundleManager::Destroy();
        Engine::Node* node = Engine::Node::Create("Launcher");
        BundleManager::Create(*node);
        BundleManager::Instance()->StartRoutine(BundleManager::Instance()->Init());
        Run();
    }
    static void Run() {
        for (int frame = 0; frame < 30; ++frame) Engine::Application::Step();
    }
    static std::string Text(const std::string& name) {
        auto asset = BundleManager::Instance()->Load<Engine::RawBytes>(name + ".bytes");
        return asset ? std::string(asset->Text()) : "none";
    }

    Manifest package, server;
    std::map<std::string, std::string> files;  // on the server
    std::vector<std::string> asked, errors;

private:
    std::string folder_ = testing::TempDir() + "BundleTest" + std::to_string(getpid());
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
    EXPECT_EQ(manager.Loader().RefCount("top"), 3);
    EXPECT_EQ(manager.Loader().RefCount("left"), 3);
    EXPECT_EQ(manager.Loader().RefCount("base"), 6);
    for (int time = 0; time < 3; ++time) manager.Unload("top.bytes");
    EXPECT_EQ(manager.Loader().RefCount("top") + manager.Loader().RefCount("left") + manager.Loader().RefCount("base"), 0);
    EXPECT_EQ(kept->Text(), "t");  // what was taken out lives on
    EXPECT_THAT(errors, IsEmpty());

    EXPECT_EQ(Text("nothing"), "none");
    EXPECT_THAT(errors, ElementsAre("[BundleManager] Bundle nothing.bytes is not in map.", "[BundleManager] Sync load asset failed: nothing.bytes"));
}

TEST_F(BundleTest, ANewerSetIsLoadedAndStays) {
    BundleSettings::Get().EnableRemoteBundle = true;
    Ship("texts", "old");
    Offer("texts", "new");
    Offer("more", "extra");
    Start();
    EXPECT_EQ(Text("texts"), "new");
    EXPECT_EQ(Text("more"), "extra");

    BundleSettings::Get().EnableRemoteBundle = false;
    Start();
    EXPECT_EQ(BundleManager::Instance()->BundleCode(), 2);
    EXPECT_EQ(Text("more"), "extra");

    // The set is used whole or not at all, and then fetched again.
    Files::Write(Files::InData("AssetBundle/more"), Pack("more", "false"));
    Start();
    EXPECT_THAT(errors, ElementsAre(HasSubstr("AssetBundle/more is missing or damaged")));
    EXPECT_EQ(Text("texts"), "old");
    BundleSettings::Get().EnableRemoteBundle = true;
    Start();
    EXPECT_EQ(Text("more"), "extra");
    BundleSettings::Get().EnableRemoteBundle = false;

    // An update of the application clears out what it does not know.
    package.BundleCode = 3;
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
        files.clear(), errors.clear(), server.BundleInfos.clear();
        Offer("texts", "new");
        each.spoil();
        Start();
        EXPECT_THAT(errors, Contains(HasSubstr(each.reason)));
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
        altered[at] ^= 1;
        std::ofstream(Files::InData("AssetBundle/manifest.json")) << altered;
        std::ofstream(Files::InData("AssetBundle/texts")) << files["texts"];
        Restart();
        ASSERT_NE(Text("texts"), "none") << altered;
    }
}

TEST_F(BundleTest, TwoManifestsMayMakeACircleTogether) {
    BundleSettings::Get().EnableRemoteBundle = true;
    Ship("hen", "h", {"egg"});
    server.BundleInfos = package.BundleInfos;
    server.BundleInfos[0].Dependencies.clear();
    Offer("egg", "e", {"hen"});
    Start();
    EXPECT_EQ(Text("egg"), "e");
    EXPECT_THAT(errors, ElementsAre(HasSubstr("depends on itself")));
}

TEST_F(BundleTest, StartsThoughNothingCanBeWritten) {
    Ship("texts", "old");
    std::filesystem::create_directories(Files::InData("Preferences.new"));
    Start();
    EXPECT_EQ(Text("texts"), "old");
    EXPECT_THAT(errors, ElementsAre(HasSubstr("cannot write")));
}

TEST_F(BundleTest, FetchesNothingOverAnOpenLine) {
    BundleSettings::Get().EnableRemoteBundle = true;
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
        if (layer > 0) package.BundleInfos.back().Dependencies = {below, below};
    }
    EXPECT_THROW(Manifest::Read(Engine::WriteJson(package)), std::runtime_error);
}

TEST_F(BundleTest, FetchesAnEventWithAllItNeeds) {
    Offer("base", "b");
    Offer("event", "e", {"base"});
    Ship("here", "h");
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
    manager.ManualDownloadBundle({"event.bytes", "here.bytes"}, note, [&](std::uint64_t bytes, std::uint64_t all) { seen = bytes, total = all; });
    manager.ManualDownloadBundle({"event.bytes"}, note);
    Run();
    EXPECT_THAT(results, ElementsAre(true, true));
    EXPECT_THAT(asked, testing::UnorderedElementsAre("event", "base"));
    EXPECT_EQ(seen, total);
    EXPECT_EQ(Text("event"), "e");

    errors.clear();
    manager.ManualDownloadBundle({"event.bytes", "lost.bytes"}, note);
    manager.ManualDownloadBundle({}, note);
    manager.ManualDownloadBundle({""}, note);
    EXPECT_THAT(results, ElementsAre(true, true, false, false, false));
}

TEST_F(BundleTest, GivesUpOnASilentServer) {
    Offer("event", "e");
    package.BundleInfos = server.BundleInfos;
    package.BundleInfos[0].IsRemoteOnly = true;
    Start();
    Engine::Http::Route("content.test", [](const Engine::HttpCall&) { return Engine::HttpAnswer{200, "late", 1000}; });
    std::vector<bool> results;
    BundleManager::Instance()->ManualDownloadBundle({"event.bytes"}, [&](bool good) { results.push_back(good); });
    for (int second = 0; second < 59; ++second) Engine::Application::Step(1);
    EXPECT_THAT(results, IsEmpty());
    for (int second = 0; second < 5; ++second) Engine::Application::Step(1);
    EXPECT_THAT(results, ElementsAre(false));
    EXPECT_THAT(errors, Contains(HasSubstr("sends nothing more")));
}

TEST_F(BundleTest, AnAtlasIsThereOnceItsBundleCame) {
    const std::string path = "AtlasRemote/Shells.spriteatlas";
    Engine::AtlasFile atlas;
    atlas.pages = {{1, 1}};
    atlas.sprites.emplace_back().name = "shell";
    auto bytes = atlas.Write();
    files["shells"] = Pack("shells", {reinterpret_cast<const char*>(bytes.data()), bytes.size()}, path);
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
    EXPECT_EQ(BundleManager::Instance()->Loader().RefCount("shells"), 1);
    ResManager::UnloadAtlasFromPool("AtlasRemote/Shells");
    EXPECT_EQ(BundleManager::Instance()->Loader().RefCount("shells"), 0);
}
