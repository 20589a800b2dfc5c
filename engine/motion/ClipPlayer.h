#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Component.h"

// Plays frame clips on the nodes below. While a clip plays it writes its values
// after every tween of the frame; when it has ended its last values stay until
// something else writes them. An empty name means the default clip.
namespace Engine {

class ClipPlayer : public Component {
public:
    // At once and from the start, in place of all others. False, after a log line, when there is no such clip.
    bool Play(std::string_view clip = {});
    // When the others have ended; a looping one gives way at the end of its present run.
    bool Queue(std::string_view clip = {});
    void Stop();  // the pose stays
    // Writes the pose of that time at once, cut to the clip's length, and stays there.
    void Pose(float time, std::string_view clip = {});

    bool IsPlaying() const;
    bool IsPlaying(std::string_view clip) const;
    float Length(std::string_view clip = {}) const;  // 0 when there is no such clip
    float Time() const;  // of what plays or played last
    void SetTime(float time);
    float Speed() const { return speed_; }
    void SetSpeed(float speed);

private:
    float speed_ = 1;
};

}  // namespace Engine
