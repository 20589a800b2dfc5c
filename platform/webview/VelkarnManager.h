#pragma once

#include <functional>
#include <memory>
#include <string>

#include "core/utils/Singleton.h"
#include "device/services/WebView.h"
#include "progress/record/WebViewDataManager.h"
#include "progress/reward/CommonReward.h"

namespace Logic {

// A little game from the web, for new players whom its advertisement has brought here. Its page
// is loaded out of sight while the game starts, shown once, and never again. Who wins gets coins.
class VelkarnManager : public Utils::Singleton<VelkarnManager> {
public:
    using WebViewType = Data::WebView::WebViewType;

    UI::CommonReward::RewardRef CurReward;  // won in it, and not shown yet

    bool NeedLoadSaveChickWebView() const;
    void LoadWebView(WebViewType page);
    bool HasLoadFinish() const { return hasLoadFinish_; }

    bool NeedShowSaveChickWebView() const;
    void OpenWebView(std::function<void()> onClose);  // called once, however it closes
    void CloseWebView();
    bool IsWebViewOpening() const { return isOpening_; }
    void FinishShowWebView(WebViewType page) { Data::WebView::WebViewDataManager::Instance()->AddWebViewShowCount(page, 1); }

private:
    void OnFinished(int status, const std::string& address);
    void OnError();
    void OnMessage(const std::string& path);
    void OnShouldClose();
    void DealReward();

    std::unique_ptr<Device::WebView> view_;
    std::function<void()> onClose_;
    bool hasLoadFinish_ = false, isOpening_ = false;
};

}  // namespace Logic
