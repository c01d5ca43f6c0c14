#pragma once

#include <cstdint>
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

// One SQLite file. Values stand for the question marks of a statement, never inside its text. One thread at a time.
class Database {
public:
    using Value = std::variant<int64_t, std::string_view>;
    using Row = std::vector<std::string>; // numbers as text

    // Makes the file when there is none, and checks it otherwise. Only its owner can read it. The schema runs in both
    // cases, so it adds what is missing.
    Database(std::string path, const char* schema);
    ~Database();
    Database(const Database&) = delete;
    Database& operator=(const Database&) = delete;

    std::vector<Row> operator()(const char* statement, std::initializer_list<Value> values = {});
    [[noreturn]] void failAsDamaged(); // For a reader that finds nonsense in a row.

    // Everything until commit() counts, or nothing does.
    class Transaction {
    public:
        explicit Transaction(Database& database);
        ~Transaction();
        void commit();

    private:
        Database& database;
        bool open = true;
    };

private:
    void create(const char* schema);
    void open(const std::string& file);
    void check();
    void close();
    void runAll(const char* statements);
    [[noreturn]] void fail(const char* what);
    [[noreturn]] void failForGood(const std::string& whatIsWrong);

    const std::string path;
    sqlite3* handle = nullptr;
    std::map<const char*, sqlite3_stmt*> prepared;
};

}
