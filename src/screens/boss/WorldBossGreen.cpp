#include "core/pages.h"
#include "screens/boss/WorldBossPage.h"

// The world boss of the evening.
class WorldBossGreen : public WorldBossPage {
public:
    WorldBossGreen()
        : WorldBossPage({.layout = "res/gui/daochu/ShiXinLvMo.json",
                         .name = "绿魔",
                         .type = 2,
                         .picture = "res/bigphoto/pc_shixinlvmo01.png",
                         .forms = {"Z0O8"_id, "Z0O9"_id, "Z010"_id},
                         .hour = "19:50"}) {}

private:
    void showPicture(const std::string& path) override {
        Image& boss = get<Image>("img_boss");
        boss.setVisible(boss.setPicture(path));
    }
};

PAGE(WorldBossGreen)
