#pragma once

#include "tables/Table.h"

// A VIP level and its privileges; the first row is VIP 0.
struct VipExpRow {
    int Level{};
    int TotalExp{}; // the next level begins here
    int NeedExp{};  // unread: the distance between two totals
    int NeedGold{};
    int ArenaChargeTimes{};
    int HaremChargeTimes{};     // court favours a day
    int StaminaPurchaseTimes{}; // shown: the mall's own limit of it, by rank, is the same
    int ChargedMineCount{};     // purchases of gold a day
    int ChargedTrainingCount{}; // and of camp experience
    int AdventureTimes{};
    int AdventureActivated{}; // shown: 1: the riding-alone campaign can ride by itself
    int GoldFolds{};
    int CampExpFolds{};
    int MiGongRollTimes{}; // unread: the dearest roll is the 200th, and those after it
    int SendFriendGiftCount{};
    int HundredFreeLevels{}; // entries into the tower
    int HundredChargeTimes{};
    int KiddleRideFreeTimes{}; // spins of the harem's slot game
    int KiddleRideChargeTimes{};
    int ExtraCardBagNum{};
    int VipLotteryActivated{}; // 1: the luxury draw is offered
    int StrengthCrit1{};       // weights of a strengthening that raises by 1 to 5 levels
    int StrengthCrit2{};
    int StrengthCrit3{};
    int StrengthCrit4{};
    int StrengthCrit5{};
    std::string StrengthCrit{}; // the same as a text
    Columns<CharId, 1, 5> ItemID;
    Columns<int, 1, 5> ItemCount;
    std::string Message{};
    FIELDS(Level, TotalExp, NeedExp, NeedGold, ArenaChargeTimes, HaremChargeTimes, StaminaPurchaseTimes,
           ChargedMineCount, ChargedTrainingCount, AdventureTimes, AdventureActivated, GoldFolds, CampExpFolds,
           MiGongRollTimes, SendFriendGiftCount, HundredFreeLevels, HundredChargeTimes, KiddleRideFreeTimes,
           KiddleRideChargeTimes, ExtraCardBagNum, VipLotteryActivated, StrengthCrit1, StrengthCrit2, StrengthCrit3,
           StrengthCrit4, StrengthCrit5, StrengthCrit, ItemID, ItemCount, Message)
    static constexpr const char* refersTo = "ItemID: Item";

    std::array<int, 5> strengthWeights() const {
        return {StrengthCrit1, StrengthCrit2, StrengthCrit3, StrengthCrit4, StrengthCrit5};
    }
};

namespace tb {
inline ListTable<VipExpRow> VipExp{"VipExpRes"};
}
