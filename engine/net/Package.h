#pragma once

#include "engine/base/record.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// An update: data files and the version that they make, signed by the publisher. On the way it is the signature as one
// line of Base64 and then the compressed record.
struct Package {
    struct File {
        std::string name{}; // from the root of what is shipped
        std::string data{}; // Base64
        FIELDS(name, data)
    };
    std::string version{}; // numbers joined by points
    std::vector<File> files{};
    FIELDS(version, files)
};

namespace packages {

struct Keys {
    std::string privateKey, publicKey; // PEM
};
Keys newKeys();

std::string seal(const Package& package, const std::string& privateKey);
// None unless the holder of the key has signed exactly these bytes, and every name stays inside the data folders.
std::optional<Package> open(std::string_view bytes, const std::string& publicKey);

bool isVersion(std::string_view text);
bool isNewer(std::string_view version, std::string_view than); // number by number: 0.1.10 is newer than 0.1.9

} // namespace packages
