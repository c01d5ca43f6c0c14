#include "economy/records/currency_actions.h"

#include "economy/records/amounts.h"
#include "economy/rewards/transaction_benefit_processor.h"

namespace quarrytide {

void CoinsPendingActionUtils::addCoins(Player& player, int coins)
{
    player.coreData->coins = addAmount(player.coreData->coins, coins);
}

void CoinsPendingActionUtils::subtractCoins(Player& player, int coins)
{
    player.coreData->coins = subtractAmount(player.coreData->coins, coins);
}

void CrystalsPendingActionsUtils::addCrystals(Player& player, int crystals)
{
    player.coreData->crystals = addAmount(player.coreData->crystals, crystals);
}

void CrystalsPendingActionsUtils::subtractCrystals(Player& player, int crystals)
{
    player.coreData->crystals = subtractAmount(player.coreData->crystals, crystals);
}

void BalancesAddToBalanceAction::fields(Fields& f)
{
    f("amount", amount);
    f("currency", currency);
}

void BalancesSubtractFromBalanceAction::fields(Fields& f)
{
    f("amount", amount);
    f("currency", currency);
}

void BuyInnerProductAction::fields(Fields& f)
{
    f("product", product);
    BenefitProcessorVersions::appendGiftVersion(f);
}

void BuyInnerProductAction::updatePlayer(Player& player)
{
    CoinsPendingActionUtils::subtractCoins(player, product.coinsPrice);
    CrystalsPendingActionsUtils::subtractCrystals(player, product.crystalsPrice);
    TransactionBenefitProcessor::Instance().applyBenefit(id, player, product.benefit, actionTime);
}

}
