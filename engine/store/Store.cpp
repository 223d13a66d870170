/*
 * Keeps texts under keys in an SQLite table. A Store opens its file at the first use, through
 * State, and its methods then come down to single statements run by State::run(); numbers and
 * switches are stored as text and parsed on the way out. Opening also checks the file: a damaged
 * one is moved aside and its readable rows go into a new one. Where no file can be used, a
 * database in memory takes its place for the run.
 */
#include "engine/store/Store.h"

#include "engine/base/files.h"
#include "engine/base/log.h"

#include <charconv>
#include <fcntl.h>
#include <initializer_list>
#include <map>
#include <optional>
#include <sqlite3.h>
#include <string_view>
#include <unistd.h>

Store store("settings.db");
Store credentials("credentials.db");

namespace fs = std::filesystem;

namespace {

using Values = std::map<std::string, std::string>;

constexpr const char* insertion =
    "INSERT INTO data VALUES (?, ?) ON CONFLICT (key) DO UPDATE SET value = excluded.value";

// The low byte is the primary code, the rest details: 267 is 11 | 1 << 8, and so still
// SQLITE_CORRUPT.
bool isDamage(int status) { return (status & 0xFF) == SQLITE_CORRUPT || (status & 0xFF) == SQLITE_NOTADB; }

std::string column(sqlite3_stmt* row, int index) {
    // The text comes first: asking for it may convert the value, and the byte count must be that
    // of the result.
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(row, index));
    return {text ? text : "", std::size_t(sqlite3_column_bytes(row, index))};
}

// What a file gives that can't be used as it is: read from both ends, as far as its damage.
Values readableIn(const fs::path& file) {
    Values values;
    sqlite3* db = nullptr;
    if (sqlite3_open_v2(file.c_str(), &db, SQLITE_OPEN_READWRITE, nullptr) == SQLITE_OK) {
        sqlite3_db_config(db, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);          // the file stays as it is
        sqlite3_exec(db, "PRAGMA locking_mode=EXCLUSIVE", nullptr, nullptr, nullptr); // needs no room on the disk
        // Each pass stops at the first row it can't read. With keys a to f and damage at c and d,
        // the first gives a and b, the second f and e; emplace() ignores what is there already.
        for (const char* sql :
             {"SELECT key, value FROM data ORDER BY key", "SELECT key, value FROM data ORDER BY key DESC"}) {
            sqlite3_stmt* row = nullptr;
            if (sqlite3_prepare_v2(db, sql, -1, &row, nullptr) != SQLITE_OK) continue;
            while (sqlite3_step(row) == SQLITE_ROW) values.emplace(column(row, 0), column(row, 1));
            sqlite3_finalize(row);
        }
    }
    sqlite3_close(db);
    return values;
}

constexpr const char* journals[] = {"-wal", "-shm"}; // beside the file, and worth nothing without it

void setAside(const fs::path& file) {
    // The journals must follow the file's new name: a -wal left behind would be taken for the new
    // database's. One that isn't there is no error.
    const fs::path aside = files::setAside(file);
    std::error_code ignored;
    for (const char* journal : journals)
        fs::rename(fs::path(file).concat(journal), fs::path(aside).concat(journal), ignored);
}

// They hold what lets a guest in. Older ones stood open to others.
void closeToOthers(const fs::path& file) {
    // Done before sqlite3_open(), as closing any descriptor of a file drops the locks that the
    // process holds on it.
    const int made = ::open(file.c_str(), O_CREAT | O_WRONLY | O_CLOEXEC, 0600); // before the library makes it
    if (made >= 0) ::close(made);
    std::error_code ignored;
    for (const char* part : {"", journals[0], journals[1]})
        fs::permissions(fs::path(file).concat(part), fs::perms::owner_read | fs::perms::owner_write, ignored);
}

} // namespace

