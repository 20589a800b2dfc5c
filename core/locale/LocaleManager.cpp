/*
 * Picks one text table from the phone's list of languages and answers lookups from it. Create
 * loads the table, which all later translations share, and then hands Translate to the device
 * dialogs.
 */
#include "core/locale/LocaleManager.h"

#include <algorithm>
#include <cctype>
#include <memory>
#include <sstream>

#include "core/native/NativeUtils.h"
#include "core/resource/BundleManager.h"
#include "core/resource/ResManager.h"
#include "device/Dialogs.h"
#include "engine/resource/TextTable.h"

namespace Locale {
namespace {

std::shared_ptr<Engine::TextTable> table;

// A phone says "de", or "de-AT"; a desktop "de_AT.UTF-8".
std::string PathOf(std::string language) {
    // Without a separator the search gives npos, and the minimum keeps the whole text; "de-AT" is
    // cut to "de".
    language.resize(std::min(language.find_first_of("-_.@"), language.size()));
    // The paths are compared letter by letter, so case matters.
    std::ranges::transform(language, language.begin(),
                           [](unsigned char letter) { return static_cast<char>(std::tolower(letter)); });
    return "Locale/LanguageSource/" + language;
}

// The first of "nl:de" that the game speaks. A phone that speaks none of them is no error.
std::string BestPath(const std::string& languages) {
    auto spoken = Bundle::Runtime::BundleManager::Instance()->GetAssetPathsByFolder(PathOf(""));
    std::istringstream wanted(languages);
    for (std::string language; std::getline(wanted, language, ':');) {
        if (std::ranges::find(spoken, PathOf(language)) != spoken.end()) return PathOf(language);
    }
    // Not checked against the list, so loading it may still fail.
    return PathOf("en");
}

}  // namespace

void LocaleManager::Create() {
    table = Resource::ResManager::LoadAsset<Engine::TextTable>(BestPath(NativeUtil::NativeUtils::GetDeviceLanguage()));
    // Starts over, language choice included, until a table loads or there is no downloaded set to
    // give up. In the latter case the table stays null.
    if (!table && Bundle::Runtime::BundleManager::Instance()->GiveUpDownloadedSet()) return Create();
    Device::SetWords(&Translate);
}

std::string LocaleManager::Translate(std::string_view key) {
    // Without a table or an entry the key itself comes back.
    const std::string* text = table ? table->Find(key) : nullptr;
    return text ? *text : std::string(key);
}

std::string LocaleManager::GetCountry() { return NativeUtil::NativeUtils::GetDeviceCountry(); }

bool LocaleManager::IsNotInIrIqSy() {
    std::string country = GetCountry();
    return country != "IR" && country != "IQ" && country != "SY";
}

}  // namespace Locale
