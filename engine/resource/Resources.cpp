/*
 * Passes the static calls on to one shared pack, and does nothing while none is open, except that
 * missing files are still logged.
 */
#include "engine/resource/Resources.h"

#include <set>

#include "engine/base/Log.h"

namespace Engine {
namespace {

std::set<std::string> reported;

}  // namespace

std::shared_ptr<AssetPack> Resources::pack_;

bool Resources::Open(const std::string& packFile) {
    // Another pack may lack the same files, so each can be logged once more.
    reported.clear();
    pack_ = AssetPack::Open(packFile);
    return pack_ != nullptr;
}

void Resources::Close() { pack_ = nullptr; }

void Resources::ReportIfMissing(const std::string& file) {
    if (pack_ && pack_->Has(file)) return;
    if (reported.insert(file).second) LogError("{}: it is missing", file);
}

void Resources::Release(const void* asset) {
    if (pack_) pack_->Release(asset);
}

void Resources::ReleaseUnused() {
    if (pack_) pack_->ReleaseUnused();
}

}  // namespace Engine
