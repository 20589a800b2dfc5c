#pragma once

#include <array>

#include "engine/ui/Image.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

namespace UI {

class DailyQuestUI;

namespace Quest {

// The quests of the day in a row, done ones with a check mark, and the chest at its end. Opened
// with what Play does, which is also what follows when it is closed from outside, and with what
// the way out does.
class DailyQuestPage : public GamePage {
public:
    void OnUpdate() override;

protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }
    void Clear() override;

private:
    void ShowQuests();
    void Play();
    void Leave();

    DailyQuestUI* ui_ = nullptr;
    Core::PageEvents events_;
    Action play_, quit_;
    bool isAnswered_ = false;  // one of its buttons was used
    int shownSeconds_ = -1;
};

}  // namespace Quest
}  // namespace UI
