#pragma once

#include "platform/cloud/CloudStoreDefine.h"

// Who wins when the save in hand meets the copy that an account has. The one rule behind the
// table: only a copy that the player knows, or has decided against, is overwritten unasked.
namespace Data::CloudStore {

enum class WhoseAccount {
    Own,       // the one that the save was last matched with, or the first that it meets
    Anothers,  // the player has just signed in to it, and the save comes from elsewhere
    Before     // it is the player's no longer
};

enum class FoundCopy {
    None,     // none has ever arrived there
    Newer,    // written by a newer version of the game
    Same,     // as far as the save
    Behind,   // as this save has left it: it has all of that
    GivenUp,  // the player has decided against it, and for the save in hand
    Other     // ahead of the save, or changed by another phone, or emptied, or left for a save that came from elsewhere
};

UploadStoreType Decide(FoundCopy copy, WhoseAccount account);

}  // namespace Data::CloudStore
