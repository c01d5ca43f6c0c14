#pragma once

#include "board/migrations/main_table_migration.h"

namespace quarrytide {

// The factories became one chain that is built in order. Where the player has skipped a factory, a later one that
// stands on the board turns into it.
class FactoriesMigrations1_11_201 final : public MainTableMigration {
public:
    void applyMigrations() override;

private:
    Cells getCellsOccupiedBySource(const std::string& sourceID) const;
};

}
