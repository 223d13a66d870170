/*
 * Writes the text of nextLeaderRise() and its level's star and badge, which hides at level 0;
 * lineUpAgain() comes last, after these changes.
 */
#include "widgets/leaderRise.h"

#include "model/art.h"
#include "model/grade.h"
#include "model/haremRoster.h"

void showNextLeaderRise(Panel& line) {
    const NextRise rise = nextLeaderRise();
    line.says("lbl_next", rise.text);
    line.get<Widget>("img_nextStar").setVisible(hasStar(rise.RoleLv));
    line.get<Image>("img_nextLevel").setPicture(getCardLVRes(rise.RoleLv));
    line.get<Widget>("img_nextLevel").setVisible(rise.RoleLv > 0);
    line.lineUpAgain();
}
