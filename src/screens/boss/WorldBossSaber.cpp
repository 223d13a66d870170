/*
 * Gives WorldBossPage the fixed data of the boss that comes at 12:00, and turns a picture path
 * handed to showPicture() into a moving skeleton in pl_figure.
 */
#include "core/pages.h"
#include "engine/anim/Skeleton.h"
#include "screens/boss/WorldBossPage.h"

#include <algorithm>

// The world boss of the noon, who floats before the player.
class WorldBossSaber : public WorldBossPage {
public:
    WorldBossSaber()
        : WorldBossPage({.layout = "res/gui/daochu/wuwangjianglin.json",
                         .name = "吾王",
                         .type = 1,
                         .picture = "res/bigphoto/pc_wuwang01.png",
                         .hour = "12:00"}) {}

private:
    void showPicture(const std::string& path) override {
        // The whole path is the key. The old figure is gone before the search, so a path without
        // an entry here leaves the place empty.
        constexpr std::pair<const char*, const char*> figures[] = {
            {"res/bigphoto/pc_wuwang01.png", "res/spines/H998/pc_wuwang01"},
            {"res/bigphoto/pc_wuwang02.png", "res/spines/H998_0/pc_wuwang03"},
            {"res/bigphoto/pc_wuwang03.png", "res/spines/H998_1/pc_wuwang02"}};
        Widget& place = get<Widget>("pl_figure");
        place.removeChildren();
        constexpr double pageOfOne = 1030, roomOfOne = 420; // in which it stands at its own size
        // The tighter of height and room decides: a page 1030 high with a room of 210 gives min(1,
        // 0.5), half size.
        place.setScale(std::min(get<Widget>("pl_boss").size().height / pageOfOne, room() / roomOfOne));
        for (const auto& [picture, figure] : figures)
            if (path == picture) place.add(make<Skeleton>(figure)).play("piaodong", true);
    }
};

PAGE(WorldBossSaber)
