/*
 * Answers whether an offer can be taken now and records that it was. The answers are computed
 * afresh from the managers of experience, purchases and ads, and postTransaction writes to the
 * latter two, which is how a taking lowers the next quantity.
 */
#include "shop/market/limited_offer.h"

#include "economy/experience/experience_manager.h"
#include "services/ads/rewarded_video_manager.h"
#include "shop/market/purchase_keywords.h"
#include "shop/market/purchases_history_manager.h"
#include "shop/monetization/ads_info_manager.h"

#include <algorithm>

namespace quarrytide {

bool LimitedOffer::isAvailableByLevel() const
{
    return unlocksAtLevel < 1 || ExperienceManager::Instance().mainExperienceLevel() >= unlocksAtLevel;
}

std::string LimitedOffer::getUnlockTitle() const
{
    return PurchaseKeywords::UNLOCK_AT_TITLE() + ' ' + std::to_string(unlocksAtLevel);
}

int LimitedOffer::getQuantityLeft() const
{
    // A cooldown takes precedence over the stock: such an offer has one piece when the wait is
    // over and a video is ready, otherwise none.
    if (offerCooldown > 0) return cooldownLeft() < 1 && RewardedVideoManager::Instance().isReadyToShow() ? 1 : 0;
    if (defaultQuantity < 1) return UNLIMITED;
    return std::max(0, defaultQuantity - PurchasesHistoryManager::Instance().getInfo(productId).timesBought);
}

BackendTime LimitedOffer::getNextCooldownExpire() const
{
    return offerCooldown == 0 ? BackendTime::Unknown : BackendTime::BackendNow() + cooldownLeft();
}

int64_t LimitedOffer::cooldownLeft() const
{
    const BackendTime lastViewed = AdsInfoManager::Instance().getInfo(getAdProductId(productId)).value();
    // With a cooldown of 60000, a viewing 45000 ago leaves 15000 and one 70000 ago gives -10000.
    // Zero or less means that the wait is over.
    return offerCooldown - BackendTime::BackendNow().timeSince(lastViewed);
}

void LimitedOffer::postTransaction()
{
    const BackendTime now = BackendTime::BackendNow();
    if (defaultQuantity > 0) PurchasesHistoryManager::Instance().setBoughtTime(productId, now);
    if (offerCooldown > 0) AdsInfoManager::Instance().setLastViewedTime(getAdProductId(productId), now);
}

}
