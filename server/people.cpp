#include "server/people.h"

#include "tables/Account.h"

#include <algorithm>

namespace {

constexpr const char* names[]{"铜雀听雨", "赤兔无主",   "青梅煮酒", "长坂单骑", "锦帆过江", "卧龙门生",
                              "子午奇兵", "虎牢守夜人", "白马银枪", "桃园酒客", "木牛流马", "荆州小吏"};

OtherPlayer made(int rank) {
    constexpr CharId leaders[]{"R026"_id, "R005"_id, "R019"_id, "R012"_id}; // each as every new player may choose
    const int level = 100 - 7 * rank;
    OtherPlayer one;
    one.m_uiCID = std::uint32_t(2000 + rank);
    one.m_acPlayerName = names[rank - 1];
    one.m_uiLeaderID = leaders[rank % 4];
    one.m_uiEXP = tb::Account[level - 1].TotleExp;
    one.m_uiShenbing = 30 * level * level;
    one.m_uiIsCanBeSend = 1;
    one.m_uiTowerPro = 80 - 5 * rank;
    one.m_kOnBattleCard = {{0, one.m_uiLeaderID}, {1, "H002"_id, 3}, {2, "H003"_id, 2}, {3, "H004"_id, 1}};
    one.m_kOnBattleCard.push_back({.m_iSlotId = emptySlot});
    one.m_uiBattleForm = {1, 2, 3, 4, 5};
    one.m_uiCampLv.assign(campCount, level);
    return one;
}

} // namespace

const std::vector<OtherPlayer>& people() {
    static const std::vector<OtherPlayer> all = [] {
        std::vector<OtherPlayer> list;
        for (int rank = 1; rank <= int(std::size(names)); ++rank) list.push_back(made(rank));
        return list;
    }();
    return all;
}

const OtherPlayer* person(std::uint32_t id) {
    const auto found = std::ranges::find(people(), id, &OtherPlayer::m_uiCID);
    return found == people().end() ? nullptr : &*found;
}

OtherPlayer seenByOthers(const PlayerRecord& role) {
    std::vector<int> camps;
    for (const CampInfo& camp : role.m_kCamp) camps.push_back(camp.m_uiCardIndex);
    return seenByOthers(role, camps);
}

OtherPlayer seenByOthers(const PlayerRecord& role, const std::vector<int>& team) {
    OtherPlayer self;
    self.m_uiCID = role.m_uiCID;
    self.m_acPlayerName = role.m_acPlayerName;
    self.m_uiLeaderID = role.m_uiLeaderCard;
    self.m_uiEXP = role.m_uiEXP;
    self.m_uiShenbing = role.m_uiShenbing;
    self.m_uiVipExp = role.m_uiVipEXP;
    self.m_uiBattleForm = role.m_uiBattleForm;
    for (const int slot : team) {
        const auto card = std::ranges::find(role.m_kCards, slot, &CardInfo::m_iSlotId);
        self.m_kOnBattleCard.push_back(card == role.m_kCards.end() ? CardInfo{.m_iSlotId = emptySlot} : *card);
    }
    for (const CampPro& camp : role.kCampPro) self.m_uiCampLv.push_back(camp.uiLv);
    return self;
}
