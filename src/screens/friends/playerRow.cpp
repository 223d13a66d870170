/*
 * Builds the row shared by the lists of friends, of recommended players and of invited ones, and
 * holds the helpers for a leader's portrait and for the result of adding by name. A row opens no
 * page: its button for details and its portrait both send OtherPlayerInfo, and the screen that
 * handles the answer decides what to show.
 */
#include "screens/friends/playerRow.h"

#include "core/DF/results.h"
#include "core/notices.h"
#include "engine/ui/Layout.h"
#include "model/art.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "widgets/Screen.h"
#include "widgets/popIn.h"

Ref<Widget> playerRow(const FriendInfo& other, const std::string& says, std::function<void()> act, RowOn place) {
    constexpr double inDialog = 576;
    Ref<Widget> row = buildLayout("res/gui/daochu/haoyou_danwei01.json");
    if (place == RowOn::dialog) row->setSize({inDialog, row->size().height});
    row->says("lbl_name", other.m_acPlayerName);
    row->says("lbl_level", "%d级", getRoleLvByExp(other.m_uiEXP));
    row->says("lbl_power", "战力 %d", other.m_uiShenbing);
    showLeader(*row, other.m_uiLeaderID);
    row->get<Button>("btn_act").setTitle(says);
    // act may be empty, as in the list of invited players, which hides this button.
    Screen::bind(row->get<Widget>("btn_act"), std::move(act));
    const auto details = [id = other.m_uiCID] { lr.req(OtherPlayerInfo{id}); };
    Screen::bind(row->get<Widget>("btn_info"), details);
    onRowPress(row->get<Widget>("pl_head"), details);
    return row;
}

void showLeader(Widget& row, CharId leader) {
    row.get<Widget>("img_class").setVisible(bool(leader));
    // Without a leader only the class mark is hidden; head and frame keep the pictures they have.
    if (!leader) return;
    row.get<Image>("img_head").setPicture(getMinCard(leader));
    row.get<Image>("img_frame").setPicture(getMinPropFrame(getCardForID(leader).Quality));
    row.get<Image>("img_class").setPicture(getMiniOccupationRes(EOccupation::Wang));
}

void tellOfAddedName(int result) {
    // Each result without a text of its own falls through to the last one.
    notice(result == 0                    ? "HARDMSG_0018"
           : result == DF::nobody         ? "HARDMSG_0017"
           : result == DF::alreadyFriends ? "HARDMSG_0010"
                                          : "HARDMSG_0032");
}
