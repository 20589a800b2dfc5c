/*
 * Opens the reward page on an offscreen game screen with the chest and items given on the command
 * line, taps it once and saves pictures of the moments asked for. AddHome has to run before the
 * page opens, as it creates the services and registers the two landing places with FlyPfxManager.
 * The tap is left with a Timer, while SaveMoments receives a step of 1/60 s with which to move the
 * game on.
 */
#include <cstdio>
#include <cstdlib>
#include <span>

#include "content/tools/GameScreen.h"
#include "core/logic/VibrateManager.h"
#include "core/resource/ResManager.h"
#include "core/sound/SoundManager.h"
#include "engine/base/Enum.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/sound/SoundDevice.h"
#include "engine/ui/Selectable.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/effects/RewardFlyPage.h"

// Presents a reward as the game does, takes it with a tap, and draws moments of both.
namespace {

using namespace Engine;
using namespace Logic::FlyPfx;
using namespace UI::CommonReward;

constexpr float TapTime = 3;  // any chest is open by then

Node& AddPicture(const char* atlas, const char* sprite, Vec3 place) {
    Node& node = *Node::Create(sprite);
    node.SetLocalPosition(place);
    node.Add<SpriteRenderer>()->SetSprite(Resource::ResManager::GetSpriteFromPool(atlas, sprite, false));
    return node;
}

// The sky, and the two places that rewards fly to.
void AddHome(Node& services) {
    SoundDevice::BeSilent();
    Sound::SoundManager::Create(services);
    Logic::VibrateManager::Create();
    FlyPfxManager::Create();
    AddPicture("Atlas/GameBg", "Sky", {0, 0, 60});
    FlyPfxManager::Instance()->AddTransform(FlyPos::Coin, FlyPage::GameLevel, AddPicture("Atlas/CommonUI", "IconCoin", {2.3f, 8.8f, 50}));
    FlyPfxManager::Instance()->AddTransform(FlyPos::Item, FlyPage::GameLevel, AddPicture("Atlas/CommonUI", "RoundGreen", {0, -6.5f, 50}));
}

// Each word becomes one item: "1:200" gives Id 1 and Count 200. A word without both numbers ends
// the whole reading with an exception.
RewardRef ReadReward(std::span<char* const> words) {
    std::vector<Config::ConfigIdCount> items;
    for (const char* word : words) {
        auto& item = items.emplace_back();
        if (std::sscanf(word, "%d:%d", &item.Id, &item.Count) != 2) throw std::runtime_error("items are written like 1:200");
    }
    return std::make_shared<ManyCommonReward>(RewardType::None, items);
}

void Draw(const FlyRewardData& reward, const std::string& picture, const std::string& moments) {
    AddHome(OpenGameScreen("Reward"));
    UI::UIManager& pages = *UI::UIManager::Instance();
    pages.OpenPage(UI::UIType::RewardFly, {reward});
    Node& page = pages.GetPage<UI::RewardFly::RewardFlyPage>(UI::UIType::RewardFly)->GetNode();
    // The page is held by reference, so it must still exist when the timer runs out.
    Timer(TapTime, [&page] { page.GetBelow<Button>()->Clicked(); });
    SaveMoments(picture, moments, [] { Application::Step(1.0f / 60); });
}

}  // namespace

int main(int count, char** arguments) {
    // Five counts the program's name, the file, the seconds, the chest and at least one item, so
    // the item list is not empty.
    if (count < 5) {
        std::fprintf(stderr, "usage: content/reward FILE.png SECONDS CHEST ITEM...\n");
        return 2;
    }
    // SDL reads this when its video part starts, so it must be set before a window is opened.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    try {
        std::span all(arguments, count);
        Draw({.Reward = ReadReward(all.subspan(4)), .Type = EnumValue<ChestKelvorType>(all[3])}, all[1], all[2]);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
    Application::Close();
}
