#pragma once

#include <functional>

#include "core/utils/Singleton.h"
#include "progress/record/WebViewDataManager.h"
#include "ui/home/CommonReward.h"

namespace Logic {

// A little game from the web, for new players before their first level. There is no page to load
// yet, so none is ever wanted.
class VelkarnManager : public Utils::Singleton<VelkarnManager> {
public:
    using WebViewType = Data::WebView::WebViewType;

    bool IsWebViewOpening = false;
    UI::CommonReward::RewardRef CurReward;  // won in it, and not shown yet

    bool NeedLoadSaveChickWebView() const { return false; }
    void LoadWebView(WebViewType) {}  // out of sight
    bool NeedShowSaveChickWebView() const { return false; }
    void OpenWebView(const std::function<void()>& onClose) { onClose(); }
    void FinishShowWebView(WebViewType page) { Data::WebView::WebViewDataManager::Instance()->AddWebViewShowCount(page, 1); }
};

}  // namespace Logic
