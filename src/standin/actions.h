#pragma once

#include "data/json/json.h"

#include <optional>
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

// Where an action puts a whole state, such as the board of one world. An older state must not replace a newer one
// there. None for an action that only adds, removes or changes something.
std::optional<std::string> placeOfState(const std::string& type, const JSONObject& data);

// Makes the change that an action stands for. False when no row of the table has this name and version; throws when
// the parameters can't be read, and then nothing has changed. No rule of the game is checked here.
bool applyAction(const std::string& type, const std::string& version, const ActionCall& call);

}
