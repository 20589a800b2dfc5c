#pragma once

#include <functional>
#include <string_view>

#include "play/effects/PlayEffectBase.h"
#include "play/effects/Targets.h"
#include "play/model/PlayDataDefine.h"

namespace Logic::Play::PlayEffect {

// An effect that uses up the element whose effect it is.
class ElementEffect : public PlayEffectBase {
public:
    void Reset() override {
        own_ = nullptr;
        ownResult_ = EliminateResult::None;
        results_.Clear();
    }

protected:
    // Takes the element off the board, before all else. False when it stays: then the
    // effect ends here. If a text is given, that is an error unless it was gone already.
    bool RemoveOwn(ElementData& element, std::string_view error, bool ignoreBuff = false, bool dealBuff = true);

    bool IsOwnGone() const { return Data::Play::PlayDataDefine::IsEliminateResult(ownResult_); }
    // The same on the screen. Calls back once it has played; returns when that is over.
    float ShowOwn(float delay, std::function<void()> then = {});

    ElementRef own_;
    EliminateResult ownResult_ = EliminateResult::None;
    ResultMap results_;  // of everything but its own element
};

}  // namespace Logic::Play::PlayEffect
