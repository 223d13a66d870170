/*
 * The ring's current page decides which camp the whole page speaks of: turned() hands it to the
 * tabs, panel, equipment and spirits. Answers to the pickers turn the ring to the camp they name
 * and then let the news compare the strengths. A level-up takes its own path through levelUp() and
 * grown(), which tells the rise from the camp's values before and after. refresh() draws
 * everything anew without changing the camp.
 */
#include "core/DF/levels.h"
#include "core/events/guide.h"
#include "core/hardCoded.h"
#include "core/notices.h"
#include "core/pages.h"
#include "engine/store/Store.h"
#include "model/art.h"
#include "model/formations.h"
#include "model/grade.h"
#include "model/guideStep.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/battle.h"
#include "model/messages/cards.h"
#include "model/params/barracks.h"
#include "model/params/dialogs.h"
#include "screens/barracks/CampEquips.h"
#include "screens/barracks/CampPanel.h"
#include "screens/barracks/CampSpirits.h"
#include "screens/barracks/StrengthNews.h"
#include "widgets/CampTabs.h"
#include "widgets/ChoiceGroup.h"
#include "widgets/EndlessPager.h"
#include "widgets/FormationGrid.h"
#include "widgets/Screen.h"
#include "widgets/SubstitutePlaces.h"
#include "widgets/altar.h"
#include "widgets/bubble.h"
#include "widgets/canPay.h"
#include "widgets/effects.h"
#include "widgets/popIn.h"

#include <algorithm>

// The barracks: the five camps of the main team in a ring, each with its hero, equipment and spirits, and the ten
// substitutes. Camps rise here by experience that all of them share.
//
//   CampPanel     who stands in a camp, their strength and bonds, and the camp's next level
//   CampEquips    what the camp wears
//   CampSpirits   its spirits, on a tab of their own
//   StrengthNews  how a change has told on the camps
class updateLayout : public Screen {
public:
    using Param = CampPlace;

    explicit updateLayout(const Param& param) : Screen("res/gui/daochu/junyingxinban.json") {
        taught("btn_back", [this] { leave(); });
        runLRAction(button("btn_help", [] { popUp("popBangzhu", HelpTopic{"军营说明"}); }));
        taught("btn_levelUp", [this] { levelUp(); });
        hint_.setVisible(false);
        hint_.add(getQiPao("点击换将")).place() = {.centreX = 0, .centreY = 0};

        // Pickers above this page change the line-up: it follows them at once.
        onReply<CardBattle>([this](const CardBattle::Answer& answer) {
            if (answer.result != 0) return;
            // Only placements of camp type 0 turn the ring; with several of them the last one
            // decides where it stops.
            for (const CardBattle::Placement& placed : answer.akCardSetoutInfo)
                if (placed.uiCampType == 0) turnTo(placed.uiCampIndex);
            substitutes_.refresh();
            news_.tell();
        });
        onReply<changeEuqip>([this](const changeEuqip::Answer& answer) {
            if (answer.result != 0) return;
            turnTo(answer.uiCampIndex);
            news_.tell();
        });
        onReply<XianLingShangZheng>([this](const XianLingShangZheng::Answer& answer) {
            if (answer.result != 0) return;
            turnTo(answer.uiCampIndex);
            news_.tell();
        });
        // The panel weighs the next level again, as levelUp() sends the player to an exchange when
        // experience is short.
        onReply<DiamondExchange>([this](const DiamondExchange::Answer&) { panel_.show(camp()); });

        tabs_.choose(camps);
        // The parameter counts camps from 1, the ring from 0: index 3 opens page 2.
        ring_.open(campCount, param.index - 1);
    }

    void onEnter() override {
        Screen::onEnter();
        // The pointer comes back on each visit until open() has stored false under the same key.
        if (getPlayerLv() >= DF::LEVEL_LIMIT_TIBU && store.flag(playerKey(firstTime), true))
            pointAt(get<Widget>("btn_tibu"), "res/animation/ue044/ue044.ExportJson");
    }
    // The texts hang in the running scene and not in this page, so they would go on rising over
    // whatever covers it.
    void covered() override { news_.clear(); }
    void uncovered() override {
        refresh();
        nextFrame([this] { news_.remember(); }); // the answer that has led back here is still to be told
    }

private:
    enum Tab { camps, substitutes, spirits };
    static constexpr const char* firstTime = "firstTibu";

