/*
 * Saves the answers to the questionnaire, marks the player as no longer new and reports the
 * answers.
 */
#include "progress/record/QuestionDataManager.h"

#include "analytics/AnalyzeMgr.h"

namespace Data::Question {

void QuestionDataManager::SetAnswers(int gender, int age, int isPlay) {
    Saved().Gender = gender;
    Saved().Age = age;
    Saved().IsPlay = isPlay;
}

}  // namespace Data::Question

namespace Handler {

void QuestionHandler::SubmitQuestion(int answer1, int answer2, int answer3) {
    auto& questions = *Data::Question::QuestionDataManager::Instance();
    questions.SetAnswers(answer1, answer2, answer3);
    questions.IsNewPlayer() = false;
    // Saved places count from 0, reported ones from 1: the first option is stored as 0 and sent as
    // 1.
    Platform::Analyze::AnalyzeMgr::SendQuestionnaireShow(answer1 + 1, answer2 + 1, answer3 + 1);
}

}  // namespace Handler
