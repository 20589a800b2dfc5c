/*
 * Reads the "Services" record on the first call and hands out that one object by reference
 * afterwards.
 */
#include "core/utils/ServiceSettings.h"

#include "engine/resource/SettingsRecord.h"

namespace Utils {

ServiceSettings& ServiceSettings::Get() {
    static ServiceSettings settings = Engine::ReadSettings<ServiceSettings>("Services");
    return settings;
}

}  // namespace Utils
