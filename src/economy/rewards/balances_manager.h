#pragma once

#include "backend/records/pending_action_mode.h"
#include "engine/core/ordered_map.h"
#include "runtime/app/manager.h"
#include "runtime/subjects/behavior_subject.h"

namespace quarrytide {

struct Player;
struct PlayerBalances;

// Follows the player's named balances, such as "piggyBank", and changes them through pending actions.
class BalancesManager : public Manager<BalancesManager> {
public:
    void init() override;

    // Every request for one currency gets the same subject. A currency that the player never had reads as 0.
    IBehaviorSubjectReadonly<int> getBalance(const std::string& currency);
    void addToBalance(const std::string& currency, int amount);
    void subtractFromBalance(const std::string& currency, int amount, PendingActionMode mode);
    void setNewBalances(const Own<PlayerBalances>& balances);

private:
    void onPlayerUpdated(const Own<Player>& player);

    Own<PlayerBalances> currentBalances;
    OrderedMap<std::string, BehaviorSubject<int>> balanceSubjects;
};

}
