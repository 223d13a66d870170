/*
 * Puts the campaigns' maps, the events and the nations' realms into one area and leads from there
 * to the stages. The tabs work through two callbacks: mayOpen decides, and show hides what lies in
 * area_ and brings up the wanted part, which is built at its first visit. Taps on a chapter run
 * through openChapter to openStages, which checks the conditions and opens the list or the tower.
 * A tab's number ties tabs, tabTags and lands_ together, so their orders have to agree. The realms
 * are no tab: while nations_ is set, refresh changes nothing.
 */
#include "core/DF/levels.h"
#include "core/DF/limits.h"
#include "core/Layers.h"
#include "core/events/dialogs.h"
#include "core/events/guide.h"
#include "core/game.h"
#include "core/hardCoded.h"
#include "core/notices.h"
#include "core/pages.h"
#include "engine/base/format.h"
#include "engine/ui/Layout.h"
#include "model/gates.h"
#include "model/guideStep.h"
#include "model/hints.h"
#include "model/levels.h"
#include "model/messages/harem.h"
#include "model/params/stages.h"
#include "model/stages.h"
#include "model/userActions.h"
#include "screens/campaign/ChapterMap.h"
#include "widgets/ChoiceGroup.h"
#include "widgets/Countdown.h"
#include "widgets/Screen.h"
#include "widgets/effects.h"

#include <array>

namespace {

// What a tab shows: one campaign, or the events beside them.
struct Tab {
    std::string_view button;
    // The name mayOpen passes to getModuleSwitch; a feature that is off keeps its tab shut at
    // whatever level.
    const char* feature;
    int campLv;
    ChapterMap::Look land;
    // Key that showLand hands to hardCoded for the text in lbl_drops; the events tab doesn't go
    // through showLand.
    const char* drops;
};
// The position is the tab's number: commonTab, haremTab and eventsTab count into this table, and
// its first three entries share their index with lands_. A change of order has to be made in all
// of these.
const std::array<Tab, 4> tabs{{
    {"btn_common", "CommonBattle", 0, {EStageType::StageCommon}, "PUTONG_TISHI"},
    {"btn_elite",
     "EliteBattle",
     DF::LEVEL_LIMIT_ELITE,
     {EStageType::StageElite, Color{247, 204, 92}},
     "JINGYING_TISHI"},
    {"btn_harem",
     "GiftBattle",
     DF::LEVEL_LIMIT_HOUGONGGUANKA,
     {EStageType::StageGirl, Color{255, 160, 255}},
     "HOUGONG_TISHI"},
    {"btn_events", "ActiveBattle", 0, {}, ""},
}};
constexpr double aboveTabs = 116, aboveStars = 182; // where the map ends
constexpr int commonTab = 0, haremTab = 2, eventsTab = 3;
// The position gives the tab: 15004 stands third, so jump turns it into 2, the harem's tab.
constexpr std::int64_t tabTags[] = {15002, 15003, 15004, 15001}; // as jumps and the tutorial name them

constexpr int secondsToCharge = 3600;

} // namespace

// The stage map: the player picks what to fight. Three campaigns lie on lands of their own; the tower, bosses, the hero
// challenge, boars and dragons stand on the tab of events, the nations' realms behind their own button.
//
//   ChapterMap             the land of one campaign, with its chapters
//   pointsLayout           the stages of a chapter, each with its StageSummary, and the Blessing above them
//   stageStart             the road into a battle, over assistFriend
//   SaoDangLayout          the same stage again and again, without a fight
//   GuaJiaGuanQiaLayout    the nations' realms
//   AFamousLayout          the hero challenge
//   ridingAlone            the lone rider, whom the main scene sends out
//   levelNews              what a new level opens, told after a battle
class fightLayout : public Screen {
public:
    using Param = StageMapTarget;

    explicit fightLayout(const Param& target)
        : Screen("res/gui/daochu/guanqia.json"), target_(target), area_(get<Widget>("pl_map")),
          tabs_(
              *this, {tabs[0].button, tabs[1].button, tabs[2].button, tabs[3].button}, [this](int tab) { show(tab); },
              [this](int tab) { return mayOpen(tab); }) {
        tabs_.hush();
        button("btn_back", [this] {
            addUserAction(300200);
            leave();
        });
        button("btn_nations", [this] { openNations(); });
        button("pl_stars", [] { pages::show("popCollectStarReward", {}, Layers::page); });
        get<Widget>("img_nationsDot").setVisible(getGuoJiaRed());
        on<PointMsg>([this](const PointMsg& msg) {
            if (msg.code == starsListClosed) markStars();
        });
    }

