/*
 * A plain record of two flags and a list of question ids, all false or empty at first.
 */
#pragma once

#include <vector>

#include "core/store/Record.h"

namespace Store {

struct SurveyData : Record<SurveyData> {
    bool HasSeenSurvey = false, HasOpenChest = false;
    std::vector<int> QuestionIdList;
    FIELDS(HasSeenSurvey, HasOpenChest, QuestionIdList)
};

}  // namespace Store
