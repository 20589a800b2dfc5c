#pragma once

#include <functional>
#include <memory>
#include <string>

namespace Device {

// A page of the web inside the game, over everything else; the game runs on
// below it. This one shows a panel with the two ways in which the mini-game ends.
class WebView {
public:
    struct Events {
        std::function<void()> started;
        std::function<void(int status, const std::string& address)> finished;
        std::function<void(int code, const std::string& message)> error;
        std::function<void(const std::string& path)> message;  // the page says something: "win", "skip"
        std::function<bool()> shouldClose;                     // the back key, only while it is shown
    };

    explicit WebView(Events events);
    ~WebView();  // no event comes afterwards
    WebView(const WebView&) = delete;
    WebView& operator=(const WebView&) = delete;

    void Load(const std::string& address);  // stays hidden
    void Show(float fadeSeconds);
    bool IsShown() const;

private:
    struct State;
    std::shared_ptr<State> state_;
};

}  // namespace Device
