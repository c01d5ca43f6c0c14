#pragma once

#include "data/json/json_support.h"
#include "data/time/backend_time.h"

namespace quarrytide {

// What something is paid with, as the analytics tell it apart.
enum class PurchaseType { Money = 0, Crystals = 1, Free = 2, RewardedVideo = 3 };

// The fortune wheel's spins that are left today.
struct PlayerDailyBonus : JSONSupport {
    BackendTime lastDailyBonus; // when the spins were last filled up
    int lastPrizeSector = 0;
    int crystalsSpins = 0;
    int videoSpins = 0;
    int freeSpins = 0;

    void resetSpins()
    {
        freeSpins = 1;
        crystalsSpins = 4;
        videoSpins = 1;
        lastDailyBonus = BackendTime::Now();
    }
    void incrementSpinByType(PurchaseType type)
    {
        if (type == PurchaseType::Crystals) ++crystalsSpins;
        if (type == PurchaseType::RewardedVideo) ++videoSpins;
        if (type == PurchaseType::Free) ++freeSpins;
    }
    void fields(Fields& f) override
    {
        f("lastDailyBonus", lastDailyBonus);
        f("crystalsSpins", crystalsSpins);
        f("videoSpins", videoSpins);
        f("freeSpins", freeSpins);
        f("lastPrizeSector", lastPrizeSector);
    }
};

}
