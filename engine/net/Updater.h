#pragma once

#include "engine/base/Ref.h"
#include "engine/net/Package.h"

#include <filesystem>
#include <functional>
#include <string>

// Brings newer data (tables, layouts, pictures) to a player's device. It asks for the version file, a single line such
// as "0.1.19", and then for that version's package beside it ("<packageUrl>/0.1.19.pkg"). It takes only what the
// publisher has signed, and changes nothing until a package is whole: after a broken or cut download the old state
// stands.
class Updater : public Object {
public:
    struct Source {
        std::string packageUrl, versionUrl;
        std::string publicKey;        // PEM
        std::filesystem::path folder; // below the writable path
        std::string shippedVersion;   // of the data that came with the program
        double timeoutSeconds = 2;    // for the version file, and to connect for the package
    };
    enum class Problem { nothingNewer, network, badPackage };

    explicit Updater(Source source) : source_(std::move(source)) {}
    void start(); // progress reports, then success or one error
    std::function<void(int percent)> onProgress;
    std::function<void()> onSuccess;
    std::function<void(Problem)> onError;

    std::string installedVersion() const;
    // Holds the downloaded data as it is now; empty when there is none, or when the program brought newer data itself.
    std::filesystem::path activeFolder() const;

private:
    void download(const std::string& version);
    void install(const Package& package);
    void fail(Problem problem);
    std::string downloadedVersion() const;

    Source source_;
};
