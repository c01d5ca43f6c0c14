#pragma once

namespace quarrytide {

// The kinds of sale. A feature starts a sale by its kind.
enum class SaleType {
    StarterPack = 1,
    HeroBoost = 2,
    EnergyFlash = 3,
    HarvestSeason = 4,
    SuperEnergyOffer = 5,
    BonusWorker = 6,
    Crown = 7,
    SpecialMerge = 8,
    WorkerRush = 9,
    VipAccount = 10,
    HappyWeekend = 11,
    WeekendTournament = 12,
};

}
