#pragma once

#include "device/Calls.h"

namespace Varnholt::Orvik::Analytics::Runtime {

// The class of the phone that takes the reports.
constexpr const char* AndroidClassName = "com.varnholt.orvik.analytics.GameAnalytics";

}  // namespace Varnholt::Orvik::Analytics::Runtime
