/*
 * Tells three waves for the leader and one companion, with the life of both sides set afresh by
 * begin. The blows are fixed and bring each enemy exactly to 0, so life, amounts and order have to
 * change together.
 */
#include "battle/scripts/scriptBase.h"

namespace {

// The first companion of the player's own, and the first cards that enemies leave behind.
class fightScriptN004 : public GuidedStage {
    Fighters line() const override { return {{5, curRoleCardID, 1000}, {4, "W126"_id, 1000}}; }

    void GroupDataOne(WaveRecord& wave) override {
        begin(wave, {{1, "P0C1"_id, 600}, {2, "P0C2"_id, 600}, {5, "P0C5"_id, 600}});
        wave.own(4, "S101"_id).hits(2, 300).hits(5, 300);
        wave.own(5).hits(2, 300);
        wave.enemy(1).hits(4, 200);
        wave.enemy(5).hits(5, 200);
        wave.own(5, "S051"_id).hits(1, 600);
        wave.own(4).hits(5, 300);
    }
    void GroupDataTwo(WaveRecord& wave) override {
        begin(wave, {{1, "P0D1"_id, 500}, {2, "P0D2"_id, 300}, {5, "P0D5"_id, 800}});
        // drops stands right behind the hit that takes all 300 of position 2; after the next hit
        // it would follow an enemy with 500 left.
        wave.own(4, "S101"_id).hits(2, 300).drops().hits(5, 300);
        wave.own(5, "S051"_id).hits(1, 500);
        wave.enemy(5).hits(5, 300);
        wave.own(5).hits(5, 300);
        wave.own(4).hits(5, 200).talks();
    }
    void GroupDataThree(WaveRecord& wave) override {
        begin(wave, {{1, "P0E1"_id, 600}, {2, "P0E2"_id, 600}, {5, "P0E5"_id, 700}});
        wave.own(4, "S101"_id).hits(2, 300).hits(5, 300);
        wave.own(5).hits(2, 300);
        wave.enemy(1).hits(4, 200);
        wave.enemy(5).hits(4, 200);
        wave.own(4, "S101"_id).hits(1, 600).drops();
        wave.own(5).hits(5, 300);
        // P0E1 stood at position 1 and lost its 600 two actions earlier, so this blow cannot move
        // ahead of that one.
        wave.enemy(5, FU::getNormalAtkIDByCardIDStr("P0E1"_id)).hits(4, 100); // with the weapon of the fallen
        wave.own(5).hits(5, 100);
    }
};
const scriptBase::Registration<fightScriptN004> registered("N004"_id);

} // namespace
