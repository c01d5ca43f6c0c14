#include "standin/database.h"

#include "engine/files/files.h"

#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <memory>
#include <sqlite3.h>
#include <unistd.h>
#include <utility>
#include <zlib.h>

namespace quarrytide {

namespace {
std::string reasonFor(int cause)
{
    return cause ? std::string(" (") + std::strerror(cause) + ")" : "";
}

void answerChecksum(sqlite3_context* context, int, sqlite3_value** values)
{
    const auto* bytes = static_cast<const Bytef*>(sqlite3_value_blob(values[0]));
    const int size = sqlite3_value_bytes(values[0]);
    sqlite3_result_int(context, static_cast<int>(crc32_z(0, bytes, static_cast<size_t>(size))));
}

void makePrivateFile(const std::string& path, const std::string& file)
{
    ::unlink(file.c_str());
    const int number = ::open(file.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0600);
    if (number < 0) throw StoreFailure(path, "can't be made" + reasonFor(errno));
    ::close(number);
}
}

// ---- The file -----------------------------------------------------------------------------------------------------

Database::Database(const std::string& path)
    : Database(path, path)
{
}

Database::Database(std::string path, const std::string& file)
    : path(std::move(path))
{
    if (sqlite3_open_v2(file.c_str(), &handle, SQLITE_OPEN_READWRITE, nullptr) != SQLITE_OK) {
        const std::unique_ptr<sqlite3, int (*)(sqlite3*)> closed(handle, sqlite3_close);
        fail("opening");
    }
    sqlite3_busy_timeout(handle, 5000);
    sqlite3_create_function(handle, "checksum", 1, SQLITE_UTF8 | SQLITE_DETERMINISTIC | SQLITE_INNOCUOUS, nullptr,
        answerChecksum, nullptr, nullptr);
}

Database::~Database()
{
    for (const auto& [text, statement] : prepared) sqlite3_finalize(statement);
    sqlite3_close(handle);
}

void Database::make(const std::string& path, const std::function<void(Database&)>& fill)
{
    const std::string fresh = path + ".new";
    makePrivateFile(path, fresh);
    try {
        Database database(path, fresh);
        database.runAll("PRAGMA journal_mode = MEMORY");
        fill(database);
    } catch (...) {
        ::unlink(fresh.c_str());
        throw;
    }
    std::error_code error;
    std::filesystem::rename(fresh, path, error);
    if (error) throw StoreFailure(path, "can't be made (" + error.message() + ")");
}

void Database::check()
{
    // SQLite would take an empty file for a new database, and drop the recent changes that lie beside it.
    std::error_code unknown;
    if (std::filesystem::file_size(sqlite3_db_filename(handle, "main"), unknown) == 0) failAsDamaged();
    if (sqlite3_db_readonly(handle, "main")) failForGood("can't be written, because it is read-only");
    try {
        // With another name for a table, its place would be taken by a new and empty one.
        const std::string sum = (*this)("PRAGMA application_id")[0][0];
        if (sum != "0" && sum != sumOfDefinitions()) failAsDamaged();
        if ((*this)("PRAGMA integrity_check(1)") != std::vector<Row>{{"ok"}}) failAsDamaged();
    } catch (const DatabaseError&) {
        // The statements are right, so it is the file that SQLite doesn't understand.
        if (sqlite3_errcode(handle) == SQLITE_ERROR) failAsDamaged();
        throw;
    }
}

void Database::use(const char* schema)
{
    runAll("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL;");
    define(schema);
    // SQLite keeps recent changes in two files beside the database, with the same permissions.
    for (const char* companion : {"", "-wal", "-shm"}) Files::keepPrivate(path + companion);
}

// With new definitions and an old sum, the file would be taken for a damaged one.
void Database::define(const char* schema)
{
    Transaction transaction(*this);
    runAll(schema);
    const std::string sum = sumOfDefinitions();
    if (sum != (*this)("PRAGMA application_id")[0][0]) setNumber("application_id", sum);
    transaction.commit();
}

std::string Database::sumOfDefinitions()
{
    return (*this)("SELECT checksum(group_concat(sql)) FROM sqlite_schema")[0][0];
}

void Database::copyTo(Database& empty)
{
    try {
        sqlite3_backup* copying = sqlite3_backup_init(empty.handle, "main", handle, "main");
        if (!copying) empty.fail("copying");
        sqlite3_backup_step(copying, -1);
        if (sqlite3_backup_finish(copying) != SQLITE_OK) empty.fail("copying");
        empty.runAll("PRAGMA journal_mode = MEMORY"); // The copied pages ask for files beside the database.
        empty.check();
    } catch (const StoreDamage&) {
        check(); // SQLite doesn't tell on which of the two files the disk has failed.
        empty.failForGood("can't be written, because the disk is damaged there");
    }
}

void Database::leaveAsItIs()
{
    sqlite3_db_config(handle, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
}

// ---- Statements ---------------------------------------------------------------------------------------------------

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

// A pragma takes no question marks.
void Database::setNumber(const std::string& name, const std::string& value)
{
    runAll(("PRAGMA " + name + " = " + value).c_str());
}

// ---- Errors -------------------------------------------------------------------------------------------------------

void Database::fail(const char* what)
{
    const int cause = sqlite3_system_errno(handle);
    switch (sqlite3_errcode(handle)) {
    case SQLITE_CORRUPT:
    case SQLITE_NOTADB:
        failAsDamaged();
    case SQLITE_FULL:
        failForGood("can't be written, because the disk is full");
    case SQLITE_READONLY:
        failForGood("can't be written, because it or its folder is read-only");
    case SQLITE_CANTOPEN:
    case SQLITE_PERM:
        failForGood("can't be opened" + reasonFor(cause));
    case SQLITE_IOERR:
        if (cause == EIO) failAsDamaged(); // The disk has lost a part of it.
        failForGood("can't be read or written" + reasonFor(cause));
    default: // a passing error, or a fault of the statement
        throw DatabaseError(path + ": " + sqlite3_errmsg(handle) + " (" + what + ")");
    }
}

void Database::failForGood(const std::string& whatIsWrong)
{
    leaveAsItIs();
    throw StoreFailure(path, whatIsWrong);
}

void Database::failAsDamaged()
{
    leaveAsItIs();
    throw StoreDamage(path);
}

// ---- Changes ------------------------------------------------------------------------------------------------------

int64_t Database::changes()
{
    return std::stoll((*this)("PRAGMA user_version")[0][0]);
}

Database::Transaction::Transaction(Database& database)
    : database(database)
    , rowsBefore(sqlite3_total_changes64(database.handle))
{
    database("BEGIN IMMEDIATE");
}

Database::Transaction::~Transaction()
{
    if (open) sqlite3_exec(database.handle, "ROLLBACK", nullptr, nullptr, nullptr);
}

void Database::Transaction::commit()
{
    const bool hasChanged = sqlite3_total_changes64(database.handle) != rowsBefore;
    if (hasChanged) database.setNumber("user_version", std::to_string(database.changes() + 1));
    database("COMMIT");
    open = false;
    if (hasChanged && database.onChange) database.onChange();
}

}
