#pragma once

#include "data/time/backend_time.h"
#include "economy/records/currencies.h"
#include "runtime/subjects/behavior_subject.h"
#include "services/analytics/game_economy_type.h"
#include "services/analytics/in_game_event_info.h"

namespace quarrytide {

struct TransactionBenefit;

// What the services ask of the game, whose managers they don't know. The program answers in app/game_hooks.cpp.
struct GameHooks {
    // Reports each part of a reward as an economy event.
    std::function<void(GameEconomyAnalyticsType analyticsType, const TransactionBenefit& benefit,
        RefererCategory referer, const Own<InGameEventInfo>& currentEvent, const std::string& productId,
        GameEconomyType type)>
        logBenefit;
    std::function<BehaviorSubject<bool>&()> hasSandboxTransactions; // Whether the player has made test purchases.
    // What each launch reminds of, and when; an unknown time for no reminder.
    std::function<BackendTime()> energyLotteryTime = [] { return BackendTime::Unknown; };
    std::function<BackendTime()> marketRefreshTime = [] { return BackendTime::Unknown; };

    static PerRun<GameHooks> current;
};

}
