#pragma once

#include <vector>

#include "core/config/ConfigIdCount.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Image.h"
#include "ui/framework/label/LangText.h"

// What the mine's page says of the treasures that a round hides.
namespace UI::DreamMiner {

constexpr int FirstGroup = 10000;  // from here on the ids of gifts are groups of items

// The shelf: five places, dark until their treasure is found.
class DreamMinerTreasureGroups : public Engine::Component {
public:
    void Enter();  // as it stands in the round
    void SetTreasureCollected(int treasureId, bool isCollected);
    void PlayCollectedAnim();  // all are found: they rejoice one after another
    Engine::Node& GetTreasureTran(int treasureId) const;

    template <class V>
    void Fields(V& v) {
        v("treasures", treasures_);
        v("anims", collectedAnims_);
    }

private:
    Engine::Routine Rejoice();

    std::vector<Engine::Handle<Engine::Image>> treasures_;
    std::vector<Engine::Handle<Engine::ClipPlayer>> collectedAnims_;
};

// A gift on the bar below the shelf, for so many found treasures.
class DreamMinerGiftItem : public Engine::Component {
public:
    void SetGift(const std::string& icon, Config::ConfigIdCount reward);
    void SetCompleteState(bool isDone);

    template <class V>
    void Fields(V& v) {
        v("complete", complete_);
        v("gift", giftImage_);
        v("count", num_);
    }

private:
    Engine::Handle<Engine::Image> complete_, giftImage_;
    Engine::Handle<Extension::LangText> num_;
    bool hasCount_ = false;
};

}  // namespace UI::DreamMiner
