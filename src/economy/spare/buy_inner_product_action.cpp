/*
 * Carries the whole product as its payload, so that the price and the bundle change the player
 * record in one step.
 */
#include "economy/spare/buy_inner_product_action.h"

#include "economy/records/currency_actions.h"
#include "economy/rewards/transaction_benefit_processor.h"
#include "economy/spare/benefit_processor_versions.h"

namespace quarrytide {

void BuyInnerProductAction::fields(Fields& f)
{
    f("product", product);
    BenefitProcessorVersions::appendGiftVersion(f);
}

void BuyInnerProductAction::updatePlayer(Player& player)
{
    CoinsPendingActionUtils::subtractCoins(player, product.coinsPrice);
    CrystalsPendingActionsUtils::subtractCrystals(player, product.crystalsPrice);
    // The id and time are the action's own, so the bundle is credited under the same identity as
    // the payment.
    TransactionBenefitProcessor::Instance().applyBenefit(id, player, product.benefit, actionTime);
}

}
