/*
 * Takes one web game from hidden load to payout. LoadWebView builds the view and wires its events;
 * a good finish sets hasLoadFinish_, an error clears it, and NeedShowSaveChickWebView reads it.
 * OpenWebView shows the view and keeps the caller's callback. After that a page message or a close
 * request leads to CloseWebView, which drops the view and runs the callback. Both count only while
 * isOpening_ is set, so a page that is still hidden can neither pay nor close.
 */
#include "platform/webview/VelkarnManager.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "analytics/AnalyzeMgr.h"
#include "core/config/ItemIds.h"
#include "core/resource/BundleManifest.h"
#include "core/sound/SoundManager.h"
#include "core/store/records/CommonData.h"
#include "engine/base/Enum.h"
#include "engine/net/Http.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "guide/GuideManager.h"
#include "progress/handler/CommonHandler.h"
#include "progress/level/LevelDataManager.h"
#include "ui/framework/UIManager.h"

using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::MinigameReview;
using Platform::Analyze::MinigameState;
using QuitState = MinigameReview::QuitStateEnum;
using DownloadState = MinigameState::DownloadStateEnum;

namespace Logic {
namespace {

const std::string& Server() { return Bundle::Runtime::BundleSettings::Get().Host; }

// Only the hosts are compared; the path may be any.
bool IsOnServer(const std::string& address) {
    using Engine::HttpCall;
    return HttpCall{.url = address}.Host() == HttpCall{.url = Server()}.Host();
}

// What the advertisement was called, by which the player has found the game.
struct Advertisement {
    std::string names[3];

    Advertisement() {
        const AnalyzeMgr::AfData& from = AnalyzeMgr::GetAfData();
        // A name that was not delivered becomes an empty string, which IsForSomethingElse reads as
        // "not known".
        std::ranges::transform(std::initializer_list{&from.Campaign, &from.AfAdSet, &from.AfAd}, names,
                               [](const auto* name) { return name->value_or(""); });
    }
    bool IsForMiniGame() const {
        return std::ranges::any_of(names, [](const std::string& name) { return name.find("minigameH5") != std::string::npos; });
    }
    // One empty name is enough to leave the origin open: "spring", "", "video" is neither for the
    // mini game nor for something else.
    bool IsForSomethingElse() const {
        return !IsForMiniGame() && std::ranges::none_of(names, [](const std::string& name) { return name.empty(); });
    }
};

}  // namespace

// Looser than the test for showing: a player of unknown origin gets the page loaded too. The names
// are read afresh on each call, so the answer can change between loading and showing.
bool VelkarnManager::NeedLoadSaveChickWebView() const {
    constexpr int FirstDay = 1, LastLevel = 20;
    // Both limits are inclusive: next level 20 still passes, 21 does not.
    return Store::StoreRoot::Inst->Common.LiveDays <= FirstDay &&
           Data::Level::LevelDataManager::Instance()->NextLevelId() <= LastLevel &&
           Data::WebView::WebViewDataManager::Instance()->GetWebViewShowCount(WebViewType::SaveChick) == 0 &&
           !Advertisement().IsForSomethingElse();
}

bool VelkarnManager::NeedShowSaveChickWebView() const {
    // Asks the loading conditions again, since a level won or a show counted in the meantime must
    // turn the page off.
    return hasLoadFinish_ && NeedLoadSaveChickWebView() && Advertisement().IsForMiniGame();
}

void VelkarnManager::LoadWebView(WebViewType page) {
    // Cleared before anything can fail, so that an earlier page's success is not taken for this
    // one's.
    hasLoadFinish_ = false;
    Engine::Node* frame =
        Engine::Template::Make("Prefab/UI/WebView/VelkarnUI", &UI::UIManager::Instance()->UICanvas()->GetNode());
    if (!frame) return;
    Device::WebView::Events events;
    events.started = [] { AnalyzeMgr::SendMiniGameState(DownloadState::DownloadState0); };
    events.finished = [this](int status, const std::string& address) { OnFinished(status, address); };
    events.error = [this](int, const std::string&) { OnError(); };
    events.message = [this](const std::string& path) { OnMessage(path); };
    events.shouldClose = [this] { OnShouldClose(); };
    view_ = std::make_unique<Device::WebView>(*frame, std::move(events));
    // The enum's name is a folder on the server, so renaming a value changes the address that is
    // loaded.
    view_->Load(fmt::format("{}/rarara/h5/release/all/{}/index.html", Server(), Engine::EnumName(page)));
}

// A page that has led elsewhere is none of ours, and must not be able to give coins.
void VelkarnManager::OnFinished(int status, const std::string& address) {
    constexpr int FirstFailure = 400;
    // Status 399 passes and 400 fails. A page on another host counts as a failed load even with
    // status 200.
    if (status >= FirstFailure || !IsOnServer(address)) return OnError();
    hasLoadFinish_ = true;
    AnalyzeMgr::SendMiniGameState(DownloadState::DownloadState1);
}

void VelkarnManager::OnError() {
    hasLoadFinish_ = false;
    AnalyzeMgr::SendMiniGameState(DownloadState::DownloadState2);
}

void VelkarnManager::OpenWebView(std::function<void()> onClose) {
    constexpr float Fade = 0.4f;
    // Stored before the view is checked: without a view CloseWebView runs it at once, and the
    // caller still goes on.
    onClose_ = std::move(onClose);
    if (!view_) return CloseWebView();
    isOpening_ = true;
    Sound::SoundManager::Instance()->SetMute(true);
    view_->Show(Fade);
}

void VelkarnManager::CloseWebView() {
    // All state is put back before the callback runs, so the callback finds the manager closed and
    // may open again.
    view_.reset();
    hasLoadFinish_ = false;
    // Sound comes back only if OpenWebView had muted it; closing a page that was never shown
    // leaves it alone.
    if (std::exchange(isOpening_, false)) Sound::SoundManager::Instance()->SetMute(false);
    // Emptied before the call, so a second CloseWebView does not run it again.
    if (auto call = std::exchange(onClose_, {})) call();
}

void VelkarnManager::OnMessage(const std::string& path) {
    bool hasWon = path == "win";
    // Other messages are ignored. The first win or skip clears isOpening_ through CloseWebView, so
    // a repeated "win" pays nothing.
    if (!isOpening_ || (!hasWon && path != "skip")) return;
    // Paid before closing, so that CurReward is already set when the close callback runs.
    if (hasWon) DealReward();
    CloseWebView();
    AnalyzeMgr::SendMiniGameReview(hasWon ? QuitState::QuitStateWin : QuitState::QuitStateSkip);
}

void VelkarnManager::OnShouldClose() {
    // After a win or a skip this is false, so the same visit is not reported a second time as a
    // step back.
    if (!isOpening_) return;
    CloseWebView();
    AnalyzeMgr::SendMiniGameReview(QuitState::QuitStateBack);
}

void VelkarnManager::DealReward() {
    using Handler::CommonHandler;
    constexpr int Prize = 100;
    auto reward = std::make_shared<UI::CommonReward::OneCommonReward>(UI::CommonReward::RewardType::None,
                                                                      Config::ConfigIdCount{Config::Items::Coins, Prize});
    CommonHandler::DoReward(*reward, CommonHandler::SourceEnum::SourceGet, CommonHandler::TimingEnum::TimingEvent,
                            CommonHandler::EventTypeEnum::EventTypeDreamMiner);
    // The coins are already booked by DoReward; this copy is kept for showing them, and has to be
    // set before the guide checks for it.
    CurReward = reward;
    Guide::GuideManager::Instance()->CheckWebViewReward();
}

}  // namespace Logic
