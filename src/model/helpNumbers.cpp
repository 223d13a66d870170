/*
 * Replaces names in braces within a help text by numbers from the rules. Each name has a small
 * function that is called only when the name turns up, so the value is read at that moment.
 */
#include "model/helpNumbers.h"

#include "core/DF/limits.h"
#include "engine/base/log.h"
#include "model/levels.h"
#include "tables/RuKou.h"
#include "tables/VipExp.h"
#include "tables/WorldBossReward.h"

#include <algorithm>

namespace {

int rankThatDoubles(int VipExpRow::*folds) {
    // Takes the first row whose factor exceeds 1, so the table must rise by level; 0 means that no
    // rank has it.
    const auto rank = std::ranges::find_if(tb::VipExp, [folds](const VipExpRow& row) { return row.*folds > 1; });
    return rank == tb::VipExp.end() ? 0 : rank->Level;
}

const struct {
    const char* name;
    int (*value)();
} numbers[]{
    {"arenaFights", [] { return DF::ARENA_FREE_FIGHTS; }},
    {"bossGold", [] { return int(tb::WorldBossReward["A007"_id].RewardGolds); }}, // of each fight
    {"doubledCampExp", [] { return rankThatDoubles(&VipExpRow::CampExpFolds); }},
    {"mazeRolls", [] { return getSundryNum("A023"_id); }},
    {"prestigeDraw", [] { return tb::RuKou["RK10"_id].GongYunXiaoHao; }},
    {"seizure", [] { return getSundryNum("A015"_id); }},
    {"stamina", [] { return DF::STAMINA_REGAINED; }},
};

} // namespace

std::string withNumbers(std::string text) {
    // The search goes on behind the brace, so an unknown name stays in the text, is logged and
    // doesn't stop the loop.
    for (std::size_t at = text.find('{'); at != std::string::npos; at = text.find('{', at + 1)) {
        const std::size_t length = text.find('}', at) - at;
        const std::string name = text.substr(at + 1, length - 1);
        const auto number = std::ranges::find(numbers, name, [](const auto& one) { return std::string(one.name); });
        if (number == std::end(numbers))
            logs::warning("no rule has the number {" + name + "}");
        else
            text.replace(at, length + 1, std::to_string(number->value()));
    }
    return text;
}
