/*
 * Writes warnings and debug lines to standard error and asked-for text to standard output, and
 * keeps the newest warning with a running count until reset clears both.
 */
#include "engine/base/log.h"

#include <cstdio>

namespace logs {
namespace {
struct Warnings {
    std::string last;
    int count = 0;
} warnings;
} // namespace

void warning(std::string_view text, const char* path, int line) {
    std::string_view file = path;
    // Without a slash rfind gives npos, and npos + 1 wraps to 0, so the whole path stays.
    file.remove_prefix(file.rfind('/') + 1);
    warnings.last = text;
    ++warnings.count;
    std::fprintf(stderr, "warning: %.*s (%.*s:%d)\n", int(text.size()), text.data(), int(file.size()), file.data(),
                 line);
}

void writeDebug(std::string_view text) { std::fprintf(stderr, "%.*s\n", int(text.size()), text.data()); }

const std::string& lastWarning() { return warnings.last; }
int warningCount() { return warnings.count; }
void print(std::string_view text) {
    std::fwrite(text.data(), 1, text.size(), stdout);
    std::fflush(stdout);
}

void reset() { warnings = {}; }

} // namespace logs
