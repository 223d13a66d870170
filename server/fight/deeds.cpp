/*
 * Turns a skill's code into what the skill does in a fight: whom it hits and how hard, which buffs
 * it leaves, and what a set of buffs does to whoever has them. Two tables pair deeds with codes,
 * and the first call of deedOf builds one map from both that later calls share. marksOf relies on
 * deedOf, because the side a deed aims at helps to decide who gets the buff. Apart from that map
 * nothing is kept between calls.
 */
#include "server/fight/deeds.h"

#include "tables/Buffer.h"
#include "tables/Skill.h"

#include <string_view>
#include <unordered_map>

namespace {

struct Row {
    Deed deed;
    // Codes of four characters with one space between them, since add cuts them out five
    // characters at a time. Where a string goes on in a second literal, the first has to end in a
    // space, or the codes after the seam are cut wrongly.
    std::string_view codes;
};

// Shows that play hit after hit, whatever the record has.
constexpr Row volleys[] = {
    {{Whom::one, 1, 1}, "AT01 AT06 AT07 AT16 AT17 AT18 AT19"},
    {{Whom::one, 2, 1}, "AT30"},
    {{Whom::one, 1, 0.5}, "ASFB S107 S119"},
    {{Whom::row, 1, 0.4}, "S454"},
    {{Whom::one, 4, 2}, "S105 S121 S188 S232 S485"},
    {{Whom::weakest, 4, 2.1}, "S140"},
    {{Whom::one, 5, 2}, "S490 S725"},
    {{Whom::one, 3, 1.9}, "S440"},
    {{Whom::row, 2, 1.2}, "S165 S196 S489"},
    {{Whom::row, 3, 1.2}, "S216"},
    {{Whom::row, 1, 1.2}, "S289"},
    {{Whom::all, 1, 0.75}, "B001 S128 S130 S156 S172 S200 S244 S265 S305 S325 S424 S450 S488 S505"},
    {{Whom::all, 2, 0.8}, "B004 S116 S125 S131 S193 S211 S215 S228 S236 S240 S292 S297 S300 S326 S328 S428 S456 T492"},
    {{Whom::all, 3, 0.85}, "S414"},
    {{Whom::all, 1, 0.65, Deed::heals}, "S276"},
    {{Whom::all, 1, 0.65, Deed::healsAll}, "S262 S277"},
};

// Shows with one blow for each target.
constexpr Row blows[] = {
    {{Whom::one, 1, 1}, "BATK"},
    {{Whom::one, 1, 1.8},
     "S103 S106 S129 S137 S144 S145 S161 S164 S180 S181 S185 S186 S189 S194 S197 S217 S220 S225 S429 S433 S437 S453 "
     "S469 S477 S480"},
    {{Whom::weakest, 1, 2}, "S222"},
    {{Whom::one, 1, 1.8, Deed::heals}, "S269 S272"},
    {{Whom::line, 1, 1.4}, "S101 S169"},
    {{Whom::row, 1, 0.4}, "S174"},
    {{Whom::row, 1, 1.2}, "C001 S051 S117 S138 S141 S205 S226 S230 S254 S273 S321 S409 S421 S425 S441 S445 S465"},
    {{Whom::weakest, 1, 1.9}, "S146 S212"},
    {{Whom::all, 1, 0.6, Deed::heals}, "S118 S303"},
    {{Whom::all, 1, 0.6, Deed::healsAll}, "S177"},
    {{Whom::all, 1, 0.75},
     "ADSH B002 B005 B008 B009 B010 B013 B015 B016 B017 B020 B022 B023 B024 BC04 C003 IS03 IS19 S000 S102 S108 S109 "
     "S110 S113 S122 S124 S133 S150 S152 S153 S157 S160 S173 S176 S201 S204 S213 S218 S221 S224 S233 S237 S241 S253 "
     "S257 S260 S261 S280 S301 S302 S309 S312 S322 S413 S422 S444 S448 S449 S457 S472 S473 S999 T278"},

    // A touch without harm, for the buff.
    {{Whom::all, 1, 0}, "IS04 S126 S298"},
    {{Whom::one, 1, 0}, "S127"},
    {{Whom::own, 1, 0}, "IS14 S134 S166 S168 S175 S263 S306"},

    // The buff alone.
    {{Whom::all, 0, 0}, "S112 S136 S154 S268 S275 S278 S432 S452 S468 S478"},
    {{Whom::one, 0, 0}, "S184 S238 S239"},
    {{Whom::own, 0, 0}, "C004 S114 S123 S158 S182 S229 S242 S243 S264 S274 S434"},
    {{Whom::self, 0, 0},
     "B003 D104 S104 S132 S135 S147 S148 S149 S183 S206 S208 S209 S255 S256 S266 S270 S304 S324 S411 S412 S415 S416 S426 S460 "
     "S474 S492 S508"},

    {{Whom::own, 1, -1.2}, "S033 S901 S994"},
    {{Whom::own, 1, -2}, "S034"},
};

} // namespace

