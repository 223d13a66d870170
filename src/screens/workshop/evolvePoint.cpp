/*
 * Announces that a hero has grown, showing the level before and after. The constructor derives
 * both from the one card it is handed, adds skill, fragment and rank, and calls lineUp after
 * everything else.
 */
#include "core/pages.h"
#include "model/art.h"
#include "model/grade.h"
#include "model/inventory.h"
#include "model/params/workshop.h"
#include "screens/workshop/SuccessPopUp.h"
#include "widgets/icons.h"
#include "widgets/sharePanel.h"

// A hero has reached a new level.
class evolvePoint : public SuccessPopUp {
public:
    using Param = Evolved;

    explicit evolvePoint(const Param& grown) : SuccessPopUp("res/gui/daochu/meirenshengji_0.json") {
        const CardRow& hero = getCardForID(grown.card.m_uiCardId);
        const bool isRed = hero.Quality == EQuality::RedQuality;
        showThing(getBigCardNode(hero, grown.card.m_uiCardLv, BigCard::plain, true));
        // The card already carries its new level, so the old one is one less: a hero now at 7
        // shows 6 and 7, one now at 1 shows nothing for before.
        showLevel("lbl_before", "img_before", "img_starBefore", grown.card.m_uiCardLv - 1, isRed);
        showLevel("lbl_after", "img_after", "img_starAfter", grown.card.m_uiCardLv, isRed);
        if (!isRed) showSkill(grown.skill);
        showFragments({grown.fragment});
        says("lbl_rank", "麾下战力第%d位", grown.rank);
        FenXiangUI(*this, shareText("小伙伴们，我在《Torvane》里把" + hero.Name + "进化了，天下美人尽在掌中 !"));
        lineUp();
    }

private:
    // A badge with a star from +6 to +10, a number on red heroes, nothing at +0.
    void showLevel(const char* label, const char* badge, const char* star, int lv, bool isRed) {
        says(label, isRed && lv > 0 ? "+" + std::to_string(lv) : "");
        get<Widget>(badge).setVisible(!isRed && lv > 0);
        get<Widget>(star).setVisible(!isRed && hasStar(lv));
        // At 0 the badge is hidden, so no picture is looked up for it.
        if (lv > 0) get<Image>(badge).setPicture(getCardLVRes(lv));
    }
};

PAGE(evolvePoint)
