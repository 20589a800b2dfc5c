#include "core/locale/LocaleManager.h"

#include <algorithm>
#include <cctype>
#include <memory>

#include "core/native/NativeUtils.h"
#include "core/resource/BundleManager.h"
#include "core/resource/ResManager.h"
#include "device/Dialogs.h"
#include "engine/resource/TextTable.h"

namespace Locale {
namespace {

std::shared_ptr<Engine::TextTable> table;

// A phone says "de", or "de-AT".
std::string PathOf(std::string language) {
    language.resize(std::min(language.find_first_of("-_"), language.size()));
    std::ranges::transform(language, language.begin(),
                           [](unsigned char letter) { return static_cast<char>(std::tolower(letter)); });
    return "Locale/LanguageSource/" + language;
}

// A phone that speaks another language is no error.
bool IsSpoken(const std::string& path) {
    auto spoken = Bundle::Runtime::BundleManager::Instance()->GetAssetPathsByFolder(PathOf(""));
    return std::ranges::find(spoken, path) != spoken.end();
}

}  // namespace

void LocaleManager::Create() {
    std::string path = PathOf(NativeUtil::NativeUtils::GetDeviceLanguage());
    if (!IsSpoken(path)) path = PathOf("en");
    table = Resource::ResManager::LoadAsset<Engine::TextTable>(path);
    if (!table && Bundle::Runtime::BundleManager::Instance()->GiveUpDownloadedSet()) return Create();
    Device::SetWords(&Translate);
}

std::string LocaleManager::Translate(std::string_view key) {
    const std::string* text = table ? table->Find(key) : nullptr;
    return text ? *text : std::string(key);
}

std::string LocaleManager::GetCountry() { return NativeUtil::NativeUtils::GetDeviceCountry(); }

bool LocaleManager::IsNotInIrIqSy() {
    std::string country = GetCountry();
    return country != "IR" && country != "IQ" && country != "SY";
}

}  // namespace Locale
