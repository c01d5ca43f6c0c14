#pragma once

#include "standin/change_count.h"
#include "standin/database.h"
#include "standin/store_copier.h"

#include <memory>
#include <optional>

namespace quarrytide {

// A database that outlives a damaged disk. Beside its file lies a verified copy. When the file is damaged or missing or
// has lost recent changes, the newest sound state takes its place, and the damaged files stay under another name.
//
//     players.db               the database; recent changes may still stand in players.db-wal
//     players.db.copy          its copy
//     players.db.changes       how many changes it has had
//     players.db.damaged-1     the last one that was damaged, and up to two older ones
class SafeDatabase {
public:
    struct Design {
        const char* schema;
        void (*check)(Database&); // Finds nonsense that only its tables' owner can tell.
        const char* whenItGoesBack; // What is to be changed in an older state that takes the place of a lost one.
    };

    // Throws a StoreDamage only when no sound state is left, and changes no file then.
    SafeDatabase(std::string path, const Design& design);
    ~SafeDatabase(); // ends once the copy is up to date

    std::vector<Database::Row> operator()(const char* statement, std::initializer_list<Database::Value> values = {})
    {
        return current()(statement, values);
    }
    [[noreturn]] void failAsDamaged() { current().failAsDamaged(); }
    Database::Transaction begin();

    // The copy is renewed at the first change of a run, from time to time, and at the end. After this, the current
    // transaction's commit() waits until the copy holds it too, and throws a StoreDamage when the copying has found
    // one. When no copy can be made for another reason, the database alone holds it.
    void copyAtOnce() { isCopyAwaited = true; }
    void reopen(); // After damage has shown. Goes on from the newest sound state.

private:
    Database& current();
    void open();
    std::unique_ptr<Database> soundOne(const std::string& file) const;
    void goBack(std::unique_ptr<Database> incomplete);
    void putAside() const;
    void noteChange();

    const std::string path, copy;
    const Design design;
    const ChangeCount count;
    std::unique_ptr<Database> database; // None after reopen() has found no sound state.
    std::optional<StoreCopier> copier;
    bool isCopyDue = false, isCopyAwaited = false, isCopyOld = false;
    int64_t lastCopy = 0; // on the steady clock
};

}