    // The ring counts from 0, while the parts of the page and the game's camps count from 1. Calls
    // that want an index take one off again.
    int camp() const { return ring_.current() + 1; }

    // ---- tabs -----------------------------------------------------------------------------------------------------

    bool mayOpen(int tab) const {
        // Only the substitutes have a level to reach; the other two tabs open for everyone.
        if (tab != substitutes || getPlayerLv() >= DF::LEVEL_LIMIT_TIBU) return true;
        say("主人，替补%d级开放~", DF::LEVEL_LIMIT_TIBU);
        return false;
    }

    void open(int tab) {
        // The ring stays in view for both camps and spirits; these two tabs only swap what goes
        // with it.
        get<Widget>("pl_camps").setVisible(tab != substitutes);
        get<Widget>("pl_tibu").setVisible(tab == substitutes);
        get<Widget>("pl_zhenwei").setVisible(tab == camps);
        get<Widget>("pl_xianling").setVisible(tab == spirits);
        get<Widget>("btn_help").setVisible(tab == camps);
        // What follows is for the substitutes alone: seeing them once ends the pointer for good.
        if (tab != substitutes) return;
        store.set(playerKey(firstTime), false);
        unpoint(get<Widget>("btn_tibu"));
    }

    // ---- the ring of camps ----------------------------------------------------------------------------------------

    void fill(Widget& page, int index) {
        const int camp = index + 1;
        Widget &holder = page.get<Widget>("pl_card"), &empty = page.get<Widget>("pl_empty");
        // refill() brings the same pages here again, so the former hero has to go before the new
        // one is added.
        holder.removeChildren();
        const CardInfo* card = getBagInfo(getCamp(camp).m_uiCardIndex);
        holder.setVisible(card != nullptr);
        empty.setVisible(!card);
        // 360 is the height at which a card has its full size: 270 gives 0.75, while 720 would
        // give 2 and is held at 1.5.
        const double roomForCard = get<Widget>("pvw_camps").size().height / 360;
        for (Widget* place : {&holder, &empty}) {
            place->setScale(std::clamp(roomForCard, 0.5, 1.5));
            // The tap goes by the camp the ring rests at, not by the index of the page it was
            // bound for.
            bind(*place, [this] { changeHero(); });
        }
        if (!card) return showEmpty(empty, camp);
        Widget& hero = holder.add(getCampCard(*card, camp, true));
        hero.place() = {.centreX = 0, .centreY = 0};
        if (gradeOf(*card, camp == leaderCamp).quality == EQuality::GoldQuality)
            addBigCardTexiao(hero.get<Widget>("img_biankuang"));
    }

    static void showEmpty(Widget& place, int camp) {
        constexpr const char* opens[] = {"kaiFang3", "kaiFang9", "kaiFang30"}; // from camp 3 on
        const bool isOpen = camp <= getUpCardNum();
        // The table starts at camp 3, so camp 5 reads entry 2. Camps 1 and 2 would fall before its
        // start; while closed they keep the text they have.
        if (isOpen || camp > 2) place.says("lbl_empty", hardCoded(isOpen ? "dianjiShangzhen" : opens[camp - 3]));
        place.get<Widget>("img_add").setVisible(isOpen);
        place.get<Widget>("img_lock").setVisible(!isOpen);
    }

    // Each part remembers its own camp, so one left out here would go on showing and changing the
    // former one.
    void turned() {
        campTabs_.mark(camp());
        panel_.show(camp());
        equips_.show(camp());
        spirits_.show(camp());
        hintLater();
    }

    // Needed when the camp stays the same but its contents may have changed; turned() then brings
    // the parts around the ring up to date.
    void refresh() {
        ring_.refill();
        campTabs_.refresh();
        substitutes_.refresh();
        turned();
    }

    void turnTo(int campIndex) {
        // A camp index from an answer that isn't in the ring is ignored, and the ring stays where
        // it is.
        if (campIndex >= 0 && campIndex < campCount) ring_.open(campCount, campIndex);
    }

    // Who rests at a camp learns what a tap on its hero does.
    void hintLater() {
        constexpr double patience = 3.4;
        // The earlier wait must be stopped first. After turns at 0 and 2 seconds the hint comes at
        // 5.4, not at 3.4 over a camp just reached.
        hint_.stopActions();
        hint_.setVisible(false);
        if (camp() != leaderCamp && camp() <= getUpCardNum()) hint_.run(sequence({delay(patience), show()}));
    }

