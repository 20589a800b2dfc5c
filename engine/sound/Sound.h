#pragma once

#include <memory>
#include <string_view>

#include "engine/resource/SoundFile.h"

namespace Engine {

// A sound as a resource: Resources::Load<Sound>("Sound/Pop"). Its samples stay in the
// pack; the sound device has a copy only while the sound is heard.
class Sound {
public:
    static constexpr std::string_view Ending = SoundFile::Ending;
    static std::shared_ptr<Sound> Read(const AssetBytes& source) { return std::make_shared<Sound>(SoundFile::Read(source)); }
    explicit Sound(SoundFile file) : file_(std::move(file)) {}
    Sound(const Sound&) = delete;
    Sound& operator=(const Sound&) = delete;

    float Seconds() const { return file_.Seconds(); }

private:
    friend class SoundChannel;
    struct Buffer;
    std::shared_ptr<Buffer> GetBuffer();

    SoundFile file_;
    std::weak_ptr<Buffer> buffer_;  // the voices that play it hold it
};

using SoundRef = std::shared_ptr<Sound>;

}  // namespace Engine
