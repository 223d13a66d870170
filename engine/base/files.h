#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Where the game's files are. A resource is named by its path from the root of what is shipped ("res/music/main.mp3");
// it is looked for in every search path in turn, first in each of the sub-folders that addSubFolder named. Names from
// outside that would lead out of the search paths ("../", "/etc") are never found. Only the game's own thread looks for
// files; what has a path may be read and written beside it.
namespace files {

void addSearchPath(const std::filesystem::path& folder, bool first = false);
void addSubFolder(const std::string& folder);
void setWritablePath(const std::filesystem::path& folder); // made when it is missing
const std::filesystem::path& writablePath();
void reset(); // the search paths of a fresh start: the shipped data alone

bool staysInside(std::string_view name); // a relative path without any way up
std::optional<std::filesystem::path> find(std::string_view name);
std::optional<std::string> read(std::string_view name);    // whole, as bytes
std::vector<std::string> namesIn(std::string_view folder); // of its files in all search paths, each once: "res/a.json"
std::optional<std::string> readFile(const std::filesystem::path& file);
// The file that `read` gave makes no sense. One that came with an update is thrown away, and what shipped is found from
// now on; false when there is none to fall back to.
bool fallBack(std::string_view name);

// Replaces the file as a whole: after a crash, also of the machine, it holds the old text or the new one. False when it
// can't be written.
enum class Readers { everybody, ownerOnly };
bool write(const std::filesystem::path& file, std::string_view text, Readers readers = Readers::everybody);
// Gives a file that makes no sense a name that is free, "players.json.broken", since somebody may still mend it.
std::filesystem::path setAside(const std::filesystem::path& file);

} // namespace files
