#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "core/store/SavedEnums.h"
#include "engine/scene/Node.h"

namespace UI::Extension {

class LangText;

// Says on its label how long an event still runs: "2d 5h", then "05:03:09", "45:07", and in
// the end "Ended". The page starts it whenever it opens:
//
//   ui_->TImeTextCountdown->Show(ActivityType::JigsawPuzzle);
class CountdownText : public Engine::Component {
public:
    void Show(Data::Activity::ActivityType type);  // until the event of this kind is over, or another one begins
    void ShowUntil(std::int64_t endTime);          // in seconds, as event records count them
    void Stop();                                   // what is said stays

    static std::string Format(std::int64_t seconds);  // of 0 and more

    template <class V>
    void Fields(V& v) {
        v("ended", ended_);
    }

protected:
    void OnUpdate() override;

private:
    void Start();
    std::optional<std::int64_t> SecondsLeft() const;

    std::string ended_ = "488";                         // said when it is over; empty: the last time stays
    std::optional<Data::Activity::ActivityType> type_;  // none: until endTime_
    std::int64_t endTime_ = 0;
    std::optional<std::int64_t> shown_;  // the seconds that the label tells
    bool isRunning_ = false;
};

}  // namespace UI::Extension
