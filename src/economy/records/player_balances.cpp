/*
 * Keeps amounts by currency id and converts them to and from a JSON list. Adding and subtracting
 * read the current amount, clamp the result and store it through setBalance, which drops empty
 * ids.
 */
#include "economy/records/player_balances.h"

#include "economy/records/amounts.h"

namespace quarrytide {

std::vector<std::string> PlayerBalances::currencies() const
{
    std::vector<std::string> ids;
    for (const auto& [currency, amount] : balances) ids.push_back(currency);
    return ids;
}

int PlayerBalances::getBalance(const std::string& id) const
{
    const int* amount = balances.get(id);
    return amount ? *amount : 0;
}

void PlayerBalances::setBalance(const std::string& id, int value)
{
    if (!id.empty()) balances.set(id, value);
}

void PlayerBalances::addToBalance(const std::string& id, int amount)
{
    if (amount >= 0) setBalance(id, addAmount(getBalance(id), amount));
}

void PlayerBalances::subtractFromBalance(const std::string& id, int amount)
{
    // Subtracting from an unknown currency stores a 0 for it, so currencies() lists it from then
    // on.
    setBalance(id, subtractAmount(getBalance(id), std::max(amount, 0)));
}

JSONObject PlayerBalances::toJSON() const
{
    std::vector<Pair> list;
    for (const auto& [currency, amount] : balances) {
        // Zero entries aren't written, so they are gone after a save and a load.
        if (amount <= 0) continue;
        list.emplace_back();
        list.back().currency = currency;
        list.back().amount = amount;
    }
    JSONObject json;
    if (!list.empty()) json.set("list", list);
    return json;
}

void PlayerBalances::fromJSON(const JSONObject& json)
{
    // Loading replaces the old amounts and doesn't merge with them.
    balances.clear();
    for (const Pair& pair : JsonExtensions::readArray<Pair>(json, "list")) setBalance(pair.currency, pair.amount);
}

}
