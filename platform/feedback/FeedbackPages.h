#pragma once

#include <vector>

#include "engine/ui/Toggle.h"
#include "platform/feedback/AnswerField.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

// Where players are asked what they think. The game opens only the first of these pages; nothing opens the others.
namespace UI {

class FeedBackUI;
class QuestionUI;
class RateUsUI;
class RetainUserSurveyUI;

namespace RateUs {

// Asks for a rating in the store. Opened with what to call when it ends.
class RateUsPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    void Rate();
    void End();

    RateUsUI* ui_ = nullptr;
    Core::PageEvents events_;
    Action callBack_;
};

}  // namespace RateUs

namespace FeedBack {

// A letter to the maker. Opened with how many stars the player gives, and what to call when it ends.
class FeedBackPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    void Submit();
    void Close();
    void End();

    FeedBackUI* ui_ = nullptr;
    Core::PageEvents events_;
    AnswerField answer_;
    int star_ = 0;
    Action callBack_;
};

}  // namespace FeedBack

namespace RetainUserSurvey {

// A question to players who stay: first a word of thanks, then the question. Opened with what to call when it ends.
class RetainUserSurveyPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    void Ask();
    void Submit();
    void Close();

    RetainUserSurveyUI* ui_ = nullptr;
    Core::PageEvents events_;
    AnswerField answer_;
    std::string question_;  // the key of its text
    Action callBack_;
};

}  // namespace RetainUserSurvey

namespace Question {

// The answers to one question.
class QuestionGroup : public Engine::Component {
public:
    std::vector<Engine::Handle<Engine::Toggle>> Toggles;

    int Answer() const;  // its place, -1 for none

    template <class V>
    void Fields(V& v) {
        v("toggles", Toggles);
    }
};

// Three questions to a new player.
class QuestionPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    void Refresh();
    void Submit();

    QuestionUI* ui_ = nullptr;
    Core::PageEvents events_;
    std::vector<QuestionGroup*> groups_;
};

}  // namespace Question
}  // namespace UI
