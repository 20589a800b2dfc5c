#pragma once

#include <string>

namespace UI::Shop {

// A price as the store writes it for this player; before it has said, the one of our own table behind the sign.
std::string PriceText(const std::string& productId, float otherwise, const char* sign = "$ ");

}  // namespace UI::Shop
