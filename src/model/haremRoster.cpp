#include "model/haremRoster.h"

#include "core/hardCoded.h"
#include "core/util.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace gameUtil {
namespace {

struct Stat {
    const char* name;
    double HaremRow::*column;
    double factor = 1; // shares show in thousandths
};
const std::array<Stat, 8> stats{{{"Attack", &HaremRow::Attack},
                                 {"HP", &HaremRow::HP},
                                 {"Speed", &HaremRow::Speed},
                                 {"Crit", &HaremRow::Crit, 1000},
                                 {"DodgeRate", &HaremRow::Dodge, 1000},
                                 {"JiNengJiaCheng", &HaremRow::JiNengJiaCheng},
                                 {"WuFang", &HaremRow::WuFang},
                                 {"MoFang", &HaremRow::MoFang}}};

} // namespace

std::vector<Concubine> haremRoster() {
    std::vector<Concubine> all;
    for (const HaremRow& row : tb::Harem) {
        if (row.Level != 1 || row.ShangXian != 1) continue;
        const auto known = std::ranges::find(player().m_kConcubines, row.CardID, &Concubine::uiCardID);
        all.push_back(known != player().m_kConcubines.end()
                          ? *known
                          : Concubine{.uiBeautyId = row.ID, .uiCardID = row.CardID, .LvUpExp = 200});
    }
    util::powerSort(all, util::falling(&Concubine::bActive),
                    util::rising([](const Concubine& one) { return tb::Harem[one.uiBeautyId].ShowIndex; }));
    return all;
}

std::vector<BeautyBonus> bonusesOf(const HaremRow& beauty) {
    std::vector<BeautyBonus> bonuses;
    for (const Stat& stat : stats) {
        if (beauty.*stat.column == 0) continue;
        double sum = 0;
        for (const HaremRow* row : tb::HaremOfCard.all(beauty.CardID))
            if (row->Level <= beauty.Level) sum += row->*stat.column;
        bonuses.push_back({hardCoded(std::string("add") + stat.name), stat.name, std::floor(sum * stat.factor + 1e-6)});
    }
    return bonuses;
}

BeautyBonus bonusOf(const HaremRow& beauty) {
    const auto bonuses = bonusesOf(beauty);
    return bonuses.empty() ? BeautyBonus{} : bonuses.front();
}

std::string haremTitle(int beautyLv) {
    static constexpr std::array titles{"hougongmeiren", "hougongcairen",   "hougongguiren", "hougongjieyu",
                                       "hougongguifei", "hougonghuanghou", "hougongnvwang", "hougongnvshen"};
    return hardCoded(titles[std::size_t(std::clamp((beautyLv - 1) / 5, 0, int(titles.size()) - 1))]);
}

} // namespace gameUtil
