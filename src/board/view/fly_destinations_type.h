#pragma once

namespace quarrytide {

// The counters of the HUD to which rewards fly.
enum class FlyDestinationsType {
    Coins = 0,
    Energy = 1,
    Experience = 2,
    Crystals = 3,
    PiggyEvent = 4,
    BattlePass = 5,
    Population = 6,
    Tournament = 7
};

// The places at which a counter can stand while rewards fly to it.
enum class DestinationPositions { Default = 0, LeftButton = 1 };

}
