/*
 * Finds resources by name in an ordered list of folders, and reads and replaces files by path. A
 * lookup first checks the name, then the remembered results, and only then the disk. Those results
 * would go stale when the folders change or fallBack removes a file, so both clear them. The
 * folders and the results are shared without a lock, which is why lookups belong to one thread.
 */
#include "engine/base/files.h"

#include <algorithm>
#include <cerrno>
#include <fcntl.h>
#include <fstream>
#include <map>
#include <set>
#include <unistd.h>

namespace fs = std::filesystem;

namespace files {
namespace {

// These initial values are also what reset() brings back.
struct Places {
    std::vector<fs::path> search{fs::path(TORVANE_BUILD) / "data", fs::path(TORVANE_ROOT)};
    std::vector<std::string> subFolders;
    fs::path writable = fs::temp_directory_path() / "torvane";
} places;

// The same names are looked for again and again, and the disk takes its time. What was found, or not, holds until the
// places change.
std::map<std::string, std::optional<fs::path>, std::less<>> known;

// The first root with a match wins, so a plain file there beats one in a sub-folder of a later
// root.
std::optional<fs::path> look(std::string_view name) {
    std::error_code ignored;
    for (const fs::path& root : places.search) {
        for (const std::string& sub : places.subFolders)
            if (fs::path file = root / sub / name; fs::is_regular_file(file, ignored)) return file;
        if (fs::path file = root / name; fs::is_regular_file(file, ignored)) return file;
    }
    return std::nullopt;
}

} // namespace

void addSearchPath(const fs::path& folder, bool first) {
    // Of two folders added as first, the later one is searched before the earlier.
    places.search.insert(first ? places.search.begin() : places.search.end(), folder);
    known.clear();
}
void addSubFolder(const std::string& folder) {
    places.subFolders.push_back(folder);
    known.clear();
}

void setWritablePath(const fs::path& folder) {
    std::error_code ignored; // what can't be written there is reported by whoever writes
    fs::create_directories(folder, ignored);
    places.writable = folder;
}
const fs::path& writablePath() { return places.writable; }
void reset() {
    places = {};
    known.clear();
}

bool staysInside(std::string_view name) {
    const fs::path path(name);
    // Whole path components are compared: "a..b" is allowed, "a/../b" is not.
    return !name.empty() && path.is_relative() && std::ranges::find(path, "..") == path.end();
}

std::optional<fs::path> find(std::string_view name) {
    if (!staysInside(name)) return std::nullopt;
    // The map's std::less<> lets it search by string_view without building a string.
    const auto found = known.find(name);
    return found != known.end() ? found->second : known.emplace(name, look(name)).first->second;
}

std::optional<std::string> read(std::string_view name) {
    const auto file = find(name);
    return file ? readFile(*file) : std::nullopt;
}

// The names come sorted and with the folder in front. A root that lacks the folder adds none.
std::vector<std::string> namesIn(std::string_view folder) {
    std::set<std::string> names;
    std::error_code ignored;
    for (const fs::path& root : places.search)
        for (const auto& entry : fs::directory_iterator(root / folder, ignored))
            if (entry.is_regular_file(ignored)) names.insert(fs::path(folder) / entry.path().filename());
    return {names.begin(), names.end()};
}

std::optional<std::string> readFile(const fs::path& file) {
    std::error_code error;
    const std::uintmax_t size = fs::file_size(file, error);
    if (error) return std::nullopt;
    std::string text(size, '\0');
    // A file that shrank after its size was taken fails the read, so no half-filled text is
    // returned.
    if (!std::ifstream(file, std::ios::binary).read(text.data(), std::streamsize(size))) return std::nullopt;
    return text;
}

bool fallBack(std::string_view name) {
    const auto file = find(name);
    // Both paths are compared by component, and the writable one must be used up: with "/a/b", the
    // file "/a/b/res/x" lies inside and "/a/bc/x" doesn't. Files elsewhere are left alone.
    if (!file || std::ranges::mismatch(places.writable, *file).in1 != places.writable.end()) return false;
    std::error_code error;
    const bool isGone = fs::remove(*file, error);
    // Without this the find below would return the removed file again.
    known.clear();
    return isGone && find(name);
}

namespace {
// On the disk itself when it returns true.
bool writeThrough(const fs::path& file, std::string_view text, Readers readers) {
    std::error_code ignored;
    fs::remove(file, ignored); // whoever could read it can't read what comes
    const int rights = readers == Readers::ownerOnly ? 0600 : 0644;
    // The rights apply only when open creates the file, so a leftover with wider ones has to be
    // gone by now.
    const int out = ::open(file.c_str(), O_CREAT | O_WRONLY | O_TRUNC | O_CLOEXEC, rights);
    if (out < 0) return false;
    while (!text.empty()) {
        // One call may take just a part of the text; the loop goes on with the rest. An
        // interrupted call is repeated, another failure leaves text over and so gives false.
        const ssize_t done = ::write(out, text.data(), text.size());
        if (done < 0 && errno == EINTR) continue;
        if (done <= 0) break;
        text.remove_prefix(std::size_t(done));
    }
    // The data must be on the disk before write() renames the file, or a crash could leave the
    // final name on an incomplete one.
    const bool isSafe = ::fsync(out) == 0;
    // close stands first so that it runs whatever the other results are.
    return ::close(out) == 0 && isSafe && text.empty();
}
} // namespace

bool write(const fs::path& file, std::string_view text, Readers readers) {
    // The new text is written next to the target, thus normally on the same file system, where a
    // rename replaces the old file in one step. If writing fails, the old file is untouched.
    const fs::path half = fs::path(file).concat(".new");
    if (!writeThrough(half, text, readers)) return false;
    std::error_code error;
    fs::rename(half, file, error);
    return !error;
}

fs::path setAside(const fs::path& file) {
    fs::path aside = fs::path(file).concat(".broken");
    std::error_code ignored;
    // Tries ".broken", then ".broken2", ".broken3" and so on, so that earlier ones are kept.
    for (int i = 2; fs::exists(aside, ignored); ++i) aside = fs::path(file).concat(".broken" + std::to_string(i));
    fs::rename(file, aside, ignored);
    return aside;
}

} // namespace files
