/*
 * Tells three waves in which the leader's blows add up to the life of each enemy, and enemies
 * strike only while they have some left. begin comes first in each wave and sets the leader back
 * to 600.
 */
#include "battle/scripts/scriptBase.h"

namespace {

// The leader still fights alone, but a skill strikes several at once.
class fightScriptN002 : public GuidedStage {
    Fighters line() const override { return {{5, curRoleCardID, 600}}; }

    void GroupDataOne(WaveRecord& wave) override {
        begin(wave, {{5, "P061"_id, 600}}, talks);
        wave.own(5).hits(5, 400);
        wave.enemy(5).hits(5, 200);
        wave.own(5, "S051"_id).hits(5, 200);
    }
    void GroupDataTwo(WaveRecord& wave) override {
        begin(wave, {{3, "P071"_id, 500}, {4, "P071"_id, 500}, {5, "P072"_id, 500}}, talks);
        wave.own(5).hits(3, 400);
        wave.enemy(3).hits(5, 100);
        wave.enemy(4).hits(5, 100);
        wave.enemy(5).hits(5, 50);
        // Position 3 has 100 of its 500 left after the first blow, the other two still have all
        // 500; the amounts differ so that one skill ends all three.
        wave.own(5, "S051"_id).hits(3, 100).hits(4, 500).hits(5, 500).talks();
    }
    void GroupDataThree(WaveRecord& wave) override {
        begin(wave, {{1, "P081"_id, 600}, {2, "P081"_id, 600}, {3, "P082"_id, 600}, {4, "P082"_id, 600}});
        wave.own(5, "S051"_id).hits(1, 600).hits(2, 600);
        // 1 and 2 lost all 600 to the skill, so only 3 and 4 answer. Their six blows of 50 take
        // 300 of the leader's 600.
        wave.enemy(3).hits(5, 50);
        wave.enemy(4).hits(5, 50);
        wave.own(5).hits(3, 400);
        wave.enemy(3).hits(5, 50);
        wave.enemy(4).hits(5, 50);
        wave.own(5).hits(3, 200);
        wave.enemy(4).hits(5, 50);
        wave.own(5).hits(4, 400);
        wave.enemy(4).hits(5, 50);
        wave.own(5).hits(4, 200);
    }
};
const scriptBase::Registration<fightScriptN002> registered("N002"_id);

} // namespace
