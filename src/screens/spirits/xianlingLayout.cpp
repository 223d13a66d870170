/*
 * Runs the activity page with two tabs, prayers and the exchange of stones for spirits. Its
 * buttons check room and payment first, then send a request, and the page changes when the answer
 * arrives. Counts are read from the shared QiFuActivityEnterData and QiFuActivityChargeEnterData
 * rather than kept in the page. A prayer refreshes the labels and flies the new spirits to the
 * growth button, while an exchange rebuilds the list of offers and shows the reward. Opening
 * either tab asks for the offers again, and the exchange relies on that answer having come.
 */
#include "core/Layers.h"
#include "core/notices.h"
#include "engine/ui/Layout.h"
#include "model/art.h"
#include "model/draws.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/shops.h"
#include "model/params/dialogs.h"
#include "model/spirits.h"
#include "screens/activities/ActivityPage.h"
#include "tables/BaoXiang.h"
#include "tables/Mall.h"
#include "widgets/ChoiceGroup.h"
#include "widgets/StatLines.h"
#include "widgets/altar.h"
#include "widgets/canPay.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"
#include "widgets/rarity.h"

#include <algorithm>

// Prayers bring spirits, one or ten at a time, and a stone each; for the stones the player chooses a spirit.
class xianlingLayout : public ActivityPage {
public:
    xianlingLayout() : ActivityPage("res/gui/daochu/XianLingQiDao.json") {
        turnRings(get<Widget>("pl_altar"));
        button("btn_help", [] { popUp("popBangzhu", HelpTopic{"仙灵"}, Layers::popup); });
        button("btn_preview", [] { preview("R105"_id); });
        button("btn_purple", [] { preview("R106"_id); });
        button("btn_orange", [] { preview("R107"_id); });
        for (const char* name : {"btn_growth", "btn_toGrowth"}) button(name, [this] { openGrowth(); });
        button("btn_pray1", [this] { prayOnce(); });
        button("btn_pray10", [this] { prayTenTimes(); });
        tabs_.mark(0);
        showPrayers();
    }

private:
    // While no data has come this gives an empty answer, so callers need no null check. They get a
    // copy, which does not follow later changes.
    static QiFuActivityEnter::Answer state() {
        return QiFuActivityEnterData ? *QiFuActivityEnterData : QiFuActivityEnter::Answer{};
    }

    void open(int tab) {
        get<Widget>("pl_prayers").setVisible(tab == 0);
        get<Widget>("pl_exchange").setVisible(tab == 1);
        showPrayers();
        insist(QiFuActivityChargeEnter{},
               [this](const QiFuActivityChargeEnter::Answer& answer) { showOffers(answer.kExchangeInfos); });
    }

    void openGrowth() {
        pages::push("xianlingUpgrade");
        closeCentre();
    }

    // ---- prayers --------------------------------------------------------------------------------------------------
    static std::int64_t priceOf(int prayers) {
        // The number of prayers made so far goes into the price, so a price kept from before a
        // prayer may be out of date.
        return priceOfNext(EChangeToType::CHANGERTO_QIFU, state().uiTotalCount, prayers);
    }

    void showPrayers() {
        constexpr int aRound = 50, toPurple = 10; // the last of a round is orange instead
        const QiFuActivityEnter::Answer now = state();
        says("lbl_pouches", "%d", now.uiQiFuDaiCount);
        says("lbl_stones", "%d", now.uiQiFuShiCount);
        says("lbl_diamonds", "%d", player().m_uiMoney);
        const int made = now.uiTotalCount % aRound;
        // isLast counts as 0 or 1 below. With 37 made in the round, the next purple is 10 - 7 = 3
        // prayers away. With 43 made it is 20 - 3 = 17, since the 50th brings orange and the next
        // purple is the tenth of the following round; orange is then 50 - 43 = 7 away.
        const int isLast = made >= aRound - toPurple;
        says("lbl_purple", "再祈福%d次\n必得紫色仙灵", toPurple * (1 + isLast) - made % toPurple);
        says("lbl_orange", "再祈福%d次\n必得橙色仙灵", aRound - made);
        const bool isFree = now.uiQiFuDaiCount > 0;
        get<Widget>("img_price1").setVisible(!isFree);
        says("lbl_price1", isFree ? "祈福袋×1" : std::to_string(priceOf(1)));
        says("lbl_price10", "%d", priceOf(10));
        // exchange() puts this mark up, and the next refresh takes it down, whichever tab is
        // opened.
        get<Widget>("img_newer").setVisible(false);
    }

