/*
 * Runs the bar, texts and clips of the loading screen. The bar moves in two stretches around the
 * real loading: PlaySliderAnimBeforeLoad takes it past the middle, and PlaySliderAnimAfterLoad
 * goes on from there to 100. Both start a tween through RunBar and then wait for the same time, so
 * their caller resumes as the bar arrives. PlayDisappearAnim only plays the clip; Close removes
 * the screen.
 */
#include "ui/home/Loading.h"

#include <fmt/format.h>

#include <cmath>

#include "core/resource/ResManager.h"
#include "device/Profile.h"
#include "engine/base/Random.h"
#include "engine/motion/Tween.h"
#include "engine/resource/Resources.h"
#include "engine/ui/Canvas.h"
#include "platform/abtest/AbTestMgr.h"
#include "play/view/PlayViewDefine.h"

using View::Play::PlayViewDefine;
using View::Play::ViewTablet;

namespace UI::Loading {
namespace {

constexpr float BeforeLoadTime = 2.5f, AfterLoadTime = 1;  // seconds
constexpr int BeforeLoadPercent = 60, BeforeLoadChance = 10;

}  // namespace

void Loading::OnCreate() {
    BecomeInstance();
    // Pads fit the canvas by height, other screens do not.
    Engine::Canvas::Above(*GetNode().Parent())
        ->GetNode()
        .Get<Engine::CanvasScaler>()
        ->SetMatchesHeight(PlayViewDefine::GetViewTablet() == ViewTablet::Pad);
}

void Loading::OnStart() {
    slider_->SetProgress(0);
    percentText_->SetText("");
    UpdateText();
}

void Loading::ReShow(Engine::Node& parent) { Resource::ResManager::Load<Engine::Node>("Prefab/UI/Loading/Loading", &parent); }

void Loading::UpdateText() {
    infoText_->SetText(
        fmt::format("v{}  {}", Device::Profile::Current().applicationVersion, Platform::AbTest::AbTestMgr::GetGroupId()));
}

void Loading::ShowProgress(int percent) {
    percent_ = percent;
    slider_->SetProgress(static_cast<float>(percent) / 100);
    percentText_->Lang("899", fmt::format("{}%", percent));
}

void Loading::RunBar(int to, float seconds) {
    // The tween starts from percent_ and writes it back at each step, so a new run continues where
    // the number stands. The owner ties it to this screen, whose members both lambdas use.
    Engine::RunInt([this] { return percent_; }, [this](int percent) { ShowProgress(percent); }, to, seconds).SetOwner(*this);
}

Engine::Routine Loading::PlaySliderAnimBeforeLoad() {
    // The target varies from 60 upwards by a random part of the chance.
    RunBar(BeforeLoadPercent + Engine::RandomInt(0, BeforeLoadChance), BeforeLoadTime);
    animation_->Play();
    logo_->Pose(0, "SparvaleRararaLoading");
    co_await Engine::Seconds(BeforeLoadTime);
}

Engine::Routine Loading::PlaySliderAnimAfterLoad() {
    // Taken from the bar itself, which is what the player sees: 0.634 becomes 63.
    percent_ = static_cast<int>(std::nearbyint(slider_->GetCurProgress() * 100));
    RunBar(100, AfterLoadTime);
    co_await Engine::Seconds(AfterLoadTime);
}

void Loading::PlayDisappearAnim() {
    isDone_ = true;
    animation_->Play("LoadingAniDisappear");
}

void Loading::Close() {
    // There must be an instance, which CanClose tells. The node goes first, so that its images no
    // longer use the atlas when that is unloaded.
    Instance()->GetNode().Destroy();
    Resource::ResManager::UnloadAtlasFromPool("Atlas/Loading");
    Engine::Resources::ReleaseUnused();
}

}  // namespace UI::Loading
