#pragma once

#include "tables/BossCompose.h"
#include "widgets/RisingTexts.h"
#include "widgets/Screen.h"

// What it takes to compose the boss in view, or to raise it, and what its skill does for the player's heroes. Beside it
// the truce, in which nobody may take the player's fragments.
class BossSuiPianHeChengLayout : public Screen {
public:
    BossSuiPianHeChengLayout();
    void onEnter() override;
    void show(CharId boss, bool isOwned);

private:
    void refresh();
    void showMaterials();
    void showSkill();
    static int truceLeft(); // in seconds
    void showTruce();
    void compose();
    void celebrate(const BossComposeRow& before, const BossComposeRow& after);
    bool advances() const;

    const BossComposeRow* boss_ = nullptr;
    const BossComposeRow* next_ = nullptr; // the form to be reached; none beyond the last
    bool isOwned_ = false, lacksMaterial_ = false;
    int truceShown_ = 0;
    Panel& materials_;
    RisingTexts& gains_;
};
