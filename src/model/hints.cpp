/*
 * Stores for each player whether a hint is on; only a stored 1 counts as on.
 */
#include "model/hints.h"

#include "core/hardCoded.h"
#include "engine/store/Store.h"
#include "model/PlayerRecord.h"

#include <array>

namespace {

std::string keyOf(Hint hint) {
    // Must stay in the order of Hint, whose value is the index; at() throws for a value beyond the
    // list.
    static constexpr std::array texts{"guildJinLian01", "guildJinLian02", "guildTiaoZhanZhang", "guildTiaoZhanJie",
                                      "guildPuTongGuanQia"};
    return playerKey(hardCoded(texts.at(std::size_t(hint))));
}

} // namespace

bool hints::isOn(Hint hint) { return store.integer(keyOf(hint)) == 1; }
void hints::set(Hint hint, bool on) { store.set(keyOf(hint), on ? 1 : 0); }
