#pragma once

#include <cstddef>
#include <cstdint>
#include <cstring>
#include <span>
#include <stdexcept>
#include <string>

// Reads the little-endian values of configuration packs and of the level file, one
// after another. A value that would reach past the end throws std::out_of_range; a
// text that does is cut. Looks at the bytes, which the caller keeps.
namespace Config {

class ByteArray {
public:
    explicit ByteArray(std::span<const std::byte> bytes) : bytes_(bytes) {}

    bool ReadAvailable() const { return position_ < bytes_.size(); }
    std::size_t Left() const { return bytes_.size() - position_; }
    void SetPosition(int position);  // throws when outside the bytes

    std::uint8_t ReadByte() { return Read<std::uint8_t>(); }
    bool ReadBool() { return ReadByte() != 0; }
    std::int16_t ReadShort() { return Read<std::int16_t>(); }
    int ReadInt() { return Read<std::int32_t>(); }
    float ReadFloat() { return Read<float>(); }
    double ReadDouble() { return Read<double>(); }
    std::string ReadUTF();
    std::span<const std::byte> ReadBytes(int length);  // fewer when the data ends first

    // The count in front of a list whose items take at least `smallest` bytes each.
    // Throws when it is negative or the rest cannot hold so many.
    int ReadCount(std::size_t smallest);

private:
    template <class T>
    T Read() {
        if (Left() < sizeof(T)) throw std::out_of_range("the data ends inside a value");
        T value;
        std::memcpy(&value, bytes_.data() + position_, sizeof value);
        position_ += sizeof value;
        return value;
    }

    std::span<const std::byte> bytes_;
    std::size_t position_ = 0;
};

}  // namespace Config
