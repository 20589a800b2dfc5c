#pragma once

#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/scene/Component.h"
#include "engine/text/Label.h"
#include "play/shot/ShotTracer.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

namespace UI {
class TargetAngleUI;
}

namespace UI::Protractor {

// Degrees beside a cell.
class TargetAngleItem : public Engine::Component {
public:
    void Show(Engine::Vec3 place, float all);
    void ShowNow(float now);

    template <class V>
    void Fields(V& v) {
        v("all", all_);
        v("now", now_);
    }

private:
    Engine::Handle<Engine::Label> all_, now_;
};

// For testers: over every cell that a shot can reach, by how many degrees of aim. Beside the
// aim's target, those and how many of them lie around the aim itself.
class TargetAnglePage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    // Neighbouring aims that lead to one cell.
    struct Span {
        float start, width;
    };
    void CalcShootAngle();
    void ShowAllTarget();
    void ShowTarget(Utils::Hex cell, Engine::Vec3 position);
    static float SumAngle(const std::vector<Span>& spans);
    float GetNowAngle(const std::vector<Span>& spans) const;
    TargetAngleItem& MakeItem();

    TargetAngleUI* ui_ = nullptr;
    Core::PageEvents events_;
    Engine::OrderedMap<std::int64_t, std::vector<Span>> spans_;  // by cell
    Engine::Vec3 touchPos_;                                      // what is aimed at
    Logic::Play::ShotPath path_;
    std::vector<TargetAngleItem*> items_;  // kept for the next time
    TargetAngleItem* targetItem_ = nullptr;
};

}  // namespace UI::Protractor
