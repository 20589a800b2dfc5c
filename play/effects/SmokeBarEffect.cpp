/*
 * Lets a smoke bar cover up to two elements with smoke, drawn from the uncovered ones between the
 * lowest line and the top row in sight. Execute changes the elements at once and keeps the bar and
 * the results; ExecuteView plays the shake and the throws from them. Reset must empty them before
 * the next use, because Execute only adds results.
 */
#include "play/effects/SmokeBarEffect.h"

#include "core/message/Messager.h"
#include "core/random/RandomDefine.h"
#include "play/effects/Blast.h"
#include "play/effects/EffectView.h"
#include "play/effects/Targets.h"
#include "play/view/element/CreatureViews.h"

namespace Logic::Play::PlayEffect {

using Data::Play::ElementType;
using Data::Play::ObstacleType;

namespace {

constexpr int Throws = 2;
// Seconds, at any speed of the view.
constexpr float ShakeTime = 2, ThrowPause = 0.6f, FlyTime = 0.8f, AfterPause = 0.2f;

}  // namespace

void SmokeBarEffect::Execute(ElementData* element) {
    bar_ = element;
    ElementList targets = ElementsIn({Data::Play::Grid::GridData::Instance()->MinLine, RowsInSight().Max});
    // Ruling out the whole type keeps out this bar and all others.
    std::erase_if(targets, [](const ElementRef& target) {
        return target->ObstacleType != ObstacleType::None || target->IsSameElementType(ElementType::SmokeBar);
    });
    auto smoke = [&](ElementData& target) {
        target.SetObstacleType(ObstacleType::Smoke);
        results_.Set(&target, EliminateResult::GetSmoke);
    };

    int count = static_cast<int>(targets.size());
    if (count <= Throws) {
        for (const ElementRef& target : targets) smoke(*target);
    } else {
        // The last element still in play moves into the drawn slot, so none is hit twice. If slot
        // 2 of five is drawn first, element 4 moves there and the next draw covers slots 0 to 3.
        for (int left = count; left > count - Throws; --left) {
            int index = Data::Random::RandomDefine::GetPlayRandom("SmokeBarEffect", 0, left);
            smoke(*targets[index]);
            targets[index] = targets[left - 1];
        }
    }
    ScoreDestroyed(1);
}

void SmokeBarEffect::Reset() {
    bar_ = nullptr;
    results_.Clear();
}

float SmokeBarEffect::ExecuteView(float delay) {
    GridView& board = *GridView::Instance();
    PfxOptions puff{.Parent = &board.GetHolder(View::Play::HolderId::Effect), .Ease = Ease::InSine, .IsLocalMove = true};
    Vec3 place = LocalPlaceOf(*bar_);
    auto* bar = board.GetElement<View::Play::Element::SmokeBarView>(*bar_);
    if (bar) {
        // Takes its own copy of the options, because puff gets another duration and target below.
        bar->After(delay, [bar, place, shake = puff]() mutable {
            bar->PlayAction();
            PlaySound(Sound::SoundIndex::ElementCloudLambShake);
            shake.Duration = ShakeTime;
            ShowPfx(PfxType::SmokeBarShakePfx, place, shake);
        });
    }

    Message::Messager::Dispatch(Message::MessageCmd::PanelViewOnAddScore, AddScoreReason::Destroy);

    bool hasThrown = false;
    puff.Duration = FlyTime;
    puff.DelayTime = delay + ThrowPause;
    for (const auto& [element, result] : results_) {
        if (bar && board.GetElement(*element)) {
            puff.TargetPos = LocalPlaceOf(*element);
            ShowPfx(PfxType::SmokeBarMovePfx, place, puff);
            hasThrown = true;
        }
        // Dealt without a picture too; only the flying puff needs both views. At delay 0 the throw
        // starts at 0.6, the smoke arrives at 1.4 and the method returns 1.6.
        PlayViewManager::Instance()->DealEliminateResult(*element, result, delay + ThrowPause + FlyTime, ItemColor::None, {},
                                                         delay + FlyTime);
    }
    if (hasThrown) PlaySound(Sound::SoundIndex::ElementCloudLambThrow, delay + ThrowPause);
    return delay + ThrowPause + FlyTime + AfterPause;
}

}  // namespace Logic::Play::PlayEffect
