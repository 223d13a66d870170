/*
 * Fills the panel of one camp: its fighter with name, grade and stats, its bonds, and the price of
 * its next level. show() stores the camp and then runs the three parts, which all read camp_ and
 * look the card up again. The leader's camp is an exception throughout: it bears the player's
 * name, has its own list of bonds, and shows the button for the battle order in place of the
 * level-up. A camp without a card is shown too, so each part has to cope with a null card.
 */
#include "screens/barracks/CampPanel.h"

#include "core/DF/colors.h"
#include "core/pages.h"
#include "model/art.h"
#include "model/bonds.h"
#include "model/formations.h"
#include "model/gates.h"
#include "model/grade.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/params/cards.h"
#include "model/params/formations.h"
#include "model/power.h"
#include "tables/LuckySkill.h"
#include "widgets/Screen.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"
#include "widgets/rarity.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace {

// The layout has this many labels; further bonds are not shown.
constexpr std::size_t bondLabels = 6;

struct Bond {
    std::string name;
    bool isComplete;
};

// Each princess has a bond with the leader.
std::vector<Bond> bondsOfLeader() {
    std::vector<Bond> bonds;
    const Bonds active = getLuckPro();
    // The list has the same six names each time. A bond is complete if one with exactly this name
    // in the table is among the active ones, so the names here must match the table.
    for (const char* name : {"黄巾公主", "野生公主", "董军公主", "魏国公主", "蜀国公主", "吴国公主"})
        bonds.push_back({name, std::ranges::any_of(active, [name](const auto& bond) {
                             return tb::LuckySkill[bond.first].Name == name;
                         })});
    return bonds;
}

std::vector<Bond> bondsOf(CharId card) {
    std::vector<Bond> bonds;
    for (const auto& [id, members] : getLuckPro()) {
        const LuckySkillRow& bond = tb::LuckySkill[id];
        // Inserts the bond as often as the card occurs among its members, which is not at all for
        // a bond of other cards. With a HeroCount of 3, two members leave it incomplete.
        bonds.insert(bonds.end(), std::size_t(std::ranges::count(members, card)),
                     {bond.Name, int(members.size()) >= bond.HeroCount});
    }
    return bonds;
}

// Null while the camp has no card, which callers must test.
const CardInfo* cardOf(int camp) { return getBagInfo(getCamp(camp).m_uiCardIndex); }

} // namespace

CampPanel::CampPanel(Widget& piece) : piece_(piece) {
    Screen::bind(piece.get<Widget>("pl_bonds"), [this] { showDetails(); });
    Screen::bind(piece.get<Widget>("btn_exp"), [] { popUp("diamondToCampExp"); });
    Screen::bind(piece.get<Widget>("btn_order"), [] {
        // Opens the order for arranging only; no battle follows from here.
        if (getModuleSwitch("CampFormate")) pages::push("embattleLayout", BattleOrder{.startsBattle = false});
    });
}

void CampPanel::show(int camp) {
    // Must come first, since the three calls below read it.
    camp_ = camp;
    showFighter();
    showBonds();
    showLevelUp();
}

void CampPanel::showFighter() {
    const auto stat = [this](Attribute attribute) {
        // Stats can have fractions and are cut, not rounded: 1234.9 shows as 1234.
        return std::int64_t(std::floor(getProWithIndex(camp_, attribute)));
    };
    const CardInfo* card = cardOf(camp_);
    const auto& powers = player().m_uiCampShenbing;
    const std::size_t index = std::size_t(camp_ - 1);
    piece_.says("lbl_level", "阵位等级 %d", getCampLv(camp_ - 1));
    // The list of powers may be shorter than the number of camps; then, or without a card, 0 is
    // shown.
    piece_.says("lbl_power", "战力 %d", card && index < powers.size() ? powers[index] : 0);
    const std::string nation = card ? getCardNationForCH(getCardForID(card->m_uiCardId).CardNation) : "";
    piece_.says("lbl_nation", "阵营 %s", nation.empty() ? "无" : nation); // the leader has none
    piece_.says("lbl_attack", "攻击 %d", stat(Attribute::Attack));
    piece_.says("lbl_hp", "血量 %d", stat(Attribute::HP));
    piece_.says("lbl_speed", "速度 %d", stat(Attribute::Speed));
    showName(card);
}

