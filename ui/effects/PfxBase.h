#pragma once

#include "engine/scene/Component.h"
#include "ui/effects/PfxInfo.h"

namespace View::Effect::Pfx::Base {

// The code of an effect, on the root of its template. It dresses the effect for one
// play and moves its parts; when it shows, moves, fades and ends is told by the request.
// An effect is shown many times: what a class does not set stays as it was.
class PfxBase : public Engine::Component {
public:
    virtual void OnShow(PfxDataBase* data, PfxInfo& info) = 0;
    virtual void OnBreak(PfxDataBase*, PfxInfo&) {}  // ended before its time; OnHide follows
    virtual void OnHide(PfxDataBase*, PfxInfo&) {}
};

}  // namespace View::Effect::Pfx::Base
