#pragma once

#include <string>
#include <vector>

#include "analytics/AnalyzeMgr.h"

namespace Handler {

// What the player does around the jigsaw.
class JigsawPuzzleHandler {
public:
    using TimingEnum = Platform::Analyze::DlgShow::TimingEnum;

    static void OpenMainWindow(TimingEnum timing);
    static void CloseMainWindow();

    // The places that are filled, and those that the pieces in the bag fill now: asking for
    // these puts them in, and grants what they complete.
    static std::vector<int> GetCollectedPieces();
    static std::vector<int> GetFavoritePieces();

    static bool TryOpenActivity();  // the player takes part from now on; false when no round runs

    static void CloseActivity();    // the event's time is over: closes it
    static void ClearJigsawData();  // pieces that were never put in are gone

    static std::string GetJigsawAtlasName(int round);  // empty, after a log line, for what is not there
    static bool CheckAllResIsExist();                  // all that it shows has been downloaded
};

}  // namespace Handler
