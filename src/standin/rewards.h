#pragma once

#include "data/json/json.h"

#include <cstdint>

namespace quarrytide {

// Credits a reward bundle that the backend pays itself: a purchase, an exchange in the game, a prize.
void creditBundle(const JSONObject& player, const JSONObject& bundle, int64_t now);

// The game reads an energy record only when it doesn't know its revision. These keep the two amounts that only the
// backend raises, whatever the game sends.
void storeEnergy(const JSONObject& player, const JSONObject& sent);
void useBoughtEnergy(const JSONObject& player, const JSONObject& sent, int64_t energy, int64_t milliseconds);

void changeBalance(const JSONObject& player, std::string_view currency, int64_t amount);

// A world's workers, made from the single record of old saves when the world has none.
JSONObject workersOf(const JSONObject& player, std::string_view tableId);

}
