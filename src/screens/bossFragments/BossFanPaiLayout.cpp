#include "core/game.h"
#include "engine/scene/Action.h"
#include "model/messages/battle.h"
#include "screens/bossFragments/bossCards.h"
#include "widgets/Screen.h"

#include <array>

// After a fight for a boss fragment the player turns one of three cards. It shows what the fight has brought, and then
// the others what they would have held.
class BossFanPaiLayout : public Screen {
public:
    BossFanPaiLayout() : Screen("res/gui/daochu/BossFanPai.json") {
        for (std::size_t i = 0; i < cards; ++i) {
            Widget& card = place(i);
            card.setTouchable(true);
            card.onTap([this, i] { choose(i); });
        }
        if (fightGroupData && !fightGroupData->RewardInfo.empty()) loot_ = fightGroupData->RewardInfo.front().LootDrops;
    }

private:
    static constexpr std::size_t cards = 3;
    static constexpr double turns = 0.4; // the seconds that it takes
    static constexpr std::uint8_t notWon = 150;

    Widget& place(std::size_t card) const { return get<Widget>("pal_kapaibei_0" + std::to_string(card)); }

    void choose(std::size_t chosen) {
        for (std::size_t i = 0; i < cards; ++i) place(i).setTouchable(false);
        get<Widget>("lbl_tishi").setVisible(false);
        turn(chosen, 0);
        constexpr double pause = 0.6;
        after(turns + pause, [this, chosen] {
            std::size_t next = 1;
            for (std::size_t i = 0; i < cards; ++i)
                if (i != chosen) turn(i, next++);
        });
        after(turns + pause + turns, [this] {
            get<Widget>("lbl_jixu").setVisible(true);
            get<Widget>("pl_Black").onTap([] { game.popScene(); });
        });
    }

    // A card shows its edge to the player earlier or later, by how far from the middle it lies.
    void turn(std::size_t card, std::size_t prize) {
        const double edge = 78 + 12 * double(card);
        Widget& shown = place(card);
        const auto showFace = [this, &shown, prize] {
            shown.get<Widget>("pl_face").setVisible(true);
            shown.get<Image>("img_card").setPicture("res/icons/ui_icon/pc_jingjichangfanka_xuanzhongka.png");
            if (const Ref<Widget> node = bossCards::lootNode(loot_, prize)) shown.get<Widget>("pl_prize").add(node);
            if (prize > 0) shown.setOpacity(notWon);
        };
        shown.run(sequence({turnTo(turns / 2, 0, edge), call(showFace), turnTo(turns / 2, edge, 180 - edge)}));
    }

    std::vector<BoxItem> loot_;
};

PAGE(BossFanPaiLayout)
