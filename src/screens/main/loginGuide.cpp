/*
 * Works out where the tutorial resumes after a login, from the level of camp 0, the cards in the
 * line-up and the step stored on the device. stepAfterLogin first settles whether the stored step
 * already ends the level's lesson, then branches by level; levels without a case end the tutorial.
 * It returns a LoginGuide and leaves setting, storing and announcing the step to the caller.
 */
#include "screens/main/loginGuide.h"

#include "engine/store/Store.h"
#include "model/formations.h"
#include "model/guideStep.h"
#include "model/harem.h"
#include "model/inventory.h"
#include "model/levels.h"

#include <algorithm>

namespace {

bool owns(CharId card) { return !getCardSlot(card).empty(); }
bool fights(CharId card) { return std::ranges::any_of(getCardSlot(card), isCardBattle); }

// With these, which no lesson goes on with, the lesson of a level has ended.
constexpr std::pair<int, int> lastSteps[] = {{7, 10080}, {8, 10112}, {11, 10204}};

LoginGuide tell(int step) { return {.step = step, .isTold = true}; }
LoginGuide end() { return {.step = GuideStep::finished, .isKept = true}; }

// The card that the game gives at this level goes into the next free camp.
LoginGuide useNewCard(CharId card, int placed, int opened) {
    // At level 5 a W014 already in battle gives 10049; otherwise 10046 is returned and also kept
    // on the device.
    if (fights(card)) return tell(placed);
    return {.step = opened, .isTold = true, .isKept = true};
}

LoginGuide harem() {
    if (!hasFirstBeauty()) return tell(10101);
    if (!firstSendDaoJU()) return tell(15101);
    // Index 3 is the fourth camp; the size is checked first because the list may be shorter.
    if (player().m_kCamp.size() > 3 && player().m_kCamp[3].m_uiCardIndex != emptySlot) return tell(10109);
    return {.step = 10107, .isTold = true, .isForced = true};
}

} // namespace

LoginGuide stepAfterLogin(int storedStep) {
    const int campLv = getCampLv(0);
    int step = storedStep;
    if (step == GuideStep::firstInMainScene && campLv > 1) step = GuideStep::finished; // has played on another device
    // The pair ties a last step to its level: 10080 ends level 7, but at level 8 it doesn't count
    // and harem() decides.
    const bool isDone = step == GuideStep::finished || std::ranges::count(lastSteps, std::pair(campLv, step)) > 0;

    switch (campLv) {
    case 1: return tell(10011);
    case 2: return tell(200001);
    case 3: return tell(201001);
    case 4: return tell(!owns("W126"_id) ? step : fights("W126"_id) ? 10035 : 10032);
    case 5:
        if (!owns("W014"_id) && owns("W003"_id) && owns("W001"_id)) return tell(10042);
        return useNewCard("W014"_id, 10049, 10046);
    case 6:
        if (!owns("W009"_id) && owns("W001"_id)) return tell(20055);
        return useNewCard("W009"_id, 10058, 10056);
    case 7: return isDone ? end() : tell(store.integer(playerKey("GuideIdHaoYou")) == 1 ? 10073 : 10068);
    case 8: return isDone ? end() : harem();
    case 11: {
        if (isDone) return end();
        const bool hasTrained =
            std::ranges::any_of(std::initializer_list<int>{1, 2, 3, 4}, [](int camp) { return getCampLv(camp) > 10; });
        // Without isTold the stored step is taken up quietly; nothing is announced.
        return hasTrained ? LoginGuide{.step = step} : tell(10201);
    }
    case 13:
        if (isDone) return end();
        return store.flag(playerKey("Guide13")) ? LoginGuide{.step = step} : tell(10290);
    case 14: return isDone ? end() : LoginGuide{.step = step, .unfolds = true};
    default: return end();
    }
}
