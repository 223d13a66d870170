/*
 * Derives the harem's level from the beauties' rows, and from that level the leader's grade and
 * usable skills. A beauty's uiBeautyId names a Harem row, which stands for one card at one level,
 * so her level is read from the table and not from her record. The remaining functions answer what
 * a beauty unlocks, who has joined and which picture a card shows.
 */
#include "model/harem.h"

#include "core/DF/limits.h"
#include "core/DF/rewards.h"
#include "model/formations.h"
#include "model/inventory.h"
#include "model/rewards.h"
#include "tables/Harem.h"

#include <algorithm>

int haremLevelOf(const PlayerRecord& role) {
    int sum = 0;
    // An id without a row adds nothing to the sum.
    for (const Concubine& beauty : role.m_kConcubines)
        if (const HaremRow* row = tb::Harem.find(beauty.uiBeautyId)) sum += row->Level;
    return sum;
}
int getHaremBeautyLvs() { return haremLevelOf(player()); }

HaremLevelRow getLeaderLvWithHaremLv(int haremLv) {
    const HaremLevelRow lowest{.Quality = EQuality::GreenQuality};
    HaremLevelRow grade = lowest;
    // Relies on rows in rising order of HaremLv and keeps the last one that isn't above the asked
    // level. With rows at 10 and 20, level 15 gets the row of 10. Below the first row the green
    // grade applies.
    for (const HaremLevelRow& row : tb::HaremLevel) {
        if (row.HaremLv > haremLv) return grade;
        grade = row;
    }
    return grade.HaremLv == haremLv ? grade : lowest; // beyond the table there is no grade
}

std::vector<CharId> getLeaderSkills() {
    const PlayerRecord& of = player();
    std::vector<CharId> skills;
    for (std::size_t i = 0; i < of.m_uiSkillsCardIds.size(); ++i) {
        const CharId lender = of.m_uiSkillsCardIds[i];
        const std::vector<CharId>&own = getCardForID(of.m_uiLeaderCard).Skills,
              &lent = lender ? getCardForID(lender).Skills : own;
        // Place i takes skill i of the lending card, or the leader's own skill i when the lender
        // has too few. A place that neither can fill is left out, so the later skills move up.
        if (const std::vector<CharId>& from = i < lent.size() ? lent : own; i < from.size()) skills.push_back(from[i]);
    }
    const HaremLevelRow grade = getLeaderLvWithHaremLv(of.m_uiHaremLv);
    std::size_t usable = skills.size();
    // Below blue one skill is usable, at blue 1 and 2 two, at blue 3 and 4 three. Other grades
    // keep the whole list.
    if (grade.Quality < EQuality::BlueQuality)
        usable = 1;
    else if (grade.Quality == EQuality::BlueQuality && grade.RoleLv >= 1 && grade.RoleLv <= 4)
        usable = grade.RoleLv <= 2 ? 2 : 3;
    if (skills.size() > usable) skills.resize(usable);
    return skills;
}

int getBeautyMaxLv(CharId beauty) {
    const HaremRow* now = tb::Harem.find(beauty);
    // Takes the last row as the highest, so the card's rows must be in rising order of level. The
    // list can't be empty, as it holds the row just found.
    return now ? tb::HaremOfCard.all(now->CardID).back()->Level : 0;
}

std::vector<const HaremRow*> getHaremUnlockSkill(CharId beauty) {
    std::vector<const HaremRow*> rows;
    if (const HaremRow* now = tb::Harem.find(beauty))
        for (const HaremRow* row : tb::HaremOfCard.all(now->CardID))
            if (DF::UNLOCKTPYE(row->UnlockTpye) != DF::UNLOCKTPYE::U_NONE) rows.push_back(row);
    return rows;
}

void getHaremUnlockItem(CharId beauty) {
    const HaremRow* level = tb::Harem.find(beauty);
    if (const auto unlocked = level ? rewardOf(*level) : std::nullopt) applyRewards({*unlocked});
}

const HaremRow* getHaremObjForCardId(CharId card) { return tb::HaremOfCard.find(card); }

// Asks the tables alone: the player need not have met her.
bool cardIsInHarem(CharId card) { return std::ranges::any_of(getSimilarHero(card), getHaremObjForCardId); }

bool isGiveBeautyCard(CharId card) {
    const Concubine* beauty = rowWith(player().m_kConcubines, &Concubine::uiCardID, card);
    // State 2 is what meetBeauty in inventory.cpp enters for a beauty who has joined.
    return beauty && beauty->bActive == 2;
}

bool hasFirstBeauty() { return std::ranges::any_of(firstBeauties, isGiveBeautyCard); }

int getBeautyActivityNum() { return int(std::ranges::count(player().m_kConcubines, 2, &Concubine::bActive)); }
bool firstSendDaoJU() {
    return std::ranges::any_of(player().m_kConcubines, [](const Concubine& beauty) { return beauty.uiFavor > 0; });
}
bool isHavePaPaPaNum() { return player().m_uiRemainPapapaNums > 0; }

int getHaremFaceLv(CharId card, int cardLv) {
    // A beauty whose present row asks for a changed picture comes before the card's own level, so
    // 2 wins over 1.
    for (const Concubine& beauty : player().m_kConcubines)
        if (const HaremRow* row = tb::Harem.find(beauty.uiBeautyId);
            row && row->CardID == card && row->IsNeedChangeShow == 1)
            return 2;
    return cardLv > DF::LEVEL_LIMIT_MID_CARDLV ? 1 : 0;
}

// The two parts meet without a jump: 15000 purchases give 50000 + 150000 = 200000, which is then
// the limit.
std::int64_t getFavorTotal(int purchases) { return purchases <= 15000 ? 50000 + 10 * std::int64_t(purchases) : 200000; }
