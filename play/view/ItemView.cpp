/*
 * Shows one board item and makes its view fit for use again. A subclass passes its data to Init,
 * which clears old steps, motions and tints through Reload before it sets scale, place and
 * picture. Tint, picture and material act on the main sprite alone, while grey, fade and order go
 * through parts_ to its sprites. Motions sit in three slots and waiting steps in a list, so that
 * Reload can end them.
 */
#include "play/view/ItemView.h"

#include <algorithm>

#include "core/log/Log.h"
#include "core/resource/ResManager.h"
#include "core/utils/TransformExtension.h"
#include "engine/resource/Resources.h"
#include "play/model/ElementData.h"
#include "play/model/PlayDefine.h"

namespace View::Play {
namespace {

constexpr const char* TweenNames[] = {"Tween", "Tween2", "Tween3"};

}  // namespace

void ItemView::OnPrepare() {
    renderer_ = GetNode().Child("Main")->Get<Engine::SpriteRenderer>();
    renderer_->SetSprite(picture_);
}

void ItemView::OnCreate() { parts_.Collect(GetNode()); }

// Reload has to come first: it sets the local scale to 1, which would undo SetScale. SetSprite
// asks the virtual GetSpriteName, so a subclass needs what its name depends on before it calls
// this.
void ItemView::Init(const Data::Play::ItemData& data) {
    Reload();
    SetScale();
    SetPositionLogic(data.PosX, data.PosY);
    SetSprite();
}

// Steps and motions are stopped before the look is reset, since one still running would overwrite
// the neutral values.
void ItemView::Reload() {
    KillDelay();
    KillTween(false);
    parts_.StopTweens();
    Engine::KillTweens(GetNode());
    GetNode().SetLocalAngles({});
    GetNode().SetLocalScale(1);
    SetColor({}, false);
    SetGray(0);
    SetLayer(RestOrder);
}

// --- where it lies

void ItemView::SetScale() {
    float scale = Logic::Play::PlayDefine::RararaScale;
    Utils::TransformExtension::SetScaleXY(GetNode(), scale, scale);
}

// Depth follows from the place: (2, 3) gives z -0.0099 and (2, 1) gives -0.0101, so the lower one
// is nearer.
void ItemView::SetPosition(float x, float y) { GetNode().SetLocalPosition({x, y, GetZByXy(x, y)}); }

void ItemView::SetPositionLogic(int x, int y) {
    Engine::Vec2 place = Utils::Hex::GetViewPosByVector2(x, y);
    SetPosition(place.x, place.y);
}

void ItemView::SetPositionLogic(int x, int y, int z) {
    Engine::Vec2 place = Utils::Hex::GetViewPosByHex(x, y, z);
    SetPosition(place.x, place.y);
}

// --- what it looks like

void ItemView::SetSprite() {
    std::string name = GetSpriteName();
    if (name.empty()) {
        // A view used before may still show another sprite, so the template's picture is put back.
        renderer_->SetSprite(picture_);
    } else {
        SetSprite(name);
    }
}

void ItemView::SetSprite(const std::string& name) { Resource::ResManager::LoadPlaySprite(renderer_.Get(), name); }

void ItemView::SetColor(Engine::Color tint, bool isAnimated) {
    if (isAnimated) {
        Engine::ColorTo(*renderer_, tint, GrayAnimTime);
    } else {
        renderer_->SetColor(tint);
    }
}

void ItemView::SetMaterial(Engine::MaterialRef material) {
    if (!material) {
        for (const ViewParts::SpritePart& part : parts_.Sprites()) {
            if (part.sprite == renderer_.Get()) material = part.material;
        }
    }
    renderer_->SetMaterial(std::move(material));
}

void ItemView::SetMaskMaterial() { SetMaterial(Engine::Resources::Need<Engine::Material>("Material/Veil")); }

// At zero or below each part gets its own material back. Above that the parts share one material
// of this view, which replaces whatever SetMaterial gave the main sprite.
void ItemView::SetGray(float gray) {
    gray_ = gray;
    if (gray <= 0) {
        for (const ViewParts::SpritePart& part : parts_.Sprites()) part.sprite->SetMaterial(part.material);
        return;
    }
    if (!grayMaterial_) grayMaterial_ = std::make_shared<Engine::Material>();
    grayMaterial_->grey = gray;
    for (const ViewParts::SpritePart& part : parts_.Sprites()) part.sprite->SetMaterial(grayMaterial_);
}

void ItemView::ChangeGrayAnim(float end) {
    Engine::RunOn(
        GetNode(), end, GrayAnimTime, [this] { return gray_; }, [this](float gray) { SetGray(gray); });
}

void ItemView::FeedOut(float time, const std::function<void()>& callback) {
    for (const ViewParts::SpritePart& part : parts_.Sprites()) Engine::FadeTo(*part.sprite, 0, time).OnComplete(callback);
}

void ItemView::Fade(float alpha) { parts_.Fade(alpha, false); }
void ItemView::ResetCanvasGroup() { parts_.ResetFade(false); }
void ItemView::SetLayer(int order, Engine::Layer layer) { parts_.SetLayer(order, layer); }

// --- motions and steps

void ItemView::SetTween(int place, Engine::Tween tween) {
    // Id 0 counts as no motion and skips the refusal, which frees the slot even while one plays.
    if (tween.Id() != 0 && tweens_[place].IsPlaying()) {
        Log::D::Error("有正在运行的{0}, {1}", TweenNames[place], Describe());
        return;
    }
    tweens_[place] = tween;
}

void ItemView::KillTween(bool complete) {
    for (Engine::Tween& tween : tweens_) {
        // The slot is emptied before the motion ends, so a callback run by the ending can already
        // fill it again.
        Engine::Tween ended = std::exchange(tween, {});
        complete ? ended.Complete() : ended.Kill();
    }
}

void ItemView::After(float seconds, std::function<void()> step) {
    KillEndDelay();
    AddDelay(Delay::DelayViewManager::Instance()->Delay(seconds, std::move(step)));
}

void ItemView::AddDelay(const DelayRef& delay) { delays_.push_back({delay->Uid, delay}); }

void ItemView::KillDelay(const DelayRef& delay) {
    std::erase_if(delays_, [&](const Pending& pending) {
        if (pending.delay != delay) return false;
        delay->Kill();
        return true;
    });
}

void ItemView::KillDelay() {
    for (const Pending& pending : delays_) {
        // The uid noted in AddDelay tells whether the entity still stands for our step; if it
        // doesn't match, the entity is left alone.
        if (pending.delay->IsValid(pending.uid)) pending.delay->Kill();
    }
    delays_.clear();
}

void ItemView::KillEndDelay() {
    std::erase_if(delays_, [](const Pending& pending) { return pending.delay->IsEnd || !pending.delay->IsValid(pending.uid); });
}

}  // namespace View::Play
