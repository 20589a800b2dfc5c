#pragma once

#include <condition_variable>
#include <deque>
#include <mutex>
#include <string>
#include <thread>

#include "engine/base/Signal.h"

namespace Device {

inline Engine::Signal<const std::string&> OnEvent;  // hears every line, for tests

// Where the pretended analytics service keeps what it is told: Phone/Events.jsonl in the
// data directory, one JSON object a line. Nothing is written before the player agrees. A
// thread of its own writes, so nobody waits for the disk. Of a long time of play the last
// megabytes stay, the older half in Events.old.jsonl.
class EventLog {
public:
    EventLog();
    ~EventLog();  // after writing what is left

    void Add(std::string line);
    void Agree();  // the player does

private:
    void Write();
    void Append(const std::deque<std::string>& lines) const;

    std::string file_, older_;
    std::mutex mutex_;
    std::condition_variable wake_;
    std::deque<std::string> lines_;  // not written yet
    bool isAgreed_ = false, isOver_ = false;
    std::thread writer_;
};

}  // namespace Device
