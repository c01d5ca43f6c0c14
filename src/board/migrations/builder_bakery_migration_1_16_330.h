#pragma once

#include "board/migrations/main_table_migration.h"

namespace quarrytide {

// The builder's chain lost a level, and the factories that took orders became animal factories. What the player had
// delivered to a factory that was hardly begun comes back in a parcel.
class BuilderBakeryMigration1_16_330 final : public MainTableMigration {
public:
    void applyMigrations() override;

private:
    struct MigrationTarget;

    void copyFactoriesToAnimalFactories() const;
    void lowerLevel(MergeCell& cell, const MigrationTarget& target);
    void settleConstruction(MergeCell& cell, const MigrationTarget& target) const;
    void removeExcessAnimalFactories() const;

    // The player discovers these keys anew, because they name other items now.
    std::vector<std::string> replacedItemIds;
};

}
