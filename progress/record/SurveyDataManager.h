#pragma once

#include <string>

#include "core/store/StoreRoot.h"
#include "core/store/records/SurveyData.h"
#include "core/utils/Singleton.h"

namespace Data::Survey {

// A question now and then for players who stay, with a reward for each answer.
class SurveyDataManager : public Utils::Singleton<SurveyDataManager> {
public:
    int QuestionId = 0;  // the one that was handed out last

    void HasSeen() { Saved().HasSeenSurvey = true; }
    std::string DistributeQuestion();            // hands out one, if possible one that was not answered yet
    int GetRandomId(int left, int right) const;  // places in the list of questions; the second one is excluded
    bool IsAnswered() const;                     // the question that was handed out
    void SetQuestion() { Saved().QuestionIdList.push_back(QuestionId); }  // it is now

private:
    static Store::SurveyData& Saved() { return Store::StoreRoot::Inst->Survey; }
};

}  // namespace Data::Survey
