#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class Picture;

// clang-format off
enum class OfferHeap {
    HeroBoost, EnergyFlash, HarvestSeason, SuperEnergy, BonusWorker, Crowns, SpecialMerge, WorkerRush, HappyWeekend,
    Tournament
};
// clang-format on

// The goods of the themed offers, each heaped up in a square, for its pop-up and its icon.
struct OfferArt {
    static Own<Picture> heap(OfferHeap kind, bool secondWorld); // Each world has its own energy.

    template <OfferHeap kind>
    static Own<Picture> icon()
    {
        return heap(kind, false);
    }
};

}
