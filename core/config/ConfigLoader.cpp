#include "core/config/ConfigLoader.h"

#include "core/config/AllTables.h"
#include "core/log/Log.h"

namespace Config {
namespace {

// Once a run, however often it is asked for.
template <class Tables>
void Register() {
    static const bool registered = [] {
        Tables::ForEach([]<class Row>() { ConfigLoader::Add(TableName<Row>(), ConfigLoader::Create<Row>); });
        return true;
    }();
    (void)registered;
}

}  // namespace

std::map<std::string, ConfigLoader::ConfigCreateFunc, std::less<>> ConfigLoader::loadItems_;

void ConfigLoader::Add(std::string file, ConfigCreateFunc callback) {
    if (!loadItems_.emplace(file, std::move(callback)).second) throw std::logic_error("The table " + file + " is registered twice");
}

const ConfigLoader::ConfigCreateFunc* ConfigLoader::GetLoaderItem(std::string_view file) {
    auto item = loadItems_.find(file);
    return item == loadItems_.end() ? nullptr : &item->second;
}

void ConfigLoader::LoadConfig(std::span<const std::byte> pack) {
    ByteArray bytes(pack);
    try {
        while (bytes.ReadAvailable()) {
            std::string file = bytes.ReadUTF();
            int rowCount = bytes.ReadInt();
            int length = bytes.ReadInt();
            const ConfigCreateFunc* callback = GetLoaderItem(file);
            if (length < 1 || !callback) Log::D::Error("[ConfigLoader] Config {0} cannot load, length {1}", file, length);
            auto rows = bytes.ReadBytes(std::max(length, 0));
            if (length > 0 && callback) CreateConfig(rows, file, rowCount, *callback);
        }
    } catch (const std::out_of_range& error) {
        Log::D::Error("[ConfigLoader] The pack is damaged behind its last table: {0}", error.what());
    }
}

void ConfigLoader::CreateConfig(std::span<const std::byte> rows, const std::string& file, int rowCount, const ConfigCreateFunc& callback) {
    try {
        ConfigBinLoader loader(rows);
        callback(loader, rowCount);
    } catch (const std::exception& error) {
        Log::D::Error("[ConfigLoader] Read buff of [{0}] error. \n Exception: {1}", file, error.what());
    }
}

void Configs::Init() { Register<CoreTables>(); }

void ConfigsBundle::Init() { Register<StageTables>(); }

}  // namespace Config
