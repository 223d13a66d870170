/*
 * Tells three waves for three fighters. Each card is given with its position, so the order within
 * line does not place it. The blows add up to the life that begin gave each enemy, and an enemy
 * who has lost it strikes no more.
 */
#include "battle/scripts/scriptBase.h"

namespace {

// Three fight side by side, and the leader shows an ultimate.
class fightScriptN005 : public GuidedStage {
    Fighters line() const override { return {{5, curRoleCardID, 1200}, {4, "W126"_id, 1200}, {2, "W014"_id, 1200}}; }

    void GroupDataOne(WaveRecord& wave) override {
        begin(wave, {{3, "P0F3"_id, 500}, {4, "P0F4"_id, 500}, {5, "P0F5"_id, 500}});
        wave.own(4, "S101"_id).hits(4, 400).hits(5, 400);
        wave.own(5).hits(3, 300);
        // 400 + 100 uses up position 4, which is why it does not answer below.
        wave.own(2).hits(4, 100).drops();
        wave.enemy(3).hits(2, 200);
        wave.enemy(5).hits(2, 200);
        wave.own(5).hits(3, 200);
        wave.own(4, "S101"_id).hits(5, 100);
    }
    void GroupDataTwo(WaveRecord& wave) override {
        begin(wave, {{3, "P0G3"_id, 700}, {4, "P0G4"_id, 700}, {5, "P0G5"_id, 800}});
        wave.own(4, "S101"_id).hits(4, 400).hits(5, 400);
        // No enemy gets to strike in this wave: the ultimate takes the 700, 300 and 400 that are
        // left.
        wave.own(5, "S051"_id).hits(3, 700).hits(4, 300).hits(5, 400).withCutIn();
    }
    void GroupDataThree(WaveRecord& wave) override {
        begin(wave, {{3, "P0H3"_id, 800}, {4, "P0H4"_id, 800}, {5, "P0H5"_id, 1000}});
        wave.own(4, "S101"_id).hits(4, 400).hits(5, 400);
        wave.own(5).hits(3, 300).hits(4, 300);
        wave.own(2).hits(4, 100);
        wave.enemy(3).hits(2, 200);
        wave.enemy(5).hits(2, 300);
        wave.own(4).hits(3, 300);
        wave.own(2).hits(3, 200);
        wave.own(5, "S051"_id).hits(5, 600);
    }
};
const scriptBase::Registration<fightScriptN005> registered("N005"_id);

} // namespace
