#pragma once

#include "data/json/json.h"

#include <string>

namespace quarrytide {

// What a few actions change outside the player's own record.
class ActionDesk {
public:
    virtual ~ActionDesk() = default;
    virtual void confirmPayment(const JSONObject& player, const std::string& transaction) = 0;
    virtual void closeRequest(const std::string& request) = 0;
};

struct ActionCall {
    JSONObject player; // the whole record
    JSONObject data; // the action's parameters
    int64_t now;
    ActionDesk& desk;
};

// Makes the change that an action stands for. False when no row of the table has this name and version; throws when
// the parameters can't be read, and then nothing has changed. No rule of the game is checked here.
bool applyAction(const std::string& type, const std::string& version, const ActionCall& call);

}
