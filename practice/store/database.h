#pragma once
#include <algorithm>
#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <tuple>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace practice {
// A struct with this line is a row: its table, the key columns, then all members in any order.
#define ROW(tableName, keyColumns, ...)                                                                                          \
    static constexpr std::string_view TABLE = tableName, KEY = keyColumns, COLUMNS = #__VA_ARGS__;                               \
    auto values()                                                                                                                \
    {                                                                                                                            \
        return std::tie(__VA_ARGS__);                                                                                            \
    }

// One SQLite file. All statements are made from the rows' own lists; values are always bound. Faults of the file throw
// std::runtime_error.
class Database {
public:
    // Makes the file if there is none, and refuses a file of any other program.
    explicit Database(const std::string& path);
    Database(const Database&) = delete;
    Database& operator=(const Database&) = delete;

    template <class Row> void makeTable()
    {
        run(text({"CREATE TABLE IF NOT EXISTS ", Row::TABLE, " (", Row::COLUMNS, ", PRIMARY KEY (", Row::KEY, "))"}));
        addColumns(Row::TABLE, Row::COLUMNS);
    }
    // Inserts the row or replaces the one with its key.
    template <class Row> void save(const Row& row)
    {
        static const auto sql = upsert(Row::TABLE, Row::COLUMNS, Row::KEY);
        // values() is not const, since all() fills rows through it. Here nothing changes.
        std::apply([this](const auto&... value) { this->run(sql, value...); }, const_cast<Row&>(row).values());
    }
    template <class Row, class... Arguments> std::vector<Row> all(std::string_view condition, const Arguments&... arguments)
    {
        auto& statement = prepare(text({"SELECT ", Row::COLUMNS, " FROM ", Row::TABLE, " WHERE ", condition}));
        bind(statement, arguments...);
        std::vector<Row> rows;
        while (step(statement)) {
            int column = 0;
            std::apply([&](auto&... value) { (this->read(statement, column++, value), ...); }, rows.emplace_back().values());
        }
        return rows;
    }
    template <class Row, class... Arguments> std::optional<Row> one(std::string_view condition, const Arguments&... arguments)
    {
        auto rows = all<Row>(text({condition, " LIMIT 1"}), arguments...);
        return rows.empty() ? std::nullopt : std::optional<Row>(std::move(rows.front()));
    }
    template <class... Arguments> void run(const std::string& sql, const Arguments&... arguments)
    {
        auto& statement = prepare(sql);
        bind(statement, arguments...);
        while (step(statement)) { }
    }

    // Saves everything that is changed while it lives, or nothing if `commit` is not reached. Inside another transaction it
    // does nothing.
    class Transaction {
    public:
        explicit Transaction(Database& database);
        ~Transaction();
        void commit();

    private:
        Database& m_database;
        bool m_isOpen;
    };

private:
    static std::string text(std::initializer_list<std::string_view> parts);
    // Adds the columns that the file of an older server lacks.
    void addColumns(std::string_view table, std::string_view columns);
    static std::string upsert(std::string_view table, std::string_view columns, std::string_view key);

    sqlite3_stmt& prepare(const std::string& sql); // ready to be bound
    bool step(sqlite3_stmt& statement); // returns whether there is a row
    template <class... Arguments> void bind(sqlite3_stmt& statement, const Arguments&... arguments)
    {
        int index = 0;
        (bindValue(statement, ++index, arguments), ...);
    }
    template <class Value> void bindValue(sqlite3_stmt& statement, int index, const Value& value)
    {
        if constexpr (std::is_integral_v<Value> || std::is_enum_v<Value>)
            bindInteger(statement, index, static_cast<std::int64_t>(value));
        else if constexpr (std::is_convertible_v<Value, std::string_view>)
            bindText(statement, index, value);
        else // a list of numbers
            bindBytes(statement, index, value.data(), value.size() * sizeof(value[0]));
    }
    template <class Value> void read(sqlite3_stmt& statement, int column, Value& value)
    {
        if (isNull(statement, column)) // the row is older than the column: the default stays
            return;
        if constexpr (std::is_integral_v<Value> || std::is_enum_v<Value>) {
            value = static_cast<Value>(integer(statement, column));
        } else if constexpr (std::is_same_v<Value, std::string>) {
            value = bytes(statement, column);
        } else {
            const auto held = bytes(statement, column);
            value.resize(held.size() / sizeof(value[0]));
            std::copy_n(held.data(), value.size() * sizeof(value[0]), reinterpret_cast<char*>(value.data()));
        }
    }
    void bindInteger(sqlite3_stmt& statement, int index, std::int64_t value);
    void bindText(sqlite3_stmt& statement, int index, std::string_view value);
    void bindBytes(sqlite3_stmt& statement, int index, const void* data, std::size_t size);
    bool isNull(sqlite3_stmt& statement, int column);
    std::int64_t integer(sqlite3_stmt& statement, int column);
    std::string_view bytes(sqlite3_stmt& statement, int column);
    [[noreturn]] void fail();

    std::string m_path;
    struct End {
        void operator()(sqlite3* file) const;
        void operator()(sqlite3_stmt* statement) const;
    };
    std::unique_ptr<sqlite3, End> m_file;
    std::map<std::string, std::unique_ptr<sqlite3_stmt, End>, std::less<>> m_statements;
    bool m_isInTransaction = false;
};
}
