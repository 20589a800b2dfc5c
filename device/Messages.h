#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

// What the phone has to say, always in a later frame and never inside the call
// that caused it. A message goes to a node by its name: every component there
// that takes the method hears it. Without such a node or method it is lost.
//
//   class OvexCallbackListener : public Engine::Component, public Device::Receiver {
//   public:
//       OvexCallbackListener() { Takes("OnGenerate", [this](const std::string& id) { ... }); }
//
// Everything here may be called from any thread.
namespace Device {

void Send(std::string node, std::string method, std::string text = {}, float delay = 0);

// The same for services that answer with a callback: on the main thread, or, as
// some do, on a thread of their own. The main thread waits for it meanwhile.
void Later(float delay, std::function<void()> call);
void LaterElsewhere(float delay, std::function<void()> call);

void DeliverMessages();  // once a frame
void ForgetMessages();

class Receiver {
public:
    virtual ~Receiver() = default;
    bool Receive(std::string_view method, const std::string& text);  // false: not taken

protected:
    void Takes(std::string method, std::function<void(const std::string&)> call) {
        methods_[std::move(method)] = std::move(call);
    }

private:
    std::map<std::string, std::function<void(const std::string&)>, std::less<>> methods_;
};

}  // namespace Device
