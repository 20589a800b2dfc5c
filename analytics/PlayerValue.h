#pragma once

#include <string>

#include "core/utils/Singleton.h"
#include "engine/base/Fields.h"
#include "engine/time/DateTime.h"

// Two libraries of the phone that judge the player from the day of the install on. Both
// want to know where the install came from.

namespace Platform::Zqt {

// What the player has brought in. The game only starts the library.
struct ZqtMgr {
    static void Create(Engine::DateTime installTime);
};

}  // namespace Platform::Zqt

namespace Platform::UserTag {

struct TagData {
    std::string name, value;
    FIELDS(name, value)
};

struct AfData {
    std::string mediaSource, afStatus, campaignId, campaignName, adSetId;
    FIELDS(mediaSource, afStatus, campaignId, campaignName, adSetId)
};

struct UserTagData {
    TagData countryData, mediaSourceData, optCateData, optData;
    AfData afData;
    int livingDay = 0;
    FIELDS(countryData, mediaSourceData, optCateData, optData, afData, livingDay)
};

// Where the player came from, as tags of the phone. They decide who takes part in the test
// of ads between screens.
class UserTagMgr : public Utils::Singleton<UserTagMgr> {
public:
    static void Create(Engine::DateTime installTime);

private:
    void UpdateUserTagData(const std::string& text);
    bool IsFrom(const char* country, const char* source, const char* optimisedFor = nullptr) const;
    bool IsInInterTest() const;

    UserTagData data_;
};

}  // namespace Platform::UserTag
