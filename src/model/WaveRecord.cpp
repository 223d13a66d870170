/*
 * Builds a wave record by playing it through: placing fighters fills the camps and the starting
 * lives, each act appends a record, and blows change the running lives in sides_, which settle()
 * then copies into the last record. Cards are kept by camp, but lives, totals and buffs by
 * position; FOrds and EOrds lead from one to the other. Fighters must be placed before they act,
 * since a basic attack is looked up from the placed card and blows are taken from the placed life.
 */
#include "model/WaveRecord.h"

#include "tables/CardCut.h"

#include <algorithm>

// Takes the attack from the row that SrcID names, or from the card's own row if that one is not in
// the table. An unknown card gives an empty id.
CharId FU::getNormalAtkIDByCardIDStr(CharId card) {
    const CardCutRow* row = tb::CardCut.find(card);
    if (!row) return {};
    const CardCutRow* source = tb::CardCut.find(row->SrcID);
    return (source ? source : row)->AttackAction;
}

WaveRecord::WaveRecord(std::vector<int> FOrds, std::vector<int> EOrds)
    : wave_{.bWin = true,
            .FCamps = std::vector<BattleCard>(5),
            .ECamps = std::vector<BattleCard>(5),
            .FOrds = std::move(FOrds),
            .EOrds = std::move(EOrds),
            .FTotB = std::vector<std::int64_t>(5),
            .ETotB = std::vector<std::int64_t>(5)} {}

// Positions and orders both count from 1. With FOrds {4, 3, 5, 2, 1}, a friend at position 5 has
// order 1, so his card goes to FCamps[0], while his life goes to index 4 of the totals and of the
// running lives.
void WaveRecord::place(bool isFriend, const std::vector<Fighter>& fighters) {
    for (const Fighter& fighter : fighters) {
        const std::size_t i = std::size_t(fighter.position - 1);
        const std::size_t camp = std::size_t((isFriend ? wave_.FOrds : wave_.EOrds).at(i) - 1);
        (isFriend ? wave_.FCamps : wave_.ECamps).at(camp) = fighter.card;
        (isFriend ? wave_.FTotB : wave_.ETotB)[i] = sides_[isFriend].life[i] = fighter.life;
    }
}

// Use the returned Action only until the next act(): its blows go into its own record, but
// settle() writes to whichever record is last.
WaveRecord::Action WaveRecord::act(bool isFriend, int position, CharId code) {
    if (!code) {
        const int camp = (isFriend ? wave_.FOrds : wave_.EOrds).at(std::size_t(position - 1));
        code = FU::getNormalAtkIDByCardIDStr((isFriend ? wave_.FCamps : wave_.ECamps).at(std::size_t(camp - 1)).cardID);
    }
    wave_.ActDefs.push_back({.ActID = code, .ActCardIdx = position, .bActCardF = isFriend, .bTarCardF = !isFriend});
    settle();
    return {*this, wave_.ActDefs.back()};
}

// Clears the buffs of the dead before copying, so no record shows a buff on somebody with life 0.
// It may run many times for one record, as assign() replaces the earlier state.
void WaveRecord::settle() {
    BattleAction& last = wave_.ActDefs.back();
    for (const bool isFriend : {true, false}) {
        Side& side = sides_[isFriend];
        for (std::size_t i = 0; i < side.life.size(); ++i)
            if (side.life[i] == 0) side.buffs[i] = 0;
        (isFriend ? last.FBld : last.EBld).assign(side.life.begin(), side.life.end());
        if (hasBuffs_) (isFriend ? last.FBufBits : last.EBufBits).assign(side.buffs.begin(), side.buffs.end());
    }
}

// From life 500, hits(5, 400) leaves 100; a following -200 with a total of 500 heals to 300.
// Damage times count is cut to a whole number only after multiplying, so 0.5 three times takes 1.
// De is read after the life has changed.
WaveRecord::Action& WaveRecord::Action::hits(int position, double damage, int times) {
    const std::size_t i = std::size_t(position - 1);
    std::int64_t& life = wave_.side(record.bTarCardF).life.at(i);
    const std::int64_t total = (record.bTarCardF ? wave_.wave_.FTotB : wave_.wave_.ETotB)[i];
    const std::int64_t most = std::max(total, life); // who came back stronger keeps what he has
    if (damage != 1) life = std::clamp<std::int64_t>(life - std::int64_t(damage * times), 0, most);
    record.kSDamage.TGs.push_back(position);
    record.kSDamage.DBs.push_back({.Da = damage, .Ti = times, .De = life == 0});
    wave_.settle();
    return *this;
}

// The dead are skipped, as a blow would put them among the targets again and a negative one would
// revive them.
WaveRecord::Action& WaveRecord::Action::hitsAll(double damage, int times) {
    for (int position = 1; position <= 5; ++position)
        if (wave_.side(record.bTarCardF).life[std::size_t(position - 1)] > 0) hits(position, damage, times);
    return *this;
}

WaveRecord::Action& WaveRecord::Action::onOwnSide() {
    record.bTarCardF = record.bActCardF;
    return *this;
}

// The lists replace all buffs of both sides: whoever is beyond the end of a shorter list has none.
// Each list may hold five entries at most, the size of the array they are copied into.
WaveRecord::Action& WaveRecord::Action::leaves(std::vector<std::uint64_t> FBufBits,
                                               std::vector<std::uint64_t> EBufBits) {
    for (const bool isFriend : {true, false}) {
        const auto& bits = isFriend ? FBufBits : EBufBits;
        wave_.side(isFriend).buffs = {};
        std::ranges::copy(bits, wave_.side(isFriend).buffs.begin());
    }
    wave_.hasBuffs_ = true;
    wave_.settle();
    return *this;
}

// Needs a blow in this record first, since it marks the last entry of DBs.
WaveRecord::Action& WaveRecord::Action::drops() {
    record.kSDamage.DBs.back().Dr = true;
    return *this;
}
WaveRecord::Action& WaveRecord::Action::withCutIn() {
    record.bIsStroke = true;
    return *this;
}
WaveRecord::Action& WaveRecord::Action::talks() {
    record.actionCallBack = true;
    return *this;
}

// Both records are copied before ActDefs is replaced. The LOAD record carries the lives and buffs
// from before the chosen one, so record must be at least 1; at() throws for 0 or for an index past
// the end.
GroupRecord cutOut(GroupRecord wave, std::size_t record) {
    const BattleAction before = wave.ActDefs.at(record - 1);
    BattleAction use = wave.ActDefs.at(record);
    use.ActType = BattleAction::action; // whatever it belonged to
    wave.ActDefs = {{.ActID = "LOAD"_id,
                     .FBld = before.FBld,
                     .EBld = before.EBld,
                     .FBufBits = before.FBufBits,
                     .EBufBits = before.EBufBits,
                     .ExcTime = before.ExcTime},
                    use};
    return wave;
}
