#pragma once

namespace Engine {

// All tweens that run, for the frame loop. They go in the order in which they
// were started, so that of two on one value the later one counts.
class Tweens {
public:
    static void Run();
    static int Count();
    static void Clear();  // ends all without a word
};

}  // namespace Engine
