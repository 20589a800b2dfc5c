#pragma once

#include <string>

#include "ui/bindings/WeeklyContestInfoUI.h"
#include "ui/framework/PageEvents.h"
#include "ui/framework/RulesPage.h"
#include "ui/framework/widget/WritingCard.h"

namespace UI {

class EnterYourNameUI;

namespace WeeklyContest {

// Where players type the name that the board of the contest shows: up to ten letters and
// digits. While they type, the card makes room for the keyboard.
class EnterYourNamePage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void InAnimComplete() override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    void Filter(const std::string& text);
    void ShowCount();
    void Confirm();

    EnterYourNameUI* ui_ = nullptr;
    Core::PageEvents events_;
    std::string name_;
    Extension::WritingCard card_;
};

class WeeklyContestInfoPage : public RulesPage<WeeklyContestInfoUI> {
public:
    WeeklyContestInfoPage() : RulesPage({"606", "605", "505"}) {}

protected:
    void Init() override;
};

}  // namespace WeeklyContest
}  // namespace UI
