#include "economy/records/currency_actions.h"

#include "data/records/record_lists.h"
#include "economy/records/amounts.h"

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

void applyBenefitToRecord(Player& player, const TransactionBenefit& benefit)
{
    if (benefit.crystals > 0) CrystalsPendingActionsUtils::addCrystals(player, benefit.crystals);
    if (benefit.coins > 0) CoinsPendingActionUtils::addCoins(player, benefit.coins);
    for (const AdditionalBenefit& entry : benefit.additionalBenefits)
        if (const auto energy = findRecord(player.mergeData->energyInfos, &PlayerEnergyInfo::tableId, entry.parentId))
            energy->applyEnergyBenefit(entry);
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
    applyBenefitToRecord(player, product.benefit);
}

}
