/*
 * Starts the puppet acts and sounds of frogs, peacocks and rabbits when called; what an act
 * changes for longer, a layer or a raised pose, needs a second call to end it.
 */
#include "play/view/element/CreatureViews.h"

#include "core/sound/SoundManager.h"

namespace View::Play::Element {
namespace {

using Sound::SoundIndex;

constexpr int FanOrder = 750;

}  // namespace

void FrogView::PlayOpen() {
    if (Data->NeedEat) {
        PlayIdle();
    } else {
        Play("frog_idle3", true);
    }
}

void FrogView::PlayThrow() {
    PlayAct("frog_spit");
    PlaySound(SoundIndex::ElementFrogThrow);
}

void PeacockView::PlayActive() {
    // Stays raised until PlayActiveEnd; the act itself does not lower it.
    SetLayer(FanOrder);
    PlayAct("peacock_active");
    PlaySound(SoundIndex::ElementPeacockActive);
}

void RabbitView::Init(ElementData& data) {
    KindView::Init(data);
    isReady_ = false;
}

void RabbitView::PlayActive() {
    Play("rabbit_active", false);
    isReady_ = true;
    PlaySound(SoundIndex::ElementRabbitActive);
}

void RabbitView::EndReady() {
    // Clears the flag as it tests it, so a second call, or one without PlayActive before, does not
    // restart the idle.
    if (std::exchange(isReady_, false)) PlayIdle();
}

}  // namespace View::Play::Element
