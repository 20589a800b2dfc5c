#pragma once

#include <vector>

#include "core/utils/ComponentSingleton.h"
#include "engine/base/OrderedMap.h"
#include "play/view/HolderId.h"

namespace View::Play {

// What lies behind the board: panels that scroll with it, the far ones slower.
class BgView : public Utils::ComponentSingleton<BgView> {
public:
    static void Create(Engine::Node& parent);  // hidden, once

    void StartGame() { GetNode().SetActive(true); }
    void GameEnd() { GetNode().SetActive(false); }
    Engine::Node& GetHolder(HolderId holder);  // made when it is first asked for

    // The line that the board scrolls to, and the seconds; without any it jumps.
    void MoveBg(float line, float time);
    void ClearMoveBg();  // stays where it is

    template <class V>
    void Fields(V& v) {
        v("panels", panels_);
    }

private:
    struct Panel {
        Engine::Handle<Engine::Node> node;
        float rate = 0;  // how far it goes when the board moves by one
        template <class V>
        void Fields(V& v) {
            v("node", node);
            v("rate", rate);
        }
    };
    std::vector<Panel> panels_;
    Engine::OrderedMap<int, Engine::Node*> holders_;
};

}  // namespace View::Play
