#pragma once

#include "core/store/StoreRoot.h"
#include "core/store/records/QuestionData.h"
#include "core/utils/Singleton.h"

namespace Data::Question {

// What a new player was asked at the very first start, and whether there has been one.
class QuestionDataManager : public Utils::Singleton<QuestionDataManager> {
public:
    bool& IsNewPlayer() { return Saved().IsNewPlayer; }
    void SetAnswers(int gender, int age, int isPlay);  // places of the chosen options, from 0 on

private:
    static Store::QuestionData& Saved() { return Store::StoreRoot::Inst->Question; }
};

}  // namespace Data::Question

namespace Handler {

class QuestionHandler {
public:
    static void SubmitQuestion(int answer1, int answer2, int answer3);
};

}  // namespace Handler
