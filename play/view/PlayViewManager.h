#pragma once

#include "core/log/Log.h"
#include "core/pool/Pool.h"
#include "core/utils/Singleton.h"
#include "engine/base/OrderedMap.h"
#include "play/model/ElementData.h"

namespace Logic::Play {

// The board on the screen as the rules see it. There is none without a window.
class PlayViewManager : public Utils::Singleton<PlayViewManager> {
public:
    int ViewCoinNum = 0;  // the coins that the display shows
    void SubViewCoinNum(int value) { ViewCoinNum -= value; }

    // The letter under an element's smoke was collected, or was wrong.
    void AddWordInfo(Data::Play::Element::ElementData& element, int letter) {
        if (!wordInfo_.Set(&element, letter)) LogRepeated(element);
    }
    void AddErrorWordInfo(Data::Play::Element::ElementData& element, int letter) {
        if (errorWordInfo_.Has(&element)) return LogRepeated(element);
        errorWordInfo_.Set(&element, letter);
    }

private:
    static void LogRepeated(const Data::Play::Element::ElementData& element) {
        Log::D::Error("重复添加 ： {0}", static_cast<int>(element.GetElementType()));
    }

    Engine::OrderedMap<::Pool::Ref<Data::Play::Element::ElementData>, int> wordInfo_, errorWordInfo_;
};

}  // namespace Logic::Play
