#include "battle/skills/bosses/BossSkill.h"

// Great pictures over the field. They differ in nothing but numbers: T is the time of the picture in seconds, the
// columns behind it are shares of it.

namespace {

enum class Where { targets, below, line, actor }; // line: in the middle of the screen, as high as the targets

// The bosses' own. With several passes, each brings its part of the hits to everybody.
struct BossVision {
    const char *name, *pose, *movement;
    Where where;
    double T, before;
    int passes;
    double pause; // after each pass; after each target when there is one pass
    double after; // frames
    double afterSound = 0;
};
constexpr BossVision bossVisions[] = {
    {"zuSkillB008", "skill3", "mb", Where::line, 1.36, 0.6, 1, 0.1, 6},
    {"zuSkillB009", "skill4", "zs", Where::actor, 1.46, 0.5, 10, 0.045, 6},
    {"zuSkillB010", "skill5", "mb", Where::targets, 1.2, 0.5, 1, 0, 13},
    {"zuSkillB013", "skill4", "zs", Where::actor, 4.09, 0.35, 10, 0.045, 5, 12},
};

// Those that cards can cast as well.
struct Vision {
    const char *name, *movement;
    Where where;
    bool turnsCard, turns; // towards the targets
    double scale;          // below 0 also turned round
    double speed, T, before;
    double between; // spread over the targets; 0 hits all at once
    double after;   // frames
};
constexpr Vision visions[] = {
    {"zuSkillB015", "mb", Where::targets, false, false, 0, 1, 1.5, 0.16, 0, 15},
    {"zuSkillB016", "zs", Where::actor, false, true, 1, 1, 0.6, 0.35, 0, 11},
    {"zuSkillB017", "mb", Where::below, false, false, 0, 1, 1.5, 0.7, 0, 9},
    {"zuSkillB020", "zs", Where::actor, true, true, 1, 1, 0.4, 0.5, 0, 7},
    {"zuSkillB022", "zs", Where::actor, false, false, 1, 0.7, 0.5, 0.25, 0.5, 5},
    {"zuSkillB024", "zs", Where::actor, true, true, -1, 0.7, 1, 0.25, 0.6, 5},
};

template <class Row> class VisionOf : public BossSkill {
public:
    explicit VisionOf(const Row& row) : row(row) {}

protected:
    Vec2 place() const {
        const Vec2 middle = getMidPosWithCardData();
        switch (row.where) {
        case Where::targets: return middle;
        case Where::below: return middle - Vec2{0, FU::_cardSize.height / 2};
        case Where::line: return {findMinPos().x, middle.y};
        default: return actor().position();
        }
    }
    double frames(double share) const { return share * row.T / FU::_frameTimeDef; }
    const Row& row;
};

class ShowBossVision : public VisionOf<BossVision> {
    using VisionOf::VisionOf;
    void Logic() override {
        begin(row.pose, row.afterSound);
        const Effect vision = play(row.movement, {.at = place()});
        waitAMoment(frames(row.before));
        for (int pass = 0; pass < row.passes; ++pass) {
            for (cardData* card : targets()) {
                doDamage(*card, 1.0 / row.passes);
                if (row.passes == 1 && row.pause > 0) waitAMoment(frames(row.pause));
            }
            if (row.passes > 1) waitAMoment(frames(row.pause));
        }
        waitAMoment(row.after);
        vision.remove();
    }
};

class ShowVision : public VisionOf<Vision> {
    using VisionOf::VisionOf;
    void Logic() override {
        const Vec2 middle = getMidPosWithCardData();
        actor().model->setZ(FU::Layer::L_ActionEffect);
        if (row.turnsCard) face(middle);
        playAction("spell");
        playEffect('S');
        const Effect vision = play(row.movement, {.at = place(),
                                                  .turn = row.turns ? facing(middle) : 0,
                                                  .scale = row.scale ? row.scale * mirrored() : artScale(),
                                                  .speed = row.speed});
        waitAMoment(frames(row.before));
        for (cardData* card : targets()) {
            doDamage(*card);
            if (row.between > 0) waitAMoment(frames(row.between) / double(targets().size()));
        }
        waitAMoment(row.after);
        vision.remove();
    }
};

const zuActionManager::Rows<ShowBossVision, BossVision> registeredBossVisions(bossVisions);
const zuActionManager::Rows<ShowVision, Vision> registeredVisions(visions);

} // namespace
