#pragma once

#include "model/rewards.h"

// One wave of a battle as the server has fought it: the two line-ups, and every action in the order in which the client
// replays it. Lists of five go by battle position, from 1, except the line-ups, which go by camp.

struct BattleCard {
    CharId cardID{}; // without a row of CardCut the position stays empty
    int cardLV{};
    bool cardHide{};   // appears with a later action
    bool cardUnknow{}; // shows a question mark
    FIELDS(cardID, cardLV, cardHide, cardUnknow)
};

// Up to two clones may stand beside a card. `In` is their owner's position, `InC` says which of the two.
struct CloneLife {
    int In{}, InC{};
    std::int64_t Bl{};
    FIELDS(In, InC, Bl)
};

struct Hits {
    struct Target {      // parallel to TGs
        double Da{};     // of each hit; below 0 it heals
        int Ti{}, Mt{};  // hits, and misses
        bool De{}, Dr{}; // dies, and leaves a card
        FIELDS(Da, Ti, Mt, De, Dr)
    };
    struct Clone {
        int In{}, InC{};
        double Da{};
        int Ti{};
        FIELDS(In, InC, Da, Ti)
    };
    struct Single { // a clone is named by `In` * 10 + `InC`
        int In{};
        double Da{};
        bool Cr{}, Do{}; // critical, dodged
        FIELDS(In, Da, Cr, Do)
    };
    std::vector<int> TGs{};
    std::vector<Target> DBs{};
    std::vector<Clone> CBs{};
    std::vector<Single> DBSeq{}; // the exact order of all hits, if it matters
    FIELDS(TGs, DBs, CBs, DBSeq)
};

struct BattleAction {
    enum Kind : int { action, skillInit, skillPass, clonePass, multiSkill }; // the last three belong to the one before

    CharId ActID{}; // a skill, or one of the codes that move the scene
    Kind ActType{};
    int ActTypeX{}; // an ESkillTypeS: which badge the name carries
    int ActCardIdx{};
    bool bActCardF{}, bTarCardF{}; // on the player's side
    bool bAssCard{};               // the assisting card acts
    bool bIsStroke{};              // with a cut-in before it
    int EX = 1;                    // EDamageStyle + 4 * divine weapon + 4096 * bits of the positions that resist
    std::vector<std::int64_t> FBld{}, EBld{};          // everybody's life afterwards
    std::vector<std::uint64_t> FBufBits{}, EBufBits{}; // and their buffs, a bit for each EBufBit
    std::vector<CloneLife> FCB{}, ECB{};
    double ExcTime{};                    // in steps of 200 ms
    std::optional<int> AssitCardAngry{}; // the assisting card's rage, up to 100
    int BufParam = 2; // where a field effect lies: with the enemies 1, in the middle 2, with the player 3
    std::optional<double> curScale{};
    Hits kSDamage{};
    // Of scripted battles, no field of the message: the tutorial speaks when the action is over, or once the assisting
    // card has come for it.
    bool actionCallBack{}, needAcstCallBack{};
    FIELDS(ActID, ActType, ActTypeX, ActCardIdx, bActCardF, bTarCardF, bAssCard, bIsStroke, EX, FBld, EBld, FBufBits,
           EBufBits, FCB, ECB, ExcTime, AssitCardAngry, BufParam, curScale, kSDamage)
};

// What one fight for a boss fragment has brought.
struct Seizure {
    std::int64_t uiGold{}, uiExp{};
    CharId uiFargmentID{};
    std::int64_t uiFargmentCount{};
    std::vector<BoxItem> LootDrops{};
    FIELDS(uiGold, uiExp, uiFargmentID, uiFargmentCount, LootDrops)
};

struct GroupRecord {
    int result{};
    int groupNum = 1;
    CharId stageID{};
    bool bWin{};
    std::vector<BattleCard> FCamps{}, ECamps{}, AsCamp{};
    std::vector<int> FOrds{}, EOrds{}; // which camp, from 1, stands in each position
    std::vector<std::int64_t> FTotB{}, ETotB{};
    std::vector<BattleAction> ActDefs{};
    std::uint32_t charIdA{};                                 // of a report: whose cards the F lists hold
    int uiBossForm{};                                        // of the world boss, 1 to 3
    std::optional<std::int64_t> uiPayMoney{}, uiLeftMoney{}; // for a fight in the arena, after a try of the tower
    int iType{};                                             // of a fight for a boss fragment: 1 is five fights at once
    std::optional<int> iBossRemainTime{}, uiFriendValue{};
    std::vector<Seizure> RewardInfo{};
    FIELDS(result, groupNum, stageID, bWin, FCamps, ECamps, AsCamp, FOrds, EOrds, FTotB, ETotB, ActDefs, charIdA,
           uiBossForm, uiPayMoney, uiLeftMoney, iType, iBossRemainTime, uiFriendValue, RewardInfo)
};
