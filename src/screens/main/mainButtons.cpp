#include "core/DF/activities.h"
#include "core/DF/levels.h"
#include "core/Layers.h"
#include "core/events/guide.h"
#include "core/gameAudio.h"
#include "core/hardCoded.h"
#include "core/notices.h"
#include "core/pages.h"
#include "engine/scene/Action.h"
#include "engine/store/Store.h"
#include "model/gates.h"
#include "model/guideStep.h"
#include "model/harem.h"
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

using namespace gameUtil;

namespace {

constexpr std::int64_t leaderButton = 313144, drawButton = 10014, stagesButton = 10010, newFragments = 256812,
                       nationDot = 256826, foldButton = 201736, unfoldButton = 201729;

// The row at the top, and where each button stands while it is unfolded.
struct TopButton {
    std::int64_t tag;
    double x;
};
constexpr std::array<TopButton, 6> topRow{
    {{182364, 133}, {187825, 220}, {201734, 310}, {241522, 404}, {256802, 499}, {422442, 593}}};
constexpr double topRowY = 36;

void push(std::string_view page, const std::any& param = {}) { pages::push(page, param); }

void showOnce(std::string_view page, int z = 0) {
    if (!director.running()->findNode(page)) pages::show(page, {}, z);
}

// What a button opens. A feature that the server has switched off keeps silent; one that the player's level doesn't
// reach says from which level on it opens.
struct View {
    std::int64_t tag;
    const char* feature; // its switch; none: always on
    int level;
    const char* tooLow;
    std::function<void()> open;
};

const std::vector<View>& views() {
    static const std::vector<View> all{
        {10001, "CampEnter", 0, "", [] { push("updateLayout", CampPlace{2}); }}, // reached by jumps alone
        {10002, "CardComposeEnter", 0, "", [] { push("evolveLayout"); }},
        {10004, "BossSuiPian", DF::LEVEL_LIMIT_BOSSSUIPIAN, "HARDMSG_0120",
         [] {
             store.set("BossSuiPian", 1);
             showOnce("BossSuiPian");
         }},
        {10005, "BagEnter", 0, "", [] { push("bagLayout"); }},
        {10007, "", 0, "", [] { notice("HARDMSG_0011"); }},
        {10008, "", 0, "", [] { showOnce("ZhuJieMainBtnLayout", Layers::page); }},
        {stagesButton, "BattleEnter", 0, "", [] { push("fightLayout", StageMapTarget{}); }},
        {10011, "ArenaEnter", DF::LEVEL_LIMIT_AREAN, "HARDMSG_0004", [] { push("areanLayout"); }},
        {10012, "EmpowermentEnter", DF::LEVEL_LIMIT_RIDING, "HARDMSG_0053",
         [] { push("ridingAlone", PageEntrance{1}); }},
        {10013, "FriendEnter", 0, "", [] { push("friendLayout"); }},
        {182325, "ChatEnter", 0, "", [] { push("chatLayout"); }},
        {182364, "MailEnter", 0, "", [] { push("mailLayout"); }},
        {187825, "ChartEnter", 0, "", [] { push("rankLayout"); }},
        {201734, "TaskEnter", 0, "", [] { push("rewardLayout"); }},
        {241522, "", 0, "", [] { push("YueQianLayout"); }},
        {256802, "VitalityEnter", DF::LEVEL_LIMIT_VITALITY, "vitalityOpens", [] { push("ActivityTask"); }},
        {293180, "", 0, "", [] { push("vipLayout"); }},
        {leaderButton, "", 0, "", [] { popUp("leaderMsg"); }},
        {337925, "", 0, "", [] { pages::show("popTiliBuzuLayout", StaminaShortage{true}, Layers::page); }},
        {337927, "", 0, "", [] { popUp("diamondToGold"); }},
        {337929, "RechargeEnter", 0, "", [] { push("recharge"); }},
        {431223, "RechargeEnter", 0, "", [] { push("recharge"); }},
        {422442, "", 0, "", [] { showOnce("ActivityLayout", Layers::page); }},
        {423180, "", 0, "", [] { popUp("popFirstCharge"); }},
        {4335258, "", 0, "", [] { push("FlashSale"); }},
        {4346830, "", 0, "", [] { push("FestivalActivity", FestivalPage{int(DF::ACTIVITYTPYE::A_VALENTINE)}); }},
        {4358055, "", 0, "", [] { push("FestivalActivity", FestivalPage{int(DF::ACTIVITYTPYE::A_CHUNJIE)}); }},
        {4358059, "", 0, "", [] { push("FestivalActivity", FestivalPage{int(DF::ACTIVITYTPYE::A_YUANXIAO)}); }},
        {4359567, "WordBossEnter", 0, "", [] { push("WorldBossSaber"); }},
        {4464075, "WordBossEnter", 0, "", [] { push("WorldBossGreen"); }},
        {4364198, "", DF::LEVEL_LIMIT_NATIONAREAN, "HARDMSG_0113", [] { push("ZhuJiu", PageEntrance{2}); }},
        {4380390, "ContinueLoginIn", 0, "", [] { push("dalyRewardLayout"); }},
    };
    return all;
}

} // namespace

