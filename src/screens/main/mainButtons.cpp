/*
 * Turns touches on the main scene's buttons, and jumps asked for by name, into pages. bindButtons
 * sends touches to press, which on release tells the tutorial, calls openView and records the
 * action. openView looks first in ownWays, whose methods decide for themselves what to check, and
 * then in the views table, where it applies the switch and the level before calling open.
 * jumpToNextView joins the same path, except for a known campaign stage, which gets a target of
 * its own. The rest folds and unfolds the top row, sharing the positions in topRow.
 */
#include "core/DF/activities.h"
#include "core/DF/levels.h"
#include "core/Layers.h"
#include "core/events/guide.h"
#include "core/gameAudio.h"
#include "core/notices.h"
#include "core/pages.h"
#include "engine/scene/Action.h"
#include "engine/store/Store.h"
#include "model/equipment.h"
#include "model/gates.h"
#include "model/guideStep.h"
#include "model/harem.h"
#include "model/hints.h"
#include "model/levels.h"
#include "model/messages/harem.h"
#include "model/messages/shops.h"
#include "model/params/activities.h"
#include "model/params/barracks.h"
#include "model/params/dialogs.h"
#include "model/params/entrance.h"
#include "model/params/stages.h"
#include "model/stages.h"
#include "model/userActions.h"
#include "screens/main/mainScene.h"
#include "screens/main/uiNavi.h"
#include "widgets/popIn.h"

#include <array>

namespace {

// The row at the top, and where each button stands while it is unfolded.
struct TopButton {
    std::string_view name;
    // Only x differs from button to button; folded, the buttons gather hidden at x 0.
    double x;
};
constexpr std::array<TopButton, 6> topRow{{{"btn_mail", 133},
                                           {"btn_ranking", 220},
                                           {"btn_tasks", 310},
                                           {"btn_signIn", 404},
                                           {"btn_vitality", 499},
                                           {"btn_activities", 593}}};
constexpr double topRowY = 36;

void push(std::string_view page, const std::any& param = {}) { pages::push(page, param); }

void showOnce(std::string_view page) {
    // A page already in the running scene isn't shown a second time.
    if (!director.running()->findNode(page)) pages::show(page);
}

// What a button opens. A feature that the server has switched off keeps silent; one that the player's level doesn't
// reach says from which level on it opens.
struct View {
    // Must match the widget's name in the layout, since bindButtons finds the widget by it and
    // press looks up the entry by it.
    std::string_view button;
    const char* feature; // its switch; none: always on
    int level;
    const char* tooLow;
    std::function<void()> open;
};

// Built on the first call and kept, so the reference and the iterators openView takes into it stay
// valid.
const std::vector<View>& views() {
    static const std::vector<View> all{
        {"camps", "CampEnter", 0, "", [] { push("updateLayout", CampPlace{2}); }}, // reached by jumps alone
        {"btn_workshop", "CardComposeEnter", 0, "", [] { push("evolveLayout"); }},
        {"btn_fragments", "BossSuiPian", DF::LEVEL_LIMIT_BOSSSUIPIAN, "HARDMSG_0120",
         [] {
             // showMarkers puts img_newFragments up only while this is 0, so the mark doesn't
             // return after the first visit.
             store.set("BossSuiPian", 1);
             showOnce("BossSuiPian");
         }},
        {"btn_bag", "BagEnter", 0, "", [] { push("bagLayout"); }},
        {"btn_soon", "", 0, "", [] { notice("HARDMSG_0011"); }},
        {"btn_more", "", 0, "", [] { showOnce("ZhuJieMainBtnLayout"); }},
        {"btn_campaign", "BattleEnter", 0, "", [] { push("fightLayout", StageMapTarget{}); }},
        {"btn_ladder", "ArenaEnter", DF::LEVEL_LIMIT_AREAN, "HARDMSG_0004", [] { push("areanLayout"); }},
        {"btn_riding", "EmpowermentEnter", DF::LEVEL_LIMIT_RIDING, "HARDMSG_0053",
         [] { push("ridingAlone", PageEntrance{1}); }},
        {"btn_friendList", "FriendEnter", 0, "", [] { push("friendLayout"); }},
        {"btn_chat", "ChatEnter", 0, "", [] { push("chatLayout"); }},
        {"btn_mail", "MailEnter", 0, "", [] { push("mailLayout"); }},
        {"btn_ranking", "ChartEnter", 0, "", [] { push("rankLayout"); }},
        {"btn_tasks", "TaskEnter", 0, "", [] { push("rewardLayout"); }},
        {"btn_signIn", "", 0, "", [] { push("YueQianLayout"); }},
        {"btn_vitality", "VitalityEnter", DF::LEVEL_LIMIT_VITALITY, "vitalityOpens", [] { push("ActivityTask"); }},
        {"btn_vip", "", 0, "", [] { push("vipLayout"); }},
        {"btn_leader", "", 0, "", [] { popUp("leaderMsg"); }},
        {"btn_buyStamina", "", 0, "", [] { pages::show("popTiliBuzuLayout", {}, Layers::page); }},
        {"btn_buyGold", "", 0, "", [] { popUp("diamondToGold"); }},
        {"btn_buyDiamonds", "RechargeEnter", 0, "", [] { push("recharge"); }},
        {"btn_toRecharge", "RechargeEnter", 0, "", [] { push("recharge"); }},
        {"btn_activities", "", 0, "", [] { showOnce("ActivityLayout"); }},
        {"btn_firstCharge", "", 0, "", [] { popUp("popFirstCharge"); }},
        {"btn_flashSale", "", 0, "", [] { push("FlashSale"); }},
        {"btn_valentine", "", 0, "",
         [] { push("FestivalActivity", FestivalPage{int(DF::ACTIVITYTPYE::A_VALENTINE)}); }},
        {"btn_springFestival", "", 0, "",
         [] { push("FestivalActivity", FestivalPage{int(DF::ACTIVITYTPYE::A_CHUNJIE)}); }},
        {"btn_lanterns", "", 0, "", [] { push("FestivalActivity", FestivalPage{int(DF::ACTIVITYTPYE::A_YUANXIAO)}); }},
        {"btn_noonBoss", "WordBossEnter", 0, "", [] { push("WorldBossSaber"); }},
        {"btn_eveningBoss", "WordBossEnter", 0, "", [] { push("WorldBossGreen"); }},
        {"btn_nationWar", "", DF::LEVEL_LIMIT_NATIONAREAN, "HARDMSG_0113", [] { push("ZhuJiu", PageEntrance{2}); }},
        {"btn_loginDays", "ContinueLoginIn", 0, "", [] { push("dalyRewardLayout"); }},
    };
    return all;
}

} // namespace

