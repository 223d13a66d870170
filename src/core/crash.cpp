/*
 * Installs a hook that logs each crash report and writes a file for the first one with a given
 * backtrace. The file name starts with the digest of that backtrace, and the text names the user
 * as far as one is known.
 */
#include "core/crash.h"

#include "core/config.h"
#include "core/game.h"
#include "core/session.h"
#include "engine/base/bytes.h"
#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/guard.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/native/bridge.h"

#include <memory>
#include <set>

namespace {

// The account's id once there is a login, otherwise a digest of the device's id, or nothing while
// that is empty.
std::string userId() {
    if (AccountLoginData && AccountLoginData->dwAccId != 0) return std::to_string(AccountLoginData->dwAccId);
    if (config.config_uuId.empty()) return {}; // before the settings are there
    return bytes::md5(config.config_uuId);     // by the id itself anybody could come in as this guest
}

void writeReport(const CrashReport& report, const std::string& digest) {
    const std::string time = std::to_string(wallTime::milliseconds());
    // Time and a random number keep reports of the same place, from different runs, apart.
    const std::string name = digest + "_" + time + "_" + std::to_string(chance::between(2, 10'000'000)) + ".txt";
    files::write(files::writablePath() / "crash" / name,
                 "CRASH_TIME:" + time + "\nUSER_ID:" + userId() + "\nCPP_ERROR:" + report.message + "\n" +
                     report.backtrace,
                 files::Readers::ownerOnly);
}

} // namespace

void installCrashHook() {
    // A failure to prepare the folder must not keep the game from starting, so errors end here.
    std::error_code ignored;
    const std::filesystem::path folder = files::writablePath() / "crash";
    std::filesystem::create_directories(folder, ignored);
    std::filesystem::permissions(folder, std::filesystem::perms::owner_all, ignored); // older reports lie open
    setCrashHook([known = std::set<std::string>()](const CrashReport& report) mutable {
        logs::warning(report.message + "\n" + report.backtrace);
        // The message doesn't count: the same backtrace with another message is logged but gets no
        // second file.
        const std::string digest = bytes::md5(report.backtrace);
        if (known.insert(digest).second) writeReport(report, digest);
        // Stands outside the check for known digests, so a repeated crash before the main scene is
        // reported too.
        if (bridge().error && !game.hasShownMainScene) bridge().error->mainScriptError();
    });
}
