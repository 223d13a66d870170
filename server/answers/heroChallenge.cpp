#include "model/messages/battle.h"
#include "server/calendar.h"
#include "tables/Stage.h"

#include <algorithm>

// The hero challenge: one chapter after the other, each until all its stages are won.

ANSWER(BattleHeroStage) {
    const auto isWon = [&](const StageRow* stage) {
        return rowWith(player(account).m_kStageInfo, &StageInfo::uiStageID, stage->ID) != nullptr;
    };
    int chapter = 1;
    while (std::ranges::all_of(tb::StageOfChapter.all(EStageType::StageHero, chapter), isWon) &&
           !tb::StageOfChapter.all(EStageType::StageHero, chapter + 1).empty())
        ++chapter;
    answer.uiType = int(EStageType::StageHero);
    answer.uiChapter = chapter;
    answer.uiLeftSec = aDay - secondOfDay();
}
