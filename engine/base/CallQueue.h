#pragma once

#include <deque>
#include <functional>
#include <mutex>

// Hands calls of other threads to the main thread, first in, first out. A call
// may queue more, which run in the same pass. One that fails ends the pass, and
// the rest waits for the next.
namespace Engine {

class CallQueue {
public:
    void Add(std::function<void()> call);  // from any thread
    void Run();                            // on the main thread; passes an error on
    void Clear();

private:
    std::mutex mutex_;
    std::deque<std::function<void()>> calls_;
};

}  // namespace Engine
