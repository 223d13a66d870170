/*
 * Shows one player's card from a PlayerCard handed in by the caller. The constructor draws
 * everything from other_, the screen's own copy, and asks the server for nothing more; only the
 * friend request goes out later. Each camp number in m_uiBattleForm leads through showCamp to a
 * hero and through showCard to its picture.
 */
#include "core/notices.h"
#include "model/levels.h"
#include "model/params/arena.h"
#include "widgets/FormationGrid.h"
#include "widgets/Screen.h"
#include "widgets/fitHeight.h"
#include "widgets/icons.h"

// A player of the ladder or of a contest: who they are, and how their heroes stand.
class areanInfoLayout : public Screen {
public:
    using Param = PlayerCard;

    explicit areanInfoLayout(const Param& param = {}) : Screen("res/gui/daochu/leitaixinxi.json"), other_(param.data) {
        button("btn_close", [this] { close(); });
        // The button goes away only once the server has answered; it is hidden from the start for
        // friends and for the player's own card.
        button("btn_befriend", [this] {
            send(FollowFriend{{other_.m_uiCID}, 1}, [this](const FollowFriend::Answer&) {
                notice("HARDMSG_0018");
                get<Widget>("btn_befriend").setVisible(false);
            });
        }).setVisible(!other_.m_uiIsFriend && other_.m_uiCID != player().m_uiCID);
        says("lbl_name", other_.m_acPlayerName);
        says("lbl_id", "编号 %d", other_.m_uiCID);
        says("lbl_power", "战力 %d", other_.m_uiShenbing);
        says("lbl_vip", "VIP %d", getVipRankByVipExp(other_.m_uiVipExp));
        showLevel();
        // Rank 0 stands for no place on the ladder.
        get<Widget>("lbl_rank").setVisible(param.rank > 0);
        says("lbl_rank", "擂台第%d名", param.rank);
        if (!other_.m_kOnBattleCard.empty()) showCard(get<Widget>("pl_leader"), other_.m_kOnBattleCard.front(), 1);
        useRoom(get<Widget>("pl_formation"));
        fitHeight(get<Widget>("pl_formation"));
        for (std::size_t i = 0; i < 5; ++i) {
            Widget& place = get<Widget>("pl_place" + std::to_string(i + 1));
            place.get<Widget>("img_add").setVisible(false); // nobody else fills it
            if (i < other_.m_uiBattleForm.size()) showCamp(place, other_.m_uiBattleForm[i]);
        }
    }

private:
    void showLevel() {
        const auto [gained, needed] = expInLevel(other_.m_uiEXP);
        says("lbl_level", "%d级", getRoleLvByExp(other_.m_uiEXP));
        says("lbl_exp", "%d/%d", gained, needed);
        get<LoadingBar>("bar_exp").setPercent(100 * shareOfLevel(other_.m_uiEXP));
    }

    void showCamp(Widget& place, int camp) {
        // Camps count from 1, so camp 3 reads index 2. Camp 0 turns into a huge index and fails
        // the size test, which leaves the place empty.
        const auto index = std::size_t(camp - 1);
        if (index >= other_.m_kOnBattleCard.size() || !showCard(place, other_.m_kOnBattleCard[index], camp)) return;
        place.says("lbl_camp", campName(camp));
        if (index < other_.m_uiCampLv.size()) place.says("lbl_level", "%d级", other_.m_uiCampLv[index]);
    }

    static bool showCard(Widget& place, const CardInfo& card, int camp) {
        if (card.m_iSlotId == emptySlot || !tb::Card.find(card.m_uiCardId)) return false;
        Widget& shown = place.add(getCampCard(card, camp, false));
        // The picture fills the width and is centred in height: a card of 200 by 300 in a place of
        // 100 by 160 is halved and lies at y 5.
        const double scale = place.size().width / shown.size().width;
        shown.setScale(scale);
        shown.setPosition({0, (place.size().height - scale * shown.size().height) / 2});
        return true;
    }

    OtherPlayer other_;
};

PAGE(areanInfoLayout)
