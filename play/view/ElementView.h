#pragma once

#include "engine/motion/SkeletonPlayer.h"
#include "play/model/ElementData.h"
#include "play/view/ItemView.h"
#include "play/view/overlay/BuffView.h"
#include "play/view/overlay/MonsterView.h"
#include "play/view/overlay/ObstacleView.h"
#include "ui/effects/PfxType.h"

namespace View::Play {

// What the player sees of one element: the element itself and up to three views on
// it, for its buff, its cover and its creature. The board view takes it from the
// pool, binds it with Init, tells it when it comes into sight, and gives it back.
// It decides nothing; rules tell it what to show, and how long that takes.
//
// Most kinds differ only in their template. Those that do more have a class of
// their own, see play/view/element.
class ElementView : public ItemView {
public:
    using ElementData = Data::Play::Element::ElementData;
    using ItemColor = Data::Play::ItemColor;
    using PfxType = Effect::Pfx::PfxType;

    ::Pool::Ref<ElementData> Data;  // none while it is in its pool
    Engine::Handle<Buff::BuffView> BuffObj;
    Engine::Handle<Obstacle::ObstacleView> ObstacleObj;
    Engine::Handle<Monster::MonsterView> MonsterObj;

    // --- binding
    virtual void Init(ElementData& data);     // takes its place and its full look
    virtual void SetData(ElementData& data);  // another element that looks the same
    virtual void Clear();
    void Reload() override;
    virtual void EnterVisible();
    virtual void OutVisible();

    // --- what kinds show
    virtual void ShowActiveAnimation() {}  // its effect is set off
    virtual void ShowIdleAnimation() {}
    virtual PfxType GetEliminatePfx() { return burst_; }  // when it is removed
    float GetEliminatePfxTime() const { return burstTime_; }
    virtual void SetSkinByColor(ItemColor) {}  // for ChangeColor

    // The element itself, without what sits on it.
    void ShowRender() { SetRenderShown(true); }
    void HideRender() { SetRenderShown(false); }
    void ChangeColor() { SetSprite(); }
    // Shows a new colour, unless it shows that of its data already.
    void ChangeColor(ItemColor color);
    void SetCurColor(ItemColor color) { curColor_ = color; }

    // --- what sits on it: a plain sprite, hidden for an empty name, or a view from the pools
    void SetBuffSprite(const std::string& name) { SetOverlaySprite(*buff_, name); }
    void SetObstacleSprite(const std::string& name) { SetOverlaySprite(*obstacle_, name); }
    void SetMonsterSprite(const std::string& name) { SetOverlaySprite(*monster_, name); }
    void SetBuffObj(Buff::BuffView* view);  // none only forgets the one before
    void SetObstacleObj(Obstacle::ObstacleView* view);
    void SetMonsterObj(Monster::MonsterView* view);

    void DealSmoke();   // a smoke cover lies above all
    void SmokeFly();    // ... drifts
    void SmokeScale();  // ... swells once
    void EndSmoke();

    void ShowGhost(bool isAnimated);
    void HideGhost(bool isAnimated);
    void DealGhost(bool isAnimated);  // as the data says
    float DealView();                 // the ghost leaves; how long that takes
    void SetPufferFishActive(bool isActive, bool isInit);

    // --- the element with everything on it
    void SetLayer(int order, Engine::Layer layer = Engine::Layer::Play) override;
    virtual void SetFade(float alpha, bool isAnimated);
    virtual void ResetFade(bool isAnimated);
    // The aim sees through it. A ghost keeps its own look.
    void Fade(float alpha) override;
    void ResetCanvasGroup() override;

    template <class V>
    void Fields(V& v) {
        ItemView::Fields(v);
        v("burst", burst_);
        v("burstTime", burstTime_);
        v("idle", idle_);
        v("lift", lift_);
        v("puppet", puppet_);
        v("stillPuppet", stillPuppet_);
        v("buff", buff_);
        v("obstacle", obstacle_);
        v("monster", monster_);
    }

protected:
    void OnPrepare() override;
    std::string Describe() const override;

    // Its own puppet, when the kind is drawn by one.
    Engine::SkeletonPlayer* Puppet() const { return puppet_.Get(); }
    void Play(std::string_view animation, bool loops);
    void PlayAct(std::string_view animation);  // once, and idles on
    void PlayIdle() { Play(GetIdle(), true); }
    virtual std::string GetIdle() const { return idle_; }
    // Changes what the puppet wears. Its present act goes on; what was to follow that is dropped.
    void SetSkin(std::string_view skin);
    // That of its colour, the first one of a bubble with two.
    PfxType GetColorPfx() const;

    ItemColor curColor_ = ItemColor::None;  // what it shows

private:
    void SetRenderShown(bool isShown);
    void InitOverlays();
    static void SetOverlaySprite(Engine::SpriteRenderer& sprite, const std::string& name);
    template <class View>
    void Attach(Engine::Handle<View>& place, View* view, Engine::SpriteRenderer& sprite);
    bool IsElf() const;
    bool HasSmoke() const;
    bool IsHiddenByGhost() const;

    // What the template says of its kind.
    PfxType burst_ = PfxType::None;
    float burstTime_ = 0.5f;
    std::string idle_;  // what the puppet plays while it is in sight
    int lift_ = 0;      // above the order of other kinds

    Engine::Handle<Engine::SkeletonPlayer> puppet_;
    Engine::Handle<Engine::StillSkeleton> stillPuppet_;
    // The plain sprites. Views are put on their nodes, which the template has laid in front of each other.
    Engine::Handle<Engine::SpriteRenderer> buff_, obstacle_, monster_;
    Engine::Tween smokeMove_, smokeScale_;
};

// A plain coloured bubble.
class ColorView : public ElementView {
public:
    void Init(ElementData& data) override;
    void SetSkinByColor(ItemColor color) override;
    PfxType GetEliminatePfx() override { return GetColorPfx(); }
    // The bubble takes the colour that its data has by then, after so many seconds.
    void RotateColor(float time, std::function<void()> callback = {});
};

}  // namespace View::Play