// The skill's own code counts before the SrcID of its row. If neither is in the tables, the
// default deed holds: one blow of power 1 at the nearest, which can't be dodged.
Deed deedOf(CharId skill) {
    static const auto deeds = [] {
        std::unordered_map<CharId, Deed> all;
        const auto add = [&](const Row& row, bool mayMiss) {
            for (std::size_t i = 0; i < row.codes.size(); i += 5) {
                // A code that stood in both tables would keep the deed added last, so blows win
                // over volleys, mayMiss included.
                Deed& deed = all[CharId(row.codes.substr(i, 4))] = row.deed;
                deed.mayMiss = mayMiss;
            }
        };
        for (const Row& row : volleys) add(row, true);
        for (const Row& row : blows) add(row, false);
        return all;
    }();
    if (const auto own = deeds.find(skill); own != deeds.end()) return own->second;
    const SkillRow* row = tb::Skill.find(skill); // the show may be borrowed
    const auto source = deeds.find(row ? row->SrcID : CharId{});
    return source == deeds.end() ? Deed{} : source->second;
}

Marks marksOf(CharId skill) {
    using enum EBufBit;
    const SkillRow* row = tb::Skill.find(skill);
    const BufferRow* buff = row ? tb::Buffer.find(row->Buff) : nullptr;
    const std::uint64_t mask = buff ? std::uint64_t(buff->BufBit) : 0;
    // A buff goes to the targets if it harms or if the deed is for the own side; otherwise the
    // actor keeps it. So attackUp on a skill that hits enemies strengthens the actor, while poison
    // goes to those who are hit. One harmful bit sends the whole mask to the targets.
    const bool isForTargets = mask & buffs::harmful || deedOf(skill).whom >= Whom::self;
    const Marks own{isForTargets ? 0 : mask, isForTargets ? mask : 0};
    // Compared by the show, so a skill that borrows one of these through its SrcID gets the extra
    // marks too.
    const CharId show = row && row->SrcID ? row->SrcID : skill; // some show more than their row says
    if (show == "S102"_id) return {own.actor, own.targets | bit(exposed) | bit(dizzy)};
    if (show == "S220"_id) return {own.actor | bit(channels), own.targets}; // goes on hitting while it lasts
    if (show == "S239"_id) return {own.actor | bit(channels), own.targets | bit(spelled)};
    return own;
}

Condition conditionOf(std::uint64_t mask) {
    using enum EBufBit;
    // True if at least one of the buffs is in the mask.
    const auto has = [mask](auto... buffs) { return (mask & (bit(buffs) | ...)) != 0; };
    // The first match counts, and opposite buffs don't cancel out: attackUp together with
    // attackDown deals 1.25.
    return {.deals = has(attackUp, transformed) ? 1.25
                     : has(attackDown)          ? 0.75
                                                : 1,
            .takes = has(armourUp, lifeUp, icy, transformed) ? 0.75
                     : has(armourDown, lifeDown)             ? 1.25
                                                             : 1,
            .haste = has(speedUp)     ? 1.3
                     : has(speedDown) ? 0.75
                                      : 1,
            .dodges = has(vanished) ? 0.3 : 0,
            .drawsBlows = has(taunts),
            .isSilenced = has(silenced),
            .isHelpless = (mask & buffs::helpless) != 0,
            .isBitten = (mask & buffs::biting) != 0};
}

bool leavesClone(CharId skill) { return skill == "S169"_id || skill == "S488"_id; }
