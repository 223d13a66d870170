/*
 * Invents a fixed population of players by arithmetic on their running number, and puts a real
 * player's record into the same form. The leading names come first and the others continue their
 * numbering, so that a number settles id, leader, heroes and level together. Both lists are built
 * on first use and then kept, and lookups by id or name search the full one.
 */
#include "server/people.h"

#include "tables/Account.h"

#include <algorithm>

namespace {

constexpr const char* leading[]{"铜雀听雨", "赤兔无主",   "青梅煮酒", "长坂单骑", "锦帆过江", "卧龙门生",
                                "子午奇兵", "虎牢守夜人", "白马银枪", "桃园酒客", "木牛流马", "荆州小吏"};
constexpr const char* others[]{"渭水垂钓", "汉中米贩", "许都更夫", "麦城旧人", "江东晚风", "建业书生", "西凉牧马",
                               "洛阳纸贵", "白帝听涛", "五丈秋风", "街亭老兵", "陇上种麦", "博望观火", "新野卖鞋",
                               "辕门看戟", "隆中种瓜", "剑阁行者", "巴山夜雨", "凉州大马", "襄阳才子", "汝南沽酒",
                               "琅琊算命", "徐州说客", "幽州突骑", "并州快刀", "南郡渔翁", "柴桑水兵", "夏口摆渡",
                               "阳平守将", "定军山樵", "街头说书", "蜀锦姑娘", "吴侬软语", "邺城歌者", "铜台舞袖",
                               "月下横笛", "风雪夜归", "竹林酒友", "草船借箭", "空城抚琴"};

// Whom they lead: brothers in arms, mostly.
constexpr CharId heroes[][3]{
    {"H002"_id, "H003"_id, "H004"_id}, {"H005"_id, "H012"_id, "H018"_id}, {"H007"_id, "H008"_id, "H013"_id},
    {"H001"_id, "H020"_id, "H021"_id}, {"H009"_id, "H023"_id, "H024"_id}, {"H014"_id, "H025"_id, "H035"_id},
    {"H006"_id, "H015"_id, "H027"_id}, {"H011"_id, "H022"_id, "H034"_id}, {"H016"_id, "H028"_id, "H029"_id},
    {"H019"_id, "H031"_id, "H037"_id}, {"H026"_id, "H030"_id, "H039"_id}};

// The number picks the leader by its remainder by 4 and the heroes by that by 11: number 13 gets
// leaders[1] and heroes[2]. A name put in before others shifts their numbers, and with them their
// ids and teams.
OtherPlayer made(int number, const char* name, int level, int floor) {
    constexpr CharId leaders[]{"R026"_id, "R005"_id, "R019"_id, "R012"_id}; // each as every new player may choose
    OtherPlayer one;
    one.m_uiCID = std::uint32_t(2000 + number);
    one.m_acPlayerName = name;
    one.m_uiLeaderID = leaders[number % 4];
    // Rows count from 0, so level 1 reads row 0; a level below 1 would fall outside the table.
    one.m_uiEXP = tb::Account[level - 1].TotleExp;
    one.m_uiShenbing = 30 * level * level;
    one.m_uiIsCanBeSend = 1;
    one.m_uiTowerPro = floor;
    const auto& [first, second, third] = heroes[std::size_t(number) % std::size(heroes)];
    one.m_kOnBattleCard = {{0, one.m_uiLeaderID}, {1, first, 3}, {2, second, 2}, {3, third, 1}};
    one.m_kOnBattleCard.push_back({.m_iSlotId = emptySlot});
    one.m_uiBattleForm = {4, 3, 5, 2, 1}; // the leader behind, as new players have it
    one.m_uiCampLv.assign(campCount, level);
    return one;
}

} // namespace

const std::vector<OtherPlayer>& people() {
    static const std::vector<OtherPlayer> all = [] {
        std::vector<OtherPlayer> list;
        for (const char* name : leading) {
            const int rank = int(list.size()) + 1;
            // Rank 1 has level 93 and floor 75, rank 12 level 16 and floor 20. A 15th name would
            // bring the level below 1.
            list.push_back(made(rank, name, 100 - 7 * rank, 80 - 5 * rank));
        }
        return list;
    }();
    return all;
}

const std::vector<OtherPlayer>& everybody() {
    static const std::vector<OtherPlayer> all = [] {
        std::vector<OtherPlayer> list = people();
        for (const char* name : others) {
            // The product is taken before the remainder, which scatters levels between 12 and 78:
            // number 13 gives 221 % 67 = 20, so level 32 and floor 16.
            const int number = int(list.size()) + 1, level = 12 + number * 17 % 67; // some have just begun
            list.push_back(made(number, name, level, level / 2));
        }
        return list;
    }();
    return all;
}

// The pointer leads into the static list, so it stays good as long as that does.
const OtherPlayer* person(std::uint32_t id) { return rowWith(everybody(), &OtherPlayer::m_uiCID, id); }
const OtherPlayer* person(std::string_view name) { return rowWith(everybody(), &OtherPlayer::m_acPlayerName, name); }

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
        const CardInfo* card = rowWith(role.m_kCards, &CardInfo::m_iSlotId, slot);
        // A slot without a card still takes its place, so that cards and camp levels keep the same
        // index.
        self.m_kOnBattleCard.push_back(card ? *card : CardInfo{.m_iSlotId = emptySlot});
    }
    for (const CampPro& camp : role.kCampPro) self.m_uiCampLv.push_back(camp.uiLv);
    return self;
}
