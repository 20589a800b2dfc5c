#include "progress/record/SurveyDataManager.h"

#include <algorithm>

#include "core/config/CommonTable.h"
#include "engine/base/Random.h"

namespace Data::Survey {
namespace {

const std::vector<int>& Questions() {
    static const std::vector<int> None;
    const auto* common = Config::ConfCommon::Get(0);
    return common ? common->SurveyQuesList : None;
}

}  // namespace

std::string SurveyDataManager::DistributeQuestion() {
    QuestionId = GetRandomId(0, static_cast<int>(Questions().size()));
    return std::to_string(QuestionId);
}

// Goes on to the next question for each answered one that it meets, once through the
// answers in their order. An answered question may so come again while others are open.
int SurveyDataManager::GetRandomId(int left, int right) const {
    const std::vector<int>& questions = Questions();
    right = std::min(right, static_cast<int>(questions.size()));
    if (left < 0 || left >= right) return 0;
    int place = Engine::RandomInt(left, right);
    for (int answered : Saved().QuestionIdList) {
        if (answered == questions[static_cast<std::size_t>(place)]) place = place + 1 < right ? place + 1 : left;
    }
    return questions[static_cast<std::size_t>(place)];
}

bool SurveyDataManager::IsAnswered() const {
    return std::ranges::find(Saved().QuestionIdList, QuestionId) != Saved().QuestionIdList.end();
}

}  // namespace Data::Survey
