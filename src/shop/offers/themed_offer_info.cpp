/*
 * Answers the questions that the sale system asks about a themed offer from the offer's row in the
 * table. Starting depends on the player's level, and the price on the average payment. Showing the
 * offer is passed on to ThemedOfferRoute, which also holds the record of what has been shown;
 * finishing or resetting a sale changes that record.
 */
#include "shop/offers/themed_offer_info.h"

#include "board/tables/table_ids.h"
#include "economy/experience/experience_manager.h"
#include "shop/offers/themed_offer_route.h"
#include "world/composition/merge_world_scene_base.h"

#include <algorithm>

namespace quarrytide {

bool ThemedOfferInfo::isStartConditionFullFilled()
{
    return ExperienceManager::Instance().mainExperienceLevel() >= offer.minLevel;
}

void ThemedOfferInfo::initPurchaseId()
{
    // The first suiting tier wins, so the order of the row matters, and the row must have tiers.
    // An average of 5 in SuperEnergyOffer gives super_energy_p6 on the main table and
    // super_energy_p6_second on the second.
    const auto tier = std::ranges::find_if(offer.tiers, [](const auto& one) { return one.suits(averageCheck()); });
    currentProductId = {{MAIN_TABLE_ID, {tier->pricePoint, tier->product}},
        {SECOND_TABLE_ID, {tier->pricePoint, std::string(tier->product) + "_second"}}};
}

std::optional<PaymentProductId> ThemedOfferInfo::getPurchaseId()
{
    // A timed offer skips this and keeps the product chosen by the last initPurchaseId, so its
    // price holds still while it runs.
    if (offer.isInstant()) initPurchaseId();
    return getCurrentTablePaymentProductId();
}

std::optional<MergeItemBenefit> ThemedOfferInfo::getFirstItem()
{
    const TransactionBenefit* gift = getGift();
    // No gift and a gift without items both give an empty result.
    if (!gift || gift->mergeItems.empty()) return {};
    return gift->mergeItems.front();
}

void ThemedOfferInfo::createPopUp(Ref<MergeWorldSceneBase> scene, Own<Sale> saleInDelegate, CallbackVoid callback)
{
    ThemedOfferRoute::startRoute(scene, saleInDelegate, offer.makeRoute(), std::move(callback));
}

MiniRoute ThemedOfferInfo::getCustomRoute() const
{
    // Captures the table row and not this, so the returned function does not depend on how long
    // the description lives.
    return [&offer = offer](
               Ref<GameScene> scene, MiniRouteParams& args) { ThemedOfferRoute::commonRoute(offer, scene, args); };
}

void ThemedOfferInfo::onSaleFinish()
{
    BaseSaleInfo::onSaleFinish();
    ThemedOfferRoute::tryChangeShowedState(ThemedOfferRoute::saleShowSaver(offer.type), *this, false);
}

void ThemedOfferInfo::resetSale()
{
    ThemedOfferRoute::saleShowSaver(offer.type) = {};
}

}
