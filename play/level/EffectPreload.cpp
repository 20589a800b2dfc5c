/*
 * Fills the effect pools ahead of the first match and spreads the work over frames. Start looks up
 * the largest cell group of each burst colour and notes how much the pools still lack; Update then
 * works off both counts in portions and does nothing once they are used up. The groups are read
 * only in Start, so the board must have them by then.
 */
#include "play/level/EffectPreload.h"

#include <algorithm>

#include "play/model/GridData.h"
#include "ui/effects/PfxManager.h"

namespace Logic::Play {

using Data::Play::ItemColor;
using Data::Play::Grid::GridData;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxDataFactory;
using View::Effect::Pfx::Base::PfxInfoFactory;
using View::Effect::Pfx::PfxData::IntPfxData;

namespace {

constexpr int ViewsInAFrame = 8;
constexpr int RequestsInAFrame = 32;

struct MatchBurst {
    ItemColor Color;
    PfxType Kind;
};
constexpr MatchBurst Bursts[] = {
    {ItemColor::Green, PfxType::MatchGreen},
    {ItemColor::Yellow, PfxType::MatchYellow},
    {ItemColor::Blue, PfxType::MatchBlue},
    {ItemColor::Red, PfxType::MatchRed},
};

int LargestGroup(ItemColor color) {
    int largest = 0;
    for (const auto& [id, group] : GridData::Instance()->CellGroup) {
        if (group->Type == color) largest = std::max(largest, group->GetCount());
    }
    return largest;
}

}  // namespace

void EffectPreload::Start() {
    views_.clear();
    auto add = [this](PfxType kind, int wanted) {
        // Only the shortfall is noted: with 10 wanted and 4 in the pool it is 6 entries. A pool
        // that holds more gives a negative number, which max turns into none.
        int missing = wanted - PfxManager::Instance()->GetEffectPreloadCount(true, kind);
        views_.insert(views_.end(), std::max(0, missing), kind);
    };
    int largest = 0;
    for (const MatchBurst& burst : Bursts) largest = std::max(largest, LargestGroup(burst.Color));
    add(PfxType::GetScorePfx, largest);
    for (const MatchBurst& burst : Bursts) add(burst.Kind, LargestGroup(burst.Color));
    // With a largest group of 25 and 10 requests in the pool, 2 * 25 - 10 = 40 are to make, and
    // Update needs two frames for them.
    requests_ = std::max(0, 2 * largest - PfxInfoFactory::GetPreloadCount());  // a burst and its score
}

void EffectPreload::Update() {
    for (int i = 0; i < RequestsInAFrame && requests_ > 0; ++i, --requests_) PfxInfoFactory::Preload();
    for (int i = 0; i < ViewsInAFrame && !views_.empty(); ++i) {
        PfxManager::Instance()->PreloadView(true, views_.back());
        // A score effect also needs its data object, so one goes into that pool with each such
        // view.
        if (views_.back() == PfxType::GetScorePfx) PfxDataFactory::Push(::Pool::Make<IntPfxData>());
        views_.pop_back();
    }
}

}  // namespace Logic::Play
