#pragma once

#include "board/migrations/main_table_migration.h"

namespace quarrytide {

// Lifting fog began to cost population. The player pays for the zones that are open already, as far as the population
// goes, and the old houses leave the board.
class PopulationMigration1_18_360 final : public MainTableMigration {
public:
    void applyMigrations() override;

private:
    int populationOfOpenZones() const;
};

}
