#pragma once

// The ten places for substitutes, counted from 1. Each opens at a level of the player's, or earlier for diamonds, and
// then in every line-up.

struct SubstitutePlace {
    int lv = 0, cost = 0;
};
enum class SubstitutesOf { mainTeam, otherLineUps }; // the main team's first two open later

SubstitutePlace substitutePlace(int place, SubstitutesOf whose);
bool isOpenForSubstitute(int place, SubstitutesOf whose);
