#include "model/album.h"
#include "model/inventory.h"
#include "model/params/workshop.h"
#include "tables/LuckySkill.h"
#include "widgets/Screen.h"
#include "widgets/icons.h"

#include <algorithm>

// Whom a bond of fate needs. Who has been in the album carries a stamp; the others are grey.
class LuckInfoComplete : public Screen {
public:
    using Param = BondHeroes;

    explicit LuckInfoComplete(const Param& param) : Screen("res/gui/daochu/yuanfen_tishi.json") {
        button("btn_close", [this] { popOut(); });
        const LuckySkillRow* bond = tb::LuckySkill.find(param.id);
        if (!bond) return;
        says("lbl_title", bond->Name);
        const int count = std::min(bond->HeroCount, 5);
        for (int place = 1; place <= count; ++place)
            if (!bond->members(place).empty()) show(bond->members(place), pointOf(place - 1, count));
        get<Widget>("pl_board").place().height = 220 + 120 * ((count + inRow - 1) / inRow);
    }

private:
    static constexpr int inRow = 4;

    // From the upper left corner: up to three stand in the middle, more of them in rows.
    static Vec2 pointOf(int index, int count) {
        constexpr double middle = 250, half = 47;
        if (count < inRow) {
            const double step = count == 2 ? 170 : 160;
            return {middle - (count - 1) * step / 2 + index * step - half, 100};
        }
        return {20.0 + 120 * (index % inRow), 100.0 + 120 * (index / inRow)};
    }

    // Any form of the hero will do.
    void show(const std::vector<CharId>& forms, Vec2 point) {
        const auto collected = std::ranges::find_if(forms, findVolumeForCardID);
        const bool isThere = collected != forms.end();
        Widget& icon = get<Widget>("pl_heroes")
                           .add(getMinCardNode(getCardForID(isThere ? *collected : forms.front()), 0,
                                               {.showsName = true, .isTouchable = true, .shines = isThere}));
        icon.place() = {.left = point.x, .top = point.y};
        icon.setGrey(!isThere);
        if (!isThere) return;
        Image& stamp = icon.add(make<Image>("res/gui/daochu/d2/pc_yishouji.png"), 30);
        stamp.place() = {.left = -6, .top = -4, .width = 74, .height = 42};
    }
};

PAGE(LuckInfoComplete)
