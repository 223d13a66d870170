#include "model/levels.h"

#include "core/DF.h"
#include "model/inventory.h"
#include "tables/Account.h"
#include "tables/VipExp.h"
#include "tables/sundry.h"

namespace gameUtil {
namespace {

// The first row whose total is still ahead; the last one for whoever has passed them all.
template <class Rows, class Total> const auto& rowAhead(const Rows& rows, Total total, std::int64_t exp) {
    const auto* last = &*rows.begin();
    for (const auto& row : rows) {
        last = &row;
        if (row.*total > exp) break;
    }
    return *last;
}

int limit(int AccountRow::*column, int otherwise) {
    const int playerLv = getPlayerLv();
    for (const AccountRow& row : tb::Account)
        if (row.Level == playerLv) return row.*column;
    return otherwise;
}

} // namespace

int getRoleLvByExp(std::int64_t exp) {
    int playerLv = 0;
    for (const AccountRow& row : tb::Account) {
        ++playerLv;
        if (row.TotleExp > exp) break;
    }
    return playerLv;
}

int getPlayerLv() { return getRoleLvByExp(player().m_uiEXP); }
int getVipRankByVipExp(std::int64_t vipExp) { return rowAhead(tb::VipExp, &VipExpRow::TotalExp, vipExp).Level; }
int getVipRank() { return getVipRankByVipExp(player().m_uiVipEXP); }

int getCampLv(int campIndex) {
    const std::vector<CampPro>& camps = player().kCampPro;
    return campIndex >= 0 && std::size_t(campIndex) < camps.size() ? camps[std::size_t(campIndex)].uiLv : 0;
}

int getUpCardNum() {
    const int playerLv = getPlayerLv();
    return playerLv >= 25 ? 5 : playerLv >= 8 ? 4 : playerLv >= 5 ? 3 : playerLv >= 3 ? 2 : 1;
}

int getCardBagLimit() {
    return limit(&AccountRow::CardBagLimit, DF::MAX_LIMIT_CARDNUM) +
           rowAhead(tb::VipExp, &VipExpRow::TotalExp, player().m_uiVipEXP).ExtraCardBagNum;
}
int getItemBagLimit() { return limit(&AccountRow::ItemCountLimit, DF::MAX_LIMIT_ITEMNUM); }
int getEquipBagLimit() { return limit(&AccountRow::ItemBagLimit, DF::MAX_LIMIT_EQUIPNUM); }
int getFriendCountLimit() { return limit(&AccountRow::FriendCountLimit, DF::MAX_LIMIT_FRIENDNUM); }

bool cardBagIsFull() { return int(player().m_kCards.size()) >= getCardBagLimit(); }

bool itemBagIsFull(CharId adding, int quantity) {
    std::int64_t stacks = 0;
    for (const ItemInfo& item : player().m_kItems) {
        const std::int64_t count = item.m_uiNum + (item.m_uiItemID == adding ? quantity : 0);
        const std::int64_t stackSize = std::max(getItem(item.m_uiItemID).AddCount, 1);
        stacks += (count + stackSize - 1) / stackSize;
    }
    return stacks >= getItemBagLimit();
}

int getSundryNum(CharId id) {
    const sundryRow* row = tb::sundry.find(id);
    return row ? int(row->Value) : 0;
}

} // namespace gameUtil
