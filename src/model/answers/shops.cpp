/*
 * Books draws, purchases, prayers and recharges into the player's record and into the data kept
 * for the screens. Draw answers also renew the free-draw countdowns. Shop answers bring new
 * totals, so what was gained must be worked out before the old ones are overwritten. The draw made
 * and the shop entered are known from the sent request, and openShop remembers the shop for the
 * purchases that follow. A pushed payment order is reported to the channel's kit and then
 * confirmed to the server as soon as a request can go out.
 */
#include "model/messages/shops.h"

#include "core/lr.h"
#include "core/notices.h"
#include "core/perLogin.h"
#include "engine/native/bridge.h"
#include "engine/scene/Director.h"
#include "model/answers/totals.h"
#include "model/countdowns.h"
#include "model/draws.h"
#include "model/inventory.h"
#include "tables/Mall.h"

#include <algorithm>

using namespace answers;

namespace {

void takeFreeTimes(const std::vector<DrawEntry>& entries) {
    // Empty if no entry names the draw, so its countdown is cleared instead of keeping an old
    // time. Of several entries the last one counts.
    const auto timeOf = [&entries](CharId draw) {
        std::optional<int> left;
        for (const DrawEntry& entry : entries)
            if (entry.uiRukouId == draw) left = entry.iFreeDrawLeftSec;
        return left;
    };
    countdowns.putongDianjiangTime = timeOf(commonDraw);
    countdowns.shuguoDianjiangTime = timeOf("RK06"_id);
    countdowns.wuguoDianjiangTime = timeOf("RK12"_id);
    countdowns.weiguoDianjiangTime = timeOf("RK13"_id);
    countdowns.shenbingTime = timeOf(weaponDraw);
}

void addSpirit(const NewSpirit& spirit) {
    player().m_kMechines.push_back({.m_iSlotId = spirit.iSlotId,
                                    .m_uiMeachineId = spirit.uiMeachineId,
                                    .m_uiMeachineLv = spirit.uiMeachineLv,
                                    .m_uiMeachineExp = spirit.uiMeachineExp});
}

// The answer counts the cards received, but of an item all that are held now.
Rewards takeGoods(const MallBuy::Answer& answer) {
    const MallRow* goods = tb::Mall.find(answer.uiGoodsId);
    if (!goods) return {};
    Rewards received;
    if (goods->GoodsStyle == EGoodsStyle::GSY_CARD) {
        received = rewardsOf(RewardKind::card, answer.uiItemId, answer.uiItemNum);
        applyRewards(received);
    } else if (goods->GoodsStyle == EGoodsStyle::GSY_ITEM) {
        // With 3 held and 8 in the answer, 5 were received, so the old count has to be read before
        // addItem2 sets the new one. Goods of other styles give an empty list.
        const std::int64_t before = getItemNum(answer.uiItemId);
        received = rewardsOf(RewardKind::item, answer.uiItemId, answer.uiItemNum - before);
        addItem2(answer.uiItemId, answer.uiItemNum);
    }
    return received;
}

void countPurchase(const MallBuy& purchase) {
    if (!dianjiangEnterData) return;
    if (PurchasesLeft* left = rowWith(dianjiangEnterData->mallPayInfos, &PurchasesLeft::GoodsId, purchase.uiGoodsId))
        take(left->LeftPayDayNum, purchase.uiBuyNum);
}

// The mysterious shop that the player is in, of the three.
struct OpenShop {
    CharId id{};
};
// Set on entering a shop and read again at a purchase, to tell whether the first currency is gold.
PerLogin<OpenShop> openShop;

// What the channel's kit is told of a payment.
struct PayReport {
    // orderTui fills its first report by position, so these members must keep their order.
    std::string orderId{};
    std::optional<std::string> iapId{};
    std::optional<double> currencyAmount{};
    std::optional<std::string> currencyType{};
    std::optional<std::int64_t> virtualCurrencyAmount{};
    std::string submitType{};
    FIELDS(orderId, iapId, currencyAmount, currencyType, virtualCurrencyAmount, submitType)
};

} // namespace

// ---- draws --------------------------------------------------------------------------------------------------------

