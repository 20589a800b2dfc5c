#pragma once

#include "play/view/element/KindView.h"

// The elements that show a direction, and turn. The template names the part that
// does: part="Arrow".
namespace View::Play::Element {

template <class KindData>
class TurningView : public KindView<KindData> {
public:
    template <class V>
    void Fields(V& v) {
        KindView<KindData>::Fields(v);
        v("part", part_);
    }

protected:
    Engine::Node& Part() const { return *part_; }

private:
    Engine::Handle<Engine::Node> part_;
};

class ArrowView : public TurningView<Data::Play::Element::ArrowData> {
public:
    void Init(ElementData& data) override;
    void RotateDir(float time, std::function<void()> callback = {});  // to that of its data

private:
    void SetDir(Utils::HexDir dir);

    float angle_ = 0;  // it points there, or is on its way
};

class PacManView : public TurningView<Data::Play::Element::PacManData> {
public:
    void Init(ElementData& data) override;
    void RotateDir(float time, std::function<void()> callback = {});  // to that of its data
    void RotateDir(Utils::HexDir dir, float time, std::function<void()> callback = {});
    void PlayMove();  // a step of its walk begins,
    void EndMove();   // and ends

private:
    void SetDir(Utils::HexDir dir);

    Engine::Vec3 angles_;
};

// A creature that turns to where it will fire, and gets ready.
class AimedView : public TurningView<Data::Play::Element::AimedData> {
public:
    static constexpr float RotateTime = 0.5f;

    void Init(ElementData& data) override;
    // Turns to a direction, or back with None, and gets ready; with isResume it calms
    // down instead. When it looks there already, only force and isResume do something.
    void RotateDir(Utils::HexDir dir, float time, bool force, bool isResume);
    void PlayReady() { SetReady(true); }
    void EndReady() { SetReady(false); }
    Utils::HexDir CurDir() const { return curDir_; }

    template <class V>
    void Fields(V& v) {
        TurningView::Fields(v);
        v("ready", ready_);
    }

private:
    void Turn(Utils::HexDir dir, float time);
    void SetReady(bool isReady);

    std::string ready_;  // what its puppet plays then
    bool isReady_ = false;
    Utils::HexDir curDir_ = Utils::HexDir::None;
    Engine::Tween turn_;
};

class DirectChainView : public AimedView {};

class OctopusView : public AimedView {
public:
    void Init(ElementData& data) override;
};

class GearView : public TurningView<Data::Play::Element::GearData> {
public:
    void Init(ElementData& data) override;
    void Rotate(float angle, float time, bool back);  // by so many degrees, or only shakes
    void DealFall() { Play(GetIdle() + "_end", true); }

protected:
    std::string GetIdle() const override { return Data && Data->IsClockWise ? "gear_idle_r" : "gear_idle_l"; }

private:
    Engine::Tween turn_;
};

}  // namespace View::Play::Element
