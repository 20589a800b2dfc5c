#pragma once

#include <cstddef>
#include <cstring>
#include <span>
#include <stdexcept>
#include <string_view>
#include <type_traits>
#include <vector>

// Little-endian values one after another. The reader checks every step against
// the end of its bytes and throws a std::runtime_error that says what is wrong,
// so a damaged file is refused and never read past its end.
namespace Engine {

class ByteReader {
public:
    explicit ByteReader(std::span<const std::byte> bytes) : bytes_(bytes) {}

    template <class T>
    requires std::is_arithmetic_v<T> T Read() {
        T value;
        std::memcpy(&value, Take(sizeof value).data(), sizeof value);
        return value;
    }
    std::string_view ReadText() {
        auto text = Take(Read<std::uint32_t>());
        return {reinterpret_cast<const char*>(text.data()), text.size()};
    }
    // A count of things of at least `smallest` bytes each: more than the rest can hold is refused here.
    std::size_t ReadCount(std::size_t smallest) {
        std::size_t count = Read<std::uint32_t>();
        if (count > Left() / smallest) throw std::runtime_error("a count is larger than the file");
        return count;
    }
    std::span<const std::byte> Take(std::size_t size) {
        if (size > Left()) throw std::runtime_error("it ends too early");
        auto taken = bytes_.subspan(position_, size);
        position_ += size;
        return taken;
    }
    std::size_t Left() const { return bytes_.size() - position_; }

private:
    std::span<const std::byte> bytes_;
    std::size_t position_ = 0;
};

class ByteWriter {
public:
    template <class T>
    requires std::is_arithmetic_v<T>
    void Write(std::type_identity_t<T> value) { Put(std::as_bytes(std::span(&value, 1))); }
    void WriteText(std::string_view text) {
        Write<std::uint32_t>(static_cast<std::uint32_t>(text.size()));
        Put(std::as_bytes(std::span(text)));
    }
    void Put(std::span<const std::byte> bytes) { bytes_.insert(bytes_.end(), bytes.begin(), bytes.end()); }

    const std::vector<std::byte>& Bytes() const { return bytes_; }
    std::vector<std::byte> Release() { return std::move(bytes_); }

private:
    std::vector<std::byte> bytes_;
};

}  // namespace Engine
