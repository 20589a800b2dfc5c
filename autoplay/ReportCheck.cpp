/*
 * Checks each event line that the device layer hands out while a ReportCheck lives. Check
 * remembers its texts, looks its name up in the catalogue and lets Fits compare keys and values.
 */
#include "autoplay/ReportCheck.h"

#include <algorithm>

#include "analytics/ReportCatalogue.h"
#include "device/EventLog.h"
#include "engine/base/Log.h"
#include "engine/files/Json.h"

namespace {

using Engine::Json;

// Apart from "double", only the kind "int" takes an int32; a kind with a list of words takes just
// one of these, unless it is "text".
bool Fits(const ReportKey& key, const Json& value) {
    if (key.kind == "double") return value.Is<double>();
    if ((key.kind == "int") != value.Is<std::int32_t>()) return false;
    return key.words.empty() || key.kind == "text" || std::ranges::count(key.words, value.ToText()) > 0;
}

// Every key in its place. Texts may be missing, numbers never.
bool Fits(const std::vector<ReportKey>& keys, const Json::Members& pairs) {
    auto pair = pairs.begin() + 1;  // behind the name
    for (const ReportKey& key : keys) {
        bool isThere = pair != pairs.end() && pair->first == key.name;
        if (!isThere && (key.kind == "int" || key.kind == "double")) return false;
        if (isThere && !Fits(key, (pair++)->second)) return false;
    }
    // Pairs left over are unknown, doubled or out of order, so they fail too.
    return pair == pairs.end();
}

}  // namespace

ReportCheck::ReportCheck() { Device::OnEvent.Add({this, &ReportCheck::Check}); }
ReportCheck::~ReportCheck() { Device::OnEvent.Remove({this, &ReportCheck::Check}); }

// Milestones of new players have names of their own, and say nothing else.
void ReportCheck::Check(const std::string& line) {
    Json report = Json::Parse(line);
    std::string name = report.Find("name")->ToText();
    const auto& pairs = *report.As<Json::Members>();
    for (const auto& [key, value] : pairs) {
        // Comes before the check, so HasSeen also knows the words of reports that don't fit.
        if (value.Is<std::string>()) seen_.insert(value.ToText());
    }
    auto event = ReportCatalogue.find(name);
    bool fits = event == ReportCatalogue.end() ? name.starts_with("zqt_") && pairs.size() == 1 : Fits(event->second, pairs);
    if (!fits) Engine::LogError("No such report: {}", line);
}
