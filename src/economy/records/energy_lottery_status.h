#pragma once

#include "data/json/json_support.h"
#include "data/time/backend_time.h"

namespace quarrytide {

struct LotteryRewardData : JSONSupport {
    int id = 0; // the cell that the player picked
    int rewardAmount = 0;

    void fields(Fields& f) override
    {
        f("id", id);
        f("rewardAmount", rewardAmount);
    }
};

// One table's day in the energy lottery.
struct EnergyLotteryStatus : JSONSupport {
    BackendTime eventStartDate;
    BackendTime lastRewardCollectTime;
    std::vector<LotteryRewardData> сollectedPrizesData; // the first letter, here and in the key, is a Cyrillic one
    std::string tableId;

    void fields(Fields& f) override
    {
        f("eventStartDate", eventStartDate);
        f("lastRewardCollectTime", lastRewardCollectTime);
        f("сollectedPrizesData", сollectedPrizesData);
        f("tableId", tableId);
    }
};

}
