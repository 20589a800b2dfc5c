/*
 * Checks rules about saved progress: the music switch and its volume, the start setting for early
 * players, the next survey question, and the versions that must be replaced. The tests call a
 * handler or manager and then read its answer or the save. The music test also compares the save
 * with the live SoundManager, which the fixture creates after silencing the device and destroys
 * again at the end.
 */
#include "core/sound/SoundManager.h"
#include "engine/base/Random.h"
#include "engine/sound/SoundDevice.h"
#include "progress/handler/SettingsHandler.h"
#include "progress/record/SurveyDataManager.h"
#include "progress/record/VersionUpdateDataManager.h"
#include "progress/settings/SettingsDataManager.h"
#include "tests/progress/ProgressTest.h"

using Data::Settings::SettingsDataManager;
using Engine::Version;
using Handler::SettingsHandler;
using Sound::MusicIndex;
using Sound::SoundManager;

namespace {

class SettingsTest : public ProgressTest {
protected:
    SettingsTest() {
        Engine::SoundDevice::BeSilent();
        SoundManager::Create(*Engine::Node::Create("Sounds"));
    }
    ~SettingsTest() override {
        SoundManager::Destroy();
        TakeLines();  // there is no music to play
    }
};

}  // namespace

TEST_F(SettingsTest, SwitchAndVolumeMoveEachOther) {
    struct Case {
        void (*change)();
        bool isOn;
        float volume;
    };
    // The rows run in order on one save, each starting from what the last one left. Switching off
    // takes 0.7 to 0, switching on from 0 brings 0.3, and 0.01 counts as off while 0.02 counts as
    // on. Switching off what is off already leaves 0.01 alone.
    const Case cases[] = {
        {[] { SettingsHandler::DoChangeMusicVolume(0.7f, MusicIndex::MapBgm); }, true, 0.7f},
        {[] { SettingsHandler::DoSwitchMusic(false, MusicIndex::MapBgm); }, false, 0},
        {[] { SettingsHandler::DoSwitchMusic(true, MusicIndex::MapBgm); }, true, 0.3f},
        {[] { SettingsHandler::DoChangeMusicVolume(0.01f, MusicIndex::MapBgm); }, false, 0.01f},
        {[] { SettingsHandler::DoSwitchMusic(false, MusicIndex::MapBgm); }, false, 0.01f},
        {[] { SettingsHandler::DoChangeMusicVolume(0.02f, MusicIndex::MapBgm); }, true, 0.02f},
    };
    for (const Case& each : cases) {
        each.change();
        EXPECT_EQ(Saved().Settings.IsMusicOn, each.isOn);
        EXPECT_EQ(Saved().Settings.MusicVolume, each.volume);
        EXPECT_EQ(SoundManager::Instance()->IsMusicOn, each.isOn);
        EXPECT_EQ(SoundManager::Instance()->MusicVolume, each.volume);  // also for the next piece
    }
}

TEST_F(SettingsTest, EarlyPlayersBeginWithoutMusicOnce) {
    auto& settings = *SettingsDataManager::Instance();
    settings.SetForOldUser(Version(1, 1, 28));
    EXPECT_TRUE(settings.IsMusic());
    // 1.1.27 is early enough to lose the music, 1.1.28 is not. The second call with 1.1.27 must
    // respect what the player has chosen since.
    settings.SetForOldUser(Version(1, 1, 27));
    EXPECT_FALSE(settings.IsMusic());
    settings.IsMusic() = true;
    settings.SetForOldUser(Version(1, 1, 27));
    EXPECT_TRUE(settings.IsMusic());
}

TEST_F(ProgressTest, TheSurveyGoesOnToTheNextQuestion) {
    auto& survey = *Data::Survey::SurveyDataManager::Instance();
    struct Case {
        std::uint32_t drawn;  // place in the list
        std::vector<int> answered;
        int question;
    };
    for (const Case& each : {Case{1, {}, 2}, {1, {2}, 3}, {2, {3}, 1}, {1, {2, 3}, 1}}) {
        // As a share of 32 bits, 1 gives 3/8 and 2 gives 3/4, which in a list of three are places
        // 1 and 2, counted from 0. From an answered question the search goes on to the next, and
        // from the last to the first.
        Engine::SetRandomSource([&] { return each.drawn * 0x60000000; });
        Saved().Survey.QuestionIdList = each.answered;
        EXPECT_EQ(survey.DistributeQuestion(), std::to_string(each.question));
    }
    // The source refers to the loop's variable, so it is taken away before anything draws again.
    Engine::SetRandomSource({});
    Common().SurveyQuesList.clear();
    EXPECT_EQ(survey.DistributeQuestion(), "0");
}

TEST_F(ProgressTest, SomeVersionsMustBeReplaced) {
    auto& versions = *Data::VersionUpdate::VersionUpdateDataManager::Instance();
    EXPECT_FALSE(versions.IsLowerThanMinVersion(Version(0, 1)));
    // An entry that is no version must not hide the one behind it. The minimum itself is still
    // allowed.
    versions.SaveVersionData({.MinAppVersion = "1.0.6", .ForceVersions = {"1.0.5", "soon", "1.0.7"}});
    EXPECT_TRUE(versions.IsForceUpdateVersion(Version(1, 0, 7)));
    EXPECT_FALSE(versions.IsForceUpdateVersion(Version(1, 0, 6)));
    EXPECT_TRUE(versions.IsLowerThanMinVersion(Version(1, 0, 5)));
    EXPECT_FALSE(versions.IsLowerThanMinVersion(Version(1, 0, 6)));
}
