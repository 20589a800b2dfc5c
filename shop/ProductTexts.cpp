/*
 * Gives the price text of a product, preferring the store's own.
 */
#include "shop/ProductTexts.h"

#include <fmt/format.h>

#include "shop/PurchaseMgr.h"

namespace UI::Shop {

std::string PriceText(const std::string& productId, float otherwise, const char* sign) {
    std::string price = Platform::Purchase::PurchaseMgr::GetLocalizedPriceString(productId);
    // Trailing zeros are dropped: with "$", 4.99 gives $4.99 and 5 gives $5.
    return price.empty() ? fmt::format("{}{:g}", sign, otherwise) : price;
}

}  // namespace UI::Shop
