/*
 * Fills a hero's row from the card table and the card's level. The tick, the button's title and
 * its brightness are set by a function of their own, so a screen can change them on a row that is
 * already in its list.
 */
#include "screens/formations/heroRow.h"

#include "engine/ui/Layout.h"
#include "model/art.h"
#include "model/inventory.h"
#include "model/power.h"
#include "widgets/icons.h"
#include "widgets/rarity.h"

Ref<Widget> heroRow(const CardInfo& card) {
    const CardRow& hero = getCardForID(card.m_uiCardId);
    Ref<Widget> row = buildLayout("res/gui/daochu/xuanzhezhujiang_danwei01.json");
    row->get<Widget>("pl_icon").add(getListedCardNode(hero, card.m_uiCardLv));
    showRarity(row->says("lbl_name", hero.Name), hero.Quality);
    row->says("lbl_power", "战力 %d", getShenBing({.cardId = hero.ID, .cardLv = card.m_uiCardLv}));
    row->says("lbl_leader", "统率 %d", hero.Leader);
    return row;
}

void markStanding(Widget& row, bool stands, bool mayStand) {
    row.get<Widget>("chk_gouxuan").setVisible(stands);
    Button& choosing = row.get<Button>("btn_choose");
    choosing.setTitle(stands ? "下阵" : "上阵");
    // Only the brightness changes, not whether the button is enabled, so a tap on a dim one can
    // still reach the screen's handler.
    choosing.setBright(stands || mayStand);
}
