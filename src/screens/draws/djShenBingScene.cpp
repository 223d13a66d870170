/*
 * Sells weapon draws from a table of ten cards, one card by a tap or ten by a button. Both ways
 * end in draw(), which sends EquipLottery, turns the cards over with the prizes from the answer
 * and then unlocks the table. The asking flag of CardTable is raised from the request, or from the
 * turning back before it, until the cards are open or the request has failed. again() deals a
 * fresh table, both at the start and after a round.
 */
#include "core/pages.h"
#include "engine/scene/Action.h"
#include "model/art.h"
#include "model/draws.h"
#include "model/inventory.h"
#include "model/qualities.h"
#include "screens/draws/CardTable.h"
#include "widgets/canPay.h"
#include "widgets/iconPlaces.h"
#include "widgets/icons.h"

#include <numeric>

namespace {

constexpr int dealt = 10;
constexpr const char* cardBack = "res/icons/ui_icon/pc_jingjichangfanka_zhengmian.png";

// One for each card: what has no picture keeps its place.
Rewards prizesOf(const std::vector<BoxItem>& won) {
    Rewards prizes;
    for (const BoxItem& one : won) {
        // Converted one at a time so that prizes and cards keep the same positions: if the second
        // of three items yields nothing, the list is still three long with an empty Reward in the
        // middle.
        const Rewards rewards = rewardsOf({one}, BoxLayout::loot);
        prizes.push_back(rewards.empty() ? Reward{} : rewards.front());
    }
    return prizes;
}

Image& layOn(Panel& card, const char* picture) { // as high as the card
    Image& layer = card.add(make<Image>(picture));
    layer.setPosition({card.size().width / 2, card.size().height / 2});
    // The height sets the scale for both directions: a picture 100 high on a card 200 high is
    // doubled, and its width may reach past the card's edges.
    layer.setScale(card.size().height / layer.size().height);
    return layer;
}

} // namespace

// Ten cards with weapons and what weapons are made of. The player turns one, or draws all ten at once.
class djShenBingScene : public CardTable {
public:
    djShenBingScene() : CardTable("djShenBingScene", "res/gui/choujiang/chouka_0.json") {
        layout().get<Widget>("btn_back").onTap([] { game.popScene(); });
        layout().get<Widget>("btn_all").onTap([this] { drawTen(); });
        layout().get<Widget>("btn_again").onTap([this] { again(); });
        layout().says("lbl_all", "十连抽 %d钻石", dealt * drawPrice(weaponDraw));
        again();
    }

private:
    // These values go into the request as the kind of draw; they aren't numbers of cards.
    enum Type { one = 1, ten = 2 };

    void again() {
        if (isAsking() || isTurning()) return;
        deal(cardBack, 0, dealt);
        showPrice();
        showButtons(false);
    }

    void showPrice() {
        layout().says("lbl_single",
                      drawIsFree(weaponDraw) ? "免费" : "单抽 " + std::to_string(drawPrice(weaponDraw)) + "钻石");
    }

    void showButtons(bool isOver) {
        layout().get<Widget>("btn_all").setVisible(!isOver);
        layout().get<Widget>("btn_again").setVisible(isOver);
    }

    void tapped(int place) override {
        if (isAsking() || isTurning()) return;
        // The free draw has to skip canPay(), or a player without diamonds couldn't use it.
        if (!drawIsFree(weaponDraw) && !canPay(Coin::diamond, drawPrice(weaponDraw))) return;
        if (!prizeAt(place)) draw(one, {place});
    }

    // What lies open is turned back first.
    void drawTen() {
        // The full price of ten is asked for, as on the button; a free draw isn't taken off.
        if (isAsking() || isTurning() || !canPay(Coin::diamond, dealt * drawPrice(weaponDraw))) return;
        std::vector<int> all(dealt);
        std::iota(all.begin(), all.end(), 0);
        // Looked up before the loop, because turning cards back changes what lies face down.
        const bool wasOpened = faceDown(dealt).size() < dealt;
        for (const int place : all)
            if (prizeAt(place)) turnBack(place, cardBack);
        // Raised before the wait, not with the request: a tap during the 0.2 seconds would
        // otherwise start another draw.
        setAsking(true);
        after(wasOpened ? 0.2 : 0, [this, all] { draw(ten, all); });
    }

    void draw(Type type, const std::vector<int>& places) {
        layout().get<Widget>("btn_all").setEnabled(type == one);
        // Shared by the three ways out: cards turned, request refused, request not sent. Each must
        // clear the flag and enable the button, or the table would stay locked.
        const auto unlock = [this] {
            setAsking(false);
            layout().get<Widget>("btn_all").setEnabled(true);
        };
        const bool isSent = send(
            EquipLottery{type},
            [this, type, places, unlock](const EquipLottery::Answer& answer) {
                // The price is shown anew because the draw just answered may have been the free
                // one.
                showPrice();
                turnOver(places, prizesOf(answer.kCheckInGetInfos), [this, unlock] {
                    unlock();
                    showButtons(faceDown(dealt).empty());
                });
            },
            [unlock](int) { unlock(); }); // the handler has told why
        setAsking(isSent);
        if (!isSent) unlock();
    }

    Ref<Widget> faceOf(const Reward& prize, Size room) const override {
        Ref<Panel> face = make<Panel>();
        face->setSize(room);
        face->setPicture("res/gui/look/dark.png", {16, 16, 16, 16});
        layOn(*face, "res/icons/ui_icon/pc_jingjichangfanka_xuanzhongka.png").setOpacity(60);
        const bool isEquip = prize.kind == RewardKind::equip;
        // A prize of another kind, such as the empty Reward from prizesOf(), ends here as a plain
        // face without glow or icon.
        if (!isEquip && prize.kind != RewardKind::item) return face;
        layOn(*face, "res/card/zhuangtai/guang.png").setColor(getColor(qualityOf(prize)));
        addCentred(*face, getRewardNode(prize), 1.2);
        return face;
    }

    bool isNoble(const Reward& prize) const override {
        return prize.kind == RewardKind::equip && getEquipForID(prize.id).Quality >= EQuality::OrangeQuality;
    }
};

PAGE(djShenBingScene)
