/*
 * Fills the page of the player's role from the player's record and the tables, and leads on to
 * other pages. skillAt() decides which skill stands in a slot, and both the row of icons and the
 * text below it rely on it. chosen_ ties them together: a tap sets it, changeSkill() passes it to
 * selectSkillLayout, and that page reports back the slot it has changed. The new skill appears
 * when the server's answer makes showSkills() run again.
 */
#include "core/DF/levels.h"
#include "core/Layers.h"
#include "core/events/guide.h"
#include "core/game.h"
#include "core/notices.h"
#include "core/pages.h"
#include "engine/ui/Layout.h"
#include "model/PlayerRecord.h"
#include "model/art.h"
#include "model/harem.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/cards.h"
#include "model/params/barracks.h"
#include "model/params/cards.h"
#include "model/params/stages.h"
#include "screens/cards/sections.h"
#include "screens/leader/SkillChoice.h"
#include "screens/main/mainScene.h"
#include "tables/Account.h"
#include "tables/LuckySkill.h"
#include "widgets/Screen.h"
#include "widgets/icons.h"

#include <algorithm>

// The player's own role: how far it has come, the four skills that it fights with, and its bonds.
//
//   selectSkillLayout   whose skill it fights with
class leaderMsg : public Screen {
public:
    using Param = LeaderPage;

    explicit leaderMsg(const Param& param = {})
        : Screen("res/gui/daochu/zhujuexinxi.json"), isFromHarem_(param.isFromHarem) {
        ListView& sections = get<ListView>("lvw_sections");
        sections.append(buildLayout("res/gui/daochu/zhujuexinxi_jineng.json"));
        // Whoever came from the harem gets no links to other pages from here.
        get<Widget>("pl_links").setVisible(!isFromHarem_);
        taught("btn_close", [this] { popOut(); });
        button("btn_change", [this] { changeSkill(); }).setVisible(getPlayerLv() >= DF::LEVEL_LIMIT_HAREMHAOGAN);
        button("btn_harem", [this] { visitHarem(); });
        button("btn_stages", [this] { leaveFor("fightLayout", StageMapTarget{}); });
        button("btn_barracks", [this] { leaveFor("updateLayout", CampPlace{1}); });
        button("btn_seal", [] { say("官印功能暂未开放~"); });
        // The icons are rebuilt on the answer and not when the request goes out, because skillAt()
        // reads the player's record.
        onAnswer<ChangeProSkill>([this](const ChangeProSkill::Answer&) {
            showSkills();
            offerLessonNow(*this);
        });
        showRole();
        showSkills();
        addHeading(sections, "缘分");
        // The table holds bonds of other heroes as well; just those in use whose second name is
        // the leader's are listed.
        for (const LuckySkillRow& bond : tb::LuckySkill)
            if (bond.Activated == 1 && bond.HeroName[1] == "主角") addBond(sections, bond, {});
        // A card without an introduction gets no heading either.
        if (const std::string& intro = getCardForID(player().m_uiLeaderCard).Intro; !intro.empty()) {
            addHeading(sections, "人物传记");
            addParagraph(sections, "      " + intro);
        }
    }

private:
    void showRole() {
        const PlayerRecord& role = player();
        const auto [gained, needed] = expInLevel(role.m_uiEXP);
        // An empty list counts as a power of 0.
        const std::int64_t power = role.m_uiCampShenbing.empty() ? 0 : role.m_uiCampShenbing[0];
        says("lbl_name", role.m_acPlayerName);
        says("lbl_id", "编号 %d", role.m_uiCID);
        says("lbl_level", "等级 %d  VIP%d", getPlayerLv(), getVipRank());
        says("lbl_power", "战力 %d", power);
        get<LoadingBar>("bar_exp").setPercent(100 * shareOfLevel(role.m_uiEXP));
        says("lbl_exp", "%d/%d", gained, needed);
        const CardRow& card = getCardForID(role.m_uiLeaderCard);
        Widget& portrait = get<Widget>("pl_card").add(getBigCardNode(card, 0, BigCard::bare));
        portrait.get<Image>("img_renwu").setPicture(getCardSrcWithLv(card.ID, 0, ShownAs::leader));
        const int grade = getLeaderLvWithHaremLv(role.m_uiHaremLv).RoleLv;
        portrait.get<Image>("img_zhiyehuizhang").setPicture(getOccupationRes(grade, EOccupation::Wang, card.Quality));
    }

