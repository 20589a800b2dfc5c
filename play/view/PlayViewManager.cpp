#include "play/view/PlayViewManager.h"

#include "core/log/Log.h"
#include "engine/base/Enum.h"
#include "play/view/BgView.h"
#include "play/view/GridView.h"
#include "ui/effects/PfxManager.h"

namespace Logic::Play {

using View::Effect::Pfx::PfxManager;
using View::Play::BgView;
using View::Play::GridView;

void PlayViewManager::OnCreate() { BecomeInstance(); }

void PlayViewManager::AddWordInfo(ElementData& element, int letter) {
    if (!wordInfo_.Set(&element, letter)) Log::D::Error("重复添加 ： {0}", Engine::EnumName(element.GetElementType()));
}

void PlayViewManager::AddErrorWordInfo(ElementData& element, int letter) {
    if (errorWordInfo_.Has(&element)) {
        Log::D::Error("重复添加 ： {0}", Engine::EnumName(element.GetElementType()));
        return;
    }
    errorWordInfo_.Set(&element, letter);
}

}  // namespace Logic::Play
