#pragma once

#include "board/migrations/i_migration_def.h"
#include "engine/core/object.h"

#include <functional>

namespace quarrytide {

class IMergeTableController;
struct MergeCell;
struct MergeCellContent;

// Base of the steps that work on the main island.
class MainTableMigration : public IMigrationDef {
public:
    std::string targetTable() const final;

protected:
    using Cells = std::vector<Own<MergeCell>>;

    Own<IMergeTableController> targetController() const;
    // The cells of the stored board whose content meets the condition, in the board's order. What lies under locked
    // fog comes from today's map and not from the old save, so it is left out.
    Cells cellsWhere(const std::function<bool(const MergeCellContent&)>& condition) const;
};

}
