/*
 * Gives the shared boss page its data for type 2 and sizes the big picture to the height that is
 * free.
 */
#include "core/pages.h"
#include "screens/boss/WorldBossPage.h"

#include <algorithm>

// The world boss of the evening.
class WorldBossGreen : public WorldBossPage {
public:
    WorldBossGreen()
        : WorldBossPage({.layout = "res/gui/daochu/ShiXinLvMo.json",
                         .name = "绿魔",
                         .type = 2,
                         .picture = "res/bigphoto/pc_shixinlvmo01.png",
                         .hour = "19:50"}) {}

private:
    void showPicture(const std::string& path) override {
        Image& boss = get<Image>("img_boss");
        // If the picture can't be set, the image is hidden.
        boss.setVisible(boss.setPicture(path));
        constexpr double needed = 390, top = 70, aboveCrown = 190;  // for its face and shoulders
        // With 351 of room the scale is 0.9, so the picture is 720 by 900 and its top moves from
        // 70 to 89. The shift makes up for the shrunken space above the crown, so the crown stays
        // at the same height.
        const double scale = std::clamp(room() / needed, 0.8, 1.0); // it always fills the width
        boss.place().width = 800 * scale;
        boss.place().height = 1000 * scale;
        boss.place().top = top + aboveCrown * (1 - scale);
    }
};

PAGE(WorldBossGreen)