// An SQLite file of one table. Each change is a transaction of its own, so a killed game loses none that was made.
struct Store::State {
    explicit State(const fs::path& file) {
        const int status = open(file);
        if (status == SQLITE_OK) return;
        sqlite3_close(db);
        // Read before setAside() moves the file and its journals.
        const Values kept = readableIn(file);
        const std::string name = "the store " + file.filename().string();
        if (isDamage(status)) {
            logs::warning(name + " is damaged: it is set aside, a new one begins with what can be read");
            setAside(file);
        } else {
            logs::warning(name + " can't be written: changes last for this run");
        }
        if (!isDamage(status) || open(file) != SQLITE_OK) openInMemory();
        for (const auto& [key, value] : kept) run(insertion, {key, value});
    }
    ~State() { sqlite3_close(db); }

    int open(const fs::path& file) {
        closeToOthers(file);
        if (const int status = sqlite3_open(file.c_str(), &db); status != SQLITE_OK) return status;
        // Waits up to a second for another's lock; set before createTable(), the first that may
        // need one.
        sqlite3_busy_timeout(db, 1000);
        if (const int status = createTable(); status != SQLITE_OK) return status;
        const auto report = run("PRAGMA quick_check(1)", {});
        // A report other than ok describes damage, so it counts as SQLITE_CORRUPT and the
        // constructor sets the file aside.
        return !report ? sqlite3_errcode(db) : report == "ok" ? SQLITE_OK : SQLITE_CORRUPT;
    }
    void openInMemory() {
        sqlite3_open(":memory:", &db);
        createTable();
    }
    // With WAL and NORMAL a commit doesn't wait for the disk: a killed game loses nothing, while a
    // power cut may cost the last changes.
    int createTable() {
        return sqlite3_exec(db,
                            "PRAGMA journal_mode=WAL; PRAGMA synchronous=NORMAL;"
                            "CREATE TABLE IF NOT EXISTS data (key TEXT PRIMARY KEY, value TEXT) WITHOUT ROWID",
                            nullptr, nullptr, nullptr);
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
        // Copied before finalize, which frees the row's text.
        if (status == SQLITE_ROW) result = column(statement, 0);
        sqlite3_finalize(statement);
        if (status != SQLITE_ROW && status != SQLITE_DONE) return fail();
        return result;
    }
    // To callers a failure looks like a missing row: text() gives its fallback, has() says false,
    // and set() leaves only a line in the log.
    std::optional<std::string> fail() {
        logs::warning(std::string("the store failed: ") + sqlite3_errmsg(db));
        return std::nullopt;
    }

    sqlite3* db = nullptr;
};

Store::State& Store::state() const {
    if (!state_) state_ = std::make_shared<State>(files::writablePath() / fileName_);
    return *state_;
}

std::string Store::text(const std::string& key, const std::string& otherwise) const {
    return state().run("SELECT value FROM data WHERE key = ?", {key}).value_or(otherwise);
}

std::int64_t Store::integer(const std::string& key, std::int64_t otherwise) const {
    const std::string value = text(key);
    // Leaves otherwise as it is if the text doesn't begin with a number or the number is too
    // large; "12ab" gives 12.
    std::from_chars(value.data(), value.data() + value.size(), otherwise);
    return otherwise;
}

bool Store::flag(const std::string& key, bool otherwise) const { return integer(key, otherwise) != 0; }

void Store::set(const std::string& key, const std::string& value) { state().run(insertion, {key, value}); }
void Store::set(const std::string& key, std::int64_t value) { set(key, std::to_string(value)); }
// The cast picks the overload for numbers; a bool would call this one again.
void Store::set(const std::string& key, bool value) { set(key, std::int64_t(value)); }
void Store::remove(const std::string& key) { state().run("DELETE FROM data WHERE key = ?", {key}); }
bool Store::has(const std::string& key) const {
    // An empty value counts as there, too: only the row matters.
    return state().run("SELECT 1 FROM data WHERE key = ?", {key}).has_value();
}
void Store::reset() { state_.reset(); }
