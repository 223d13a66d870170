/*
 * Lists the open offers of an exchange festival, with what each costs, what it gives and how often
 * it can still be had. The whole state arrives with the constructor's parameter, so nothing is
 * asked on entry. Each row keeps a copy of its offer, from which `exchanged` redraws it once the
 * server has accepted an exchange.
 */
#include "core/notices.h"
#include "engine/base/format.h"
#include "engine/ui/Layout.h"
#include "model/inventory.h"
#include "model/messages/festivals.h"
#include "screens/activities/ActivityPage.h"
#include "widgets/Countdown.h"
#include "widgets/ExchangeRow.h"
#include "widgets/iconPlaces.h"
#include "widgets/icons.h"

#include <algorithm>

// The mid-autumn festival: what goes into a mooncake against the mooncake.
class ZhongQiuHuoDongLayout : public ActivityPage {
public:
    using Param = ZhongQiuHuoDong::Answer;

    explicit ZhongQiuHuoDongLayout(const Param& festival) : ActivityPage("res/gui/daochu/GuoQingJieHuoDong.json") {
        if (const auto* info = tb::ActivityTBOfKind.find(EOpenningActivityType::ACTIVITY_TYPE_ZHONGQIUDUIHUAN))
            showInfo(*info);
        Countdown(get<Text>("lbl_time"), festival.iEndLeftSeconds, {.before = "活动截止时间：", .format = timeWords});
        for (const Offer& offer : festival.kExchangeRess) {
            if (offer.m_uiIsOpen != 1) continue;
            // An offer without an entry among the exchanges made counts as used 0 times.
            const auto done =
                std::ranges::find(festival.kExchangeInfos, offer.m_uiID, &ZhongQiuHuoDong::Done::uiZhongQiuID);
            addOffer(offer, done == festival.kExchangeInfos.end() ? 0 : done->uiZhongQiuCount);
        }
    }

private:
    using Offer = ZhongQiuHuoDong::Offer;

    static std::string timeWords(std::int64_t seconds) {
        // The hours aren't wrapped into days: 90061 seconds become 25 hours, 1 minute and 1
        // second.
        return format("%02d时 %02d分 %02d秒", {seconds / 3600, seconds / 60 % 60, seconds % 60});
    }

    // The items come first, then diamonds and gold, which appear only where their price is above
    // 0.
    static Rewards costsOf(const Offer& offer) {
        Rewards costs;
        for (const auto& need : offer.NeedItems)
            costs.push_back({.kind = RewardKind::item, .id = need.m_uiNeedItemIDs, .num = need.m_uiNeedItemCounts});
        if (offer.m_uiNeedIngot > 0) costs.push_back({.kind = RewardKind::diamond, .num = offer.m_uiNeedIngot});
        if (offer.m_uiNeedGold > 0) costs.push_back({.kind = RewardKind::gold, .num = offer.m_uiNeedGold});
        return costs;
    }
    // Gives one reward at most: gold goes before diamonds, and diamonds before the first item. An
    // offer with none of them gives an empty list.
    static Rewards shownOf(const Offer& offer) {
        if (offer.m_uiGetGold > 0) return {{.kind = RewardKind::gold, .num = offer.m_uiGetGold}};
        if (offer.m_uiGetIngot > 0) return {{.kind = RewardKind::diamond, .num = offer.m_uiGetIngot}};
        if (offer.GetItems.empty()) return {};
        const auto& item = offer.GetItems.front();
        return {{.kind = RewardKind::item, .id = item.m_uiGetItemIDs, .num = item.m_uiGetItemNums}};
    }

    void addOffer(const Offer& offer, int done) {
        Widget& row = get<ListView>("lvw_offers").append(buildLayout("res/gui/daochu/GuoQingDanWei.json"));
        // `exchanged` reads this back as an Offer, so the stored type must stay the same.
        row.data = offer;
        addRewards(row.get<Panel>("pl_gives"), shownOf(offer));
        // Takes the offer by value, as the one passed in belongs to the constructor's parameter
        // and the tap comes later.
        bind(row.get<Widget>("btn_exchange"), [this, offer] { exchange(offer); });
        showOfferCosts(row, offer);
        showLeft(row, offer, done);
    }

    static void showOfferCosts(Widget& row, const Offer& offer) { // paler where the player lacks them
        constexpr double icon = 71, pale = 125;
        Panel& panel = row.get<Panel>("pl_costs");
        // Cleared first, because an exchange calls this again for rows that already have their
        // icons.
        panel.removeChildren();
        for (const Reward& cost : costsOf(offer))
            panel.add(iconCell(getRewardNode(cost), icon)).setOpacity(isShort(cost) ? pale : 255);
    }
    static void showLeft(Widget& row, const Offer& offer, int done) {
        setExchangesLeft(row, offer.m_uiMaxCount - done, offer.m_uiMaxCount);
        // Locks the button once the limit is reached: with 3 allowed, it can be pressed at 2 done
        // and not at 3.
        row.get<Widget>("btn_exchange").setTouchable(done < offer.m_uiMaxCount);
    }

    void exchange(const Offer& offer) {
        const auto lacks = [](const ZhongQiuHuoDong::Need& need) {
            return getItemNum(need.m_uiNeedItemIDs) < need.m_uiNeedItemCounts;
        };
        // One item short is enough to stop here with a notice, before anything is sent: 2 held of
        // 3 needed, for instance.
        if (std::ranges::any_of(offer.NeedItems, lacks)) return notice("HARDMSG_0139");
        send(ZhongQiuDuiHuan{offer.m_uiID}, [this](const ZhongQiuDuiHuan::Answer& answer) { exchanged(answer); });
    }
    void exchanged(const ZhongQiuDuiHuan::Answer& answer) {
        ListView& list = get<ListView>("lvw_offers");
        for (int i = 0; i < list.count(); ++i) {
            const Offer& offer = *std::any_cast<Offer>(&list.row(i).data);
            // Redone for every row, not just the exchanged one: offers can need the same item, so
            // spending it for one may leave another short.
            showOfferCosts(list.row(i), offer);
            // The count in the answer belongs to one offer alone, so the other rows keep theirs.
            if (offer.m_uiID == answer.uiExchangeID) showLeft(list.row(i), offer, answer.uiExchangeCount);
        }
    }
};

ACTIVITY_PAGE(ZhongQiuHuoDongLayout, ZhongQiuHuoDong, ACTIVITY_TYPE_ZHONGQIUDUIHUAN)
