/*
 * Tells three duels with fixed blows. Each wave opens with begin, which gives the leader the full
 * 500 again and adds the opening actions, so the blows have to follow it.
 */
#include "battle/scripts/scriptBase.h"

namespace {

// The leader alone, against one enemy after another.
class fightScriptN001 : public GuidedStage {
    Fighters line() const override { return {{5, curRoleCardID, 500}}; }

    void GroupDataOne(WaveRecord& wave) override {
        begin(wave, {{5, "P031"_id, 500}}, talks);
        wave.own(5).hits(5, 400);
        wave.enemy(5).hits(5, 200);
        // 400 + 100 is just the 500 that begin gave the enemy.
        wave.own(5).hits(5, 100);
    }
    void GroupDataTwo(WaveRecord& wave) override {
        begin(wave, {{5, "P041"_id, 500}});
        wave.own(5).hits(5, 400);
        wave.enemy(5).hits(5, 300);
        wave.own(5).hits(5, 100);
    }
    void GroupDataThree(WaveRecord& wave) override {
        begin(wave, {{5, "P051"_id, 800}}, talks);
        wave.own(5).hits(5, 400);
        wave.enemy(5).hits(5, 350);
        wave.own(5, "S051"_id).hits(5, 400);
    }
};
const scriptBase::Registration<fightScriptN001> registered("N001"_id);

} // namespace
