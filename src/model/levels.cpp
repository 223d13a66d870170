/*
 * Reads levels, ranks and limits out of tables of total experience. rowAhead does the search for
 * player levels, VIP ranks and level-bound limits alike, and each caller has its own answer for an
 * empty table. Nothing is cached, so a change to the player's record shows at the next call.
 */
#include "model/levels.h"

#include "core/DF/limits.h"
#include "model/inventory.h"
#include "tables/Account.h"
#include "tables/VipExp.h"
#include "tables/sundry.h"

#include <algorithm>

namespace {

// The first row whose total is still ahead; the last one for whoever has passed them all.
template <class Row> const Row* rowAhead(const ListTable<Row>& rows, int Row::*total, std::int64_t exp) {
    const Row* last = nullptr;
    for (const Row& row : rows) {
        last = &row;
        // The rows must ascend by total. A total that is just reached counts as passed: with
        // totals 10 and 30, experience 10 gives the second row.
        if (row.*total > exp) break;
    }
    return last;
}

int limit(int AccountRow::*column, int otherwise) {
    const AccountRow* level = rowAhead(tb::Account, &AccountRow::TotleExp, player().m_uiEXP);
    // The fallback counts only for an empty table; experience beyond the last row still gets that
    // row's limit.
    return level ? level->*column : otherwise;
}

} // namespace

int getRoleLvByExp(std::int64_t exp) {
    const AccountRow* level = rowAhead(tb::Account, &AccountRow::TotleExp, exp);
    return level ? level->Level : 0;
}
int getPlayerLv() { return getRoleLvByExp(player().m_uiEXP); }
ExpInLevel expInLevel(std::int64_t exp) {
    const AccountRow* level = rowAhead(tb::Account, &AccountRow::TotleExp, exp);
    if (!level) return {};
    // NeedExp is the level's own share: total 30 and need 20 put its start at 10, so experience 15
    // has gained 5 of 20. Beyond the last row the clamp keeps the level full.
    const std::int64_t before = level->TotleExp - level->NeedExp;
    return {std::clamp<std::int64_t>(exp - before, 0, level->NeedExp), level->NeedExp};
}
double shareOfLevel(std::int64_t exp) {
    const auto [gained, needed] = expInLevel(exp);
    return needed > 0 ? double(gained) / double(needed) : 0;
}

int getVipRankByVipExp(std::int64_t vipExp) {
    const VipExpRow* rank = rowAhead(tb::VipExp, &VipExpRow::TotalExp, vipExp);
    return rank ? rank->Level : 0;
}
int getVipRank() { return getVipRankByVipExp(player().m_uiVipEXP); }
const VipExpRow& getVipPrivileges() { return tb::VipExp[getVipRank() + 1]; } // the first row is of rank 0

int getCampLv(int campIndex) {
    const std::vector<CampPro>& camps = player().kCampPro;
    return campIndex >= 0 && std::size_t(campIndex) < camps.size() ? camps[std::size_t(campIndex)].uiLv : 0;
}

int getUpCardNum() {
    const int playerLv = getPlayerLv();
    return playerLv >= 25 ? 5 : playerLv >= 8 ? 4 : playerLv >= 5 ? 3 : playerLv >= 3 ? 2 : 1;
}

int getCardBagLimit() {
    const VipExpRow* rank = rowAhead(tb::VipExp, &VipExpRow::TotalExp, player().m_uiVipEXP);
    return limit(&AccountRow::CardBagLimit, DF::MAX_LIMIT_CARDNUM) + (rank ? rank->ExtraCardBagNum : 0);
}
int getItemBagLimit() { return limit(&AccountRow::ItemCountLimit, DF::MAX_LIMIT_ITEMNUM); }
int getEquipBagLimit() { return limit(&AccountRow::ItemBagLimit, DF::MAX_LIMIT_EQUIPNUM); }
int getFriendCountLimit() { return limit(&AccountRow::FriendCountLimit, DF::MAX_LIMIT_FRIENDNUM); }

bool cardBagIsFull() { return int(player().m_kCards.size()) >= getCardBagLimit(); }

bool itemBagIsFull(CharId adding, int quantity) {
    std::int64_t stacks = 0;
    for (const ItemInfo& item : player().m_kItems) {
        const std::int64_t count = item.m_uiNum + (item.m_uiItemID == adding ? quantity : 0);
        // At least 1, since the next line divides by it.
        const std::int64_t stackSize = std::max(getItem(item.m_uiItemID).AddCount, 1);
        // Rounds up, as a stack that is begun takes a whole place: 25 pieces in stacks of 10 fill
        // (25 + 9) / 10 = 3.
        stacks += (count + stackSize - 1) / stackSize;
    }
    return stacks >= getItemBagLimit();
}

int getSundryNum(CharId id) {
    const sundryRow* row = tb::sundry.find(id);
    return row ? int(row->Value) : 0;
}
