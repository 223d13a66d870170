/*
 * Lets a player pray for spirits and trade the stones that prayers bring for chosen ones. A prayer
 * takes a pouch or diamonds, draws a spirit from a pool picked by the running count, and earns one
 * stone. Both ways of getting a spirit end in newSpirit, which puts it in the player's record,
 * while the account's Prayers keeps the counts that decide price, pool and exchange limits.
 */
#include "model/inventory.h"
#include "model/messages/shops.h"
#include "server/dealings.h"
#include "tables/Mall.h"

#include <algorithm>

// Prayers for spirits.

namespace {

struct Prayers {
    int all = 0, paid = 0; // the price rises with all of them
    Ledger<CharId, int> exchanges{};
    FIELDS(all, paid, exchanges)
};

constexpr CharId pouch = "I214"_id, stone = "I215"_id;

// The slot is looked up before push_back, since the new entry must carry a number that the list
// doesn't use yet.
NewSpirit newSpirit(LocalServer::Account& account, CharId spirit) {
    PlayerRecord& role = player(account);
    const int slot = freeSlot(role.m_kMechines).value();
    role.m_kMechines.push_back({.m_iSlotId = slot, .m_uiMeachineId = spirit, .m_uiMeachineLv = 1});
    return {slot, spirit, 1, 0};
}

// Each tenth prayer is heard better, each fiftieth best.
CharId poolOf(int prayer) { return prayer % 50 == 0 ? "R107"_id : prayer % 10 == 0 ? "R106"_id : "R105"_id; }

} // namespace

ANSWER(QiFuActivityEnter) {
    const Prayers& prayers = account.of<Prayers>();
    answer.uiQiFuDaiCount = int(countOf(account, pouch));
    answer.uiQiFuShiCount = int(countOf(account, stone));
    answer.uiTotalCount = prayers.all;
    answer.uiCountByMoney = prayers.paid;
    answer.uiMoney = player(account).m_uiMoney;
}

ANSWER(QiFuActivityOn) {
    constexpr int withPouches = 1;
    Prayers& prayers = account.of<Prayers>();
    for (int i = 0; i < request.uiCount; ++i) {
        if (request.uiType == withPouches) {
            takeItem(player(account), pouch, 1);
        } else {
            ++prayers.paid;
            spend(player(account).m_uiMoney, priceOfNext(EChangeToType::CHANGERTO_QIFU, prayers.all), noDiamonds);
        }
        // Raised after the price and before the draw: with 9 prayers behind, the price is asked
        // with 9 and the pool with 10, which gives R106.
        ++prayers.all;
        answer.kMeachineInfos.push_back(newSpirit(account, drawFrom(poolOf(prayers.all)).id));
    }
    pay(account, {{.kind = RewardKind::item, .id = stone, .num = request.uiCount}});
    answer.uiType = request.uiType;
    answer.uiItemCount = request.uiCount;
    answer.uiQiFuDaiCount = int(countOf(account, pouch));
    answer.uiTotalCount = prayers.all;
    answer.uiCountByMoney = prayers.paid;
    answer.uiMoney = player(account).m_uiMoney;
}

namespace {

std::vector<SpiritExchange> exchangesOf(Prayers& prayers) {
    std::vector<SpiritExchange> exchanges;
    for (const MallRow& goods : tb::Mall)
        if (goods.NeededItemID == stone) exchanges.push_back({goods.ID, prayers.exchanges[goods.ID]});
    return exchanges;
}

} // namespace

ANSWER(QiFuActivityChargeEnter) {
    answer.uiQiFuShiCount = int(countOf(account, stone));
    answer.kExchangeInfos = exchangesOf(account.of<Prayers>());
}

ANSWER(QiFuActivityCharge) {
    const MallRow& goods = tb::Mall[request.uiExchangeID];
    // The limit is the first column of PurchaseLimit, whatever the VIP rank.
    demand(account.of<Prayers>().exchanges[goods.ID] < goods.PurchaseLimit[0], noPurchases);
    takeItem(player(account), goods.NeededItemID, goods.NeededItemCounts);
    const NewSpirit spirit = newSpirit(account, goods.TargetID);
    answer.iSlotId = spirit.iSlotId;
    answer.uiMeachineId = spirit.uiMeachineId;
    answer.uiMeachineLv = spirit.uiMeachineLv;
    // Counted before exchangesOf builds the list below, so the page shows this exchange too.
    ++account.of<Prayers>().exchanges[goods.ID];
    answer.uiQiFuShiCount = int(countOf(account, stone));
    answer.kExchangeInfos = exchangesOf(account.of<Prayers>());
}
