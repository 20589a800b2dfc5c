#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/delay/DelayViewManager.h"
#include "engine/draw/Material.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Tween.h"
#include "play/model/PlayTypes.h"
#include "play/view/ViewParts.h"

namespace Data::Play {
class ItemData;
}

namespace View::Play {

// The drawing half of everything that stands on the board: its main sprite, where
// it lies, how it is sorted, faded and greyed. It also keeps the motions and
// pending steps that others start on it, so that they end when it is used again:
//
//   view.SetTween(Engine::MoveLocalTo(view.GetNode(), place, 0.3f));
//   view.After(0.2f, [&view] { view.ShowActiveAnimation(); });
class ItemView : public Engine::Component {
public:
    static constexpr int RestOrder = 201;
    static constexpr float GrayAnimTime = 0.2f;

    // --- where it lies
    void SetScale();  // that of the level's bubbles
    // In board space. The place decides what covers what: lower and further to the right is nearer.
    void SetPosition(float x, float y);
    void SetPositionLogic(int x, int y);         // column and row
    void SetPositionLogic(int x, int y, int z);  // cube coordinates
    static float GetZByXy(float x, float y) { return (100 - y + x) * -0.0001f; }
    static float CalcZ(int x, int y) { return -(0.001f * x + 0.01f * (200 - y)); }  // while gears turn

    // --- what it looks like
    Engine::SpriteRenderer& Renderer() const { return *renderer_; }  // the main sprite
    virtual std::string GetSpriteName() { return {}; }               // empty: the picture of the template stays
    virtual std::string GetSpriteNameByColor(Data::Play::ItemColor) { return {}; }
    void SetSprite();
    void SetSprite(const std::string& name);
    void SetColor(Engine::Color tint, bool isAnimated);
    void SetMaterial(Engine::MaterialRef material);  // none: its own
    void SetMaskMaterial();                          // as behind a veil
    void SetGray(float gray);                        // 0 colourful, 1 grey
    void ChangeGrayAnim(float end);
    void GrayAnim() { ChangeGrayAnim(1); }
    void ResetGrayAnim() { ChangeGrayAnim(0); }
    void FeedOut(float time, const std::function<void()>& callback);  // one call for each sprite
    virtual void Fade(float alpha);
    virtual void ResetCanvasGroup();  // ends a fade
    virtual void SetLayer(int order, Engine::Layer layer = Engine::Layer::Play);
    // Back to a neutral look, with nothing running on it.
    virtual void Reload();

    // --- three motions of its own, for a move, a scale and a fade. One that still plays
    // refuses another; none always frees its place.
    void SetTween(Engine::Tween tween) { SetTween(0, tween); }
    void SetTween2(Engine::Tween tween) { SetTween(1, tween); }
    void SetTween3(Engine::Tween tween) { SetTween(2, tween); }
    bool IsTweenPlaying() const { return tweens_[0].IsPlaying(); }
    bool IsTween2Playing() const { return tweens_[1].IsPlaying(); }
    bool IsTween3Playing() const { return tweens_[2].IsPlaying(); }
    void KillTween(bool complete);
    void Break(bool complete) { KillTween(complete); }

    // --- steps that wait for their time
    using DelayRef = ::Pool::Ref<Delay::DelayEntity>;
    void After(float seconds, std::function<void()> step);
    void AddDelay(const DelayRef& delay);
    void KillDelay(const DelayRef& delay);
    void KillDelay();     // all
    void KillEndDelay();  // forgets those that have run

    template <class V>
    void Fields(V& v) {
        v("sprite", renderer_);
        v("picture", picture_);
    }

protected:
    void OnPrepare() override;
    void OnCreate() override;
    void Init(const Data::Play::ItemData& data);
    virtual std::string Describe() const { return {}; }  // for the log

    ViewParts parts_;

private:
    void SetTween(int place, Engine::Tween tween);

    struct Pending {
        int uid;
        DelayRef delay;
    };

    Engine::Handle<Engine::SpriteRenderer> renderer_;  // on the child "Main"
    Engine::SpriteRef picture_;                        // that it begins with
    Engine::MaterialRef grayMaterial_;                 // made when it first turns grey
    float gray_ = 0;
    Engine::Tween tweens_[3];
    std::vector<Pending> delays_;
};

}  // namespace View::Play
