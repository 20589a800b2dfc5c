#include "core/utils/ServiceSettings.h"

#include "engine/files/JsonFields.h"
#include "engine/resource/RawBytes.h"
#include "engine/resource/Resources.h"

namespace Utils {

ServiceSettings& ServiceSettings::Get() {
    static ServiceSettings settings = [] {
        ServiceSettings read;
        if (auto record = Engine::Resources::Load<Engine::RawBytes>("Services")) Engine::ReadJson(record->Text(), read);
        return read;
    }();
    return settings;
}

}  // namespace Utils
