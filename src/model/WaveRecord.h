#pragma once

#include "model/messages/GroupRecord.h"

#include <array>

// Writes a wave in the form in which the server sends it. It keeps everybody's life and buffs, so that each record says
// how things stand after it, and nobody has to add up blows:
//
//   WaveRecord wave({4, 3, 5, 2, 1}, {1, 2, 3, 4, 5});
//   wave.friends({{5, "R001"_id, 500}});
//   wave.enemies({{5, "P031"_id, 500}, {3, "P041"_id, 300}});
//   wave.own(5, "S051"_id).hits(5, 400).hits(3, 300);
//   wave.enemy(5).hits(5, 200); // the basic attack
//   return wave.record();
class WaveRecord {
public:
    struct Fighter {
        int position;
        BattleCard card;
        std::int64_t life;
        Fighter(int position, BattleCard card, std::int64_t life) : position(position), card(card), life(life) {}
        Fighter(int position, CharId card, std::int64_t life) : Fighter(position, BattleCard{card}, life) {}
    };
    // How one side stands, by position from 0.
    struct Side {
        std::array<std::int64_t, 5> life{};
        std::array<std::uint64_t, 5> buffs{};
    };

    WaveRecord(std::vector<int> FOrds, std::vector<int> EOrds);
    void friends(const std::vector<Fighter>& fighters) { place(true, fighters); }
    void enemies(const std::vector<Fighter>& fighters) { place(false, fighters); }

    // The record that was begun last. What it does counts at once.
    class Action {
    public:
        Action& hits(int position, double damage, int times = 1); // below 0 it heals, 1 only touches
        Action& hitsAll(double damage, int times = 1);            // whoever lives
        Action& onOwnSide();                                      // the next hits are for friends
        Action& leaves(std::vector<std::uint64_t> FBufBits, std::vector<std::uint64_t> EBufBits); // until changed
        Action& drops(); // whoever was hit last leaves a card
        Action& withCutIn();
        Action& talks(); // the tutorial may speak when it is over

        BattleAction& record;

    private:
        friend WaveRecord;
        Action(WaveRecord& wave, BattleAction& record) : record(record), wave_(wave) {}
        WaveRecord& wave_;
    };
    Action act(bool isFriend, int position, CharId code);
    Action own(int position, CharId code = {}) { return act(true, position, code); } // without a code: its basic attack
    Action enemy(int position, CharId code = {}) { return act(false, position, code); }

    Side& side(bool isFriend) { return sides_[isFriend]; }
    void settle(); // writes how everybody stands into the last record
    GroupRecord& record() { return wave_; }

private:
    void place(bool isFriend, const std::vector<Fighter>& fighters);

    GroupRecord wave_;
    std::array<Side, 2> sides_; // the enemies first
    bool hasBuffs_ = false;     // until somebody speaks of them, records leave them as they are
};

// One record of a wave, not the first, as a wave of its own: everybody begins as the one before has left him.
GroupRecord cutOut(GroupRecord wave, std::size_t record);

namespace FU {
CharId getNormalAtkIDByCardIDStr(CharId card); // the basic attack that goes with a card's art
}
