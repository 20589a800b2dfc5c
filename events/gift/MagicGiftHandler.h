#pragma once

namespace Handler {

// How wins fill the magic hat.
class MagicGiftHandler {
public:
    static bool TryAddCollectActivityWinCount() { return false; }  // true when the win counted
};

}  // namespace Handler
