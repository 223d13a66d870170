/*
 * Keeps one map from page names to functions that make a sample. Each Registration adds an entry,
 * and of() runs the maker afresh at each lookup.
 */
#include "tests/pages/sample.h"

#include <map>

namespace sample {
namespace {

// The map is made at the first call, so a Registration in whichever file starts first finds it
// ready.
std::map<std::string, Make>& registry() {
    static std::map<std::string, Make> samples; // filled before main() begins
    return samples;
}

} // namespace

// A page that is registered twice keeps the maker that came last.
Registration::Registration(const char* page, Make make) { registry()[page] = make; }

std::any of(const std::string& page) {
    const auto found = registry().find(page);
    return found == registry().end() ? std::any{} : found->second();
}

} // namespace sample
