/*
 * Shows the nation stages of the weekday, counts the fights on them and sells a blessing. Fights
 * and blessing lie together in the day's NationRoad. Other answers use it through the functions
 * here: countNationFight takes one challenge, hasNationFights asks whether any are left, and
 * nationBlessing reads what was drawn.
 */
#include "core/DF/limits.h"
#include "model/levels.h"
#include "model/messages/battle.h"
#include "model/stages.h"
#include "server/answers/sideRoads.h"
#include "server/calendar.h"
#include "server/dealings.h"
#include "server/fight/battles.h"
#include "server/nationsOfToday.h"
#include "tables/Bless.h"
#include "tables/Group.h"

// The stages of the nations: another chapter each day of the week, five difficulties and five challenges a day.

namespace {

struct NationRoad {
    int fights = 0;
    CharId blessing{};
    FIELDS(fights, blessing)
};

constexpr int challenges = 5;

} // namespace

// Refuses before it counts: the fifth fight of the day passes, the sixth does not and leaves the
// number at 5.
void countNationFight(LocalServer::Account& account) {
    int& fights = account.today<NationRoad>().fights;
    demand(fights < challenges, noFights);
    ++fights;
}

bool hasNationFights(LocalServer::Account& account) {
    // A player below the opening level has no fights, whatever the counter says, so the red flag
    // stays off for him.
    const bool isOpen = getRoleLvByExp(player(account).m_uiEXP) >= nationStagesFromLv;
    return isOpen && account.today<NationRoad>().fights < challenges;
}

CharId nationBlessing(LocalServer::Account& account) { return account.today<NationRoad>().blessing; }

ANSWER(GuoJiaGuanQia) {
    const NationRoad& road = account.today<NationRoad>();
    for (const StageRow* stage : tb::StageOfChapter.all(EStageType::StageGuoJia, dayOfWeek())) {
        const StageInfo* progress = rowWith(player(account).m_kStageInfo, &StageInfo::uiStageID, stage->ID);
        // The type is the place in the list, read before the stage is added: the first gets 0, the
        // second 1.
        answer.StageInfos.push_back({.StageID = stage->ID,
                                     .StageType = int(answer.StageInfos.size()),
                                     .Winflag = progress && progress->uiWinDay > 0,
                                     .RewardID = stage->Item[1]});
    }
    for (const ECardNation nation : nationsOfToday(EACTIVITYTYPE::MiGongXunBao)) answer.NationInfos.push_back({nation});
    answer.NationCount = int(answer.NationInfos.size());
    answer.ChallengeNum = challenges;
    answer.ChallengeCurrentNum = road.fights;
    // front() needs a stage, so a weekday without any leaves ZhuJiangId unset.
    if (!answer.StageInfos.empty()) // who leads the last wave
        answer.ZhuJiangId = tb::Group[tb::Stage[answer.StageInfos.front().StageID].Group.back()].EnemyID[5];
    answer.BlessId = road.blessing;
    // Kept in the player's record as well as sent, so both carry the same value.
    answer.RedFlag = player(account).m_kNationStageRedFlag = hasNationFights(account);
}

ANSWER(GuoJiaGuanQiaBless) {
    spend(player(account).m_uiMoney, DF::NATION_WISH_DIAMONDS, noDiamonds);
    countAct(account, "V012"_id);
    // Drawn after the payment, so a refusal keeps the old blessing. A further draw on the same day
    // replaces it.
    answer.BlessID = account.today<NationRoad>().blessing = drawBlessing(BlessedRoad::nations);
    answer.Money = player(account).m_uiMoney;
}
