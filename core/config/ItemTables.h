#pragma once

#include "core/config/Conf.h"

namespace Config {

// One row per item or currency. Its id stands in rewards, costs and the item bag.
struct ConfItem : Conf<ConfItem> {
    int ID = 0;
    std::string Name, Icon;  // the icon lies in the common interface atlas
    int Max = 0;             // the most that the bag holds
    FIELDS(ID, Name, Icon, Max)
};

// A reward that stands for several: ids above LastItemId.
struct ConfItemGroup : Conf<ConfItemGroup> {
    int ID = 0;
    std::string Name, Icon;
    int Level = 0;  // which chest shows it
    std::vector<ConfigIdCount> Reward;
    FIELDS(ID, Name, Icon, Level, Reward)
};

}  // namespace Config
