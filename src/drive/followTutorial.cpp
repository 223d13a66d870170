#include "drive/followTutorial.h"

#include "engine/scene/Director.h"
#include "model/guideStep.h"
#include "screens/guide/GuideCover.h"

#include <algorithm>
#include <cstdlib>
#include <initializer_list>
#include <sstream>

namespace {

using Failed = Driver::Failed;

constexpr double patience = 200; // a battle of three waves, with all that is said in it
constexpr double longShow = 12;
constexpr int enough = 10; // presses of one widget that lead nowhere are a trap

// At the end of a lesson the step is one that doesn't exist, and only the device remembers it.
int stepNow() {
    const int step = guideStep.getCurTaskId();
    return step == GuideStep::none && hasPlayer() ? GuideStep::stored() : step;
}

bool tapFirst(Driver& driver, std::initializer_list<const char*> all) {
    const auto shown = std::ranges::find_if(all, [&driver](const char* one) { return driver.shows(one); });
    if (shown != all.end()) driver.tap(*shown);
    return shown != all.end();
}

// Reads what is said or shown, and makes the choice. Whatever else lies above the lesson is closed, unless it ends by
// itself.
void answer(Driver& driver, bool hasWaited) {
    if (driver.shows("dragHint")) return;
    if (tapFirst(driver, {"talkLayout", "popsixLayout", "fightTalkLayout", "commEffect", "pl_Touch", "btn_claim",
                          "btn_sure", "btn_queding", "btn_choose", "btn_cancel", "\"确定\""}))
        return;
    if (hasWaited) tapFirst(driver, {"btn_close"});
}

// Drags the leader where the hand does, or presses what it points at: in a row or a list, the button that chooses.
bool obeys(Driver& driver) {
    const auto* cover = director.running()->find<GuideCover>("guideCover");
    const Widget* target = cover ? cover->target() : nullptr;
    if (!target) return false;
    driver.pass(0.3); // the player has to see it first
    if (driver.shows("dragHint")) {
        driver.command("drag 428,700 320,300 0.8");
        return true;
    }
    const Widget* choice = target->find<Widget>("btn_choose");
    driver.tap(pointText((choice ? choice : target)->worldBox().centre()));
    return true;
}

void takeStep(Driver& driver) {
    const int step = guideStep.getCurTaskId();
    int presses = 0;
    for (double waited = 0; guideStep.getCurTaskId() == step; waited += 0.5) {
        if (waited > patience) throw Failed("the tutorial asks for nothing after step " + std::to_string(stepNow()));
        if (obeys(driver) && ++presses > enough) throw Failed("the tutorial is stuck at step " + std::to_string(step));
        if (guideStep.getCurTaskId() == step) answer(driver, waited > longShow);
        driver.pass(0.5);
    }
}

} // namespace

void followTutorial(Driver& driver, const std::string& line) {
    std::istringstream words(line);
    int last = 0;
    std::string between;
    words >> last;
    std::getline(words >> std::ws, between);
    do {
        takeStep(driver);
        if (!between.empty() && stepNow() != last) driver.command(between);
    } while (last != 0 && stepNow() != last);
}
