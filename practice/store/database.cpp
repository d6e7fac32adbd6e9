#include "practice/store/database.h"
#include <fcntl.h>
#include <filesystem>
#include <sqlite3.h>
#include <stdexcept>
#include <sys/stat.h>
#include <unistd.h>

namespace practice {
namespace {
[[noreturn]] void refuseForeign(const std::string& path)
{
    throw std::runtime_error(path + " is there already, and no data file of this server");
}

std::vector<std::string> namesIn(std::string_view columns)
{
    std::vector<std::string> names;
    for (std::size_t from = 0; from < columns.size();) {
        const auto end = std::min(columns.find(", ", from), columns.size());
        names.emplace_back(columns.substr(from, end - from));
        from = end + 2;
    }
    return names;
}
}

Database::Database(const std::string& path)
    : m_path(path)
{
    // Somebody who mistypes the path may name a folder, a text, or the database of another program.
    std::error_code ignored;
    if (std::filesystem::exists(path, ignored) && !std::filesystem::is_regular_file(path, ignored))
        refuseForeign(path);
    constexpr auto OnlyOwner = S_IRUSR | S_IWUSR; // SQLite gives the same rights to the files that it makes beside this one
    if (const int made = ::open(path.c_str(), O_CREAT | O_EXCL | O_CLOEXEC, OnlyOwner); made >= 0)
        ::close(made);
    sqlite3* file = nullptr;
    const bool isOpen = sqlite3_open(path.c_str(), &file) == SQLITE_OK;
    m_file.reset(file);
    if (!isOpen)
        fail();
    run("PRAGMA locking_mode = EXCLUSIVE"); // a second server on the same file is refused
    if (step(prepare("SELECT 1 FROM sqlite_master WHERE NOT EXISTS "
                     "(SELECT 1 FROM pragma_table_info('accounts') WHERE name = 'identifier')")))
        refuseForeign(path); // it has tables, but not those of this server
    for (const auto* const ending : {"", "-wal"}) // an older server may have let others read the file and its log
        ::chmod((path + ending).c_str(), OnlyOwner);
    // What was committed outlives the end of this process at any moment; only a crash of the whole machine may cost
    // what was played in the last half minute or so.
    run("PRAGMA journal_mode = WAL");
    run("PRAGMA synchronous = NORMAL");
}

void Database::End::operator()(sqlite3* file) const
{
    sqlite3_close(file);
}
void Database::End::operator()(sqlite3_stmt* statement) const
{
    sqlite3_finalize(statement);
}

std::string Database::text(std::initializer_list<std::string_view> parts)
{
    std::string whole;
    for (const auto part : parts)
        whole += part;
    return whole;
}

std::string Database::upsert(std::string_view table, std::string_view columns, std::string_view key)
{
    std::string places, changes; // in `changes`, "excluded" is SQL's name for the new row
    for (const auto& column : namesIn(columns)) {
        places += places.empty() ? "?" : ", ?";
        changes += text({changes.empty() ? "" : ", ", column, " = excluded.", column});
    }
    return text(
        {"INSERT INTO ", table, " (", columns, ") VALUES (", places, ") ON CONFLICT (", key, ") DO UPDATE SET ", changes});
}

void Database::addColumns(std::string_view table, std::string_view columns)
{
    for (const auto& column : namesIn(columns)) {
        auto& known = prepare("SELECT 1 FROM pragma_table_info(?) WHERE name = ?");
        bind(known, table, column);
        bool isThere = false;
        while (step(known)) // the last step also resets the statement
            isThere = true;
        if (!isThere)
            run(text({"ALTER TABLE ", table, " ADD COLUMN ", column}));
    }
}

sqlite3_stmt& Database::prepare(const std::string& sql)
{
    auto& statement = m_statements[sql];
    if (!statement) {
        sqlite3_stmt* made = nullptr;
        if (sqlite3_prepare_v2(m_file.get(), sql.c_str(), -1, &made, nullptr) != SQLITE_OK)
            fail();
        statement.reset(made);
    }
    sqlite3_reset(statement.get());
    return *statement;
}

bool Database::step(sqlite3_stmt& statement)
{
    const int result = sqlite3_step(&statement);
    if (result == SQLITE_ROW)
        return true;
    sqlite3_reset(&statement);
    if (result != SQLITE_DONE)
        fail();
    return false;
}

void Database::bindInteger(sqlite3_stmt& statement, int index, std::int64_t value)
{
    sqlite3_bind_int64(&statement, index, value);
}
void Database::bindText(sqlite3_stmt& statement, int index, std::string_view value)
{
    sqlite3_bind_text(&statement, index, value.data(), static_cast<int>(value.size()), SQLITE_TRANSIENT);
}
void Database::bindBytes(sqlite3_stmt& statement, int index, const void* data, std::size_t size)
{
    sqlite3_bind_blob(&statement, index, size > 0 ? data : "", static_cast<int>(size), SQLITE_TRANSIENT);
}
bool Database::isNull(sqlite3_stmt& statement, int column)
{
    return sqlite3_column_type(&statement, column) == SQLITE_NULL;
}
std::int64_t Database::integer(sqlite3_stmt& statement, int column)
{
    return sqlite3_column_int64(&statement, column);
}
std::string_view Database::bytes(sqlite3_stmt& statement, int column)
{
    const auto* data = static_cast<const char*>(sqlite3_column_blob(&statement, column));
    return {data ? data : "", static_cast<std::size_t>(sqlite3_column_bytes(&statement, column))};
}
void Database::fail()
{
    const int error = sqlite3_errcode(m_file.get());
    if (error == SQLITE_NOTADB)
        refuseForeign(m_path);
    if (error == SQLITE_BUSY)
        throw std::runtime_error(m_path + " is in use: another program runs with it, perhaps a second practice server");
    throw std::runtime_error(m_path + ": " + sqlite3_errmsg(m_file.get()));
}

Database::Transaction::Transaction(Database& database)
    : m_database(database)
    , m_isOpen(!database.m_isInTransaction)
{
    if (m_isOpen)
        database.run("BEGIN IMMEDIATE");
    database.m_isInTransaction = true;
}
void Database::Transaction::commit()
{
    if (!m_isOpen)
        return;
    m_database.run("COMMIT");
    m_isOpen = m_database.m_isInTransaction = false;
}
Database::Transaction::~Transaction()
{
    if (!m_isOpen)
        return;
    m_isOpen = m_database.m_isInTransaction = false;
    try {
        m_database.run("ROLLBACK");
    } catch (const std::exception&) {
        // SQLite has rolled back by itself, after a full disk for instance.
    }
}
}
