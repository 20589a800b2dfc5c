/*
 * Carries out the guide steps that put an effect or a line of text on the screen, and one that
 * merely counts down. The two that show something call OnFinish before they show it, so they have
 * done their part at once, while the effect itself is held in a ShownEffect. Release takes the
 * text away, and an effect if it loops. The timer is the reverse: it shows nothing and finishes
 * when its seconds have run out.
 */
#include "guide/actions/ShowActions.h"

#include "core/locale/LocaleManager.h"
#include "core/log/Log.h"
#include "engine/time/Clock.h"
#include "ui/framework/UIManager.h"

namespace Logic::Guide::Actions {

using Locale::LocaleManager;
using View::Effect::Pfx::Base::PfxDataFactory;
using View::Effect::Pfx::Base::PfxInfoFactory;
using View::Effect::Pfx::PfxData::MsgPfxData;

void GuidePfxAction::OnStart() {
    OnFinish();
    auto* pages = UI::UIManager::Instance();
    Engine::Node* origin = pages ? pages->QueryTransform(config_.OriginPos) : nullptr;
    if (!origin) {
        OnForceFinishStep();  // nobody waits for a button that is not there
        return Log::D::Error("can not find {0}", config_.OriginPos);
    }
    if (config_.Type == PfxType::None) return;
    // The target may be missing: the zero vector is passed then, and the effect is shown all the
    // same. Here pages is not null, since the origin was found through it.
    Engine::Node* target = pages->QueryTransform(config_.TargetPos);
    effect_.Show(PfxInfoFactory::Pop(config_.Type, origin->Position(),
                                     {.TargetPos = target ? target->Position() : Vec3(),
                                      .Duration = config_.Duration,
                                      .IsFromPool = config_.IsFromPool,
                                      .IsLoop = config_.IsLoop,
                                      .IsPlayEffect = config_.IsPlayEffect}));
}

void GuidePfxAction::OnRelease() {
    if (config_.IsLoop) effect_.Remove();  // others end by themselves
}

void GuideTipAction::OnStart() {
    OnFinish();
    constexpr float Unit = 100, Depth = 10;
    constexpr std::string_view Place = "{0}";
    std::string text = LocaleManager::Translate(config_.Msg);
    // The parameter is a key too and is translated before it goes in. The first {0} alone is
    // replaced; a text without one stays as it is.
    if (std::size_t at = text.find(Place); at != text.npos && !config_.MsgParam.empty()) {
        text.replace(at, Place.size(), LocaleManager::Translate(config_.MsgParam));
    }
    auto message = PfxDataFactory::Pop<MsgPfxData>();
    message->Msg = text.empty() ? "需要多语言" : text;
    message->Size = config_.Size;
    // Y counts in hundredths: 250 puts the text 2.5 units above the middle. It loops, so OnRelease
    // has to remove it.
    auto info = PfxInfoFactory::Pop(PfxType::MessagePfx, {0, config_.Y / Unit, Depth}, {.IsLoop = true, .IsPlayEffect = true});
    info->Data = message;
    effect_.Show(info);
}

void GuideTimerAction::OnUpdate() {
    // Frames seldom add up to the exact time, so zero or below counts as the end.
    left_ -= Engine::Clock::FrameTime();
    if (left_ <= 0) OnFinish();
}

}  // namespace Logic::Guide::Actions
