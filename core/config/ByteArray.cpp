/*
 * Moves through borrowed bytes, checking positions, lengths and counts against the data before
 * they are used.
 */
#include "core/config/ByteArray.h"

#include <algorithm>

namespace Config {

void ByteArray::SetPosition(int position) {
    // The position just past the last byte is allowed and means that nothing is left.
    if (position < 0 || static_cast<std::size_t>(position) > bytes_.size())
        throw std::out_of_range("an offset lies outside the data");
    position_ = position;
}

std::string ByteArray::ReadUTF() {
    auto bytes = ReadBytes(ReadInt());
    return std::string(reinterpret_cast<const char*>(bytes.data()), bytes.size());
}

std::span<const std::byte> ByteArray::ReadBytes(int length) {
    if (length < 0) throw std::out_of_range("a length is negative");
    auto bytes = bytes_.subspan(position_, std::min<std::size_t>(length, Left()));
    position_ += bytes.size();
    return bytes;
}

int ByteArray::ReadCount(std::size_t smallest) {
    int count = ReadInt();
    // Dividing avoids a product that could overflow: 10 bytes left and items of 4 allow two. The
    // smallest size must not be 0.
    if (count < 0 || static_cast<std::size_t>(count) > Left() / smallest)
        throw std::out_of_range("a count is larger than the data");
    return count;
}

}  // namespace Config
