#include "engine/store/Store.h"

#include "engine/base/files.h"
#include "engine/base/log.h"

#include <charconv>
#include <fcntl.h>
#include <initializer_list>
#include <optional>
#include <sqlite3.h>
#include <string_view>
#include <unistd.h>

Store store("settings.db", Store::Access::usual);
Store credentials("credentials.db", Store::Access::ownerOnly);

namespace fs = std::filesystem;

// An SQLite file of one table. Each change is a transaction of its own, so a killed game loses none that was made.
struct Store::State {
    State(const fs::path& file, Access access) {
        if (open(file, access)) return;
        logs::warning("the store " + file.filename().string() + " is unreadable: it is set aside, a new one begins");
        sqlite3_close(db);
        std::error_code ignored;
        fs::rename(file, fs::path(file).concat(".broken"), ignored);
        if (open(file, access)) return;
        sqlite3_close(db);
        sqlite3_open(":memory:", &db); // a full or read-only disk: the values last for this run
        createTable();
    }
    ~State() { sqlite3_close(db); }

    bool open(const fs::path& file, Access access) {
        // Made before the library opens it, so that it never stands open to others.
        const int made =
            ::open(file.c_str(), O_CREAT | O_WRONLY | O_CLOEXEC, access == Access::ownerOnly ? 0600 : 0644);
        if (made >= 0) ::close(made);
        if (sqlite3_open(file.c_str(), &db) != SQLITE_OK) return false;
        sqlite3_busy_timeout(db, 1000);
        return createTable();
    }
    bool createTable() {
        return sqlite3_exec(db,
                            "PRAGMA journal_mode=WAL; PRAGMA synchronous=NORMAL;"
                            "CREATE TABLE IF NOT EXISTS data (key TEXT PRIMARY KEY, value TEXT) WITHOUT ROWID",
                            nullptr, nullptr, nullptr) == SQLITE_OK;
    }

    // Runs one statement with its texts; the first column of the first row, if there is one.
    std::optional<std::string> run(const char* sql, std::initializer_list<std::string_view> values) {
        sqlite3_stmt* statement = nullptr;
        if (sqlite3_prepare_v2(db, sql, -1, &statement, nullptr) != SQLITE_OK) return fail();
        int place = 0;
        for (const std::string_view value : values)
            sqlite3_bind_text(statement, ++place, value.data(), int(value.size()), SQLITE_TRANSIENT);
        std::optional<std::string> result;
        const int status = sqlite3_step(statement);
        if (status == SQLITE_ROW)
            result = std::string(reinterpret_cast<const char*>(sqlite3_column_text(statement, 0)),
                                 std::size_t(sqlite3_column_bytes(statement, 0)));
        sqlite3_finalize(statement);
        if (status != SQLITE_ROW && status != SQLITE_DONE) return fail();
        return result;
    }
    std::optional<std::string> fail() {
        logs::warning(std::string("the store failed: ") + sqlite3_errmsg(db));
        return std::nullopt;
    }

    sqlite3* db = nullptr;
};

Store::State& Store::state() const {
    if (!state_) state_ = std::make_shared<State>(files::writablePath() / fileName_, access_);
    return *state_;
}

std::string Store::text(const std::string& key, const std::string& otherwise) const {
    return state().run("SELECT value FROM data WHERE key = ?", {key}).value_or(otherwise);
}

std::int64_t Store::integer(const std::string& key, std::int64_t otherwise) const {
    const std::string value = text(key);
    std::from_chars(value.data(), value.data() + value.size(), otherwise);
    return otherwise;
}

bool Store::flag(const std::string& key, bool otherwise) const { return integer(key, otherwise) != 0; }

void Store::set(const std::string& key, const std::string& value) {
    state().run("INSERT INTO data VALUES (?, ?) ON CONFLICT (key) DO UPDATE SET value = excluded.value", {key, value});
}
void Store::set(const std::string& key, std::int64_t value) { set(key, std::to_string(value)); }
void Store::set(const std::string& key, bool value) { set(key, std::int64_t(value)); }
void Store::remove(const std::string& key) { state().run("DELETE FROM data WHERE key = ?", {key}); }
bool Store::has(const std::string& key) const {
    return state().run("SELECT 1 FROM data WHERE key = ?", {key}).has_value();
}
void Store::reset() { state_.reset(); }
