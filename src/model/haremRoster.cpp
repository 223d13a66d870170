/*
 * Prepares the harem's data for display: the list of beauties, their bonuses, the titles and the
 * way to the leader's next grade. A single table of stats ties each text to a column of HaremRow,
 * and the bonus functions walk it, so its order is the order of the lines shown. The values come
 * from upToHerLevel, which sums the table rows up to a beauty's present level.
 */
#include "model/haremRoster.h"

#include "core/hardCoded.h"
#include "core/util.h"
#include "tables/Harem.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace {

// The pointer to a member lets the same loop read whichever column is meant. The word is the key
// for hardCoded, the name goes out unchanged as BeautyBonus::stat.
struct Stat {
    const char *name, *word;
    double HaremRow::*column;
    double factor = 1; // shares show in thousandths
};
const std::array<Stat, 8> stats{{{"Attack", "addAttack", &HaremRow::Attack},
                                 {"HP", "addHP", &HaremRow::HP},
                                 {"Speed", "addSpeed", &HaremRow::Speed},
                                 {"Crit", "addCrit", &HaremRow::Crit, 1000},
                                 {"Dodge", "addDodgeRate", &HaremRow::Dodge, 1000},
                                 {"JiNengJiaCheng", "addJiNengJiaCheng", &HaremRow::JiNengJiaCheng},
                                 {"WuFang", "addWuFang", &HaremRow::WuFang},
                                 {"MoFang", "addMoFang", &HaremRow::MoFang}}};

double upToHerLevel(const HaremRow& beauty, const Stat& stat) {
    double sum = 0;
    for (const HaremRow* row : tb::HaremOfCard.all(beauty.CardID))
        if (row->Level <= beauty.Level) sum += row->*stat.column;
    // The small addition makes up for binary fractions. Shares of 0.1 and 0.7 add up to slightly
    // less than 0.8, and times 1000 that would be cut to 799 instead of 800.
    return std::floor(sum * stat.factor + 1e-6);
}
BeautyBonus bonus(const Stat& stat, double value) { return {hardCoded(stat.word), stat.name, value}; }

} // namespace

std::vector<Concubine> haremRoster() {
    std::vector<Concubine> all;
    for (const HaremRow& row : tb::Harem) {
        // The level-1 row stands for the beauty, so each card enters once; rows whose ShangXian
        // isn't 1 stay out.
        if (row.Level != 1 || row.ShangXian != 1) continue;
        const auto known = std::ranges::find(player().m_kConcubines, row.CardID, &Concubine::uiCardID);
        all.push_back(known != player().m_kConcubines.end()
                          ? *known
                          : Concubine{.uiBeautyId = row.ID, .uiCardID = row.CardID, .LvUpExp = 200});
    }
    // The highest bActive comes first, and within the same state the table's ShowIndex decides.
    util::powerSort(all, util::falling(&Concubine::bActive),
                    util::rising([](const Concubine& one) { return tb::Harem[one.uiBeautyId].ShowIndex; }));
    return all;
}

std::vector<BeautyBonus> bonusesOf(const HaremRow& beauty) {
    std::vector<BeautyBonus> bonuses;
    for (const Stat& stat : stats)
        if (beauty.*stat.column != 0) bonuses.push_back(bonus(stat, upToHerLevel(beauty, stat)));
    return bonuses;
}

std::vector<BeautyBonus> sumsOf(const std::vector<Concubine>& beauties) {
    std::vector<BeautyBonus> sums;
    for (const Stat& stat : stats) {
        if (stat.column == &HaremRow::JiNengJiaCheng) continue; // told with the skills
        double sum = 0;
        // Each beauty's share is rounded down before it is added, so the total matches the single
        // values shown.
        for (const Concubine& beauty : beauties)
            if (const HaremRow* row = tb::Harem.find(beauty.uiBeautyId)) sum += upToHerLevel(*row, stat);
        sums.push_back(bonus(stat, sum));
    }
    return sums;
}

BeautyBonus bonusOf(const HaremRow& beauty) {
    const auto bonuses = bonusesOf(beauty);
    return bonuses.empty() ? BeautyBonus{} : bonuses.front();
}

std::string haremTitle(int beautyLv) {
    static constexpr std::array titles{"hougongmeiren", "hougongcairen",   "hougongguiren", "hougongjieyu",
                                       "hougongguifei", "hougonghuanghou", "hougongnvwang", "hougongnvshen"};
    // Five levels share a title: 1 to 5 take the first, 6 to 10 the second, and from 36 on the
    // last one stays. The clamp also covers level 0.
    return hardCoded(titles[std::size_t(std::clamp((beautyLv - 1) / 5, 0, int(titles.size()) - 1))]);
}

NextRise nextLeaderRise() {
    const int now = player().m_uiHaremLv;
    // The first row above the present level is the next rise only because the table rises by
    // HaremLv. At level 12 with the next row at 20, the text says that 8 are missing.
    const auto next =
        std::ranges::find_if(tb::HaremLevel, [now](const HaremLevelRow& row) { return row.HaremLv > now; });
    if (next == tb::HaremLevel.end()) return {"后宫等级已达到满级"};
    static constexpr std::array colors{"", "", "", "蓝色", "紫色", "橙色", "金色"};
    // With a RoleLv the colour is left to the badge. Qualities above 6 share the last name.
    const char* color = next->RoleLv > 0 ? "" : colors[std::min<std::size_t>(std::size_t(next->Quality), 6)];
    return {"后宫总等级还差" + std::to_string(next->HaremLv - now) + "级,主角品质达到" + color, next->RoleLv};
}