// With the grade behind it: a badge, or on red heroes a number.
void CampPanel::showName(const CardInfo* card) {
    // An empty camp gets grade 0, which hides number and badge below.
    const Grade grade = card ? gradeOf(*card, camp_ == leaderCamp) : Grade{0, EQuality::WhiteQuality};
    const std::string name = !card                 ? ""
                             : camp_ == leaderCamp ? player().m_acPlayerName
                                                   : getCardForID(card->m_uiCardId).Name;
    const bool isRed = grade.quality == EQuality::RedQuality;
    showRarity(piece_.says("lbl_name", name), grade.quality);
    // Number and badge exclude each other: red grade 3 shows "+3", grade 3 of another quality the
    // badge, and grade 0 neither.
    piece_.says("lbl_redGrade", "+%d", grade.lv).setVisible(isRed && grade.lv > 0);
    piece_.get<Widget>("img_grade").setVisible(!isRed && grade.lv > 0);
    // The picture is set only above 0, as there is no badge to look up for grade 0.
    if (grade.lv > 0) piece_.get<Image>("img_grade").setPicture(getCardLVRes(grade.lv));
    piece_.get<Widget>("img_star").setVisible(!isRed && hasStar(grade.lv));
    // Has to be last: the texts and the visible parts before it decide how much width each takes.
    piece_.get<Panel>("pl_name").lineUpAgain();
}

void CampPanel::showBonds() {
    const CardInfo* card = cardOf(camp_);
    const std::vector<Bond> bonds = camp_ == leaderCamp ? bondsOfLeader()
                                    : card              ? bondsOf(card->m_uiCardId)
                                                        : std::vector<Bond>{};
    // Runs over all labels, not just the bonds, so that those left from the camp shown before are
    // hidden.
    for (std::size_t i = 0; i < bondLabels; ++i) {
        Text& label = piece_.get<Text>("lbl_bond" + std::to_string(i + 1));
        label.setVisible(i < bonds.size());
        if (i >= bonds.size()) continue;
        label.setText(bonds[i].name);
        label.setTextColor(bonds[i].isComplete ? DF::FONT_COLOR_GOLDEN : DF::FONT_COLOR_WHITE);
    }
    piece_.get<Widget>("lbl_noBonds").setVisible(bonds.empty());
    // Touchable only where showDetails() has something to open.
    piece_.get<Widget>("pl_bonds").setTouchable(camp_ == leaderCamp || cardOf(camp_));
}

void CampPanel::showDetails() const {
    if (camp_ == leaderCamp) return popUp("leaderMsg");
    if (const CardInfo* card = cardOf(camp_))
        popUp("cardInfoLayout", CardDetails{card->m_uiCardId, card->m_uiCardLv, card->m_iSlotId});
}

// ---- the next level -----------------------------------------------------------------------------------------------

const BarrackRow& CampPanel::priceOf(int camp) {
    // Keeps the level within the rows of the table: level 0 pays the price of row 1, and a level
    // beyond the last row that of the last.
    return tb::Barrack[std::clamp(getCampLv(camp - 1), 1, int(tb::Barrack.count()))];
}

CampPanel::LevelUp CampPanel::levelUpOf(int camp) {
    // The first reason that applies is returned. A camp that has reached the leader's level but
    // also lacks experience reports lacksExp. Gold is not looked at here.
    if (camp == leaderCamp) return LevelUp::possible;
    if (camp > getUpCardNum()) return LevelUp::notOpen;
    if (player().m_uiCampExp < priceOf(camp).NeedExp) return LevelUp::lacksExp;
    return getCampLv(camp - 1) >= getCampLv(0) ? LevelUp::atLeaderLv : LevelUp::possible;
}

void CampPanel::showLevelUp() {
    const bool isLeader = camp_ == leaderCamp;
    piece_.get<Widget>("pl_levelUp").setVisible(!isLeader);
    piece_.get<Widget>("btn_order").setVisible(isLeader);
    // The leader has no price to show, so the rest is skipped.
    if (isLeader) return;
    const BarrackRow& price = priceOf(camp_);
    piece_.says("lbl_exp", "军营经验 %s/%s", shortNumber(double(player().m_uiCampExp)), shortNumber(price.NeedExp));
    piece_.says("lbl_gold", "需要金币 %s", shortNumber(price.NeedGold));
    const LevelUp state = levelUpOf(camp_);
    // The button stays bright for a camp that is not open yet, and goes dim only when experience
    // is lacking or the leader's level is reached.
    piece_.get<Widget>("btn_levelUp").setBright(state == LevelUp::possible || state == LevelUp::notOpen);
}
