#include "engine/resource/Resources.h"

namespace Engine {

std::shared_ptr<AssetPack> Resources::pack_;

bool Resources::Open(const std::string& packFile) {
    pack_ = AssetPack::Open(packFile);
    return pack_ != nullptr;
}

void Resources::Close() { pack_ = nullptr; }

void Resources::Release(const void* asset) {
    if (pack_) pack_->Release(asset);
}

void Resources::ReleaseUnused() {
    if (pack_) pack_->ReleaseUnused();
}

}  // namespace Engine
