/*
 * Tells two fixed waves blow by blow and enters them under B000, where scriptBase::create looks
 * for them. Each GroupData method first sets both line-ups and then adds the actions in the order
 * of the story. The amounts are written out, not worked out from the cards, so a changed blow has
 * to be weighed against the life of whoever takes it.
 */
#include "battle/scripts/scriptBase.h"

namespace {

// The prologue: heroes of both sides appear, destroy each other, and meet a boss whom nobody can beat yet. Before there
// is a player, the hero to come is a card with a question mark.
class fightScriptB000 : public scriptBase {
public:
    // With two waves the empty GroupDataThree of the base stands: group 3 would come back without
    // fighters or actions.
    fightScriptB000() : scriptBase(2, {4, 3, 5, 2, 1}) {}

private:
    static WaveRecord::Fighter hidden(int position, CharId card, int level) {
        return {position, {.cardID = card, .cardLV = level, .cardHide = true}, 15000};
    }
    // Both waves call this anew, so everybody starts the second with 15000 again. The level
    // reaches just the first four, not the unknown card.
    static Fighters line(int level) {
        return {hidden(1, "H012"_id, level),
                hidden(2, "H010"_id, level),
                hidden(3, "H006"_id, level),
                hidden(4, "H007"_id, level),
                {5, {.cardID = "R001"_id, .cardUnknow = true}, 15000}};
    }

    void GroupDataOne(WaveRecord& wave) override {
        wave.friends(line(22));
        wave.enemies({hidden(1, "H030"_id, 22), hidden(2, "H090"_id, 22), hidden(3, "H019"_id, 22),
                      hidden(4, "H083"_id, 22), hidden(5, "H003"_id, 22)});

        wave.own(1, "CMIC"_id).leaves({}, {});
        wave.own(1, "WAIT"_id).talks();
        wave.own(1, "ACAP"_id);
        wave.enemy(1, "S217"_id).hits(5, 2000).leaves({0, 0, 0, 0, 1}, {16384});
        // Position 5 is left out: it holds the question mark, not one of the four hidden cards.
        for (const int position : {4, 2, 1, 3}) wave.own(position, "CAAP"_id).onOwnSide().hits(position, 0, 0).talks();
        wave.own(4, "S125"_id).hitsAll(1000, 5).leaves({}, {9, 9, 9, 9, 9});
        wave.own(2, "S140"_id).hitsAll(2000, 3).leaves({}, {}).withCutIn();
        wave.enemy(4, "S432"_id).hits(1, 1).leaves({16}, {0, 0, 0, 65536}).withCutIn();
        wave.own(3, "S124"_id).hits(1, 5000).hits(2, 5000).hits(3, 3000).hits(4, 3000).hits(5, 3000).withCutIn();
        wave.own(1, "S148"_id).leaves({64}, {0, 0, 0, 65536}).withCutIn();
        wave.own(1, "AT30"_id).hits(3, 5000).leaves({}, {});
        wave.own(3, "S146"_id).hits(4, 2000).hits(5, 2000).withCutIn().record.ActType = BattleAction::skillPass;
        wave.own(3, "AFLY"_id).talks();
    }
    void GroupDataTwo(WaveRecord& wave) override {
        wave.friends(line(0));
        wave.enemies({{5, "B001"_id, 60000}});

        wave.own(1, "WAIT"_id);
        wave.own(1, "WAIT"_id);
        wave.enemy(1, "ABAP"_id);
        // The own blows on the boss are 8000 + 12000 + 10000 + 10000 = 40000, so 20000 of the
        // 60000 remain at the end.
        wave.own(1, "S145"_id).hits(5, 8000);
        wave.enemy(5, "B002"_id).hits(1, 5000).hits(3, 5000);
        wave.own(2, "S138"_id).hits(5, 12000);
        wave.own(4, "S125"_id).hits(5, 10000);
        wave.own(3, "S122"_id).hits(5, 10000).talks();
        wave.enemy(5, "B001"_id).hitsAll(900, 10).talks();
    }
};
const scriptBase::Registration<fightScriptB000> registered("B000"_id);

} // namespace
