/*
 * Holds constant rows of rules for the kinds of battle and picks the one for the battle at hand. A
 * row names what differs; what it leaves out keeps the default of the struct, so changing a
 * default there changes the rows that don't mention it. battleKind looks first at the flags of
 * fightParam and game, then at the type of the stage.
 */
#include "battle/entry/BattleKind.h"

#include "core/game.h"
#include "model/messages/fightParam.h"
#include "tables/Stage.h"

namespace {

using Settles = BattleKind::Settles;
using End = BattleKind::End;
using Music = BattleKind::Music;

constexpr BattleKind prologue{.name = "prologue", .settles = Settles::never, .end = End::story, .canSkip = false};
constexpr BattleKind report{
    .name = "report", .settles = Settles::never, .end = End::leave, .canSkip = true, .music = Music::steady};
constexpr BattleKind rehearsal{
    .name = "rehearsal", .settles = Settles::never, .end = End::leave, .music = Music::silent};
// Settled after a defeat too; a win keeps the default screen, fightWin.
constexpr BattleKind versusPlayer{.name = "versus player",
                                  .settles = Settles::always,
                                  .lost = "fightPVPFail",
                                  .tellsWin = false,
                                  .tellsLoss = false,
                                  .canSkip = true,
                                  .music = Music::steady};
constexpr BattleKind worldBoss{.name = "world boss",
                               .settles = Settles::never,
                               .won = "FightBossResult",
                               .lost = "FightBossResult",
                               .tellsWin = false,
                               .tellsLoss = false,
                               .canSkip = true};

constexpr BattleKind common{.name = "common", .asksAhead = true};
constexpr BattleKind pigs{.name = "pigs", .asksAhead = true, .won = "fightOver", .tellsWin = false};
constexpr BattleKind gold{.name = "gold", .won = "fightOver", .tellsWin = false};
constexpr BattleKind tower{.name = "tower", .won = "fightOver", .lost = "fightOver", .music = Music::steady};
constexpr BattleKind boss{.name = "boss", .lost = "fightFailHuodong"};
constexpr BattleKind other{.name = "other"};

} // namespace

const BattleKind& battleKind(const StageRow* stage) {
    // The order decides when several flags are set: a rehearsal stays one even if bIsPvp is set as
    // well. The type of the stage counts when none of them is.
    if (fightParam.isRehearsal) return rehearsal;
    if (game.isGuideScript) return prologue;
    if (fightParam.bIsNationPvp) return report;
    if (fightParam.bIsPvp) return versusPlayer;
    if (fightParam.bIsFightSaber) return worldBoss;
    // No stage is read as StageNian, which has no case below and so ends at other.
    switch (stage ? stage->StageType : EStageType::StageNian) {
    case EStageType::StageCommon:
    case EStageType::StageElite:
    case EStageType::StageHero:
    case EStageType::StageGirl: return common;
    case EStageType::StagePigs: return pigs;
    case EStageType::StageGold: return gold;
    case EStageType::StageHundred: return tower;
    case EStageType::StageBoss: return boss;
    default: return other;
    }
}
