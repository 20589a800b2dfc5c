#pragma once

namespace Handler {

// How wins fill the magic hat.
class MagicGiftHandler {
public:
    static bool TryAddCollectActivityWinCount();  // true when the win counted

    // Wins for one step of the ladder, and for all up to it.
    static int GetMagicProgress(int step);
    static int GetAllProgressById(int step);
    static int GetAllProgress();  // for the whole ladder

    static void OpenActivity();        // its first dialog comes up
    static void CloseActivity();       // ends an event that is over
    static bool CheckAllResIsExist();  // all that it shows has been downloaded
};

}  // namespace Handler
