#include "core/pages.h"
#include "model/levels.h"
#include "model/params/arena.h"
#include "widgets/FormationGrid.h"
#include "widgets/Screen.h"
#include "widgets/icons.h"

using namespace gameUtil;

// A player of the ladder or of a contest: who they are, and how their heroes stand.
class areanInfoLayout : public Screen {
public:
    using Param = PlayerCard;

    explicit areanInfoLayout(const Param& param = {}) : Screen("res/gui/daochu/leitaixinxi.json"), other_(param.data) {
        button("btn_close", [this] { close(); });
        button("btn_befriend", [this] {
            send(FollowFriend{{other_.m_uiCID}, 1},
                 [this](const FollowFriend::Answer&) { get<Widget>("btn_befriend").setVisible(false); });
        }).setVisible(!other_.m_uiIsFriend && other_.m_uiCID != player().m_uiCID);
        says("lbl_name", other_.m_acPlayerName);
        says("lbl_id", "编号 %d", other_.m_uiCID);
        says("lbl_power", "战力 %d", other_.m_uiShenbing);
        says("lbl_level", "%d级", getRoleLvByExp(other_.m_uiEXP));
        says("lbl_vip", "VIP %d", getVipRankByVipExp(other_.m_uiVipExp));
        get<LoadingBar>("bar_exp").setPercent(100 * shareOfLevel(other_.m_uiEXP));
        get<Widget>("lbl_rank").setVisible(param.rank > 0);
        says("lbl_rank", "擂台第%d名", param.rank);
        for (std::size_t place = 0; place < std::min<std::size_t>(other_.m_uiBattleForm.size(), 5); ++place)
            showCamp(get<Widget>("pl_place" + std::to_string(place + 1)), other_.m_uiBattleForm[place]);
    }

private:
    void showCamp(Widget& place, int camp) {
        const auto index = std::size_t(camp - 1);
        if (index >= other_.m_kOnBattleCard.size()) return;
        const CardInfo& card = other_.m_kOnBattleCard[index];
        if (!tb::Card.find(card.m_uiCardId)) return;
        Widget& shown = place.add(getCampCard(card, camp, false));
        const double scale = place.size().width / shown.size().width;
        shown.setScale(scale);
        shown.setPosition({0, (place.size().height - scale * shown.size().height) / 2});
        place.get<Widget>("img_add").setVisible(false);
        place.says("lbl_camp", campName(camp));
        if (index < other_.m_uiCampLv.size()) place.says("lbl_level", "%d级", other_.m_uiCampLv[index]);
    }

    OtherPlayer other_;
};

PAGE(areanInfoLayout)
