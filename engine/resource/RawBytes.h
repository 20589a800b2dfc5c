#pragma once

#include <memory>
#include <span>
#include <string_view>

#include "engine/resource/PackFile.h"

// An asset that is only bytes or text: configuration packs, settings records.
namespace Engine {

class RawBytes {
public:
    static constexpr std::string_view Ending = ".bytes";
    static std::shared_ptr<RawBytes> Read(const AssetBytes& source) { return std::make_shared<RawBytes>(source); }
    explicit RawBytes(AssetBytes source) : source_(std::move(source)) {}

    std::span<const std::byte> Bytes() const { return source_.bytes; }
    std::string_view Text() const { return source_.Text(); }

private:
    AssetBytes source_;
};

}  // namespace Engine
