#pragma once

#include "economy/records/currencies.h"

namespace quarrytide {

// The emoji that stand for one thing everywhere: on its counter, its price, its prize and its market row.
struct Glyphs {
    static constexpr auto coins = "💵", crystals = "💎", energy = "🔋", secondEnergy = "🧃", unlimitedEnergy = "♾",
                          experience = "⭐", population = "👥", workers = "👷", temporaryWorker = "🤖", orders = "📜",
                          market = "🛒", travel = "🧭", discoveries = "📖", objectives = "🎯", piggyBank = "🐷",
                          tournament = "🏆", battlePass = "🎟", wheel = "🎡", video = "🎬", parcel = "🎁",
                          flyingBonus = "🎈", removeTool = "🗑", settings = "⚙", locked = "🔒", timer = "⏳",
                          ingredients = "🧺", money = "💳";

    static const char* of(PaymentCurrency currency);
};

}
