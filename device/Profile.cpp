#include "device/Profile.h"

namespace Device {

Profile& Profile::Current() {
    static Profile profile;
    return profile;
}

}  // namespace Device
