/*
 * Runs one update from question to answer: `start` asks for the version, `download` fetches and
 * opens the package, `install` builds a complete folder beside the old one, and then success or a
 * single problem is reported. Which version is in force isn't kept in memory; it is read from the
 * update folder at each call, so the answers follow as soon as the current file has been written.
 */
#include "engine/net/Updater.h"

#include "engine/base/bytes.h"
#include "engine/base/files.h"
#include "engine/net/Network.h"

#include <sstream>

namespace fs = std::filesystem;

namespace {
// The update folder holds a folder for each version and this file: the version in force, then its files, a line each.
// Writing it is what makes an update count.
constexpr const char* currentFile = "current";

// "0.1.19\r\n" gives "0.1.19". Without a line break the search yields the largest number, and
// `min` keeps the text whole.
std::string firstLine(std::string text) {
    text.resize(std::min(text.find_first_of("\r\n"), text.size()));
    return text;
}

// Each name brings its line break in front, so the list can follow the version directly:
// "0.1.19\nres/a.json".
std::string contentsOf(const fs::path& folder) {
    std::string names;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file()) names += "\n" + entry.path().lexically_relative(folder).string();
    return names;
}
} // namespace

// As the owner of the request this updater gets no answer once it has gone, which is why the plain
// `this` will do. The version is checked before it becomes part of an address and a path.
void Updater::start() {
    network().request({.url = source_.versionUrl, .timeoutSeconds = source_.timeoutSeconds}, *this,
                      [this](const HttpReply& reply) {
                          const std::string version = firstLine(reply.body);
                          if (!reply.ok() || !packages::isVersion(version)) return fail(Problem::network);
                          if (!packages::isNewer(version, installedVersion())) return fail(Problem::nothingNewer);
                          download(version);
                      });
}

void Updater::download(const std::string& version) {
    // A large package may take ten minutes, but ten seconds of silence end it sooner.
    HttpRequest request{.url = source_.packageUrl + "/" + version + ".pkg",
                        .timeoutSeconds = 600,
                        .connectSeconds = source_.timeoutSeconds,
                        .silentSeconds = 10};
    // The owner is promised only for the answer, so the progress function watches for itself
    // whether the updater is still there.
    request.onProgress = [self = Weak<Updater>(this)](int percent) {
        if (self && self->onProgress) self->onProgress(percent);
    };
    network().request(std::move(request), *this, [this, version](const HttpReply& reply) {
        if (!reply.ok()) return fail(Problem::network);
        const auto package = packages::open(reply.body, source_.publicKey);
        // An old package under a new name would bring back old data.
        if (!package || package->version != version) return fail(Problem::badPackage);
        // A full disk or a file that can't be written is reported like a bad package. The current
        // file is written last, so until then it names the old version.
        try {
            install(*package);
        } catch (const fs::filesystem_error&) {
            return fail(Problem::badPackage);
        }
        if (onSuccess) onSuccess();
    });
}

// The new folder starts as a copy of the active one and the package's files go over it, so a
// package needs only what has changed. With no active folder it holds the package's files alone.
void Updater::install(const Package& package) {
    const fs::path folder = source_.folder / package.version;
    fs::remove_all(folder); // of a try that was cut short
    fs::create_directories(folder);
    // Asked before the current file is written, as afterwards the answer would be the new folder.
    const fs::path before = activeFolder();
    if (!before.empty()) fs::copy(before, folder, fs::copy_options::recursive);
    // Puts bad Base64 and failed writes into the one kind of exception that `download` catches.
    const auto unwritten = [&](const fs::path& file) {
        return fs::filesystem_error("not written", file, std::make_error_code(std::errc::io_error));
    };
    for (const Package::File& file : package.files) {
        const fs::path target = folder / file.name;
        fs::create_directories(target.parent_path());
        const auto data = bytes::fromBase64(file.data);
        if (!data || !files::write(target, *data)) throw unwritten(target);
    }
    // The list is taken from the finished folder, so it names the copied files too.
    if (!files::write(source_.folder / currentFile, package.version + contentsOf(folder)))
        throw unwritten(source_.folder / currentFile);
    std::error_code ignored; // the new one counts already
    if (!before.empty()) fs::remove_all(before, ignored);
}

void Updater::fail(Problem problem) {
    if (onError) onError(problem);
}

// One that has lost a file, as those do that make no sense, doesn't count: it is fetched again.
std::string Updater::downloadedVersion() const {
    // A missing file reads as an empty version, which `isVersion` turns down below.
    std::istringstream current(files::readFile(source_.folder / currentFile).value_or(""));
    std::string version;
    std::getline(current, version);
    version = firstLine(version);
    const fs::path folder = source_.folder / version;
    std::error_code ignored; // what can't be looked at isn't there
    if (!packages::isVersion(version) || !fs::is_directory(folder, ignored)) return "";
    for (std::string name; std::getline(current, name);)
        if (!fs::is_regular_file(folder / name, ignored)) return "";
    return version;
}

// With 0.1.20 downloaded and 0.1.21 shipped by a newer program, the shipped one counts. A tie goes
// to the shipped data too, and so does having no download.
std::string Updater::installedVersion() const {
    const std::string downloaded = downloadedVersion();
    return packages::isNewer(downloaded, source_.shippedVersion) ? downloaded : source_.shippedVersion;
}

// Makes the same comparison as `installedVersion`, so that the folder and the version always
// agree.
fs::path Updater::activeFolder() const {
    const std::string downloaded = downloadedVersion();
    return packages::isNewer(downloaded, source_.shippedVersion) ? source_.folder / downloaded : fs::path();
}
