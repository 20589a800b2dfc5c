/*
 * Uses up an effect's own element and records it with its result even when it stays, so that the
 * view phase can still show what happened.
 */
#include "play/effects/ElementEffect.h"

#include "core/log/Log.h"
#include "engine/base/Enum.h"
#include "play/effects/Blast.h"

namespace Logic::Play::PlayEffect {

bool ElementEffect::RemoveOwn(ElementData& element, std::string_view error, bool ignoreBuff, bool dealBuff) {
    own_ = &element;
    ownResult_ = UseUp(element, ignoreBuff, dealBuff);
    if (IsOwnGone()) return true;
    if (ownResult_ != EliminateResult::None && !error.empty()) Log::D::Error(error, Engine::EnumName(ownResult_));
    return false;
}

}  // namespace Logic::Play::PlayEffect
