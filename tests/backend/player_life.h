#pragma once

#include "backend/records/pending_action.h"
#include "backend/records/player.h"
#include "standin/actions.h"

#include <map>
#include <span>

namespace quarrytide {

// The life of one player, as the game's services change the record and save it. Every action comes up at least once,
// and each step builds on those before it. After the last one it may begin again.
using LifeStep = Own<PendingAction> (*)(Player&);
std::span<const LifeStep> playerLife();

// The record as the game reads and prints it, without what the two sides may count or number differently.
std::map<std::string, std::string> comparable(const ApiPlayer& record);

struct NoDesk : ActionDesk {
    void confirmPayment(const JSONObject&, const std::string&) override { }
    void closeRequest(const std::string&) override { }
};

}
