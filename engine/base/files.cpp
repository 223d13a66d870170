#include "engine/base/files.h"

#include <algorithm>
#include <fstream>
#include <iterator>
#include <vector>

namespace fs = std::filesystem;

namespace files {
namespace {

struct Places {
    std::vector<fs::path> search{fs::path(TORVANE_BUILD) / "data", fs::path(TORVANE_ROOT)};
    std::vector<std::string> subFolders;
    fs::path writable = fs::temp_directory_path() / "torvane";
} places;

} // namespace

void addSearchPath(const fs::path& folder, bool first) {
    places.search.insert(first ? places.search.begin() : places.search.end(), folder);
}
void addSubFolder(const std::string& folder) { places.subFolders.push_back(folder); }

void setWritablePath(const fs::path& folder) {
    std::error_code ignored; // what can't be written there is reported by whoever writes
    fs::create_directories(folder, ignored);
    places.writable = folder;
}
const fs::path& writablePath() { return places.writable; }
void reset() { places = {}; }

bool staysInside(std::string_view name) {
    const fs::path path(name);
    return !name.empty() && path.is_relative() && std::ranges::find(path, "..") == path.end();
}

std::optional<fs::path> find(std::string_view name) {
    if (!staysInside(name)) return std::nullopt;
    std::error_code ignored;
    for (const fs::path& root : places.search) {
        for (const std::string& sub : places.subFolders)
            if (fs::path file = root / sub / name; fs::is_regular_file(file, ignored)) return file;
        if (fs::path file = root / name; fs::is_regular_file(file, ignored)) return file;
    }
    return std::nullopt;
}

std::optional<std::string> read(std::string_view name) {
    const auto file = find(name);
    return file ? readFile(*file) : std::nullopt;
}

std::optional<std::string> readFile(const fs::path& file) {
    std::ifstream in(file, std::ios::binary);
    if (!in) return std::nullopt;
    return std::string(std::istreambuf_iterator<char>(in), {});
}

bool write(const fs::path& file, std::string_view text) {
    const fs::path half = fs::path(file).concat(".new");
    std::error_code error;
    {
        std::ofstream out(half, std::ios::binary | std::ios::trunc);
        out.write(text.data(), std::streamsize(text.size()));
        if (!out.flush()) return false;
    }
    fs::rename(half, file, error);
    return !error;
}

} // namespace files
