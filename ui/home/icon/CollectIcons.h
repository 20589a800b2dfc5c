#pragma once

#include "engine/motion/SkeletonPlayer.h"
#include "progress/reward/CommonReward.h"
#include "ui/home/icon/EventIcon.h"

// The icons of the flower, the mine and the jigsaw.
namespace UI::GameLevel {

class GameLevelFlowerIcon : public EventIcon {
public:
    GameLevelFlowerIcon() : EventIcon(ActivityType::FortuneFlower, "GameLevelFlowerPos") {}
    void Show() override;

    template <class V>
    void Fields(V& v) {
        EventIcon::Fields(v);
        v("growing", growing_);
        v("golden", golden_);
    }

protected:
    void OnInit() override;
    void AddEvent() override;
    void OnClickBtn() override;

private:
    void ShowLook(bool isGolden);  // as many coins as the flower can bear

    Engine::Handle<Engine::Node> growing_, golden_;
    int lastProgress_ = 0;  // as drawn
};

class GameLevelDreamMinerIcon : public EventIcon {
public:
    GameLevelDreamMinerIcon() : EventIcon(ActivityType::DreamMiner, "GameLevelDreamMinerPos") {}
    void Show() override;

    template <class V>
    void Fields(V& v) {
        EventIcon::Fields(v);
        v("fuel", fuelText_);
        v("light", light_);
    }

protected:
    void OnInit() override;
    void AddEvent() override;
    void OnClickBtn() override;

private:
    void ShowFuel();
    void AddFuel(int count);

    Engine::Handle<Extension::LangText> fuelText_;
    Engine::Handle<Engine::Node> light_;  // the tank is full
    int fuel_ = 0;                        // as drawn
};

class GameLevelJigsawIcon : public EventIcon {
public:
    GameLevelJigsawIcon() : EventIcon(ActivityType::JigsawPuzzle, "GameLevelJigsawPos") {}
    void Show() override;

protected:
    void AddEvent() override;
    void OnClickBtn() override;
};

// What the flower has borne flies to the coins of the map.
void FlyFlowerCoins(int coins, Engine::Vec3 start, std::function<void()> then);

// An event's reward comes out of a chest, a moment after its message.
void OpenChest(CommonReward::RewardRef reward, CommonReward::ChestKelvorType chest, std::function<void()> then);

}  // namespace UI::GameLevel
