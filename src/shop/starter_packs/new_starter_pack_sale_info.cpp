/*
 * Sets the terms of the first pack, 48 hours on sale, and ties its start to the player's main
 * level.
 */
#include "shop/starter_packs/new_starter_pack_sale_info.h"

#include "data/time/time_utils.h"
#include "economy/experience/experience_manager.h"
#include "shell/routes/game_story.h"
#include "shop/payments/product_id.h"

namespace quarrytide {

NewStarterPackSaleInfo::NewStarterPackSaleInfo()
    : StarterPackInfo({.saleId = SaleId,
          .productId = ProductId::newStarterPackId,
          .duration = TimeUtilsMS::hours(48),
          .sameSaleInterval = TimeUtilsMS::days(7)})
{
}

bool NewStarterPackSaleInfo::isStartConditionFullFilled()
{
    // Once the offer has ended, hasEndedBefore() bars another start, whatever the interval of
    // seven days allows.
    return ExperienceManager::Instance().mainExperienceLevel() >= GameStory::NEW_STARTER_PACK_LEVEL
        && !hasEndedBefore();
}

}
