#pragma once

#include "runtime/app/manager.h"

#include <map>

namespace quarrytide {

class IMigrationDef;

// Brings the record of an older client up to date, once. The record carries the version that it has reached, and the
// steps of every later version run in order. It starts after all other managers, because the steps use them.
class MigrationsManager : public Manager<MigrationsManager> {
public:
    MigrationsManager();
    // A player's first launch runs no step: the record is new, and only gets the latest version.
    void init() override;

    // A step that throws ends the check, and the version isn't stored.
    void checkMigrations();
    int getLastMigrationVersion() const { return migrationDefs.rbegin()->first; }
    static void saveMigrationVersion(int version);

private:
    std::map<int, std::vector<Own<IMigrationDef>>> migrationDefs;
};

}
