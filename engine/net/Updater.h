#pragma once

#include "engine/base/Ref.h"

#include <functional>
#include <memory>
#include <string>

// Brings newer data (tables, layouts, pictures) to a player's device. It takes only packages that the holder of the key
// has signed, refuses names that lead outside its folder, and changes nothing until a package is whole: after a broken
// or cut download the old state stands.
class Updater : public Object {
public:
    struct Source {
        std::string packageUrl, versionUrl;
        std::string publicKey; // PEM
        std::string folder;    // below the writable path
    };
    enum class Problem { noNewVersion, network, badPackage };

    explicit Updater(Source source);
    ~Updater() override;
    void start();
    std::string installedVersion() const;
    std::function<void(int percent)> onProgress;
    std::function<void()> onSuccess;
    std::function<void(Problem)> onError;

private:
    struct State;
    std::unique_ptr<State> state_;
};
