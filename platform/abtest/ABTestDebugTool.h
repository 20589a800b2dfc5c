#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/scene/Routine.h"
#include "engine/text/Label.h"
#include "engine/ui/InputField.h"

namespace Varnholt::Orvik::ABTest::Runtime {

// A panel for whoever tests the game: puts the player into another group or country before the
// game starts, and lists which of the first hundred groups get which variants.
class ABTestDebugTool : public Engine::Component {
public:
    static Engine::Routine Show(std::string configPath, std::string country);

    template <class V>
    void Fields(V& v) {
        v("current", current_);
        v("list", list_);
        v("id", id_);
        v("country", country_);
        v("enter", enter_);
        v("random", random_);
        v("zero", zero_);
        v("plus", plus_);
        v("calculate", calculate_);
    }

private:
    void Open(const std::string& configPath, const std::string& country);
    void Enter();
    Engine::Routine Calculate();

    Engine::Handle<Engine::Label> current_, list_;
    Engine::Handle<Engine::InputField> id_, country_;
    Engine::Handle<Engine::Button> enter_, random_, zero_, plus_, calculate_;
};

}  // namespace Varnholt::Orvik::ABTest::Runtime
