/*
 * Carries the player's counters as a pending action and, when applied, makes them the counters of
 * the player's core data.
 */
#pragma once

#include "backend/records/pending_action.h"
#include "backend/records/player.h"

namespace quarrytide {

struct UserInfoSaveAction : PendingActionOf<"analytics.user-info.save"> {
    Own<AccumulatedUserInfo> userInfo; // the very record that goes on counting

    explicit UserInfoSaveAction(Own<AccumulatedUserInfo> userInfo)
        : userInfo(std::move(userInfo))
    {
    }
    std::optional<std::string> replacementKey() const override { return ""; }
    void fields(Fields& f) override { f("userInfo", userInfo); }
    // Hands over the shared record and not a copy, so what is counted later shows in the player
    // too.
    void updatePlayer(Player& player) override { player.coreData->userInfo = userInfo; }
};

}
