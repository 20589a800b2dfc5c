/*
 * Turns packed bytes into a sound and back: rate, channels, then samples up to the end, with no
 * count stored. Reading copies no samples, so the sound holds the owner of the bytes it views.
 */
#include "engine/resource/SoundFile.h"

#include "engine/resource/ByteStream.h"

namespace Engine {

SoundFile SoundFile::Read(const AssetBytes& source) {
    SoundFile sound;
    sound.owner = source.owner;
    ByteReader reader(source.bytes);
    sound.rate = reader.Read<std::int32_t>();
    sound.channels = reader.Read<std::int32_t>();
    if (sound.rate < 8000 || sound.rate > 48000 || sound.channels < 1 || sound.channels > 2) {
        throw std::runtime_error("its sample rate or number of channels cannot be played");
    }
    auto samples = reader.Take(reader.Left());
    // Stereo data of 10 bytes fails, as 10 % 4 is 2; 12 bytes give 6 samples, or 3 frames.
    if (samples.size() % (2 * static_cast<std::size_t>(sound.channels)) != 0) throw std::runtime_error("it ends inside a sample");
    sound.samples = {reinterpret_cast<const std::int16_t*>(samples.data()), samples.size() / 2};
    return sound;
}

std::vector<std::byte> SoundFile::Write() const {
    ByteWriter writer;
    writer.Write<std::int32_t>(rate);
    writer.Write<std::int32_t>(channels);
    writer.Put(std::as_bytes(samples));
    return writer.Release();
}

}  // namespace Engine
