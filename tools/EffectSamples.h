#pragma once

#include "ui/effects/PfxInfo.h"

namespace View::PfxPreview {

// Adds to a request what the game's callers say beyond the kind: a way to fly, a number, a colour.
void FillLikeACaller(View::Effect::Pfx::Base::PfxInfo& info);

}  // namespace View::PfxPreview
