#pragma once

#include <cstdint>
#include <functional>
#include <initializer_list>
#include <map>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace quarrytide {

struct DatabaseError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// The file is damaged or can't be read or written; asking again won't help. The message is one sentence for the player.
struct StoreFailure : DatabaseError {
    StoreFailure(const std::string& path, const std::string& whatIsWrong)
        : DatabaseError("The saved game " + path + " " + whatIsWrong + ".")
    {
    }
};

// The file itself holds nonsense, so that an older copy may help.
struct StoreDamage : StoreFailure {
    explicit StoreDamage(const std::string& path)
        : StoreFailure(path, "is damaged, and was left as it is")
    {
    }
};

// One SQLite file. Values stand for the question marks of a statement, never inside its text. One thread at a time.
//
// What stands in an index is stored twice, and check() compares the two. So each column that must not change unnoticed
// belongs into an index of its table; for a long text, checksum(text) does.
class Database {
public:
    using Value = std::variant<int64_t, std::string_view>;
    using Row = std::vector<std::string>; // numbers as text

    explicit Database(const std::string& path); // of a file that is there
    ~Database();
    Database(const Database&) = delete;
    Database& operator=(const Database&) = delete;

    // Makes a file, or replaces it. It gets its name only when it is complete, so that a half-made one is never taken
    // for a damaged one. Only its owner can read it.
    static void make(const std::string& path, const std::function<void(Database&)>& fill);

    void check(); // Reads all of the file, and throws when something in it is damaged.
    void use(const char* schema); // Prepares it for changes, and defines its tables.
    void define(const char* schema); // The schema runs at each start, so it adds what is missing.
    void copyTo(Database& empty); // The copy is checked. Throws a StoreDamage only when this one is damaged.
    void leaveAsItIs(); // Closing it won't change its files.

    std::vector<Row> operator()(const char* statement, std::initializer_list<Value> values = {});
    void runAll(const char* statements);
    [[noreturn]] void failAsDamaged(); // For a reader that finds nonsense in a row.

    int64_t changes(); // How many transactions have changed something since the file was made.
    std::function<void()> onChange; // Hears of each of them once it is on the disk.

    // Everything until commit() counts, or nothing does.
    class Transaction {
    public:
        explicit Transaction(Database& database);
        ~Transaction();
        void commit();

    private:
        Database& database;
        int64_t rowsBefore;
        bool open = true;
    };

private:
    Database(std::string path, const std::string& file); // Errors name the path.
    std::string sumOfDefinitions();
    void setNumber(const std::string& name, const std::string& value);
    [[noreturn]] void fail(const char* what);
    [[noreturn]] void failForGood(const std::string& whatIsWrong);

    const std::string path;
    sqlite3* handle = nullptr;
    std::map<const char*, sqlite3_stmt*> prepared;
};

}
