#include "standin/database.h"

#include "engine/files/files.h"

#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <memory>
#include <optional>
#include <sqlite3.h>
#include <unistd.h>
#include <utility>

namespace quarrytide {

namespace {
// SQLite keeps recent changes in these files beside the database, with the same permissions.
constexpr const char* companions[] = {"-wal", "-shm"};
constexpr const char* damaged = "is damaged, and was left as it is";

// What an error says about the file; nothing when it is a passing one or a fault of the statement.
std::optional<std::string> troubleOf(sqlite3* handle)
{
    const int cause = sqlite3_system_errno(handle);
    const std::string reason = cause ? std::string(" (") + std::strerror(cause) + ")" : "";
    switch (sqlite3_errcode(handle)) {
    case SQLITE_CORRUPT:
    case SQLITE_NOTADB:
        return damaged;
    case SQLITE_FULL:
        return "can't be written, because the disk is full";
    case SQLITE_READONLY:
        return "can't be written, because it or its folder is read-only";
    case SQLITE_CANTOPEN:
    case SQLITE_PERM:
        return "can't be opened" + reason;
    case SQLITE_IOERR:
        return "can't be read or written" + reason;
    default:
        return std::nullopt;
    }
}
}

Database::Database(std::string path, const char* schema)
    : path(std::move(path))
{
    try {
        std::error_code unknown;
        if (!std::filesystem::exists(this->path, unknown) && !unknown) create(schema);
        // SQLite would take an empty file for a new database, and drop the recent changes that lie beside it.
        if (std::filesystem::file_size(this->path, unknown) == 0) failAsDamaged();
        open(this->path);
        check();
        runAll("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL;");
        runAll(schema);
    } catch (...) {
        close();
        throw;
    }
    Files::keepPrivate(this->path);
    for (const char* companion : companions) Files::keepPrivate(this->path + companion);
}

Database::~Database()
{
    close();
}

// The file gets its name only when it is complete, so that a half-made one is never taken for a damaged one.
void Database::create(const char* schema)
{
    const std::string fresh = path + ".new";
    std::error_code error;
    std::filesystem::remove(fresh, error);
    for (const char* companion : companions) std::filesystem::remove(path + companion, error);
    const int file = ::open(fresh.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC, 0600);
    if (file < 0) failForGood(std::string("can't be made (") + std::strerror(errno) + ")");
    ::close(file);
    open(fresh);
    runAll("PRAGMA journal_mode = MEMORY");
    runAll(schema);
    close();
    std::filesystem::rename(fresh, path, error);
    if (error) failForGood("can't be made (" + error.message() + ")");
}

void Database::open(const std::string& file)
{
    if (sqlite3_open_v2(file.c_str(), &handle, SQLITE_OPEN_READWRITE, nullptr) != SQLITE_OK) fail("opening");
    sqlite3_busy_timeout(handle, 5000);
}

// A damaged index answers that a device has no player, and the game would begin anew.
void Database::check()
{
    if (sqlite3_db_readonly(handle, "main")) failForGood("can't be written, because it is read-only");
    if ((*this)("PRAGMA integrity_check(1)") != std::vector<Row>{{"ok"}}) failAsDamaged();
}

void Database::close()
{
    for (const auto& [text, statement] : std::exchange(prepared, {})) sqlite3_finalize(statement);
    sqlite3_close(std::exchange(handle, nullptr));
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
    if (const auto trouble = troubleOf(handle)) failForGood(*trouble);
    throw DatabaseError(path + ": " + sqlite3_errmsg(handle) + " (" + what + ")");
}

void Database::failAsDamaged()
{
    failForGood(damaged);
}

void Database::failForGood(const std::string& whatIsWrong)
{
    // Closing would otherwise write the recent changes into the file.
    if (handle) sqlite3_db_config(handle, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
    throw StoreFailure(path, whatIsWrong);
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
