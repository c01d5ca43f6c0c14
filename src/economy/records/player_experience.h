#pragma once

#include "data/json/json_support.h"

namespace quarrytide {

struct PlayerExperience : JSONSupport {
    std::string tableId;
    int level = 0;
    int experience = 0; // The experience gained within the current level.

    void fields(Fields& f) override
    {
        f("tableId", tableId);
        f("level", level);
        f("experience", experience);
    }
};

}
