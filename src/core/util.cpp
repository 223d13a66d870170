/*
 * Splits seconds for a clock display: 3909 gives 01:05:09, negatives give 00:00:00.
 */
#include "core/util.h"

#include "engine/base/format.h"

std::string util::timeFmt(std::int64_t seconds) {
    seconds = std::max<std::int64_t>(seconds, 0);
    return format("%02d:%02d:%02d", {seconds / 3600, seconds / 60 % 60, seconds % 60});
}