    void onEnter() override {
        Screen::onEnter();
        if (!isVisible()) return; // another page lies above
        // The target is used once: exchange empties it before the jump, so a later entry just
        // refreshes the tab the player was on.
        if (target_) return jump(*std::exchange(target_, std::nullopt));
        refresh();
    }
    void uncovered() override { refresh(); }

private:
    static constexpr int starsListClosed = 2;

    void jump(const StageMapTarget& target) {
        const auto tab = std::ranges::find(tabTags, target.tab);
        // The search result is tested first, so mayOpen gets a valid index. An unknown tag and a
        // tab that is still closed both lead to the common campaign.
        if (tab == std::end(tabTags) || !mayOpen(int(tab - tabTags)))
            tabs_.choose(commonTab);
        else
            tabs_.choose(int(tab - tabTags));
        showStars();
        // The stage is copied into the handler, since the target passed by onEnter is a temporary
        // that is gone by the next frame.
        if (target.stage) nextFrame([this, stage = target.stage] { openStages(stage); });
    }

    void refresh() {
        if (nations_) return;
        // openNations marks -1, which means no tab; max turns that into the common tab once the
        // realms are gone.
        tabs_.choose(std::max(tabs_.chosen(), 0));
        showStars();
    }

    void showStars() {
        says("lbl_stars", "%d", getAllPassingUnityStar());
        markStars();
        // openTower and openBosses turn this hint on, so after a visit there a pointer leads
        // players up to level 30 back to the common stages. show takes it away when that tab
        // opens.
        if (getCampLv(0) <= 30 && hints::isOn(Hint::commonStages) && tabs_.chosen() != commonTab)
            pointAt(get<Widget>("btn_common"), "res/animation/ue044/ue044.ExportJson");
    }
    void markStars() {
        Widget& star = get<Widget>("img_star");
        if (getNewStarReward())
            pointAt(star, "res/animation/ue002/ue002.ExportJson", 0.8);
        else
            unpoint(star);
    }

    // ---- tabs -----------------------------------------------------------------------------------------------------

    static bool mayOpen(int tab) {
        const Tab& wanted = tabs.at(std::size_t(tab));
        // A feature that is off fails with no message from here, while a level too low is answered
        // with the level needed. Where campLv is 0, the switch alone decides.
        if (!getModuleSwitch(wanted.feature)) return false;
        if (getCampLv(0) >= wanted.campLv) return true;
        say(std::to_string(wanted.campLv) + "级开启");
        return false;
    }

    void show(int tab) {
        if (nations_) nations_->removeFromParent();
        get<Widget>("btn_nations").setBright(true);
        // Everything in the area is hidden first, then showEvents or showLand makes its own part
        // visible, so two maps can't lie on each other. The charges stay hidden until showCharges
        // has an answer for the harem's tab.
        for (const Ref<Node>& map : area_.children()) map->setVisible(false);
        get<Widget>("pl_stars").setVisible(tab != eventsTab);
        get<Widget>("pl_drops").setVisible(tab != eventsTab);
        get<Widget>("pl_charges").setVisible(false);
        endMap(tab == eventsTab ? aboveTabs : aboveStars);
        if (tab == commonTab) unpoint(get<Widget>("btn_common"));
        if (tab == eventsTab)
            showEvents();
        else
            showLand(tab);
        // A frame later the content of the tab is in place; its button is announced first, then a
        // lesson may be offered.
        nextFrame([this, tab] {
            game.dispatch(GuideBtnMsg{&get<Widget>(tabs[std::size_t(tab)].button), this});
            offerLessonNow(*this);
        });
    }

    void endMap(double bottom) {
        constexpr double rim = 2;
        // The rim lies 2 below the map's edge: 182 for a campaign puts it at 180, and 116 for the
        // events at 114.
        area_.place().bottom = bottom;
        get<Widget>("img_rim").place().bottom = bottom - rim;
    }

