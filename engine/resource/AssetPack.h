#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/resource/PackFile.h"

// A pack opened for use: every asset is read once and then shared. A class can
// be loaded when it has
//
//   static std::shared_ptr<T> Read(const AssetBytes& source);  // throws a std::exception with the reason
//   static constexpr std::string_view Ending = ".clip";        // only for built-in resources
//
// A missing asset gives none without a word; a damaged one gives none and one
// line in the log. Closing a pack leaves alive what others still hold.
namespace Engine {

class AssetPack {
public:
    static std::shared_ptr<AssetPack> Open(const std::string& file);  // none, after a log line, when it cannot be read
    explicit AssetPack(std::shared_ptr<const PackFile> file) : file_(std::move(file)) {}

    bool Has(std::string_view path) const { return file_->Has(path); }

    template <class T>
    std::shared_ptr<T> Load(std::string_view path) {
        return std::static_pointer_cast<T>(
            Load(path, typeid(T), [](const AssetBytes& source) -> std::shared_ptr<void> { return T::Read(source); }));
    }

    template <class T>
    std::vector<std::shared_ptr<T>> Loaded() const {
        std::vector<std::shared_ptr<T>> loaded;
        auto assets = assets_.find(typeid(T));
        if (assets == assets_.end()) return loaded;
        for (const auto& [path, asset] : assets->second) {
            if (asset) loaded.push_back(std::static_pointer_cast<T>(asset));
        }
        return loaded;
    }

    // The next request reads it anew; whoever holds it keeps it.
    void Release(const void* asset);
    void ReleaseUnused();

private:
    using Reader = std::shared_ptr<void> (*)(const AssetBytes&);
    std::shared_ptr<void> Load(std::string_view path, std::type_index type, Reader read);

    std::shared_ptr<const PackFile> file_;
    std::map<std::type_index, std::map<std::string, std::shared_ptr<void>, std::less<>>> assets_;
};

}  // namespace Engine
