#include "model/messages/battle.h"
#include "server/answers/sideRoads.h"
#include "server/dealings.h"
#include "server/fight/battles.h"
#include "tables/Bless.h"
#include "tables/Stage.h"

// The stages of the nations.

namespace {

struct NationRoad {
    int fights = 0;
    CharId blessing{};
    FIELDS(fights, blessing)
};

} // namespace

void countNationFight(LocalServer::Account& account) { ++account.today<NationRoad>().fights; }

CharId nationBlessing(LocalServer::Account& account) { return account.today<NationRoad>().blessing; }

ANSWER(GuoJiaGuanQia) {
    const NationRoad& road = account.today<NationRoad>();
    const auto& stages = tb::StageOfChapter.all(EStageType::StageGuoJia, 1);
    for (const StageRow* stage : stages) {
        const StageInfo* progress = rowWith(player(account).m_kStageInfo, &StageInfo::uiStageID, stage->ID);
        answer.StageInfos.push_back(
            {.StageID = stage->ID, .StageType = int(answer.StageInfos.size()), .Winflag = progress != nullptr});
    }
    answer.NationInfos = {{ECardNation::WeiGuo}, {ECardNation::ShuGuo}, {ECardNation::WuGUO}};
    answer.NationCount = int(answer.NationInfos.size());
    answer.ChallengeCurrentNum = road.fights;
    answer.ZhuJiangId = "H002"_id;
    answer.BlessId = road.blessing;
    answer.RedFlag = 0;
}

ANSWER(GuoJiaGuanQiaBless) {
    constexpr int price = 20;
    spend(player(account).m_uiMoney, price, noDiamonds);
    countAct(account, "V012"_id);
    answer.BlessID = account.today<NationRoad>().blessing = drawBlessing(BlessedRoad::nations);
    answer.Money = player(account).m_uiMoney;
}
