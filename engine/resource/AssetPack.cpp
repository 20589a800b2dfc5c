#include "engine/resource/AssetPack.h"

#include <exception>

#include "engine/base/Log.h"

namespace Engine {

std::shared_ptr<AssetPack> AssetPack::Open(const std::string& file) {
    try {
        return std::make_shared<AssetPack>(PackFile::Open(file));
    } catch (const std::exception& error) {
        LogError("{}: {}", file, error.what());
        return nullptr;
    }
}

std::shared_ptr<void> AssetPack::Load(std::string_view path, std::type_index type, Reader read) {
    auto& assets = assets_[type];
    if (auto known = assets.find(path); known != assets.end()) return known->second;
    if (!file_->Has(path)) return nullptr;

    // A damaged asset is remembered as none, so that it is reported once and not at every frame.
    // So is one that is being read, which ends a template that holds a copy of itself.
    std::shared_ptr<void>& asset = assets[std::string(path)];
    try {
        asset = read(file_->Read(path));
    } catch (const std::exception& error) {
        LogError("{}: {}", path, error.what());
    }
    return asset;
}

void AssetPack::Release(const void* asset) {
    for (auto& [type, assets] : assets_) {
        std::erase_if(assets, [&](const auto& entry) { return entry.second.get() == asset; });
    }
}

void AssetPack::ReleaseUnused() {
    // Assets hold one another, so letting one go may free the next. Damaged ones stay known.
    std::size_t released = 1;
    while (released > 0) {
        released = 0;
        for (auto& [type, assets] : assets_) {
            released += std::erase_if(assets, [](const auto& entry) { return entry.second.use_count() == 1; });
        }
    }
}

}  // namespace Engine
