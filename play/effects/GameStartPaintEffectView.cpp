/*
 * Plays the painting that Execute has already done in the data: a gift opens, elves fly out and
 * hover, and one after another they throw the colour. From the bubble that is hit, the new colour
 * spreads outwards by distance. ExecuteView works out the times and ShowElf shows a single elf
 * with them. The delayed steps own copies of the lists, so they do not depend on painted_ later.
 */
#include <algorithm>

#include "engine/base/Random.h"
#include "play/effects/EffectView.h"
#include "play/effects/GameStartPaintEffect.h"
#include "play/view/ElementView.h"

namespace Logic::Play::PlayEffect {

using Engine::RandomFloat;

namespace {

// Seconds, at any speed of the view.
constexpr float GiftTime = 2.1f, CapPause = 0.8f, CapTime = 1.5f;
constexpr float FirstElf = 0.75f, ElfTime = 0.5f, ElfPause = 0.1f;       // elves come out of the gift ...
// NextPaint is twice ElfPause; ExecuteView relies on this when it works out how long an elf
// hovers.
constexpr float PaintPause = 0.8f, PaintTime = 0.67f, NextPaint = 0.2f;  // ... and throw the colour
constexpr float SecondsPerCell = 0.15f;

PfxType ThrowOf(ItemColor color) {
    switch (color) {
        case ItemColor::Red: return PfxType::MagicRainbowFlyRed;
        case ItemColor::Yellow: return PfxType::MagicRainbowFlyYellow;
        case ItemColor::Blue: return PfxType::MagicRainbowFlyBlue;
        case ItemColor::Green: return PfxType::MagicRainbowFlyGreen;
        // Colours without a throw of their own use the general one.
        default: return PfxType::MagicRainbowFly;
    }
}

// Where an elf hovers: up to three spread out from the middle, more stand in a zigzag row.
Vec3 ElfPlace(int index, int count) {
    constexpr float Height = 3;
    if (count > 3) {
        // For five elves x runs from -2 to 2, for four from -2 to 1, each shifted by up to half a
        // cell. Odd ones hover above Height and even ones below, so neighbours keep apart.
        float x = RandomFloat(-0.5f, 0.5f) + static_cast<float>(index - count / 2);
        return {x, Height + (index % 2 ? RandomFloat(0, 1) : RandomFloat(-1, 0))};
    }
    if (count == 1) return {0, Height};
    // The second of three takes the middle, higher up. The first goes left, and the last of two or
    // three goes right.
    if (count == 3 && index == 1) return {0, Height + RandomFloat(1, 2)};
    float x = RandomFloat(1, 2);
    return {index == 0 ? -x : x, Height + RandomFloat(-1, 1)};
}

}  // namespace

void GameStartPaintEffect::Reset() {
    GameStartEffect::Reset();
    painted_.Clear();
}

float GameStartPaintEffect::ExecuteView(float delay) {
    auto gift = PfxDataFactory::Pop<PfxData::IntPfxData>();
    gift->value = elfCount_;
    Keep(ShowPfx(PfxType::MagicGiftPfx, {}, {.Duration = GiftTime, .DelayTime = delay}, gift));
    ShowPfx(PfxType::RainbowElfCapPfx, {}, {.Duration = CapTime, .DelayTime = delay + CapPause});

    float start = delay + FirstElf;
    float paintStart = start + ElfTime + PaintPause;
    int elf = 0, farthest = 0;
    for (const auto& [target, bubbles] : painted_) {
        if (!GridView::Instance()->GetElement(*target)) continue;
        for (const ElementRef& bubble : bubbles) farthest = std::max(farthest, bubble->HexPos.DistanceTo(target->HexPos));
        // The stay grows by ElfPause so that it ends with the throw. With delay 0, the elf at
        // index 2 arrives at 0.75 + 0.2 + 0.5 = 1.45, stays 1.0 and throws at 2.05 + 0.4 = 2.45.
        ShowElf(*target, ElfPlace(elf, painted_.Count()), start + ElfPause * elf, PaintPause + ElfPause * elf,
                paintStart + NextPaint * elf);
        // Runs when the thrown colour lands. Everything is captured by value, as Reset may have
        // cleared painted_ by then.
        After(paintStart + NextPaint * elf + PaintTime, [target, bubbles, color = color_] {
            for (const ElementRef& bubble : bubbles) {
                if (bubble->Forbid) continue;  // it has kept its colour
                // A bubble three cells away turns 0.45 seconds after the one that was hit.
                float wait = SecondsPerCell * bubble->HexPos.DistanceTo(target->HexPos);
                PlayViewManager::Instance()->DealEliminateResult(*bubble, EliminateResult::ChangeColor, wait, color);
            }
        });
        ++elf;
    }
    // Covers the widest group even if the last elf has it. elf is now the number shown, which adds
    // one NextPaint: two elves, distance 3 and delay 0 give 2.05 + 0.67 + 0.4 + 0.45 = 3.57.
    return paintStart + PaintTime + NextPaint * elf + SecondsPerCell * farthest;
}

// It flies out, stays for a while, and throws the colour at the bubble.
void GameStartPaintEffect::ShowElf(const ElementData& target, Vec3 place, float start, float stay, float paintStart) {
    Vec3 to = GridView::Instance()->GetWorldPos(target);
    ShowPfx(PfxType::MagicStarsPfx, {0, 2},
            {.TargetPos = place, .Duration = ElfTime, .DelayTime = start, .DelayDestroy = stay, .Ease = Ease::OutBack});
    ShowPfx(PfxType::MagicStarsEffectPfx, place, {.Duration = PaintTime, .DelayTime = paintStart, .Ease = Ease::InQuart});
    auto way = PfxDataFactory::Pop<PfxData::RandomPosPfxData>();
    way->Dir = to - Vec3{0, 2};
    // The throw and the arrival are kept, so Break reaches these two but not the hovering elf.
    Keep(ShowPfx(ThrowOf(color_), place, {.TargetPos = to, .Duration = PaintTime, .DelayTime = paintStart, .Ease = Ease::OutBack},
                 way));
    Keep(ShowPfx(PfxType::GameStartStarArrivePfx, to, {.DelayTime = paintStart + PaintTime, .Ease = Ease::InBack}));
}

}  // namespace Logic::Play::PlayEffect
