#pragma once

#include "board/tables/base_table_builder.h"

namespace quarrytide {

// The tropical island keeps its first hero and its mines.
class SecondTableBuilder : public BaseTableBuilder {
public:
    SecondTableBuilder()
        : BaseTableBuilder("second")
    {
        keep("hawaiian-hero", 3, PersistentFlags::OneCopyOnly);
        for (const char* mine : {"mine-banana", "mine-reed", "mine-milk", "mine-parrot"})
            keep(mine, 8, PersistentFlags::SingularInGroup);
    }
};

}
