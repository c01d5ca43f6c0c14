/*
 * Keeps a player's currencies, payments, subscriptions and user information as one JSON record,
 * which travels as the coreData of an ApiPlayer. The object members start as fresh records and the
 * lists start empty, so a new player's data can be used before anything has been read.
 */
#pragma once

#include "economy/records/player_balances.h"
#include "services/records/accumulated_user_info.h"
#include "shop/records/payment_brief_info.h"
#include "shop/records/player_active_subscription.h"
#include "shop/records/vip_info.h"

namespace quarrytide {

struct PlayerCoreData : JSONSupport {
    int coins = 0;
    int crystals = 0;
    Own<PlayerBalances> balances = make<PlayerBalances>();
    int migrationVersion = 0;
    std::vector<PaymentBriefInfo> transactions; // oldest first; written by the backend only
    std::vector<Guid> confirmedTransactions;
    Own<AccumulatedUserInfo> userInfo = make<AccumulatedUserInfo>();
    std::vector<PlayerActiveSubscription> subscriptions; // written by the backend only
    Own<VipInfo> vipInfo = make<VipInfo>();

    void fields(Fields& f) override
    {
        f("coins", coins);
        f("crystals", crystals);
        // The key is left out when there are no balances to write.
        f("balances", balances, ifNotEmpty);
        f("migrationVersion", migrationVersion);
        f("transactions", transactions);
        f("confirmedTransactions", confirmedTransactions);
        f("userInfo", userInfo);
        f("subscriptions", subscriptions);
        f("vipInfo", vipInfo);
    }
};

}
