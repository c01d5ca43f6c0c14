#pragma once

#include "economy/records/currencies.h"
#include "engine/core/object.h"

namespace quarrytide {

class Picture;

// clang-format off
enum class Icon {
    // Currencies
    Banknotes, Crystals, Energy, SecondEnergy, UnlimitedEnergy, Experience, Population, Worker, TemporaryWorker,
    Ingredients, RealMoney, BattlePassPoint,
    // Buttons
    Orders, Market, Travel, Discoveries, Objectives, PiggyBank, Tournament, BattlePass, Wheel, Video, RemoveTool,
    Settings, Vip,
    // Pointers, tasks and things that fly over the board
    Locked, Timer, Hammer, Pickaxe, Sickle, Chest, Merge, Fog, Gift, Parcel, Balloon, VideoBalloon, SaleBalloon,
    Count
};
// clang-format on

// The square pictures that stand for one thing everywhere: on its counter, its price, its flight and inside a text.
struct Icons {
    static Own<Picture> of(Icon icon);
    static Own<Picture> of(PaymentCurrency currency, bool secondWorld = false); // Each world has its own energy.
    static Icon iconOf(PaymentCurrency currency, bool secondWorld);

    // From now on texts and signs show these pictures, and those of items, in place of the emoji that stand for them.
    static void replaceEmoji();
};

}
