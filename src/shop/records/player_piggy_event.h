#pragma once

#include "data/json/json_support.h"
#include "data/time/backend_time.h"

namespace quarrytide {

// The current piggy bank, or the last one. A fresh record is a basic bank; one that is stored without saying so isn't.
struct PlayerPiggyEvent : JSONSupport {
    BackendTime piggyStart;
    BackendTime piggyBuyout; // unset while it isn't bought
    int piggyCoins = 0;
    std::vector<int> piggySmallRewardStatuses; // the small prizes that were claimed
    bool isSpecialOfferBasic = true;
    bool isSpecialOfferSpecial = false;
    bool isLastChanceShowed = false;

    void fields(Fields& f) override
    {
        f("piggyStart", piggyStart);
        f("piggyBuyout", piggyBuyout);
        f("piggyCoins", piggyCoins);
        f("isSpecialOfferBasic", isSpecialOfferBasic);
        f("isSpecialOfferSpecial", isSpecialOfferSpecial);
        f("piggySmallRewardStatuses", piggySmallRewardStatuses);
        f("isLastChanceShowed", isLastChanceShowed);
    }
};

}
