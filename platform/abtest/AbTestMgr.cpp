#include "platform/abtest/AbTestMgr.h"

#include "device/Calls.h"

namespace Platform::AbTest {

const std::string& AbTestMgr::GetGroupId() {
    static std::string id;
    if (id.empty()) id = ::Device::Call<std::string>("com.varnholt.orvik.abtest.AbTestBridge", "getGroupId");
    return id;
}

}  // namespace Platform::AbTest
