#include "standin/database.h"

#include <memory>
#include <sqlite3.h>

namespace quarrytide {

Database::Database(const std::string& path)
{
    if (sqlite3_open(path.c_str(), &handle) != SQLITE_OK) {
        const std::string reason = sqlite3_errmsg(handle);
        sqlite3_close(handle);
        throw DatabaseError("Can't open " + path + ": " + reason);
    }
    sqlite3_busy_timeout(handle, 5000);
    runAll("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL;");
}

Database::~Database()
{
    for (const auto& [text, statement] : prepared) sqlite3_finalize(statement);
    sqlite3_close(handle);
}

std::vector<Database::Row> Database::operator()(const char* text, std::initializer_list<Value> values)
{
    sqlite3_stmt*& statement = prepared[text];
    if (!statement && sqlite3_prepare_v2(handle, text, -1, &statement, nullptr) != SQLITE_OK) fail(text);
    int place = 0;
    for (const Value& value : values) {
        ++place;
        if (const auto* number = std::get_if<int64_t>(&value)) {
            sqlite3_bind_int64(statement, place, *number);
        } else {
            const std::string_view bytes = std::get<std::string_view>(value);
            sqlite3_bind_text(statement, place, bytes.data(), static_cast<int>(bytes.size()), SQLITE_STATIC);
        }
    }
    const std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> again(statement, sqlite3_reset);
    std::vector<Row> rows;
    int state;
    while ((state = sqlite3_step(statement)) == SQLITE_ROW) {
        Row& row = rows.emplace_back();
        for (int i = 0; i < sqlite3_column_count(statement); ++i) {
            const void* bytes = sqlite3_column_blob(statement, i);
            row.emplace_back(static_cast<const char*>(bytes ? bytes : ""), sqlite3_column_bytes(statement, i));
        }
    }
    if (state != SQLITE_DONE) fail(text);
    return rows;
}

void Database::runAll(const char* statements)
{
    if (sqlite3_exec(handle, statements, nullptr, nullptr, nullptr) != SQLITE_OK) fail(statements);
}

void Database::fail(const char* what)
{
    throw DatabaseError(std::string(sqlite3_errmsg(handle)) + " (" + what + ")");
}

Database::Transaction::Transaction(Database& database)
    : database(database)
{
    database("BEGIN IMMEDIATE");
}

Database::Transaction::~Transaction()
{
    if (open) sqlite3_exec(database.handle, "ROLLBACK", nullptr, nullptr, nullptr);
}

void Database::Transaction::commit()
{
    database("COMMIT");
    open = false;
}

}
