#pragma once

#include <vector>

#include "ui/events/bonus/SpecialLevelPages.h"

namespace UI {

class BonusLevelFailUI;

namespace SpecialBonus {

// A lost bonus level: the eggs out of which chicks were saved light up one after the other.
class BonusLevelFailPage : public SpecialLostPage {
public:
    void OnUpdate() override;

protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;

private:
    Engine::Routine LightPot(Engine::Image& pot);

    std::vector<Engine::Image*> pots_;
    float update_ = 0;  // seconds since the last one lit up
    std::size_t potIndex_ = 0, potNum_ = 0;
};

}  // namespace SpecialBonus
}  // namespace UI
