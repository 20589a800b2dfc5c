/*
 * Carries the purchase client's callbacks to the lists of listeners that PurchaseMgr fills. A paid
 * product goes through the success listeners first, and a Complete from them sends it on to the
 * analysis listeners. Failures go to a list of their own, in the order of joining.
 */
#include "shop/PurchaseListener.h"

#include <ranges>

#include "analytics/AnalyzeMgr.h"
#include "core/log/Log.h"

namespace Platform::Purchase {

PurchaseProcessingResult PurchaseListener::ProcessPurchase(const PurchaseProduct& product) {
    auto answer = PurchaseProcessingResult::Pending;
    try {
        for (const auto& listener : OnSuccess | std::views::reverse) {
            // A later Pending does not take a Complete back: the answers Pending, Complete,
            // Pending give Complete.
            if (listener(product) == PurchaseProcessingResult::Complete) answer = PurchaseProcessingResult::Complete;
        }
    } catch (const std::exception& error) {
        Log::D::Error("[PurchaseListener] OnPurchaseComplete exception: {0})", error.what());
        return PurchaseProcessingResult::Pending;
    }
    if (answer == PurchaseProcessingResult::Complete) {
        for (const auto& listener : OnSuccessAnalyze) listener(product);
    }
    return answer;
}

void PurchaseListener::OnPurchaseFailed(const PurchaseProduct& product, const PurchaseErrorMsg& error) {
    for (const auto& listener : OnFail) listener(product, error);
}

void PurchaseListener::SendEvent(const std::string& name, const EventParams& parameters) {
    using Analyze::AnalyzeMgr;
    AnalyzeMgr::SendEvent(name, parameters, AnalyzeMgr::AnalyticsPlatform::Varnholt);
}

}  // namespace Platform::Purchase
