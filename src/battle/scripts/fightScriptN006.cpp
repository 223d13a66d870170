/*
 * Tells three waves for three fighters, with a fourth card standing aside whose rage is noted in
 * each action. begin opens a wave, the blows follow, and standBy comes behind them, because it
 * walks through the actions already there.
 */
#include "battle/scripts/scriptBase.h"

namespace {

// A friend's card watches from the side, its rage grows with every blow, and it comes when all seems lost.
class fightScriptN006 : public GuidedStage {
    Fighters line() const override { return {{5, curRoleCardID, 1500}, {4, "W126"_id, 1500}, {2, "W009"_id, 1500}}; }

    void GroupDataOne(WaveRecord& wave) override {
        begin(wave, {{3, "P0I3"_id, 700}, {4, "P0I4"_id, 700}, {5, "P0I5"_id, 800}});
        wave.own(4, "S101"_id).hits(4, 400).hits(5, 400);
        wave.own(5).hits(4, 300);
        wave.own(2).hits(3, 300);
        wave.enemy(3).hits(2, 200);
        wave.enemy(5).hits(2, 200);
        wave.own(5).hits(3, 300);
        wave.own(2).hits(3, 100);
        wave.own(4, "S101"_id).hits(5, 400);
        standBy(wave);
    }
    void GroupDataTwo(WaveRecord& wave) override {
        begin(wave, {{3, "P0J3"_id, 800}, {4, "P0J4"_id, 800}, {5, "P0J5"_id, 1000}});
        wave.own(4, "S101"_id).hits(4, 400).hits(5, 400);
        wave.own(5).hits(3, 300);
        wave.own(2).hits(4, 300);
        wave.enemy(3).hits(2, 300);
        wave.enemy(4).hits(2, 300);
        wave.enemy(5).hits(2, 300);
        wave.own(5, "S051"_id).hits(3, 400).hits(4, 100);
        wave.own(4, "S101"_id).hits(3, 100).hits(5, 400);
        // The card at 2 is W009, but it strikes with the normal attack of W006.
        wave.own(2, FU::getNormalAtkIDByCardIDStr("W006"_id)).hits(5, 200);
        standBy(wave);
    }
    void GroupDataThree(WaveRecord& wave) override {
        begin(wave, {{1, "P0J5"_id, 800}, {2, "P0J5"_id, 800}, {5, "P0K5"_id, 1200}});
        wave.own(4, "S101"_id).hits(2, 400).hits(5, 400);
        wave.own(5).hits(1, 300);
        wave.own(2).hits(1, 300);
        wave.enemy(5).hits(2, 400);
        wave.enemy(1).hits(2, 200);
        wave.enemy(2).hits(2, 200);
        wave.own(5).hits(1, 200);
        wave.own(4, "S101"_id).hits(2, 400).hits(5, 400);
        wave.own(2).hits(5, 300).talks();
        // Position 2 had 1500 - 400 - 200 - 200 = 700 left and falls; 4 and 5 keep 300 each.
        wave.enemy(5, "S224"_id).hits(2, 700).hits(4, 1200).hits(5, 1200).talks();
        wave.own(5, "S133"_id).hits(5, 11000).talks().record.bAssCard = true;
        standBy(wave);
        // begin added two actions, so 11 and 12 are the enemy's S224 and the S133 that answers it.
        // standBy gave them 100 and 110, so these lines have to come after it, and the indices
        // shift with any action added earlier.
        wave.record().ActDefs[11].AssitCardAngry = 95; // the last blows bring less
        wave.record().ActDefs[12].AssitCardAngry = 100;
    }

    // Rage starts over in each wave. The two actions from begin get 0, the third gets 10, and a
    // wave of ten actions ends at 80.
    static void standBy(WaveRecord& wave) {
        wave.record().AsCamp = {{"H009"_id, 1}};
        int rage = -10; // it begins with the first blow
        for (BattleAction& action : wave.record().ActDefs) action.AssitCardAngry = std::max(rage, 0), rage += 10;
    }
};
const scriptBase::Registration<fightScriptN006> registered("N006"_id);

} // namespace
