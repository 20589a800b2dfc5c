/*
 * Passes the game's purchase calls on to one store module, held in the static module_ from Init to
 * Close. Calls outside that span log an error and do nothing else, so a purchase asked for too
 * early is dropped, not queued.
 */
#include "shop/purchase/PurchaseManager.h"

#include "engine/base/Log.h"
#include "shop/purchase/GooglePlayImpl.h"

namespace Varnholt::Orvik::Purchase::Runtime {

const PurchaseSettings::Ids& PurchaseSettings::GetInAppProductIdsTotal() const {
    if (InAppProductIdsNonConsumable.empty()) return InAppProductIds;
    // Consumable ids come first: two of them and one non-consumable give three. An empty total_
    // means not joined yet, as a joined list holds at least one id.
    if (total_.empty()) {
        total_ = InAppProductIds;
        total_.insert(total_.end(), InAppProductIdsNonConsumable.begin(), InAppProductIdsNonConsumable.end());
    }
    return total_;
}

std::unique_ptr<IPurchaseModule> PurchaseModuleFactory::CreateModule() {
    return std::make_unique<Platform::GooglePlay::GooglePlayImpl>();
}

void PurchaseManager::Init(IPurchaseListener& listener, const PurchaseSettings& settings) {
    PurchaseLogger::isDebug = settings.IsDebug;
    // A second Init keeps the first module and listener, though it has already changed isDebug.
    if (module_) return PurchaseLogger::LogError("[PurchaseManager]: Init duplicated!!");
    auto factory = settings.PurchaseModuleFactory;
    module_ = factory ? factory->CreateModule() : PurchaseModuleFactory().CreateModule();
    // module_ is set before this call, so a listener called from within it can already use the
    // manager.
    module_->Init(listener, settings);
}

void PurchaseManager::Close() { module_.reset(); }

IPurchaseModule* PurchaseManager::Module() {
    if (!module_) PurchaseLogger::LogError("[PurchaseManager]: Init First!");
    return module_.get();
}

void PurchaseManager::Purchase(const std::string& productId, const EventParams& parameters) {
    if (auto* module = Module()) module->Purchase(productId, parameters);
}

void PurchaseManager::ReportOpen() {
    if (auto* module = Module()) module->ReportOpen();
}

void PurchaseManager::SetVarnholtId(const std::string& varnholtId) {
    if (auto* module = Module()) module->SetVarnholtId(varnholtId);
}

const PurchaseProduct* PurchaseManager::GetProduct(const std::string& productId) {
    auto* module = Module();
    return module && !productId.empty() ? module->GetAllProducts().Find(productId) : nullptr;
}

void PurchaseLogger::LogError(const std::string& text) { Engine::WriteLog(Engine::LogKind::Error, text); }

}  // namespace Varnholt::Orvik::Purchase::Runtime
