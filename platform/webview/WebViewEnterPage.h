#pragma once

#include "ui/framework/GamePage.h"

namespace UI::WebView {

// Invites to the little game from the web. Opened, if wanted, with what follows a yes and what follows a no.
class WebViewEnterPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;

private:
    void Answer(bool isWanted);

    Action playCallback_, skipCallback_;
};

}  // namespace UI::WebView
