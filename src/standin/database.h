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

// One SQLite file. Values stand for the question marks of a statement, never inside its text. One thread at a time.
class Database {
public:
    using Value = std::variant<int64_t, std::string_view>;
    using Row = std::vector<std::string>; // numbers as text

    explicit Database(const std::string& path);
    ~Database();
    Database(const Database&) = delete;
    Database& operator=(const Database&) = delete;

    std::vector<Row> operator()(const char* statement, std::initializer_list<Value> values = {});
    void runAll(const char* statements);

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
    [[noreturn]] void fail(const char* what);
    sqlite3* handle = nullptr;
    std::map<const char*, sqlite3_stmt*> prepared;
};

}
