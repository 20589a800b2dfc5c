#pragma once

#include "core/utils/Singleton.h"

namespace View {

// Made at the start for rewards that are shown without a page. No reward asks for it.
class SimpleRewardViewManager : public Utils::Singleton<SimpleRewardViewManager> {};

}  // namespace View
