#pragma once

#include "analytics/AnalyzeMgr.h"
#include "core/delay/DelayViewManager.h"
#include "ui/framework/GamePage.h"

// Pages between the game and its ads.
namespace Engine {
class Button;
}

namespace UI {

namespace Extension {
class LangText;
}

namespace RewardAdUI {

// The parts of a house ad, and where the advertised game can be had.
class HouseAdView : public Engine::Component {
public:
    Engine::Handle<Extension::LangText> Line1, Line2, PlayText, CountDown;
    Engine::Handle<Engine::Button> PlayBtn, CloseBtn;

    void OpenStore() const;  // on the phone; addresses that are none of a store or the web are refused

    template <class V>
    void Fields(V& v) {
        v("line1", Line1);
        v("line2", Line2);
        v("playText", PlayText);
        v("countDown", CountDown);
        v("play", PlayBtn);
        v("close", CloseBtn);
        v("address", address_);
    }

private:
    std::string address_;
};

// An ad for another game of ours, in place of one that should have paid a reward. It can be
// closed after five seconds, and that pays. Opened with what to call then, and which button
// had asked for the ad.
class HouseAdPage : public GamePage {
public:
    void PlayCloseCountDown(int seconds);

protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;

private:
    using BtnClick = Platform::Analyze::BtnClick;

    Engine::Routine CountDown(int seconds);
    void OnClickCloseBtn();
    void OnClickPlayBtn();

    HouseAdView* view_ = nullptr;
    Action closeCall_;
    BtnClick::SourceEnum source_{};
    Engine::RoutineHandle counting_;
};

}  // namespace RewardAdUI

namespace PreloadAd {

// Stands before an ad for a second or a little more, while memory is freed. Opened with what
// shows the ad.
class PreloadAdPage : public GamePage {
public:
    void OnUpdate() override;

protected:
    void Prepare(const PageArgs& args) override;

private:
    bool canClose_ = false;  // memory is freed, or that has taken long enough
    Action action_;
    float timer_ = 0;  // seconds that it stays at least
    int opening_ = 0;  // what was begun in an earlier one doesn't count
};

}  // namespace PreloadAd
}  // namespace UI
