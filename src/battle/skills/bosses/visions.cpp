#include "battle/zuAction.h"

// Great visions above the field: one picture, and the hits spread over its time. They differ in nothing but numbers.

namespace {

enum class Where { targets, actor };
struct Vision {
    const char* name;
    const char* movement;
    Where where;
    bool turns;                // towards the targets
    double T, before, between; // seconds; shares of it before the hits and, one for one, between them
    double after;              // the same
};

constexpr Vision visions[] = {
    {"zuSkillB015", "mb", Where::targets, false, 1.5, 0.16, 0, 0.85},
    {"zuSkillB016", "zs", Where::actor, true, 0.6, 0.35, 0, 1.5},
    {"zuSkillB017", "mb", Where::targets, false, 1.5, 0.7, 0, 0.5},
    {"zuSkillB020", "zs", Where::actor, true, 0.4, 0.5, 0, 0.5},
    {"zuSkillB022", "zs", Where::actor, false, 0.5, 0.25, 0.5, 0.8},
    {"zuSkillB024", "zs", Where::actor, true, 1, 0.25, 0.6, 0.4},
};

class VisionSkill : public zuAction {
public:
    explicit VisionSkill(const Vision& vision) : vision_(vision) {}

private:
    void Logic() override {
        const auto seconds = [this](double share) { return share * vision_.T / FU::_frameTimeDef; };
        const Vec2 middle = getMidPosWithCardData();
        playAction("spell");
        playEffect('S');
        const Effect vision =
            play(vision_.movement, {.at = vision_.where == Where::targets ? middle : actor().position(),
                                    .turn = vision_.turns ? facing(middle) : 0,
                                    .scale = 2 * mirrored()});
        waitAMoment(seconds(vision_.before));
        for (cardData* card : targets()) {
            doDamage(*card);
            if (vision_.between > 0) waitAMoment(seconds(vision_.between) / double(targets().size()));
        }
        waitAMoment(seconds(vision_.after));
        vision.remove();
    }
    const Vision& vision_;
};

const zuActionManager::Rows<VisionSkill, Vision> registered(visions);

} // namespace
