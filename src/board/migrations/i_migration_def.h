#pragma once

#include <string>

namespace quarrytide {

// One step that brings an older client's save up to date. It changes the stored board in place, and the manager saves
// the board afterwards.
class IMigrationDef {
public:
    virtual ~IMigrationDef() = default;
    virtual std::string targetTable() const = 0;
    virtual void applyMigrations() = 0;
};

}
