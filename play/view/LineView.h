#pragma once

#include <vector>

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/scene/Node.h"
#include "play/model/PlayTypes.h"

namespace View::Play {

// The colours of the aim: a clip with one colour at a time.
class AimColor {
public:
    static void Show(Engine::ClipPlayer* clip, Data::Play::ItemColor color);
};

// One straight piece of the aim line, with the bend at its far end.
class LineView : public Engine::Component {
public:
    void SetLayer(int order, int effectOrder);
    // From one point of the world to the next. Its beads run anew.
    void Lay(Engine::Vec3 from, Engine::Vec3 to);
    void SetColor(Data::Play::ItemColor color) { AimColor::Show(color_.Get(), color); }
    void SetCornerActive(bool isActive) { corner_->SetActive(isActive); }

    template <class V>
    void Fields(V& v) {
        v("bodies", bodies_);
        v("corner", corner_);
        v("color", color_);
        v("speed", speed_);
    }

protected:
    void OnUpdate() override;

private:
    std::vector<Engine::Handle<Engine::SpriteRenderer>> bodies_;  // as high as the piece is long
    Engine::Handle<Engine::Node> corner_;
    Engine::Handle<Engine::ClipPlayer> color_;
    float speed_ = 1;  // beads that pass in a second
    float time_ = 0;   // since it was laid
};

// Marks the cell where the shot will come to rest.
class TargetView : public Engine::Component {
public:
    void SetLayer(int order);
    void SetColor(Data::Play::ItemColor color) { AimColor::Show(color_.Get(), color); }

    template <class V>
    void Fields(V& v) {
        v("color", color_);
    }

private:
    Engine::Handle<Engine::ClipPlayer> color_;
};

}  // namespace View::Play
