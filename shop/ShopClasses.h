#pragma once

namespace UI {

void RegisterShopClasses();  // what templates of the shop name; called at start

}  // namespace UI