    // Tells the player about a full bag itself, so callers just return. They ask before anything
    // is sent, so a full bag costs nothing.
    static bool hasRoom() {
        if (player().m_kMechines.size() < std::size_t(spiritRoom)) return true;
        say("仙灵背包满啦~");
        return false;
    }

    // These numbers go out in QiFuActivityOn as they stand, so they cannot be renumbered here
    // alone.
    enum Pay { pouch = 1, diamonds = 2 };
    // A pouch goes before diamonds, in step with the price label that showPrayers() sets. Ten at
    // once are paid in diamonds even when there are pouches.
    void prayOnce() {
        if (!hasRoom()) return;
        if (state().uiQiFuDaiCount > 0) return pray({pouch, 1});
        if (canPay(Coin::diamond, priceOf(1))) pray({diamonds, 1});
    }
    void prayTenTimes() {
        if (hasRoom() && canPay(Coin::diamond, priceOf(10))) pray({diamonds, 10});
    }
    void pray(const QiFuActivityOn& prayer) {
        send(prayer, [this](const QiFuActivityOn::Answer& answer) {
            showPrayers();
            showBrought(answer.kMeachineInfos);
        });
    }

    // The new spirits shine over the altar, then fly to where they can grow.
    void showBrought(const std::vector<NewSpirit>& spirits) {
        constexpr int inRow = 5;
        constexpr double gap = 14, follows = 0.07, appears = 0.5, shown = 2, flies = 0.5;
        const double scale = spirits.size() == 1 ? 1.5 : 0.9, step = iconSide * scale + gap;
        const Vec2 centre = toLocal(get<Widget>("pl_altar").worldBox().centre());
        const Vec2 target = toLocal(get<Widget>("btn_growth").worldBox().centre());
        for (std::size_t i = 0; i < spirits.size(); ++i) {
            const xianlingRow* row = tb::xianlingAt.find(spirits[i].uiMeachineId, spirits[i].uiMeachineLv);
            if (!row) continue;
            Widget& icon = add(getXianLingNode(row->ID), 10);
            // Columns run from -2 to 2 about the centre of the altar, and the sixth spirit begins
            // a second row. A lone spirit stands in the middle, and larger.
            const double column = spirits.size() == 1 ? 0 : int(i % inRow) - inRow / 2;
            icon.setAnchor({0.5, 0.5});
            icon.setPosition(centre + Vec2{column * step, -double(i / inRow) * step});
            icon.setScale(0);
            // The icons appear one after another but leave together. The tenth waits 9 * 0.07 =
            // 0.63 s, appears in 0.5 s and stays for 2 - 0.5 - 0.63 = 0.87 s, so it flies at 2 s
            // like the first. More spirits must keep this wait under 1.5 s, or the second delay
            // turns negative.
            const double waits = double(i) * follows;
            icon.run(sequence({delay(waits), easeElasticOut(scaleTo(appears, scale)), delay(shown - appears - waits),
                               spawn({moveTo(flies, target), scaleTo(flies, scale / 2), rotateBy(flies, -360)}),
                               removeSelf()}));
        }
        // Both prayer buttons stay off for 2 + 0.5 = 2.5 s, until the flight is over, so that a
        // second prayer cannot start its icons over these.
        rest(true);
        after(shown + flies, [this] {
            rest(false);
            get<Widget>("img_new").setVisible(true);
        });
    }
    void rest(bool on) {
        for (const char* name : {"btn_pray1", "btn_pray10"}) get<Widget>(name).setEnabled(!on);
    }

