#pragma once

#include "battle/Effect.h"
#include "battle/entry/Asking.h"
#include "model/messages/GroupRecord.h"

#include <map>
#include <memory>
#include <optional>
#include <vector>

// The waves of one battle, by their numbers. The first is there from the beginning. The later ones are asked for while
// the battle loads, or when it comes to them; those of a scripted battle are all known, and the server is asked for its
// own beside it, since it counts them.
//
//   Waves waves;                          // of the battle that `fightParam` and `fightGroupData` speak of
//   waves.askAhead();
//   if (!waves.find(2)) wait(waves.ask(2));
class Waves {
public:
    Waves();
    explicit Waves(std::vector<GroupRecord> known); // that is all of them

    const GroupRecord* find(int group) const;
    int first() const { return all_.empty() ? 1 : all_.begin()->first; }
    bool isEmpty() const { return all_.empty(); }
    bool isScripted() const { return isScripted_; }

    void askAhead(); // up to the last, or the first that is lost
    bool isAskingAhead() const { return isAskingAhead_; }
    // Comes with the wave, or without it when the server has refused.
    Moment ask(int group);
    void put(int group, GroupRecord record); // the same wave fought once more

private:
    void askAfter(int group);

    std::map<int, GroupRecord> all_;
    bool isScripted_ = false, isAskingAhead_ = false;
    std::optional<Asking> asking_;
};

// A record as the battle can rely on it: what names nobody or isn't a number has fallen out.
GroupRecord checked(GroupRecord record);
// The same battle as the other player sees it.
void turnRound(GroupRecord& record);
