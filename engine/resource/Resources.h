#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/resource/AssetPack.h"

// The resources built into the application, by path without ending and by type:
//
//   auto atlas = Resources::Load<Atlas>("Atlas/Play");
//
// Each is read on first use and shared. Main thread only.
namespace Engine {

class Resources {
public:
    static bool Open(const std::string& packFile);  // false, after a log line, when it cannot be read
    static void Close();

    template <class T>
    static std::shared_ptr<T> Load(std::string_view path) {
        if (!pack_ || path.empty()) return nullptr;
        return pack_->Load<T>(std::string(path).append(T::Ending));
    }
    // For what another file names. A missing one is reported like a damaged one: once, however many name it.
    template <class T>
    static std::shared_ptr<T> Need(std::string_view path) {
        auto found = Load<T>(path);
        if (!found && !path.empty()) ReportIfMissing(std::string(path).append(T::Ending));
        return found;
    }
    // Those of one kind that were loaded so far.
    template <class T>
    static std::vector<std::shared_ptr<T>> Loaded() {
        return pack_ ? pack_->Loaded<T>() : std::vector<std::shared_ptr<T>>{};
    }
    static void Release(const void* asset);
    static void ReleaseUnused();

private:
    static void ReportIfMissing(const std::string& file);

    static std::shared_ptr<AssetPack> pack_;
};

}  // namespace Engine
