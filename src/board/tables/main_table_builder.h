/*
 * Gives the base builder its map id and, during construction, nine mine groups at level 8 and
 * seven community building entries, one for each level from 0 through 6.
 */
#pragma once

#include "board/tables/base_table_builder.h"

namespace quarrytide {

// The main island keeps its mines and its community buildings.
class MainTableBuilder : public BaseTableBuilder {
public:
    MainTableBuilder()
        : BaseTableBuilder("main")
    {
        for (const char* mine : {"mine-wood", "mine-brick", "mine-bamboo", "mine-glass", "mine-metal-tile",
                 "mine-concrete", "mine-hay", "mine-iron", "mine-sandstone"})
            keep(mine, 8, PersistentFlags::SingularInGroup);
        for (int level = 0; level <= 6; ++level) keep("community-buildings", level, PersistentFlags::AtLeastOneCopy);
    }
};

}
