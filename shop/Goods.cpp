/*
 * Spreads the contents of a product over a coin label and a row of reward slots.
 */
#include "shop/Goods.h"

#include <string>

#include "core/config/ItemIds.h"
#include "engine/scene/Node.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/RewardSlot.h"

namespace UI::Shop {

void ShowGoods(const std::vector<Config::ConfigIdCount>& goods, Extension::LangText* coins,
               const std::vector<Engine::Handle<Extension::RewardSlot>>& slots) {
    using Config::Items::Coins, Config::Items::CollectedCoins;
    std::size_t used = 0;
    for (const Config::ConfigIdCount& item : goods) {
        // Without a label coins take a slot like all else. Of several coin entries the label keeps
        // the last count; they are not added up.
        if (coins && (item.Id == Coins || item.Id == CollectedCoins)) {
            coins->SetText(std::to_string(item.Count));
        } else if (used < slots.size()) {
            // Slots may have been hidden by an earlier product, so each is switched on again.
            // Goods beyond the last slot are not shown.
            slots[used]->GetNode().SetActive(true);
            slots[used++]->Show(item);
        }
    }
    for (; used < slots.size(); ++used) slots[used]->GetNode().SetActive(false);
}

}  // namespace UI::Shop
