#include "model/messages/battle.h"
#include "server/LocalServer.h"

// The hero challenge.

ANSWER(BattleHeroStage) {
    answer.uiType = int(EStageType::StageHero);
    answer.uiChapter = 1;
    answer.uiLeftSec = 7200;
}
