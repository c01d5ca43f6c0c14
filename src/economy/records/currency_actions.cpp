/*
 * Applies coin and crystal changes to the player's core data through the clamping helpers and
 * lists the JSON fields of the two balance actions.
 */
#include "economy/records/currency_actions.h"

#include "economy/records/amounts.h"

namespace quarrytide {

void CoinsPendingActionUtils::addCoins(Player& player, int coins)
{
    // The sum is formed in 64 bits, so 2147483647 plus 1 stays 2147483647 and doesn't wrap.
    player.coreData->coins = addAmount(player.coreData->coins, coins);
}

void CoinsPendingActionUtils::subtractCoins(Player& player, int coins)
{
    // Holding 5 and spending 8 leaves 0, not -3.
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

}
