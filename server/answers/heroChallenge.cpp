#include "model/messages/battle.h"
#include "server/calendar.h"
#include "tables/Stage.h"

#include <algorithm>

// The hero challenge: one chapter after the other. The day after all its stages are won the next one begins.

namespace {

struct HeroRoad {
    int chapter = 0; // of the day, as soon as the player has looked
    FIELDS(chapter)
};

bool exists(int chapter) { return !tb::StageOfChapter.all(EStageType::StageHero, chapter).empty(); }

bool isWon(LocalServer::Account& account, int chapter) {
    return std::ranges::all_of(tb::StageOfChapter.all(EStageType::StageHero, chapter), [&](const StageRow* stage) {
        return rowWith(player(account).m_kStageInfo, &StageInfo::uiStageID, stage->ID) != nullptr;
    });
}

// Its stages are won, and another chapter waits.
bool isDone(LocalServer::Account& account, int chapter) { return isWon(account, chapter) && exists(chapter + 1); }

} // namespace

ANSWER(BattleHeroStage) {
    int& chapter = account.today<HeroRoad>().chapter;
    if (chapter == 0) {
        chapter = 1;
        while (isDone(account, chapter)) ++chapter;
    }
    answer.uiType = int(EStageType::StageHero);
    answer.uiChapter = chapter;
    if (isDone(account, chapter)) answer.uiLeftSec = aDay - secondOfDay();
}
