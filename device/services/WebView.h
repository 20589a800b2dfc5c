#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/scene/Node.h"

namespace Device {

// A page of the web inside the game, which runs on below it. There is no browser here: it has
// one page, a little game, under the address of the pretended web. It opens no files of the
// phone and never leaves for another page.
class WebView {
public:
    struct Events {
        std::function<void()> started;
        std::function<void(int status, const std::string& address)> finished;  // where it has arrived
        std::function<void(int code, const std::string& message)> error;
        std::function<void(const std::string& path)> message;  // the page says something: "win", "skip"
        std::function<void()> shouldClose;                     // the back key, only while it is shown
    };

    // The frame holds the page. It stays hidden until the view is shown, and goes with it.
    WebView(Engine::Node& frame, Events events);
    ~WebView();  // no event comes afterwards
    WebView(const WebView&) = delete;
    WebView& operator=(const WebView&) = delete;

    void Load(const std::string& address);  // stays hidden
    void Show(float fadeSeconds);

private:
    struct State;
    std::shared_ptr<State> state_;
};

}  // namespace Device
