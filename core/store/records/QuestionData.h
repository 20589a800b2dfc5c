/*
 * Saves the answers about the player. IsNewPlayer is false by initializer, but true after Reset.
 */
#pragma once

#include "core/store/Record.h"

namespace Store {

struct QuestionData : Record<QuestionData> {
    int Gender = 0, Age = 0, IsPlay = 0;
    bool IsNewPlayer = false;
    FIELDS(Gender, Age, IsPlay, IsNewPlayer)

    void Reset() {
        *this = {};
        IsNewPlayer = true;
    }
};

}  // namespace Store
