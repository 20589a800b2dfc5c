/*
 * Holds calls back until a later frame. Later puts them into arriving; DeliverMessages gives each
 * its due time, sorts it into waiting and runs what is due. Send is a Later that looks for its
 * node only on delivery. What a call adds while it runs waits for the next DeliverMessages.
 */
#include "device/Messages.h"

#include <algorithm>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/base/Guard.h"
#include "engine/scene/Node.h"
#include "engine/time/Clock.h"

namespace Device {
namespace {

struct Waiting {
    std::function<void()> call;
    double due;  // a delay until it is first seen in a frame
};

std::mutex mutex;               // guards the next one only
std::vector<Waiting> arriving;  // since the last frame
std::vector<Waiting> waiting;   // by the time they are due

void Deliver(const std::string& name, const std::string& method, const std::string& text) {
    Engine::Node* node = Engine::Node::FindInScene(name);
    if (!node) return;
    // A call may add components to the node, which would upset a loop over the node's own list.
    std::vector<Engine::Component*> components(node->Components().begin(), node->Components().end());
    for (Engine::Component* component : components) {
        if (auto* receiver = dynamic_cast<Receiver*>(component)) receiver->Receive(method, text);
    }
}

}  // namespace

void Later(float delay, std::function<void()> call) {
    std::lock_guard lock(mutex);
    arriving.push_back({std::move(call), delay});
}

void LaterElsewhere(float delay, std::function<void()> call) {
    // An exception that leaves a thread ends the program, so the guard stands inside it. The join
    // keeps call alive as long as the thread refers to it.
    Later(delay, [call = std::move(call)] { std::thread([&] { Engine::Guarded("phone service", call); }).join(); });
}

void Send(std::string node, std::string method, std::string text, float delay) {
    Later(delay, [=] { Deliver(node, method, text); });
}

void DeliverMessages() {
    std::vector<Waiting> fresh;
    {
        std::lock_guard lock(mutex);
        fresh.swap(arriving);
    }
    double now = Engine::Clock::Time();
    for (Waiting& message : fresh) {
        // A delay of 0.2 first seen at 5.0 is due at 5.2. Among equal times upper_bound puts the
        // new one last, which keeps the order of arrival.
        message.due += now;
        auto later = std::ranges::upper_bound(waiting, message.due, {}, &Waiting::due);
        waiting.insert(later, std::move(message));
    }
    auto notYet = std::ranges::find_if(waiting, [&](const Waiting& message) { return message.due > now; });
    // Due calls leave the list before they run, since one of them may call ForgetMessages and
    // clear it.
    std::vector<Waiting> due(std::make_move_iterator(waiting.begin()), std::make_move_iterator(notYet));
    waiting.erase(waiting.begin(), notYet);
    for (const Waiting& message : due) Engine::Guarded("phone message", message.call);
}

void ForgetMessages() {
    std::lock_guard lock(mutex);
    arriving.clear();
    waiting.clear();
}

bool Receiver::Receive(std::string_view method, const std::string& text) {
    auto found = methods_.find(method);
    if (found == methods_.end()) return false;
    auto call = found->second;  // it may destroy the receiver
    Engine::Guarded("phone message", [&] { call(text); });
    return true;
}

}  // namespace Device
