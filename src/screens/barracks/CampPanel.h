#pragma once

#include "engine/ui/Widget.h"
#include "tables/Barrack.h"

struct CardInfo;

// What a camp of the barracks is worth: who stands there, their strength and bonds, and the next level of the camp.
class CampPanel {
public:
    explicit CampPanel(Widget& piece);
    void show(int camp);

    enum class LevelUp { possible, lacksExp, notOpen, atLeaderLv };
    static LevelUp levelUpOf(int camp);
    static const BarrackRow& priceOf(int camp); // of its next level

private:
    void showFighter();
    void showName(const CardInfo* card);
    void showBonds();
    void showLevelUp();
    void showDetails() const;

    Widget& piece_;
    int camp_ = 1;
};