// Members that need the scene itself are kept as pointers and called on it by openView; a name
// here wins over the same name in views().
const std::map<std::string_view, void (mainScene::*)()>& mainScene::ownWays() {
    static const std::map<std::string_view, void (mainScene::*)()> all{
        {"btn_toHarem", &mainScene::openHarem},   {"btn_home", &mainScene::goHome},
        {"btn_draws", &mainScene::openDraws},     {"btn_strengthening", &mainScene::openStrengthening},
        {"btn_toMall", &mainScene::openMall},     {"btn_support", &mainScene::openSupport},
        {"leadToDraws", &mainScene::leadToDraws}, {"leadToMall", &mainScene::leadToMall},
        {"btn_fold", &mainScene::fold},           {"btn_unfold", &mainScene::unfold},
    };
    return all;
}

void mainScene::bindButtons() {
    const auto bind = [this](std::string_view button) {
        // A name without a widget is passed over, so the tables can also hold destinations for
        // jumps, such as camps.
        if (Widget* widget = layout_->find<Widget>(button))
            widget->onTouch([this](Widget& pressed, TouchPhase phase) { press(pressed, phase); });
    };
    for (const View& view : views()) bind(view.button);
    for (const auto& [button, act] : ownWays()) bind(button);
    widget("btn_leader").setYielding(false); // shrinks by itself, and further
}

void mainScene::press(Widget& button, TouchPhase phase) {
    // Any phase but began and moved brings the scale back to 1, so a touch that is broken off
    // doesn't leave the button small.
    if (button.name == "btn_leader")
        button.setScale(phase == TouchPhase::began || phase == TouchPhase::moved ? 0.9 : 1);
    if (phase == TouchPhase::began) gameAudio.playBtnSound();
    if (phase != TouchPhase::ended) return;
    // Sent before openView, so the tutorial hears of the press even when a switch or the level
    // then refuses the page.
    game.dispatch(GuideBtnMsg{&button, this});
    openView(button.name);
    addUserAction(int(button.tag));
}

void mainScene::openView(std::string_view button) {
    if (const auto own = ownWays().find(button); own != ownWays().end()) return (this->*own->second)();
    const auto view = std::ranges::find(views(), button, &View::button);
    if (view == views().end() || (*view->feature && !getModuleSwitch(view->feature))) return;
    if (getPlayerLv() < view->level) return notice(view->tooLow, view->level);
    // Past the checks only: a refused press leaves the mark in place.
    if (button == "btn_campaign") show("img_nationStages", false);
    if (button == "btn_fragments") show("img_newFragments", false);
    view->open();
}

void mainScene::jumpToNextView(std::string_view view, CharId stage) {
    if (game.getCurScene() != this) game.popScene(); // its pages open here
    // An empty stage, or an id missing from the table, leaves row null, and the jump falls back to
    // openView.
    const StageRow* row = stage ? tb::Stage.find(stage) : nullptr;
    if (view != "btn_campaign" || !row || !getModuleSwitch("BattleEnter")) return openView(view);
    StageMapTarget target;
    // A common or elite stage travels with its target, such as {15003, stage} for an elite one;
    // the other types open a map without naming a stage.
    switch (row->StageType) {
    case EStageType::StageCommon: target = {15002, stage}; break;
    case EStageType::StageElite: target = {15003, stage}; break;
    case EStageType::StageGirl: target = {15004, {}}; break;
    default: target = {15001, {}}; break;
    }
    // This path goes round openView, so it hides the mark itself.
    show("img_nationStages", false);
    push("fightLayout", target);
}