HANDLER(dianjiangEnter) { takeFreeTimes(answer.allRukou); }

HANDLER(CardLottery) {
    PlayerRecord& role = player();
    for (const CardLottery::Fragment& fragment : answer.SuiPians) addItem(fragment.uiItemID, fragment.uiItemCount);
    for (const CardInfo& card : answer.cards) addCard(card.m_uiCardId, card.m_uiCardLv, card.m_iSlotId);
    total(role.m_uiMoney, answer.uiMoney);
    total(role.uiRestTime, answer.uiRestTime);
    total(role.m_uiFriend, answer.uiFriendPoint);
    // Which draw was made is known from the request; the common draw and the friendship draw count
    // for vitality here.
    if (const auto request = lr.sent<CardLottery>()) {
        if (request->uiRukouID == commonDraw) addVitality("V009"_id);
        if (request->uiRukouID == friendshipDraw) addVitality("V010"_id);
    }
    if (!dianjiangEnterData) return;
    dianjiangEnterData->allRukou = answer.allRukou;
    takeFreeTimes(answer.allRukou);
}

HANDLER(EquipLottery) {
    countdowns.shenbingTime = answer.iRemainTime;
    total(player().m_uiMoney, answer.uiMoney);
    if (answer.RewardItemId) addItem(answer.RewardItemId, answer.RewardCount);
    applyRewards(rewardsOf(answer.kCheckInGetInfos, BoxLayout::loot));
}

// ---- shops --------------------------------------------------------------------------------------------------------

HANDLER(MallBuy) {
    if (const auto request = lr.sent<MallBuy>()) countPurchase(*request);
    PlayerRecord& role = player();
    Rewards won;
    // Reckoned before total overwrites the stamina: 40 held and 100 answered show 60. This entry
    // is for the screen alone and isn't applied again.
    if (answer.uiStamina && *answer.uiStamina != role.m_uiStamina)
        won.push_back({.kind = RewardKind::stamina, .num = *answer.uiStamina - role.m_uiStamina});
    total(role.m_uiStamina, answer.uiStamina);
    total(role.m_uiGold, answer.uiGold);
    total(role.m_uiMoney, answer.uiMoney);
    if (answer.uiGoodsId == "A003"_id) addVitality("V011"_id); // stamina
    const Rewards goods = takeGoods(answer);
    won.insert(won.end(), goods.begin(), goods.end());
    showRewards(won, "商品购买成功");
}

HANDLER(ShenMiShangDianEnter) { // a refresh costs diamonds
    if (const auto request = lr.sent<ShenMiShangDianEnter>()) openShop.id = request->uiShopId;
    // The first entry is the shop's own currency, which is gold in A001, and the second is
    // diamonds; a shorter list is ignored.
    if (answer.MoneyInfos.size() < 2) return;
    if (openShop.id == "A001"_id) player().m_uiGold = answer.MoneyInfos[0].MoneyValue;
    player().m_uiMoney = answer.MoneyInfos[1].MoneyValue;
}

HANDLER(ShenMiShangDianBuy) {
    if (openShop.id == "A001"_id) total(player().m_uiGold, answer.Money1Value); // the contests' have their own coins
    total(player().m_uiMoney, answer.Money2Value);
    notice("HARDMSG_0090");
    // The totals and the notice are done by now. What was bought can be told only from the goods
    // kept on entering, whose remaining count is then lowered.
    if (!ShenMiShangDianEnterData) return;
    ShopGoods* goods = rowWith(ShenMiShangDianEnterData->GoodsInfos, &ShopGoods::ID, answer.GoodsId);
    if (!goods) return;
    applyRewards(rewardsOf(kindOf(goods->GoodsStyle), goods->GoodsID, answer.GoodNum)); // stamina by the point
    take(goods->TotalCount, answer.GoodNum);
}

HANDLER(ShenMiShangDianBuySuo) {
    PlayerRecord& role = player();
    total(role.m_uiGold, answer.MoneyValue1);
    total(role.m_uiMoney, answer.MoneyValue2);
    total(role.m_uiArenaReputation, answer.MoneyValue3);
    total(role.m_uiFriend, answer.MoneyValue4);
}

