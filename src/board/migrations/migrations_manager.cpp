/*
 * Brings an old save up to date by running the steps numbered above its stored version. Each board
 * is printed before the first step that touches it and compared afterwards, so an unchanged board
 * is not saved again. The new version is stored last. A save that is already at the last version
 * leaves before any board is loaded here.
 */
#include "board/migrations/migrations_manager.h"

#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "board/migrations/builder_bakery_migration_1_16_330.h"
#include "board/migrations/factories_migrations_1_11_201.h"
#include "board/migrations/population_migration_1_18_360.h"
#include "board/migrations/workers_and_ingredients_migration_1_18_362.h"
#include "board/records/board_actions.h"
#include "board/tables/i_merge_table_controller.h"
#include "board/tables/merge_tables_manager.h"

namespace quarrytide {

namespace {
// Notes how a board stood before the steps, and saves it if they have changed it.
class MigratedBoard {
public:
    explicit MigratedBoard(const std::string& tableId)
        : controller(MergeTablesManager::Instance().getOrCreateTableController(tableId))
        , before(printed())
    {
    }

    void saveIfChanged() const
    {
        if (printed() != before)
            controller->setNewTable(*controller->lastTable().value(), PendingActionMode::SaveAndNotifyImmediately);
    }

private:
    // The whole table as JSON, so a change in any stored field counts, with no need for the steps
    // to report what they did.
    std::string printed() const { return controller->lastTable().value()->toJSON().ToString(); }

    // Has to be declared before the printed text, because members are initialised in this order
    // and printed() already uses the controller.
    Own<IMergeTableController> controller;
    std::string before;
};
}

MigrationsManager::MigrationsManager()
    : migrationDefs{
          {1, {make<FactoriesMigrations1_11_201>()}},
          {2, {make<BuilderBakeryMigration1_16_330>()}},
          {3, {make<PopulationMigration1_18_360>()}},
          {4, {make<WorkersAndIngredientsMigration1_18_362>()}},
      }
{
}

void MigrationsManager::init()
{
    // A first launch has no old board to bring up to date, so the steps are skipped for good.
    if (Api::Instance().currentPlayer()->launch == 1)
        saveMigrationVersion(getLastMigrationVersion());
    else
        checkMigrations();
}

void MigrationsManager::checkMigrations()
{
    const int storedVersion = Api::Instance().currentPlayer()->coreData->migrationVersion;
    if (storedVersion >= getLastMigrationVersion()) return;

    std::map<std::string, MigratedBoard> boards;
    for (const auto& [version, steps] : migrationDefs) {
        // A save at version 2 runs steps 3 and 4. A new step therefore needs a higher number than
        // these, or saves at version 4 would skip it.
        if (version <= storedVersion) continue;
        for (const Own<IMigrationDef>& step : steps) {
            // Builds the entry only if the table has none yet. A second step on the same board
            // thus keeps the print from before the first. It has to come before applyMigrations,
            // or the change would go unnoticed.
            boards.try_emplace(step->targetTable(), step->targetTable());
            step->applyMigrations();
        }
    }
    // The boards go first. Otherwise a quit could leave an old board that counts as migrated.
    for (const auto& [tableId, board] : boards) board.saveIfChanged();
    saveMigrationVersion(getLastMigrationVersion());
}

void MigrationsManager::saveMigrationVersion(int version)
{
    ApiPendingActions::addAction(make<SaveMigration>(version));
}

}
