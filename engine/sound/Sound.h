#pragma once

#include <memory>
#include <string_view>

#include "engine/resource/SoundFile.h"

namespace Engine {

// A sound as a resource: Resources::Load<Sound>("Sound/Pop"). Goes to the sound
// device when it is first heard and stays there as long as somebody holds it.
class Sound {
public:
    static constexpr std::string_view Ending = SoundFile::Ending;
    static std::shared_ptr<Sound> Read(const AssetBytes& source) { return std::make_shared<Sound>(SoundFile::Read(source)); }
    explicit Sound(SoundFile file) : file_(std::move(file)) {}
    ~Sound();
    Sound(const Sound&) = delete;
    Sound& operator=(const Sound&) = delete;

    float Seconds() const { return file_.Seconds(); }

private:
    friend class SoundChannel;
    unsigned Buffer();

    SoundFile file_;
    unsigned buffer_ = 0;
};

using SoundRef = std::shared_ptr<Sound>;

}  // namespace Engine
