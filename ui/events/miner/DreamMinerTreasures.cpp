#include "ui/events/miner/DreamMinerTreasures.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/config/ItemIds.h"
#include "core/resource/ResManager.h"
#include "core/sound/SoundManager.h"
#include "events/miner/DreamMinerDataManager.h"
#include "ui/effects/PfxManager.h"
#include "ui/events/miner/DreamMinerViewDefine.h"

namespace UI::DreamMiner {

using Data::DreamMiner::DreamMinerDataManager;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxInfoFactory;

namespace {

constexpr float RejoiceGap = 0.15f;
const Engine::Color Missing = Engine::Color::Bytes(70, 50, 104);

std::size_t PlaceOf(int treasureId) { return static_cast<std::size_t>((treasureId - 1) % DreamMinerDataManager::TreasureCount); }

}  // namespace

// --- The shelf

void DreamMinerTreasureGroups::Enter() {
    const std::vector<int>& found = DreamMinerDataManager::Instance()->Treasures();
    for (int id = 1; id <= DreamMinerDataManager::TreasureCount; ++id) {
        SetTreasureCollected(id, std::ranges::find(found, id) != found.end());
    }
}

void DreamMinerTreasureGroups::SetTreasureCollected(int treasureId, bool isCollected) {
    Engine::Image& picture = *treasures_[PlaceOf(treasureId)];
    const char* name = DreamMinerViewDefine::GetTreasureResName(DreamMinerDataManager::Instance()->ThemeId());
    Resource::ResManager::LoadDreamMinerSprite(&picture, name + std::to_string(PlaceOf(treasureId) + 1));
    picture.SetColor(isCollected ? Engine::Color{1, 1, 1, 1} : Missing);
}

Engine::Node& DreamMinerTreasureGroups::GetTreasureTran(int treasureId) const {
    return treasures_[PlaceOf(treasureId)]->GetNode();
}

void DreamMinerTreasureGroups::PlayCollectedAnim() { StartRoutine(Rejoice()); }

Engine::Routine DreamMinerTreasureGroups::Rejoice() {
    for (std::size_t i = 0; i < collectedAnims_.size(); ++i) {
        collectedAnims_[i]->Play();
        Engine::Vec3 place = treasures_[i]->GetNode().Position();
        PfxManager::Instance()->ShowEffect(PfxInfoFactory::Pop(PfxType::MineTreasureCollect, place, {.DelayDestroy = 1}));
        Sound::PlaySound(DreamMinerViewDefine::TreasureSound(static_cast<int>(i) + 1));
        co_await Engine::Seconds(RejoiceGap);
    }
}

// --- The gifts on the bar

void DreamMinerGiftItem::SetGift(const std::string& icon, Config::ConfigIdCount reward) {
    Resource::ResManager::LoadCommonUISprite(giftImage_.Get(), icon);
    hasCount_ = reward.Id < FirstGroup && reward.Count > 0;
    num_->SetText(fmt::format("{}{}", Config::Items::IsCoins(reward.Id) ? "" : "x", reward.Count));
}

void DreamMinerGiftItem::SetCompleteState(bool isDone) {
    complete_->GetNode().SetActive(isDone);
    num_->GetNode().SetActive(hasCount_ && !isDone);
}

}  // namespace UI::DreamMiner
