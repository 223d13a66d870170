/*
 * Announces the result of a composition in a pop-up. The constructor looks at the artifact id: if
 * it is set, the artifact's content is shown, otherwise the hero's. Either way lineUp comes last,
 * once the content has been put in.
 */
#include "core/pages.h"
#include "model/inventory.h"
#include "model/params/workshop.h"
#include "screens/workshop/SuccessPopUp.h"
#include "widgets/icons.h"
#include "widgets/sharePanel.h"

// A hero has been made, or an artifact.
class composePoint : public SuccessPopUp {
public:
    using Param = Composed;

    explicit composePoint(const Param& made) : SuccessPopUp("res/gui/daochu/hechengchenggong.json") {
        if (made.artifact)
            showArtifact(made.artifact);
        else
            showHero(made);
        lineUp();
    }

private:
    void showHero(const Composed& made) {
        const CardRow& hero = getCardForID(made.card.m_uiCardId);
        showThing(getBigCardNode(hero, made.card.m_uiCardLv, BigCard::withLevel, true));
        if (!hero.Skills.empty()) showSkill(hero.Skills.front());
        showFragments(made.fragments);
        FenXiangUI(*this, shareText("小伙伴们，我在《Torvane》里合成了武将" + hero.Name + "，千军辟易，一将成名！"));
    }

    void showArtifact(CharId id) {
        const EquipRow* artifact = tb::Equip.find(id);
        // An id without a row leaves picture and words unset, and the constructor still goes on to
        // lineUp.
        if (!artifact) return;
        constexpr double large = 2;
        showThing(getEquipNode(*artifact, artifact->EquipLevel, {.showsName = true, .isTouchable = true}), large);
        showWords("装备效果", artifact->Discribe);
    }
};

PAGE(composePoint)
