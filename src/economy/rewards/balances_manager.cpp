/*
 * Keeps one observable amount for each currency that was asked for, and refreshes them all when a
 * player update arrives. Changes take another path: they are queued as pending actions and don't
 * touch the subjects here.
 */
#include "economy/rewards/balances_manager.h"

#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "backend/player/merge_api.h"
#include "economy/records/currency_actions.h"

namespace quarrytide {

void BalancesManager::init()
{
    Api::Instance().playerUpdate.subscribe(
        &MergeApi::ManagersContext(), [this](const Own<Player>& player) { onPlayerUpdated(player); });
}

void BalancesManager::onPlayerUpdated(const Own<Player>& player)
{
    // An update without a player keeps the last known balances.
    if (player) setNewBalances(player->coreData->balances);
}

void BalancesManager::setNewBalances(const Own<PlayerBalances>& balances)
{
    // The new balances are stored before any subject is notified, so a listener that asks for a
    // further currency already reads the new amount.
    currentBalances = balances;
    // A listener may ask for another balance, which adds to the map, so this walks a copy.
    std::vector<std::pair<std::string, IBehaviorSubject<int>>> followed(balanceSubjects.begin(), balanceSubjects.end());
    for (auto& [currency, amount] : followed) amount.setValue(currentBalances->getBalance(currency));
}

IBehaviorSubjectReadonly<int> BalancesManager::getBalance(const std::string& currency)
{
    // A subject is created on the first request, with 0 if no balances have arrived yet.
    // setNewBalances corrects it later.
    if (const auto* known = balanceSubjects.get(currency)) return *known;
    return balanceSubjects.set(
        currency, BehaviorSubject<int>(currentBalances ? currentBalances->getBalance(currency) : 0));
}

void BalancesManager::addToBalance(const std::string& currency, int amount)
{
    ApiPendingActions::addAction(make<BalancesAddToBalanceAction>(amount, currency));
}

void BalancesManager::subtractFromBalance(const std::string& currency, int amount, PendingActionMode mode)
{
    ApiPendingActions::addAction(make<BalancesSubtractFromBalanceAction>(amount, currency), mode);
}

}
