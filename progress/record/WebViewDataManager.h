#pragma once

#include "core/store/StoreRoot.h"
#include "core/store/records/WebViewData.h"
#include "core/utils/Singleton.h"

namespace Data::WebView {

// How often each page of the web was shown inside the game.
class WebViewDataManager : public Utils::Singleton<WebViewDataManager> {
public:
    void AddWebViewShowCount(WebViewType page, int count) { Counts()[page] += count; }
    int GetWebViewShowCount(WebViewType page) const { return Counts().Get(page); }

private:
    static Engine::OrderedMap<WebViewType, int>& Counts() { return Store::StoreRoot::Inst->WebView.WebViewShowCountDict; }
};

}  // namespace Data::WebView
