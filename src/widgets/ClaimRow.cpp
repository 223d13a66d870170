/*
 * Builds a reward row from one of two layouts and leaves the state of its button to setClaim(),
 * which can be called again on the same row.
 */
#include "widgets/ClaimRow.h"

#include "engine/ui/Layout.h"
#include "widgets/Screen.h"
#include "widgets/iconPlaces.h"
#include "widgets/icons.h"

#include <utility>

Ref<Widget> getClaimRow(const ClaimRow& look, std::function<void()> claim) {
    constexpr Color reached{47, 122, 58}, missing{192, 32, 21};
    constexpr double small = 0.8 * iconSide;
    // The picture decides the layout, and img_icon is looked up only in the one for rows with a
    // picture.
    Ref<Widget> row = buildLayout(look.picture.empty() ? "res/gui/daochu/xinbanhuodong_danwei02.json"
                                                       : "res/gui/daochu/xinbanhuodong_danwei01.json");
    if (!look.picture.empty()) row->get<Image>("img_icon").setPicture(look.picture);
    row->says("lbl_text", look.text);
    row->says("lbl_progress", look.progress).setTextColor(look.isReached ? reached : missing);
    ListView& icons = row->get<ListView>("lvw_rewards");
    for (const Reward& reward : look.rewards) icons.append(iconCell(getRewardNode(reward), small));
    row->get<Widget>("btn_claim").onTap(std::move(claim));
    setClaim(*row, look.claim);
    return row;
}

void setClaim(Widget& row, Claim claim) {
    // A locked row keeps its button in view but disabled, a ready one enables it, and a claimed
    // one shows img_claimed in its place.
    Widget& button = row.get<Widget>("btn_claim");
    button.setVisible(claim != Claim::claimed);
    button.setEnabled(claim == Claim::ready);
    row.get<Widget>("img_claimed").setVisible(claim == Claim::claimed);
}
