/*
 * Tells three waves for two on the own side, at positions 5 and 4. begin sets the life of both
 * sides afresh each time, and the amounts that follow are balanced against it: the last blow of a
 * wave uses up its enemies.
 */
#include "battle/scripts/scriptBase.h"

namespace {

// A friend, who borrows his apprentice's spear, stands by the leader and falls to the first strong enemy.
class fightScriptN003 : public GuidedStage {
    Fighters line() const override { return {{5, curRoleCardID, 800}, {4, {"H001"_id, 11}, 800}}; }
    // Stands in for the friend's own attack wherever own(4, spear) is told: it is the normal
    // attack of card W126.
    const CharId spear = FU::getNormalAtkIDByCardIDStr("W126"_id);
    static constexpr std::uint64_t drawnOut = 0b1001; // out of their places, and dizzy

    void GroupDataOne(WaveRecord& wave) override {
        begin(wave, {{1, "P091"_id, 600}, {2, "P092"_id, 600}, {5, "P093"_id, 600}}, talks);
        // The second list goes by enemy position, with marks at 1, 2 and 5 because those are the
        // ones struck.
        wave.own(4, "S102"_id).hits(1, 200).hits(2, 200).hits(5, 200).leaves({}, {drawnOut, drawnOut, 0, 0, drawnOut});
        wave.own(5).hits(1, 400);
        wave.own(4, spear).hits(2, 400);
        wave.own(5).hits(5, 400).talks();
    }
    void GroupDataTwo(WaveRecord& wave) override {
        begin(
            wave,
            {{1, "P0A1"_id, 700}, {2, "P0A1"_id, 700}, {3, "P0A2"_id, 700}, {4, "P0A2"_id, 700}, {5, "P0A3"_id, 700}});
        wave.own(4, "S102"_id).hits(1, 300).hits(2, 300).hits(5, 300).leaves({}, {drawnOut, drawnOut, 0, 0, drawnOut});
        wave.own(5, "S051"_id).hitsAll(400);
        wave.own(4, "S101"_id).hitsAll(300).talks();
    }
    void GroupDataThree(WaveRecord& wave) override {
        begin(
            wave,
            {{1, "P0B1"_id, 500}, {2, "P0B2"_id, 500}, {3, "P0B3"_id, 500}, {4, "P0B4"_id, 500}, {5, "P0B5"_id, 1800}});
        wave.own(4, "S102"_id).hits(1, 300).hits(2, 300).hits(5, 300).leaves({}, {drawnOut, drawnOut, 0, 0, drawnOut});
        wave.own(5, "S051"_id).hits(1, 200).hits(2, 200).hits(3, 500).hits(4, 500).hits(5, 500);
        wave.enemy(5).hits(5, 300).leaves({}, {});
        // The strong enemy is at 1800 - 300 - 500 = 1000; the leader and the friend take exactly
        // that from here on, with 200 + 250 + 200 + 300 + 50.
        wave.own(5).hits(5, 200);
        wave.enemy(5).hits(4, 300);
        wave.own(4, spear).hits(5, 250);
        wave.enemy(5).hits(4, 300);
        wave.own(5).hits(5, 200);
        wave.enemy(5).hits(5, 300);
        wave.own(4, spear).hits(5, 300).talks();
        // 300 + 300 + 200 = 800, the friend's whole life.
        wave.enemy(5, "S118"_id).hits(4, 200).withCutIn();
        wave.own(5).hits(5, 50).talks();
    }
};
const scriptBase::Registration<fightScriptN003> registered("N003"_id);

} // namespace
