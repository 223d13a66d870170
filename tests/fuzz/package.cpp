/*
 * Tries update packages in two ways. take first checks that no input but the untouched sample
 * opens under the public key; then, if the input reads as a plain Package, install signs it and
 * lets an Updater fetch it from an in-memory server. Signing after the damage is what brings bad
 * file names and contents past the signature to the unpacking.
 */
#include "engine/net/Package.h"

#include "engine/App.h"
#include "engine/base/files.h"
#include "engine/base/guard.h"
#include "engine/net/Network.h"
#include "engine/net/Updater.h"
#include "engine/scene/Director.h"
#include "tests/fuzz/fuzz.h"

#include <algorithm>
#include <cstdlib>
#include <unistd.h>

namespace {

namespace fs = std::filesystem;

// Made once per process, since sealing, opening and the updater need the same pair.
const packages::Keys& keys() {
    static const packages::Keys made = packages::newKeys();
    return made;
}

// Kept, because take compares inputs with this exact text.
const std::string& sealedSample() {
    static const std::string made =
        packages::seal({.version = "2.0", .files = {{"res/a.txt", "5YiY5aSH"}}}, keys().privateKey);
    return made;
}

// A publisher's own slip: even what he has signed changes nothing outside the update's folder.
void install(const Package& package) {
    static const fs::path root = fs::temp_directory_path() / ("torvane-fuzz-" + std::to_string(::getpid()));
    resetEngine();
    // An input that aborts leaves its folders behind, so each install clears them before it
    // starts.
    fs::remove_all(root);
    fs::create_directories(root / "device");
    setNetwork(makeMemoryNetwork());
    const std::string sealed = packages::seal(package, keys().privateKey);
    // The handler refers to package and sealed, which outlive it here. A url ending in /version
    // gets the bare version, any other the sealed package.
    const auto pages = network().serveHttp(80, [&](const HttpRequest& request) {
        return HttpReply{.status = 200, .body = request.url.ends_with("/version") ? package.version : sealed};
    });
    const Ref<Updater> updater = make<Updater>(Updater::Source{.packageUrl = "http://updates",
                                                               .versionUrl = "http://updates/version",
                                                               .publicKey = keys().publicKey,
                                                               .folder = root / "device/update",
                                                               .shippedVersion = "1"});
    updater->start();
    for (int i = 0; i < 4; ++i) director.frame(Director::frameSeconds);
    // An empty folder passes too, so an update that was refused and wrote nothing is fine.
    const auto holdsOnly = [](const fs::path& folder, const char* name) {
        return std::ranges::all_of(fs::directory_iterator(folder), [name](const fs::directory_entry& entry) {
            return entry.path().filename() == name;
        });
    };
    // From root/device/update the name ../../res/c leads to root/res/c, which the first check
    // would find beside device; a single step up would show beside update in the second.
    if (!holdsOnly(root, "device") || !holdsOnly(root / "device", "update") || crashCount() > 0) std::abort();
    fs::remove_all(root);
}

} // namespace

// The plain packages hold names that step upwards, and res/gui both as a folder and as a file.
std::vector<std::string> samples() {
    return {sealedSample(),
            R"({"version":"1.10","files":[{"name":"res/a.txt","data":"5YiY5aSH"},)"
            R"({"name":"src/books/../b","data":""},{"name":"../../res/c","data":"YQ=="}]})",
            R"({"version":"3","files":[{"name":"res/gui/d.json","data":"e30="},{"name":"res/gui","data":"e30="}]})"};
}

// Only exactly what the publisher has signed opens.
void take(const std::string& input) {
    if (packages::open(input, keys().publicKey) && input != sealedSample()) std::abort();
    if (const auto package = fromJson<Package>(input)) install(*package);
}