    void showLand(int tab) {
        says("lbl_drops", hardCoded(tabs[std::size_t(tab)].drops));
        Weak<ChapterMap>& land = lands_[std::size_t(tab)];
        // Built at the first visit and kept as a hidden child afterwards. fill and goToNewest
        // below run at each visit, so a kept land is brought up to date too.
        if (!land) {
            land = &area_.add(
                make<ChapterMap>(tabs[std::size_t(tab)].land, [this](Widget& pressed, const StageRow& chapter) {
                    game.dispatch(GuideBtnMsg{&pressed, this});
                    openChapter(chapter);
                }));
            land->place() = {.left = 0, .right = 0, .top = 0, .bottom = 0};
        }
        land->setVisible(true);
        land->fill();
        land->goToNewest();
        if (tab == commonTab) pointAtLesson(*land);
        if (tab == haremTab)
            insist(
                HaremStageExpend{}, [this](const HaremStageExpend::Answer& answer) { showCharges(answer); }, silently);
    }

    // From level 8 until its first fight, a stage of the second chapter waits for the player.
    static void pointAtLesson(const ChapterMap& land) {
        // There may be no button for the second chapter, and then nothing is pointed at.
        Widget* second = land.chapterButton(2);
        if (!second) return;
        if (hints::isOn(Hint::challengeChapter))
            pointAt(*second, "res/animation/ue032_1/ue032_1.ExportJson");
        else
            unpoint(*second);
    }

    // Fights in the harem's campaign cost a charge, and one comes back each hour.
    void showCharges(const HaremStageExpend::Answer& answer) {
        // The answer may come after the player has gone to another tab, where the charges must
        // stay hidden.
        if (tabs_.chosen() != haremTab) return;
        get<Widget>("pl_charges").setVisible(true);
        says("lbl_charges", "%d/%d", answer.uiLeftCounts, DF::MAX_LIMIT_HAREMSTAGENUM);
        // At the limit no charge is left to come back, so the countdown is stopped before its
        // label gets the fixed 00:00; otherwise it could write over that text.
        if (answer.uiLeftCounts >= DF::MAX_LIMIT_HAREMSTAGENUM) {
            Countdown::stop(get<Text>("lbl_nextCharge"));
            says("lbl_nextCharge", "00:00");
            return;
        }
        // Minutes don't roll over into hours: 125 seconds read 02:05, and a full hour reads 60:00.
        const auto minutes = [](std::int64_t left) { return format("%02d:%02d", {left / 60, left % 60}); };
        next_ = Countdown(get<Text>("lbl_nextCharge"), answer.uiNextRevertSeconds, {.format = minutes}, [this] {
            // The shared answer is changed in place before showCharges runs, so the count stays
            // right even if another tab is chosen and that call returns at once. With 4 charges
            // left, 2 returned and a limit of 5, min keeps 5. On the harem's tab the call then
            // starts the next countdown from untilNext.
            HaremStageExpend::Answer& known = *HaremStageExpendData;
            const auto [charges, untilNext] = next_.returned(secondsToCharge);
            known.uiLeftCounts = std::min(known.uiLeftCounts + charges, DF::MAX_LIMIT_HAREMSTAGENUM);
            known.uiNextRevertSeconds = untilNext;
            showCharges(known);
        });
    }

    // ---- events ---------------------------------------------------------------------------------------------------

    void showEvents() {
        struct Event {
            const char* button;
            int from; // the player's level
            void (fightLayout::*open)();
        };
        static constexpr Event all[]{{"btn_tower", DF::LEVEL_LIMIT_HUNDRED, &fightLayout::openTower},
                                     {"btn_boss", DF::LEVEL_LIMIT_BOSS, &fightLayout::openBosses},
                                     {"btn_famous", DF::LEVEL_LIMIT_AFAMOUS, &fightLayout::openHeroChallenge},
                                     {"btn_pigs", DF::LEVEL_LIMIT_PIG, &fightLayout::openPigs},
                                     {"btn_gold", DF::LEVEL_LIMIT_GOLD, &fightLayout::openGold}};
        // Handlers are bound once, together with the new layout, while the level labels are
        // written again at each visit, as the player may have risen in between.
        const bool isNew = !events_;
        if (isNew) events_ = &area_.add(buildLayout("res/gui/daochu/guanqia_huodongguanqia.json"));
        for (const Event& event : all) {
            Widget& button = events_->get<Widget>(event.button);
            button.says("lbl_opens", getPlayerLv() < event.from ? std::to_string(event.from) + "级开启" : "");
            if (isNew)
                bind(button, [this, &button, open = event.open] {
                    game.dispatch(GuideBtnMsg{&button, this});
                    (this->*open)();
                });
        }
        events_->setVisible(true);
        // Both bounds are exclusive: steps 90201 to 90205 scroll the entries to their end.
        if (const int step = GuideStep::stored(); step > 90200 && step < 90206) {
            ScrollView& entries = events_->get<ScrollView>("svw_events");
            entries.setOffset(entries.scrollRange());
        }
    }

