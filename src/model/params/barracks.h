#pragma once

struct CampPlace { // updateLayout, the barracks
    int index = 1;
};

struct HeroPicker { // upgradeItem: who stands in a place of the main team
    int index = 1;
    bool isSubstitute = false; // one of the ten, not one of the five camps
};
