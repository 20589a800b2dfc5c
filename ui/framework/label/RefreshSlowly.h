#pragma once

#include <vector>

#include "engine/scene/Routine.h"
#include "engine/scene/Scene.h"

namespace UI::Extension {

// Translates every label of a kind again, so many a frame.
template <class T>
Engine::Routine RefreshSlowly(int intervalNum) {
    std::vector<T*> all = Engine::Scene::All<T>();
    std::vector<Engine::Handle<T>> labels(all.begin(), all.end());
    int count = 0;
    for (const Engine::Handle<T>& label : labels) {
        if (label) label->RefreshLang();
        if (++count < intervalNum) continue;
        count = 0;
        co_await Engine::NextFrame{};
    }
    co_await Engine::NextFrame{};
}

}  // namespace UI::Extension