    void openFirst(EStageType type) {
        // The first stage of chapter 1 stands for the whole kind; if there is none, the tap does
        // nothing.
        if (const StageRow* first = getStageID(1, 1, type)) openChapter(*first);
    }
    void openTower() {
        hints::set(Hint::commonStages, true);
        openFirst(EStageType::StageHundred);
    }
    void openBosses() {
        hints::set(Hint::commonStages, true);
        openFirst(EStageType::StageBoss);
    }
    void openPigs() {
        // The label written by showEvents doesn't block the tap, so the level is checked here
        // again.
        if (getPlayerLv() < DF::LEVEL_LIMIT_PIG) return say("主人，野猪关卡%d级开放~", DF::LEVEL_LIMIT_PIG);
        openFirst(EStageType::StagePigs);
    }
    void openGold() {
        if (getPlayerLv() < DF::LEVEL_LIMIT_GOLD) return say("主人，金龙关卡%d级开放~", DF::LEVEL_LIMIT_GOLD);
        openFirst(EStageType::StageGold);
    }
    void openHeroChallenge() {
        if (getPlayerLv() < DF::LEVEL_LIMIT_AFAMOUS) return say("主人，一将成名%d级开放~", DF::LEVEL_LIMIT_AFAMOUS);
        pages::push("AFamousLayout");
    }

    // ---- where it leads -------------------------------------------------------------------------------------------

    // At its newest stage, which the player most likely comes for, and which the tutorial points at.
    void openChapter(const StageRow& first) {
        // The last open stage in the chapter's order wins: with the first three of five open, it
        // is the third. If none is open, the first one stays.
        const StageRow* newest = &first;
        for (const StageRow* stage : getStageTab(first.StageType, first.Chapter))
            if (stageIsOpen(*stage)) newest = stage;
        openStages(newest->ID);
    }

    // The list of the chapter in which this stage lies, or the tower.
    void openStages(CharId id) {
        const StageRow* stage = tb::Stage.find(id);
        if (!stage) return;
        // The tower has a scene of its own and no list of points, so it is handled before the
        // checks that belong to the list.
        if (stage->StageType == EStageType::StageHundred) {
            if (getCampLv(0) < DF::LEVEL_LIMIT_HUNDRED)
                return say("一百层" + std::to_string(DF::LEVEL_LIMIT_HUNDRED) + "级开启");
            pages::pushScene("towerScene");
            return;
        }
        if (stage->StageType == EStageType::StageBoss && getCampLv(0) < DF::LEVEL_LIMIT_BOSS)
            return say("Boss" + std::to_string(DF::LEVEL_LIMIT_BOSS) + "级开启");
        if (!unityIsOpen(*stage)) return notice("HARDMSG_0130"); // a task may lead here early
        pages::push("pointsLayout", PointsTarget{.stage = id});
    }

    void openNations() {
        get<Widget>("img_nationsDot").setVisible(false);
        if (!getModuleSwitch("GuoJiaGuanQia")) return say("幻境关卡已关闭");
        if (nations_) return;
        if (getPlayerLv() < nationStagesFromLv) return say("幻境关卡50级开放");
        // Made before anything is hidden, so that a null result leaves the map as it was.
        const Ref<Node> realms = pages::make("GuaJiaGuanQiaLayout");
        if (!realms) return;
        for (const Ref<Node>& map : area_.children()) map->setVisible(false);
        for (const char* part : {"pl_stars", "pl_drops", "pl_charges"}) get<Widget>(part).setVisible(false);
        endMap(aboveTabs);
        nations_ = &area_.add(realms, 10);
        // The root of the realms has to be a Widget, as this cast to a reference throws otherwise.
        // It then fills the area like a land does.
        dynamic_cast<Widget&>(*realms).place() = {.left = 0, .right = 0, .top = 0, .bottom = 0};
        get<Widget>("btn_nations").setBright(false);
        tabs_.mark(-1);
    }

    std::optional<StageMapTarget> target_;
    Widget& area_;
    std::array<Weak<ChapterMap>, 3> lands_;
    Weak<Widget> events_;
    Weak<Node> nations_;
    Countdown next_; // charge
    // Declared last, so the members its callbacks use are constructed before it and destroyed
    // after it.
    ChoiceGroup tabs_;
};

PAGE(fightLayout)
