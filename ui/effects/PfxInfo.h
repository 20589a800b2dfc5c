#pragma once

#include <functional>

#include "core/pool/Pool.h"
#include "engine/base/Ease.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Node.h"
#include "ui/effects/PfxData.h"
#include "ui/effects/PfxType.h"

namespace View::Effect::Pfx::Base {

// All that a request may say besides its kind and place. Seconds throughout.
struct PfxOptions {
    using EffectCall = std::function<void(Engine::Node&)>;  // gets the effect's node
    using Call = std::function<void()>;

    Engine::Vec3 TargetPos = {};               // where it moves; the zero point: nowhere
    Engine::Handle<Engine::Node> Parent = {};  // none: the host page
    float Duration = 1;                        // of the move, or of what it shows
    float DelayTime = 0;                       // before it shows
    float StayTime = 0;                        // shown, before it moves
    float DelayDestroy = -1;                   // after its end
    EffectCall Callback = {};                  // at the end of the duration
    bool IsFromPool = true;
    bool IsLoop = false;  // until it is removed or broken off
    bool IsBlackMask = false;
    bool IsFadeIn = true;
    bool IsFadeOut = true;
    Engine::Ease Ease = Engine::Ease::Linear;
    Call FrontEvent = {}, BehindEvent = {}, EndEvent = {}, RetainEvent = {};  // from its animation
    EffectCall CallbackOnStart = {};                                          // once it is placed and shown
    bool IsLocalMove = false;                                                 // places are those below the parent
    bool IsPlayEffect = false;  // below the dialogs, with the board; otherwise above them
    bool IgnoreScale = false;   // keeps its size on boards with larger bubbles
};

// A request for one effect. It serves another one only when nobody holds it any more:
// whoever keeps it may look for its effect or end it at any time.
class PfxInfo : public ::Pool::PoolInfo, public PfxOptions {
public:
    int Id = 0;  // a new number for each effect
    PfxType AssetPath = PfxType::None;
    Engine::Vec3 OriginPos;
    ::Pool::Ref<PfxDataBase> Data;  // for the effect's own code
    bool Finish = false;            // it has ended
    bool InBuffer = false;          // the manager holds it back
    Engine::RoutineHandle Routine;  // that shows it or lets it go out
    Engine::Tween Tween;            // its way to the target
};

// Makes requests:
//
//   auto burst = PfxInfoFactory::Pop(PfxType::BombBoomPfx, place, {.Duration = 2, .IsPlayEffect = true});
//   PfxManager::Instance()->ShowEffect(burst);
class PfxInfoFactory {
public:
    static ::Pool::Ref<PfxInfo> Pop(PfxType kind, Engine::Vec3 originPos, const PfxOptions& options = {});
    static void Push(::Pool::Ref<PfxInfo> info);
    static void Preload();
    static int GetPreloadCount();
};

}  // namespace View::Effect::Pfx::Base