std::vector<std::int64_t> mainScene::buttons() {
    std::vector<std::int64_t> tags{10003, 10009, drawButton, foldButton, unfoldButton, 4366396, 4523311};
    for (const View& view : views())
        if (view.tag != 10001) tags.push_back(view.tag);
    return tags;
}

void mainScene::press(Widget& button, TouchPhase phase) {
    if (button.tag == leaderButton) button.setScale(phase == TouchPhase::began || phase == TouchPhase::moved ? 0.9 : 1);
    if (phase == TouchPhase::began) gameAudio.playBtnSound();
    if (phase != TouchPhase::ended) return;
    const int tag = int(button.tag);
    game.dispatch(GuideBtnMsg{&button, this});
    openView(tag);
    addUserAction(tag);
}

void mainScene::openView(std::int64_t tag) {
    switch (tag) {
    case 10003: return openHarem();
    case 10009: return goHome();
    case drawButton: return openDraws();
    case 4366396: return openStrengthening();
    case 4523311: return openSupport();
    case foldButton: return fold();
    case unfoldButton: return TanChu();
    default: break;
    }
    const auto view = std::ranges::find(views(), tag, &View::tag);
    if (view == views().end() || (*view->feature && !getMoudleSwitch(view->feature))) return;
    if (getPlayerLv() < view->level) return notice(view->tooLow, view->level);
    if (tag == stagesButton) show(nationDot, false);
    if (tag == 10004) show(newFragments, false);
    view->open();
}

void mainScene::jumpToNextView(std::int64_t view, CharId stage) {
    const StageRow* row = stage ? tb::Stage.find(stage) : nullptr;
    if (view != stagesButton || !row || !getMoudleSwitch("BattleEnter")) return openView(view);
    StageMapTarget target;
    switch (row->StageType) {
    case EStageType::StageCommon: target = {15002, stage}; break;
    case EStageType::StageElite: target = {15003, stage}; break;
    case EStageType::StageGirl: target = {15004, {}}; break;
    default: target = {15001, {}}; break;
    }
    show(nationDot, false);
    push("fightLayout", target);
}

// ---- buttons with a way of their own ------------------------------------------------------------------------------

void mainScene::goHome() {
    game.dispatch(UiMsg{UiCode::CCNODE_ENTER, this});
    const bool playsOtherMusic = gameAudio.houFileName() != "mainMusic";
    if (playsOtherMusic) gameAudio.playMusic("mainIntroMusic", "mainMusic");
    uiNavi.clearLayout();
    uiNavi.setBtnBright();
    if (guideStep.getCurTeskId() == 10032) playJieSuo();
}

void mainScene::openDraws() {
    if (!getMoudleSwitch("MallBuyEnter")) return;
    if (getPlayerLv() < DF::LEVEL_LIMIT_MALL) return notice("HARDMSG_0058");
    send(dianjiangEnter{.uiTag = 1}, [](const auto&) { pages::push("dianjiangRukouLayout", PageEntrance{1}); });
}

void mainScene::openSupport() {
    constexpr int level = 30;
    if (getPlayerLv() < level) return say("主人，人气女神30级开放哦");
    send(GetSupportInfo{}, [](const auto&) { pages::push("SupportBeauty"); });
}

void mainScene::openHarem() {
    if (!getMoudleSwitch("HaremEnter")) return;
    if (getPlayerLv() < DF::LEVEL_LIMIT_HAREM) return notice("HARDMSG_0002", DF::LEVEL_LIMIT_HAREM);
    const bool isFirstVisit =
        getCampLv(0) >= DF::LEVEL_LIMIT_HAREM &&
        std::ranges::none_of(std::initializer_list<CharId>{"H081"_id, "H087"_id, "H095"_id}, isGiveBeautyCard);
    if (isFirstVisit) {
        guideStep.setCurTeskId(10102);
        pages::show("guideHougong", {}, Layers::page);
    } else {
        pages::pushScene("haremScene");
    }
}

void mainScene::openStrengthening() {
    store.set(playerKey(hardCoded("guildJinLian01")), 0);
    if (!stageIsEnd("N167"_id)) return notice("HARDMSG_0110");
    push("EquipStrengthen");
}

// ---- the row at the top -------------------------------------------------------------------------------------------

void mainScene::fold() {
    for (const TopButton& button : topRow) {
        Widget& widget = this->widget(button.tag);
        widget.setEnabled(false);
        widget.stopActions();
        widget.run(sequence({moveTo(0.2, {0, topRowY}), hide(), call([&widget] { widget.setEnabled(true); })}));
    }
    widget(foldButton).setEnabled(false);
    after(0.2, [this] {
        show(foldButton, false);
        show(unfoldButton, true);
    });
}

void mainScene::TanChu() {
    for (const TopButton& button : topRow) {
        Widget& widget = this->widget(button.tag);
        widget.setEnabled(false);
        widget.setVisible(true);
        widget.stopActions();
        widget.run(sequence({moveTo(0.2, {button.x, topRowY}), call([&widget] { widget.setEnabled(true); })}));
    }
    show(foldButton, true);
    show(unfoldButton, false);
    after(0.2, [this] { widget(foldButton).setEnabled(true); });
}