    static void preview(CharId pool) {
        std::vector<const xianlingRow*> spirits;
        for (const BaoXiangRow* prize : prizesShownAt(getPlayerLv(), pool))
            if (const xianlingRow* spirit = tb::xianlingAt.find(prize->ItemID, 1)) spirits.push_back(spirit);
        // Best quality first; being stable, the sort leaves spirits of equal quality in the order
        // of the prizes.
        std::ranges::stable_sort(spirits, std::greater{}, &xianlingRow::MEACHINEQUALITY);
        Rewards rewards;
        for (const xianlingRow* spirit : spirits) rewards.push_back({.kind = RewardKind::spirit, .id = spirit->ID});
        popUp("rewardPreview", rewards, Layers::page);
    }

    // ---- the exchange ---------------------------------------------------------------------------------------------
    void showOffers(const std::vector<SpiritExchange>& offers) {
        // The stones are not part of offers, so QiFuActivityChargeEnterData must be set before
        // this runs. An offer whose goods or spirit the tables lack gets no row.
        says("lbl_left", "%d", QiFuActivityChargeEnterData->uiQiFuShiCount);
        ListView& list = get<ListView>("lvw_offers");
        list.clear();
        for (const SpiritExchange& offer : offers)
            if (const MallRow* goods = tb::Mall.find(offer.uiExchangeID))
                if (const xianlingRow* spirit = tb::xianlingAt.find(goods->TargetID, 1))
                    list.append(offerRow(*goods, *spirit, offer.uiExchangeCount));
        list.setOffset(0);
    }

    Ref<Widget> offerRow(const MallRow& goods, const xianlingRow& spirit, int done) {
        const int limit = goods.PurchaseLimit[0];
        Ref<Widget> row = buildLayout("res/gui/daochu/XianLingDuiHuanTiao.json");
        row->get<Widget>("pl_icon").add(getXianLingNode(spirit.ID));
        showRarity(row->says("lbl_name", spirit.Name), spiritQuality(spirit));
        // With a limit of 5 and 2 done this reads 3/5; max() holds it at 0 should done exceed the
        // limit.
        row->says("lbl_times", "剩余 %d/%d", std::max(limit - done, 0), limit);
        row->says("lbl_price", "%d", goods.NeededItemCounts);
        showStats(row->get<Panel>("pl_stats"), statsOf(spirit), StatLook::words);
        // The handler holds goods by reference. That works because it is a row of the table and
        // not part of this widget, which showOffers() clears away after an exchange.
        if (done >= limit)
            row->get<Widget>("btn_exchange").setEnabled(false);
        else
            bind(row->get<Widget>("btn_exchange"), [this, &goods] { exchange(goods); });
        return row;
    }

    void exchange(const MallRow& goods) {
        if (goods.NeededItemCounts > QiFuActivityChargeEnterData->uiQiFuShiCount) return say("祈福石不足~");
        if (!hasRoom()) return;
        send(QiFuActivityCharge{goods.ID}, [this](const QiFuActivityCharge::Answer& answer) {
            showOffers(answer.kExchangeInfos);
            if (const xianlingRow* got = tb::xianlingAt.find(answer.uiMeachineId, answer.uiMeachineLv))
                showRewards({{.kind = RewardKind::spirit, .id = got->ID}});
            for (const char* mark : {"img_new", "img_newer"}) get<Widget>(mark).setVisible(true);
        });
    }

    // The order of the names gives the tab numbers that open() compares with.
    ChoiceGroup tabs_{*this, {"btn_prayers", "btn_exchange"}, [this](int tab) { open(tab); }};
};

ACTIVITY_PAGE(xianlingLayout, QiFuActivityEnter, ACTIVITY_TYPE_BLESS_TREE)
