#pragma once

#include "board/migrations/main_table_migration.h"

namespace quarrytide {

// This step changes nothing, but saves carry its version, so it keeps its place.
class WorkersAndIngredientsMigration1_18_362 final : public MainTableMigration {
public:
    void applyMigrations() override { }
};

}
