#include "engine/base/log.h"

#include <cstdio>

namespace logs {
namespace {
struct Warnings {
    std::string last;
    int count = 0;
} warnings;
} // namespace

void warning(std::string_view text, std::source_location where) {
    std::string_view file = where.file_name();
    file.remove_prefix(file.rfind('/') + 1);
    warnings.last = text;
    ++warnings.count;
    std::fprintf(stderr, "warning: %.*s (%.*s:%u)\n", int(text.size()), text.data(), int(file.size()), file.data(),
                 unsigned(where.line()));
}

void writeDebug(std::string_view text) { std::fprintf(stderr, "%.*s\n", int(text.size()), text.data()); }

const std::string& lastWarning() { return warnings.last; }
int warningCount() { return warnings.count; }
void reset() { warnings = {}; }

} // namespace logs