    void changeHero() {
        // The order matters: a closed camp only gives a notice, the leader has a dialog instead of
        // a picker, and only then does the lesson's step count.
        if (camp() > getUpCardNum()) return notice("CampUpgradeError2");
        if (camp() == leaderCamp) return popUp("leaderMsg");
        const int step = GuideStep::stored();
        if (step >= 10201 && step <= 10203) return; // the lesson is about the camp's level
        game.dispatch(GuideBtnMsg{&get<Widget>("pvw_camps"), this});
        pages::push("upgradeItem", HeroPicker{.index = camp()});
    }

    // ---- levels ---------------------------------------------------------------------------------------------------

    void levelUp() {
        offerLesson(*this); // the lesson goes on
        switch (CampPanel::levelUpOf(camp())) {
        case CampPanel::LevelUp::notOpen: return notice("CampUpgradeError2");
        case CampPanel::LevelUp::lacksExp: return popUp("diamondToCampExp");
        case CampPanel::LevelUp::atLeaderLv: return notice("CampUpgradeError3");
        case CampPanel::LevelUp::possible: break;
        }
        // Gold is looked at last, once experience and levels allow the rise, so the player is
        // first told of what else stands in the way.
        if (!canPay(Coin::gold, CampPanel::priceOf(camp()).NeedGold)) return;
        send(
            CampUp{camp() - 1},
            [this, risen = camp(), before = player().kCampPro.at(std::size_t(camp() - 1))](const CampUp::Answer&) {
                grown(risen, before);
            },
            offerGoldAfter);
    }

    // Tells the rise as new minus old: attack from 500 to 540 is told as 40. An empty camp has no
    // name to put before the numbers and gets a plain notice.
    void grown(int camp, const CampPro& before) {
        const std::string who = nameInCamp(camp);
        const CampPro& now = player().kCampPro.at(std::size_t(camp - 1));
        if (who.empty())
            notice("CampUpgradeSucc");
        else
            news_.tell(who, StatWords::equipment, [&](Attribute stat) {
                if (stat == Attribute::Attack) return double(now.uiAttack - before.uiAttack);
                if (stat == Attribute::HP) return double(now.uiHP - before.uiHP);
                return stat == Attribute::Speed ? double(now.uiSpeed - before.uiSpeed) : 0;
            });
        // The rise has just been told, so the snapshot must take it in, or the next change would
        // tell it a second time.
        news_.remember();
        refresh();
        flashGrowth(get<Widget>("pvw_camps"), {}, 1);
    }

    StrengthNews news_;
    Widget& hint_ = get<Widget>("pl_hint");
    CampPanel panel_{get<Widget>("pl_zhenwei")};
    CampEquips equips_{*this, get<Widget>("pl_equips")};
    CampSpirits spirits_{get<Widget>("pl_xianling")};
    SubstitutePlaces substitutes_{
        *this,
        get<Panel>("pl_substitutes"),
        {.slotOf =
             [](int place) {
                 // Substitutes are stored by an index from 0, so place 1 looks for index 0. A
                 // place without a row counts as an empty slot.
                 const BackupCamp* substitute = rowWith(player().m_kBackupCamp, &BackupCamp::index, place - 1);
                 return substitute ? substitute->cardSlot : emptySlot;
             },
         .pick = [](int place) { pages::push("upgradeItem", HeroPicker{.index = place, .isSubstitute = true}); },
         .whose = SubstitutesOf::mainTeam}};
    CampTabs campTabs_{get<Widget>("pl_campTabs"), [this](int camp) { turnTo(camp - 1); }, CampTabs::Locked::shown};
    // Members are built in the order they are declared. The callbacks here reach the hint, the
    // panel, the equipment, the spirits and the camp tabs, so all of these must stand above the
    // ring.
    EndlessPager ring_{get<PageView>("pvw_camps"), [this](Widget& page, int index) { fill(page, index); },
                       [this](int) { turned(); }};
    ChoiceGroup tabs_{*this,
                      {"btn_camps", "btn_tibu", "btn_xianling"},
                      [this](int tab) { open(tab); },
                      [this](int tab) { return mayOpen(tab); }};
};

PAGE(updateLayout)
