#pragma once

#include "model/formations.h"

#include <memory>
#include <vector>

// A line-up apart from the main team, while it is edited. The editor, the page of its substitutes and the picker share
// it; whoever opened them saves it.
struct EditedLineUp {
    std::shared_ptr<StoredFormation> troop = editFormation({});
    std::vector<ECardNation> nationTab{}; // whose heroes may fight
    bool onlyBeauties = false;
};

struct LineUpPlace { // shangZhenLayout: who stands in one place
    EditedLineUp lineUp{};
    int index = 2; // camp 2 to 5, or substitute 1 to 10
    Standing kind = Standing::camp;
    std::vector<std::shared_ptr<StoredFormation>> otherTeams{}; // of the same player in the same contest
};

struct LineUpSubstitutes { // tibuLayout, BuZhenTiBuLayout
    EditedLineUp lineUp{};
    bool isLocked = false; // after an enrolment: they can be seen, but not changed
};

struct BattleOrder {          // embattleLayout
    bool startsBattle = true; // with the fight that is prepared
};

struct NationLineUp { // BuZhengLayout
    StoredFormation record{};
    TroopType troopTag = TroopType::nation;
    std::vector<ECardNation> kNation{};
    CharId helpId{};   // the hero whom the stage lends
    std::string src{}; // the land behind it
};
