#pragma once

#include <string>
#include <string_view>

// Texts by numeric key ("899") in the player's language, or in English when the game
// doesn't speak it, and in which country the phone is. Before Create every text is its key.
namespace Locale {

class LocaleManager {
public:
    static void Create();

    static std::string Translate(std::string_view key);

    static std::string GetCountry();  // "US"
    static bool IsInUs() { return GetCountry() == "US"; }
    static bool IsInDe() { return GetCountry() == "DE"; }
    static bool IsInFr() { return GetCountry() == "FR"; }
    static bool IsInUk() { return GetCountry() == "GB"; }
    static bool IsInAu() { return GetCountry() == "AU"; }
    static bool IsInCa() { return GetCountry() == "CA"; }
    static bool IsInIndia() { return GetCountry() == "IN"; }
    static bool IsNotInIrIqSy();
};

}  // namespace Locale
