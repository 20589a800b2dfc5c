#pragma once

#include <vector>

#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"
#include "ui/framework/label/LangText.h"

namespace UI {

class DailyChallengeStoreUI;

namespace DailyChallenge {

// A month in the trophy room: the best cup that was won in it, or an empty place.
class StoreMonthItem : public Engine::Component {
public:
    void Show(int year, int month);

    template <class V>
    void Fields(V& v) {
        v("text", text_);
        v("textWithout", textWithout_);
        v("without", without_);
        v("cups", cups_);
    }

private:
    Engine::Handle<Extension::LangText> text_, textWithout_;  // on the face with a cup, and on that without
    Engine::Handle<Engine::Node> without_;
    std::vector<Engine::Handle<Engine::Node>> cups_;  // medal, crown, trophy
};

// A year in the trophy room.
class StoreYearItem : public Engine::Component {
public:
    Engine::Handle<Engine::Button> HeadBtn;

    void Show(int year);  // its months until today

    template <class V>
    void Fields(V& v) {
        v("head", HeadBtn);
        v("text", text_);
        v("months", months_);
    }

protected:
    void OnCreate() override;

private:
    Engine::Handle<Extension::LangText> text_;
    Engine::Handle<Engine::Node> months_;
    std::vector<StoreMonthItem*> items_;
};

// The trophy room: what every month since the first challenge has brought, the newest in
// sight. A tap on a year brings it to the top.
class DailyChallengeStorePage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    DailyChallengeStoreUI* ui_ = nullptr;
    Core::PageEvents events_, lasting_;
    std::vector<StoreYearItem*> years_;
};

}  // namespace DailyChallenge
}  // namespace UI
