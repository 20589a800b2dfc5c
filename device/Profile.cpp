#include "device/Profile.h"

#include <filesystem>

#include "engine/files/Files.h"
#include "engine/files/JsonFields.h"
#include "engine/resource/RawBytes.h"
#include "engine/resource/Resources.h"

namespace Device {

Profile& Profile::Current() {
    static Profile profile;
    return profile;
}

Profile Profile::Read() {
    Profile profile;
    if (auto packed = Engine::Resources::Load<Engine::RawBytes>("Phone")) Engine::ReadJson(packed->Text(), profile);
    std::string own = Engine::Files::InData("phone.json");
    if (std::filesystem::exists(own)) Engine::ReadJson(Engine::Files::Read(own), profile);
    return profile;
}

}  // namespace Device
