/*
 * Paints the page of prestige draws and sends the draws. The constructor lists the prizes of the
 * pool once, since they come from the tables, while refresh repaints what changes from
 * QueryArenaData. draw only sends ArenaLottery: its answer is handled by the arena screen that
 * owns the tab, which then calls refresh.
 */
#include "screens/arena/LotteryTab.h"

#include "core/lr.h"
#include "core/notices.h"
#include "engine/ui/Scroll.h"
#include "model/inventory.h"
#include "model/messages/arena.h"
#include "model/rewards.h"
#include "tables/BaoXiang.h"
#include "tables/RuKou.h"
#include "widgets/effects.h"
#include "widgets/icons.h"

#include <algorithm>

namespace {

constexpr CharId pool = "RK10"_id;

int price() { return tb::RuKou[pool].GongYunXiaoHao; }

} // namespace

LotteryTab::LotteryTab(Widget& page) : page_(page) {
    fillPool();
    page_.says("lbl_price", "%d", price());
    constexpr double usual = 350, largest = 1.15; // the heroes grow with their room
    // A stage 280 high gives a scale of 0.8; from 402.5 upwards it stays at 1.15.
    page_.get<Widget>("pl_heroes").setScale(std::min(page_.get<Widget>("pl_stage").size().height / usual, largest));
    constexpr double way = 30, seconds = 1;
    for (const Ref<Node>& petal : page_.get<Widget>("pl_petals").children()) runUpDownAction(*petal, way, seconds);
}

// The first two heroes stand above the others, large.
void LotteryTab::fillPool() {
    int heroes = 0;
    ListView& list = page_.get<ListView>("lvw_pool");
    for (const BaoXiangRow* prize : tb::BaoXiangOfPool.all(pool)) {
        const std::optional<Reward> reward = rewardOf(*prize);
        if (!reward) continue;
        list.append(getRewardNode(*reward));
        // Only cards reach the count, as || stops at the first true test; a third card makes it 3
        // and stays in the list alone.
        if (reward->kind != RewardKind::card || ++heroes > 2) continue;
        Widget& place = page_.get<Widget>("pl_hero" + std::to_string(heroes));
        place.add(getBigCardNode(getCardForID(reward->id), 0, BigCard::bare, true)).place() = {.centreX = 0,
                                                                                               .centreY = 0};
    }
}

void LotteryTab::refresh() {
    if (!QueryArenaData) return;
    const int left = QueryArenaData->uiLeftTimes;
    page_.says("lbl_prestige", "%d", QueryArenaData->uiReputation);
    page_.says("lbl_counter", "您再抽奖%d次，就可以获得免费抽奖一次。", left);
    for (const char* paid : {"lbl_counter", "pl_price"}) page_.get<Widget>(paid).setVisible(left > 0);
    page_.get<Widget>("lbl_gift").setVisible(left <= 0);
}

void LotteryTab::draw() {
    if (!QueryArenaData) return;
    // At 0 left the draw is free, so prestige is not compared with the price.
    if (QueryArenaData->uiLeftTimes > 0 && QueryArenaData->uiReputation < price()) return notice("HARDMSG_0048");
    lr.req(ArenaLottery{});
}
