#pragma once

#include "data/json/json_support.h"

namespace quarrytide {

// The population of one table as snapshots of the game store it. The player record keeps it as a named balance.
struct PlayerPopulation : JSONSupport {
    std::string tableId;
    int populationCount = 0;

    void fields(Fields& f) override
    {
        f("tableId", tableId);
        f("populationCount", populationCount);
    }
};

}
