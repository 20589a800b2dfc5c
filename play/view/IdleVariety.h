#pragma once

#include <string>
#include <vector>

#include "engine/motion/SkeletonPlayer.h"

namespace View::Play {

// Keeps a puppet from getting dull: once its idle has run some times, it does
// something else, such as scratching its head, and idles on. The idle is whatever
// ends in "idle0"; a variant has the same name with another number.
//
//   <SkeletonPlayer skeleton="Motion/Frog"/>
//   <IdleVariety variants="1, 2"/>
class IdleVariety : public Engine::Component {
public:
    // One of the variants that the puppet has, by chance.
    std::string GetNewIdle(std::string_view idle) const;

    template <class V>
    void Fields(V& v) {
        v("variants", variants_);
        v("fewest", fewest_);
        v("most", most_);
    }

protected:
    void OnCreate() override;

private:
    void OnAnimStart(const Engine::SkeletonAnimator::Entry& entry);

    std::vector<int> variants_{0, 1, 2};
    int fewest_ = 5, most_ = 9;  // runs of the idle before the next variant
    Engine::SkeletonPlayer* puppet_ = nullptr;
};

}  // namespace View::Play
