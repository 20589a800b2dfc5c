#include "play/effects/ChainBombEffect.h"
#include "play/effects/EffectView.h"

namespace Logic::Play::PlayEffect {

namespace {

constexpr float Step = 0.02f;     // seconds from bubble to bubble; divided by the speed of the view
constexpr float LinkTime = 0.1f;  // how long a link shows for each one after it

// One link of the chain, halfway between two places.
void ShowLink(Vec3 from, Vec3 to, float duration, float delay) {
    auto data = PfxDataFactory::Pop<PfxData::AnglePfxData>();
    data->Z = AngleTo(from, to);
    ShowPfx(PfxType::ChainBombFlyPfx, (from + to) / 2, {.Duration = duration, .DelayTime = delay}, data);
}

}  // namespace

float ChainBombEffect::ExecuteView(float delay) {
    GridView& board = *GridView::Instance();
    float step = Step / PlayViewDefine::ViewSpeed;
    Vec3 place = board.GetWorldPos(*own_);
    ShowOwn(delay);

    int count = static_cast<int>(chain_.size());
    for (int i = 0; i < count; ++i) {
        const auto& [element, result] = chain_[i];
        float start = delay + step * (i + 1);
        if (board.GetElement(*element)) {
            Vec3 next = board.GetWorldPos(*element);
            ShowLink(place, next, LinkTime * (count + 1 - i), start - step);
            place = next;
        }
        ShowResult(*element, result, start, AddScoreReason::Destroy);
    }
    if (isBroken_) ShowLink(place, PlaceOf(end_ + Utils::HexDirPreset::DownRight), LinkTime, delay + step * count);
    for (const auto& [element, result] : results_) {
        float start = delay + step * (element->HexPos.DistanceTo(own_->HexPos) + 1);
        ShowResult(*element, result, start, AddScoreReason::Destroy);
    }
    return delay + step * (count + (isBroken_ ? 2 : 1));
}

}  // namespace Logic::Play::PlayEffect