// ---- prayers for spirits ------------------------------------------------------------------------------------------

HANDLER(QiFuActivityOn) {
    for (const NewSpirit& spirit : answer.kMeachineInfos) addSpirit(spirit);
    total(player().m_uiMoney, answer.uiMoney);
    constexpr int withPouches = 1;
    // uiQiFuDaiCount is optional, and an empty one compares as less than 0, so the check also
    // guards the dereference. The pouches come as a total, while the stones below are added.
    if (answer.uiType == withPouches && answer.uiQiFuDaiCount >= 0) addItem2("I214"_id, *answer.uiQiFuDaiCount);
    if (answer.uiItemCount > 0) addItem("I215"_id, answer.uiItemCount);
    if (!QiFuActivityEnterData) return;
    auto& state = *QiFuActivityEnterData;
    // Both counts are read back from the bag, so this comes after the changes above.
    state.uiQiFuDaiCount = int(getItemNum("I214"_id));
    state.uiQiFuShiCount = int(getItemNum("I215"_id));
    total(state.uiMoney, answer.uiMoney);
    state.uiTotalCount = answer.uiTotalCount;
    state.uiCountByMoney = answer.uiCountByMoney;
}

HANDLER(QiFuActivityCharge) {
    QiFuActivityChargeEnterData = {.uiQiFuShiCount = answer.uiQiFuShiCount, .kExchangeInfos = answer.kExchangeInfos};
    if (QiFuActivityEnterData) QiFuActivityEnterData->uiQiFuShiCount = answer.uiQiFuShiCount;
    // The stones are counted in the charge data, the entry data and the bag, and get the same
    // number in each. If the bag has no row for them, none is made.
    if (ItemInfo* stones = rowWith(player().m_kItems, &ItemInfo::m_uiItemID, "I215"_id))
        stones->m_uiNum = answer.uiQiFuShiCount;
    addSpirit({answer.iSlotId, answer.uiMeachineId, answer.uiMeachineLv, answer.uiMeachineExp});
}

// ---- recharge -----------------------------------------------------------------------------------------------------

HANDLER(GetVipGift) {
    applyRewards(rewardsOfVipPack(answer.uiVipLevel));
    // Levels start at 1 and places at 0. Level 0 wraps round to the largest size_t, so the one
    // comparison below turns it away as well.
    const std::size_t place = std::size_t(answer.uiVipLevel) - 1;
    if (GetVipGiftsInfoData && place < GetVipGiftsInfoData->VipInfos.size())
        GetVipGiftsInfoData->VipInfos[place].uiStatus = answer.uiStatus;
}

HANDLER(FirstCharge) {
    constexpr int giftTaken = 2;
    player().m_dwGetFR = giftTaken;
    applyRewards(rewardsOfGift(answer.uiGiftId));
}

HANDLER(Recharge) {
    PlayerRecord& role = player();
    // A recharge turns state 1 into 0. The state giftTaken, set by FirstCharge, is left alone, so
    // a later recharge doesn't undo it.
    if (role.m_dwGetFR == 1) role.m_dwGetFR = 0;
    gain(role.m_uiMoney, answer.uiAddMoney);
    addVipExp(answer.uiAddVipExp.value_or(0));
}

HANDLER_OF_ALL(orderTui) { // the order stands, whatever the push says of its result
    // The kit gets both reports at once. The word to the server is sent from within the condition
    // given to director.when, which is why the action after it is empty. The payer is copied now,
    // so the word isn't sent while another player is logged in.
    const auto tellKit = [](const PayReport& report) { bridge().sdk->submitExtendData(toJson(report)); };
    tellKit({answer.orderId, answer.productId, answer.rmb, "CNY", answer.money, "PayRequest"});
    tellKit({.orderId = answer.orderId, .submitType = "PayConfirm"});
    // The server counts on this word: a request under way only puts it off, and so does a new login.
    director.when([word = orderTui{answer.orderId}, payer = lr.uiCID] { return lr.uiCID == payer && lr.req(word); },
                  [] {});
}