    // ---- skills: each is the leader's own, or lent by a beauty of the harem ---------------------------------------
    const SkillRow* skillAt(std::size_t slot) const {
        const std::vector<CharId>& lent = player().m_uiSkillsCardIds;
        // A list that is too short and an empty entry mean the same: the slot has the leader's own
        // skill.
        const CharId from = slot < lent.size() && lent[slot] ? lent[slot] : player().m_uiLeaderCard;
        const std::vector<CharId>& skills = getCardForID(from).Skills;
        // A lender gives the skill that stands at the same index on her card: slot 1 takes her
        // Skills[1]. selectSkillLayout lists its rows by the same rule, so keep the two in step.
        // Null if the card has no such skill or the table doesn't know it.
        return slot < skills.size() ? tb::Skill.find(skills[slot]) : nullptr;
    }

    void showSkills() {
        constexpr std::size_t slots = 4;
        Panel& row = get<Panel>("pl_skills");
        // This runs again after each change of a skill, so the old icons have to go first.
        row.removeChildren();
        for (std::size_t slot = 0; slot < slots; ++slot) {
            const SkillRow* skill = skillAt(slot);
            if (!skill) continue;
            Ref<Widget> icon = getSkillNode(*skill);
            bind(*icon, [this, slot] { choose(slot); });
            row.add(icon);
        }
        // Keeps the slot that was chosen before and refreshes its name and text, which may have
        // changed with the skill.
        choose(chosen_);
    }

    void choose(std::size_t slot) {
        chosen_ = slot;
        markChosen(get<Panel>("pl_skills"), slot);
        const SkillRow* skill = skillAt(slot);
        // An empty slot clears the texts, so that those of the slot before don't remain.
        says("lbl_skill", skill ? skill->Name : "");
        says("lbl_desc", skill ? skill->Desc : "");
    }

    void changeSkill() {
        // The guide hears of the tap before the other page covers this one.
        game.dispatch(GuideBtnMsg{&get<Widget>("btn_change"), this});
        // Both callbacks use this page through its pointer, so it has to stay open beneath the
        // choice. To leave for the harem, a page that was opened from there just closes; otherwise
        // visitHarem() goes there.
        pages::show("selectSkillLayout",
                    SkillChoice{chosen_, [this](std::size_t slot) { chosen_ = slot; },
                                [this] { isFromHarem_ ? close() : visitHarem(); }},
                    Layers::page + 100);
    }

    // ---- where the leader goes from here --------------------------------------------------------------------------
    void visitHarem() {
        // Checked here and not by hiding the button, so the player learns from which level on the
        // harem is open. The way through selectSkillLayout passes this check as well, unless this
        // page came from the harem.
        if (getPlayerLv() < DF::LEVEL_LIMIT_HAREM) return say("8级开放");
        close();
        // Without a main scene the page closes and nothing follows.
        if (mainScene* scene = currentMainScene()) scene->jumpToNextView("btn_toHarem");
    }

    void leaveFor(std::string_view page, const std::any& param) {
        // This page goes first, so that the new one doesn't open on top of it. After that, the
        // method uses its arguments and no member.
        close();
        pages::push(page, param);
    }

    const bool isFromHarem_;
    // The slot from 0 to 3 whose text is shown and which the change of skill starts with.
    std::size_t chosen_ = 0;
};

PAGE(leaderMsg)
