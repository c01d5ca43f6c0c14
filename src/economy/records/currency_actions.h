/*
 * Expresses changes to the player's coins, crystals and other balances as pending actions. Each
 * action carries its amount, names it for JSON in fields and applies it to the player record in
 * updatePlayer. Coins and crystals go through the two helper structs, which clamp the result,
 * while other currencies go to the balances record by their id. Spending reports no shortage, so a
 * caller that must refuse an unaffordable purchase has to compare the balance beforehand.
 */
#pragma once

#include "backend/records/pending_action.h"
#include "backend/records/player.h"

namespace quarrytide {

struct CoinsPendingActionUtils {
    static void addCoins(Player& player, int coins);
    static void subtractCoins(Player& player, int coins); // The balance stops at 0.
};
struct CrystalsPendingActionsUtils {
    static void addCrystals(Player& player, int crystals);
    static void subtractCrystals(Player& player, int crystals);
};

struct AddCoinsAction : PendingActionOf<"economics.coins.add-coins"> {
    int coins;

    explicit AddCoinsAction(int coins)
        : coins(coins)
    {
    }
    void fields(Fields& f) override { f("coins", coins); }
    void updatePlayer(Player& player) override { CoinsPendingActionUtils::addCoins(player, coins); }
};

// The amount is positive and gets subtracted: 30 coins used from 100 leave 70.
struct UseCoinsAction : PendingActionOf<"economics.coins.use-coins"> {
    int coins;

    explicit UseCoinsAction(int coins)
        : coins(coins)
    {
    }
    void fields(Fields& f) override { f("coins", coins); }
    void updatePlayer(Player& player) override { CoinsPendingActionUtils::subtractCoins(player, coins); }
};

// Has the same effect on the player as AddCoinsAction, but under an action id that keeps the two
// apart.
struct CheatAddCoins : PendingActionOf<"economics.coins.cheats-add-coins"> {
    int cheatedCoins;

    explicit CheatAddCoins(int cheatedCoins)
        : cheatedCoins(cheatedCoins)
    {
    }
    // The key is coins, as in the ordinary action, and differs from the member's name.
    void fields(Fields& f) override { f("coins", cheatedCoins); }
    void updatePlayer(Player& player) override { CoinsPendingActionUtils::addCoins(player, cheatedCoins); }
};

struct AddCrystalsAction : PendingActionOf<"economics.crystals.add-crystals"> {
    int crystals;

    explicit AddCrystalsAction(int crystals)
        : crystals(crystals)
    {
    }
    void fields(Fields& f) override { f("crystals", crystals); }
    void updatePlayer(Player& player) override { CrystalsPendingActionsUtils::addCrystals(player, crystals); }
};

struct UseCrystalsAction : PendingActionOf<"economics.crystals.use-crystals"> {
    int crystals;

    explicit UseCrystalsAction(int crystals)
        : crystals(crystals)
    {
    }
    void fields(Fields& f) override { f("crystals", crystals); }
    void updatePlayer(Player& player) override { CrystalsPendingActionsUtils::subtractCrystals(player, crystals); }
};

struct CheatAddCrystals : PendingActionOf<"economics.crystals.cheats-add-crystals"> {
    int cheatedCrystals;

    explicit CheatAddCrystals(int cheatedCrystals)
        : cheatedCrystals(cheatedCrystals)
    {
    }
    void fields(Fields& f) override { f("crystals", cheatedCrystals); }
    void updatePlayer(Player& player) override { CrystalsPendingActionsUtils::addCrystals(player, cheatedCrystals); }
};

// The currency is data here, so another currency needs no action type of its own. A negative
// amount or an empty id changes no balance.
struct BalancesAddToBalanceAction : PendingActionOf<"economics.balances.add"> {
    int amount;
    std::string currency;

    BalancesAddToBalanceAction(int amount, std::string currency)
        : amount(amount)
        , currency(std::move(currency))
    {
    }
    void fields(Fields& f) override;
    void updatePlayer(Player& player) override { player.coreData->balances->addToBalance(currency, amount); }
};

// Takes a positive amount. The balances count a negative one as 0, so this action can't raise a
// balance.
struct BalancesSubtractFromBalanceAction : PendingActionOf<"economics.balances.subtract"> {
    int amount;
    std::string currency;

    BalancesSubtractFromBalanceAction(int amount, std::string currency)
        : amount(amount)
        , currency(std::move(currency))
    {
    }
    void fields(Fields& f) override;
    void updatePlayer(Player& player) override { player.coreData->balances->subtractFromBalance(currency, amount); }
};

}