// ---- buttons with a way of their own ------------------------------------------------------------------------------

void mainScene::goHome() {
    offerLessonNow(*this);
    // Asked by name first, so pressing home again while mainMusic plays doesn't call for the intro
    // once more.
    const bool playsOtherMusic = gameAudio.houFileName() != "mainMusic";
    if (playsOtherMusic) gameAudio.playMusic("mainIntroMusic", "mainMusic");
    if (Node* centre = findNode("ActivityLayout")) centre->removeFromParent(); // it may wait for a page of its own
    uiNavi.clearLayout();
    uiNavi.lightTabs();
    // unlockNewCamp passes over the second camp; its card is revealed here, once the player has
    // pressed home.
    if (guideStep.getCurTaskId() == 10032) revealCamp();
}

// The server is told whether the player comes from the main scene itself or was led here by a list. Whoever is led here
// may have uncovered a page that asks something first.
static void openEntrances(mainScene& scene, int tab, std::optional<int> tag = {}) {
    if (!getModuleSwitch("MallBuyEnter")) return;
    if (getPlayerLv() < DF::LEVEL_LIMIT_MALL) return notice("HARDMSG_0058");
    scene.insist(dianjiangEnter{tag}, [tab](const auto&) { pages::push("dianjiangRukouLayout", PageEntrance{tab}); });
}
// Tab 1 goes with the draws and 2 with the mall; the lead pair leaves the tag empty.
void mainScene::openDraws() { openEntrances(*this, 1, 1); }
void mainScene::openMall() { openEntrances(*this, 2, 1); }
void mainScene::leadToDraws() { openEntrances(*this, 1); }
void mainScene::leadToMall() { openEntrances(*this, 2); }

void mainScene::openSupport() {
    constexpr int level = 30;
    if (getPlayerLv() < level) return say("主人，人气女神30级开放哦");
    send(GetSupportInfo{}, [](const auto&) { pages::push("SupportBeauty"); });
}

void mainScene::openHarem() {
    if (!getModuleSwitch("HaremEnter")) return;
    if (getPlayerLv() < DF::LEVEL_LIMIT_HAREM) return notice("HARDMSG_0002", DF::LEVEL_LIMIT_HAREM);
    const bool isFirstVisit = getCampLv(0) >= DF::LEVEL_LIMIT_HAREM && !hasFirstBeauty();
    if (isFirstVisit) {
        guideStep.setCurTaskId(10102);
        pages::show("guideHougong", {}, Layers::page);
    } else {
        pages::pushScene("haremScene");
    }
}

void mainScene::openStrengthening() {
    // Cleared even if the smithy turns out to be closed; the glow goes with the next
    // showStageHints.
    hints::set(Hint::strengthenEntry, false);
    if (smithyIsOpen()) push("EquipStrengthen");
}

// ---- the row at the top -------------------------------------------------------------------------------------------

void mainScene::fold() {
    for (const TopButton& button : topRow) {
        Widget& widget = this->widget(button.name);
        widget.setTouchable(false);
        // Stops an unfolding still on its way together with its last call, so the new sequence
        // must make the button touchable again itself.
        widget.stopActions();
        widget.run(sequence({moveTo(0.2, {0, topRowY}), hide(), call([&widget] { widget.setTouchable(true); })}));
    }
    // Off at once against a second press during the 0.2 seconds; showStageHints enables it again.
    widget("btn_fold").setEnabled(false);
    // Matches the 0.2 seconds of the move, so the two buttons change over when the row has gone.
    after(0.2, [this] {
        show("btn_fold", false);
        show("btn_unfold", true);
    });
}

void mainScene::unfoldFor(const Widget& button) {
    // Compares addresses, so only the very widget from this layout counts, not another of the same
    // name.
    const bool isInRow =
        std::ranges::any_of(topRow, [&](const TopButton& one) { return &widget(one.name) == &button; });
    if (isInRow && widget("btn_unfold").isVisible()) unfold();
}

void mainScene::unfold() {
    for (const TopButton& button : topRow) {
        Widget& widget = this->widget(button.name);
        widget.setTouchable(false);
        // fold() ends by hiding the button, so it has to be visible before it slides out to, say,
        // x 593 for btn_activities.
        widget.setVisible(true);
        widget.stopActions();
        widget.run(sequence({moveTo(0.2, {button.x, topRowY}), call([&widget] { widget.setTouchable(true); })}));
    }
    // After a fold btn_fold is shown still disabled; the showStageHints below enables it, from
    // level 15 on.
    show("btn_fold", true);
    show("btn_unfold", false);
    after(0.2, [this] { showStageHints(); }); // beginners can't fold it yet
}
