#pragma once

namespace Data {

// Makes the data managers of the player's progress, each after those it needs, and
// makes them anew when another save took the place of the old one.
class DataManager {
public:
    static void Create();
    static void Reload();
    static void Destroy();  // for games without an application around them
};

}  // namespace Data
