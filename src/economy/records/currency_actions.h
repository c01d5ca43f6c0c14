#pragma once

#include "backend/records/pending_action.h"
#include "economy/records/inner_product.h"

namespace quarrytide {

struct CoinsPendingActionUtils {
    static void addCoins(Player& player, int coins);
    static void subtractCoins(Player& player, int coins); // down to 0
};
struct CrystalsPendingActionsUtils {
    static void addCrystals(Player& player, int crystals);
    static void subtractCrystals(Player& player, int crystals);
};

// What a bundle changes in the record at once: coins, crystals and energy. The rest comes back from the backend.
void applyBenefitToRecord(Player& player, const TransactionBenefit& benefit);

struct AddCoinsAction : PendingActionOf<"economics.coins.add-coins"> {
    int coins = 0;

    void fields(Fields& f) override { f("coins", coins); }
    void updatePlayer(Player& player) override { CoinsPendingActionUtils::addCoins(player, coins); }
};

struct UseCoinsAction : PendingActionOf<"economics.coins.use-coins"> {
    int coins = 0;

    void fields(Fields& f) override { f("coins", coins); }
    void updatePlayer(Player& player) override { CoinsPendingActionUtils::subtractCoins(player, coins); }
};

struct CheatAddCoins : PendingActionOf<"economics.coins.cheats-add-coins"> {
    int cheatedCoins = 0;

    void fields(Fields& f) override { f("coins", cheatedCoins); }
    void updatePlayer(Player& player) override { CoinsPendingActionUtils::addCoins(player, cheatedCoins); }
};

struct AddCrystalsAction : PendingActionOf<"economics.crystals.add-crystals"> {
    int crystals = 0;

    void fields(Fields& f) override { f("crystals", crystals); }
    void updatePlayer(Player& player) override { CrystalsPendingActionsUtils::addCrystals(player, crystals); }
};

struct UseCrystalsAction : PendingActionOf<"economics.crystals.use-crystals"> {
    int crystals = 0;

    void fields(Fields& f) override { f("crystals", crystals); }
    void updatePlayer(Player& player) override { CrystalsPendingActionsUtils::subtractCrystals(player, crystals); }
};

struct CheatAddCrystals : PendingActionOf<"economics.crystals.cheats-add-crystals"> {
    int cheatedCrystals = 0;

    void fields(Fields& f) override { f("crystals", cheatedCrystals); }
    void updatePlayer(Player& player) override { CrystalsPendingActionsUtils::addCrystals(player, cheatedCrystals); }
};

struct BalancesAddToBalanceAction : PendingActionOf<"economics.balances.add"> {
    int amount = 0;
    std::string currency;

    void fields(Fields& f) override;
    void updatePlayer(Player& player) override { player.coreData->balances->addToBalance(currency, amount); }
};

struct BalancesSubtractFromBalanceAction : PendingActionOf<"economics.balances.subtract"> {
    int amount = 0;
    std::string currency;

    void fields(Fields& f) override;
    void updatePlayer(Player& player) override { player.coreData->balances->subtractFromBalance(currency, amount); }
};

struct BuyInnerProductAction : PendingActionOf<"economics.transactions.buy-inner-product"> {
    InnerProduct product;

    void fields(Fields& f) override;
    void updatePlayer(Player& player) override;
};

}
