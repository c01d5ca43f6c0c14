/*
 * Finds a currency's look by a linear search. The pointer leads into the vector, so it lasts only
 * while that isn't changed.
 */
#include "world/composition/world_icon_storage.h"

#include <algorithm>

namespace quarrytide {

const WorldUiElementStorage* WorldIconStorage::getUiElementStorage(PaymentCurrency type) const
{
    const auto found = std::ranges::find(worldUiElementStorages, type, &WorldUiElementStorage::paymentCurrencyType);
    return found == worldUiElementStorages.end() ? nullptr : &*found;
}

}
