/*
 * Keeps what the main scene displays in step with the player's record and the server's answers.
 * listen ties messages to their reactions: a change of the player schedules a full redraw for the
 * next frame, while smaller news touches only the purse, one button or the chat lines. redraw goes
 * through the summary, the ring and the markers; showEvents and showHours handle the event
 * buttons, and the scene's timer calls showHours too. Glows are made on first need and then shown
 * or hidden.
 */
#include "core/DF/activities.h"
#include "core/DF/levels.h"
#include "core/DF/limits.h"
#include "core/events/links.h"
#include "core/events/login.h"
#include "core/events/player.h"
#include "core/notices.h"
#include "core/pages.h"
#include "core/session.h"
#include "core/util.h"
#include "engine/base/bytes.h"
#include "engine/scene/Action.h"
#include "engine/store/Store.h"
#include "model/art.h"
#include "model/gates.h"
#include "model/harem.h"
#include "model/hints.h"
#include "model/levels.h"
#include "model/mall.h"
#include "model/messages/activities.h"
#include "model/messages/harem.h"
#include "model/messages/login.h"
#include "model/messages/shops.h"
#include "model/messages/social.h"
#include "model/newDay.h"
#include "model/params/entrance.h"
#include "model/stages.h"
#include "model/tasks.h"
#include "screens/activities/ownActivities.h"
#include "screens/chat/Barrage.h"
#include "screens/main/mainScene.h"
#include "screens/main/uiNavi.h"
#include "screens/signIn/loginDays.h"
#include "tables/Account.h"
#include "tables/Task.h"
#include "widgets/effects.h"

#include <utility>

namespace {

constexpr int vitalityGoal = 120;
// glow finds its own light by this tag, so no other child of such a button may carry it.
constexpr std::int64_t glowTag = 2;

bool canClaimTask() {
    return std::ranges::any_of(tb::Task, [](const TaskRow& task) {
        return taskIsShow(task) && task.TaskType != ETaskType::TT_TongGuanDeXing &&
               GetTaskProgress(task) >= taskTarget(task);
    });
}

bool isVipGiftWaiting() { // as far as the server has told: the VIP page asks
    if (!GetVipGiftsInfoData) return false;
    const auto& gifts = GetVipGiftsInfoData->VipInfos;
    // The smaller of list and rank keeps the range inside the list: 5 gifts and rank 3 check the
    // first 3, rank 8 checks 5.
    const auto reached = std::min<std::size_t>(gifts.size(), std::size_t(getVipRank()));
    return std::any_of(gifts.begin(), gifts.begin() + std::ptrdiff_t(reached),
                       [](const GetVipGiftsInfo::Gift& gift) { return gift.uiStatus == 0; });
}

} // namespace

// ---- the summary --------------------------------------------------------------------------------------------------

void mainScene::showPurse() {
    const PlayerRecord& role = player();
    // Should stamina exceed STAMINA_REGAINED by half, the bar is cut from 150 to 100, while the
    // text shows the real number.
    layout_->get<LoadingBar>("pbar_tili").setPercent(std::min(role.m_uiStamina * 100.0 / DF::STAMINA_REGAINED, 100.0));
    layout_->get<Text>("lbl_playerStamina")
        .setText(std::to_string(role.m_uiStamina) + "/" + std::to_string(DF::STAMINA_REGAINED));
    layout_->says("lbl_playerGold", "%d", role.m_uiGold);
    layout_->says("lbl_playerDiamonds", "%d", role.m_uiMoney);
    layout_->says("lbl_dengji_VIP", "VIP%d", getVipRank());
    showPowerChange();
}

void mainScene::showSummary() {
    const PlayerRecord& role = player();
    showPurse();
    layout_->says("lbl_playerName", role.m_acPlayerName);
    widget("btn_leader").get<Image>("img_face").setPicture(getMinCard(role.m_uiLeaderCard));
    const int campLv = getCampLv(0);
    layout_->says("lbl_dengji", "%d", campLv);
    // maxLv is only raised here: a stored 12 becomes 13 at level 13, and a lower level leaves it.
    if (store.integer(playerKey("maxLv"), 1) < campLv) store.set(playerKey("maxLv"), campLv);
    layout_->get<LoadingBar>("pbar_jingyan").setPercent(std::floor(100 * shareOfLevel(role.m_uiEXP)));
    layout_->says("AtlasLabel_2", "%d", role.m_uiShenbing);
}

void mainScene::showPowerChange() {
    const std::int64_t power = player().m_uiShenbing;
    // The first call has nothing to compare with and merely remembers, so the first drawing
    // doesn't flash.
    if (shownPower_ && *shownPower_ != power) {
        Armature& flash = addEffect(widget("btn_leader"), "res/animation/ue017/ue017.ExportJson");
        flash.onComplete([&flash] { flash.removeFromParent(); });
    }
    shownPower_ = power;
}

void mainScene::redraw() {
    // Reset before the player is checked: left set, it would keep the next PlayerChanged from
    // scheduling a redraw.
    isStale_ = false;
    if (!hasPlayer()) return;
    showSummary();
    showRing();
    showMarkers();
}

// ---- what glows or hides ------------------------------------------------------------------------------------------

Armature& mainScene::light(std::string_view name, std::string_view file, double scale, int z) {
    Widget& button = widget(name);
    Armature& light = addEffect(button, file, scale, z);
    // Half a width from the far edge: a button 100 by 130 gets its light at (50, 80), not at the
    // middle of its height.
    light.setPosition({button.size().width / 2, button.size().height - button.size().width / 2});
    return light;
}

void mainScene::glow(std::string_view button, bool on) {
    // Once made, the light is only switched; a button that has never glowed gets none when on is
    // false.
    if (Node* light = widget(button).findNode(glowTag)) return light->setVisible(on);
    if (on) light(button, "res/animation/ue002/ue002.ExportJson", 1.3).tag = glowTag;
}

void mainScene::showMarkers() {
    const bool hasTask = canClaimTask();
    glow("btn_tasks", hasTask);
    pulse(hasTask);
    glow("btn_mail", player().m_uiNewMailNum > 0);
    glow("btn_vitality", getPlayerLv() >= DF::LEVEL_LIMIT_VITALITY && isHaveActivityGet());
    show("img_vitality", getPlayerLv() >= DF::LEVEL_LIMIT_VITALITY && getNowActPoint() < vitalityGoal);
    // decorate has to have run, as it gives the light this name.
    widget("btn_draws").get<Armature>(ringOfFire).setVisible(getPlayerLv() >= DF::LEVEL_LIMIT_MALL);
    show("img_vip", isVipGiftWaiting());
    glow("btn_toHarem", isHavePaPaPaNum());
    show("img_newFragments", getCampLv(0) >= DF::LEVEL_LIMIT_BOSSSUIPIAN && store.integer("BossSuiPian") == 0);
    showEvents();
    // Comes last because the panel lines up by what the calls above have shown or hidden.
    layout_->get<Panel>("pl_huodong").lineUpAgain();
}

// The way to the tasks beats like a heart while a reward waits.
void mainScene::pulse(bool on) {
    Widget& button = widget("btn_unfold");
    // The action count tells whether it beats already, so repeated redraws don't restart it;
    // another action on btn_unfold would be mistaken for the beat.
    if (on == (button.actionCount() > 0)) return;
    button.stopActions();
    // A beat stopped midway leaves a scale between 0.9 and 1.2.
    button.setScale(1);
    if (on) button.run(forever(sequence({scaleTo(0.6, 0.9), scaleTo(0.6, 1.2)})));
}

void mainScene::showEvents() {
    constexpr int giftTaken = 2;
    show("btn_firstCharge", player().m_dwGetFR != giftTaken);
    glow("btn_signIn", roleDate->uiCheckInIsGet == 1);
    show("btn_loginDays", hasLoginReward());
    glow("btn_loginDays", loginDays::isReady());
    const auto running = DF::ACTIVITYTPYE(roleDate->uiOpenActivityType);
    show("btn_valentine", running == DF::ACTIVITYTPYE::A_VALENTINE);
    show("btn_lanterns", running == DF::ACTIVITYTPYE::A_YUANXIAO);
    show("btn_springFestival", running == DF::ACTIVITYTPYE::A_CHUNJIE);
    show("btn_support", running == DF::ACTIVITYTPYE::A_LIANSAI);
    // Begun but not over: 0 and 3600 seconds left glow, 600 and 4200 don't yet.
    glow("btn_activities", roleDate->iCommonActivityBeginLeftSec == 0 && roleDate->iCommonActivityEndLeftSec > 0);
    showHours();
}

// What is open for some hours.
void mainScene::showHours() {
    // No remaining time counts as 0 and hides the sale. roleDate is read here, so callers ask
    // hasPlayer first, as redraw and the timer do.
    const std::int64_t saleLeft = roleDate->uiTimelyExtractRemainTime.value_or(0);
    show("btn_flashSale", saleLeft != 0);
    layout_->says("lbl_flashSale", util::timeFmt(saleLeft));
    show("btn_noonBoss", ownActivities::isBossHour(ownActivities::noonBoss));
    show("btn_eveningBoss", ownActivities::isBossHour(ownActivities::eveningBoss));
}

void mainScene::showNationArena(bool on) { show("btn_nationWar", on); }

// What depends on the page on top.
void mainScene::showStageHints() {
    constexpr int foldFrom = 15, hintFrom = 8, hintTo = 31;
    widget("btn_fold").setEnabled(getPlayerLv() >= foldFrom);
    layout_->get<Widget>("img_xinliaotian").setVisible(barrage::isNew());

    const int campLv = getCampLv(0);
    Node* hint = layout_->findNode("guanqiaAnime");
    if (campLv >= hintFrom && campLv <= hintTo) {
        // The finger is made once and found again by name; outside levels 8 to 31 it is removed.
        if (!hint) {
            Armature& finger = getPointAnime(widget("xiadaohanganniu"), 0.6, "res/animation/ue045/ue045.ExportJson");
            finger.name = "guanqiaAnime";
            const Rect button = widget("btn_campaign").box();
            finger.setPosition({button.right() - 10, button.y + 42}); // between its picture and the next one
        }
        uiNavi.showStageHint();
    } else if (hint)
        hint->removeFromParent();
    show("img_nationStages", getGuoJiaRed() && !uiNavi.isOnTop({"fightLayout", "pointsLayout"}));
    glow("btn_strengthening", hints::isOn(Hint::strengthenEntry));
}

// ---- what it hears ------------------------------------------------------------------------------------------------

void mainScene::listen() {
    on<PlayerChanged>([this](const PlayerChanged&) {
        // Five changes in one frame find the flag set after the first, and so cost one redraw.
        if (!std::exchange(isStale_, true)) nextFrame([this] { redraw(); });
    });
    on<UpdateSmallData>([this](const UpdateSmallData&) { showPurse(); });
    on<UiTiliMsg>([this](const UiTiliMsg&) { redraw(); });
    on<GameSeverConnectSucceed>([](const GameSeverConnectSucceed&) { lr.req(Beat{}); });
    on<UpdateMainRemoveAction>([](const UpdateMainRemoveAction&) {
        lr.forgetRequest();
        game.backToLogin();
    });
    listenForOwn();
}

void mainScene::listenForOwn() {
    onReply<MallBuy>([](const MallBuy::Answer& answer) {
        if (answer.result == 0 && answer.uiGoodsId == staminaGoods) notice("HARDMSG_0090");
    });
    onReply<ModuleSwitch>([this](const ModuleSwitch::Answer& answer) {
        // The switches may arrive after build has set the button, so it is settled again here.
        if (answer.result == 0)
            showNationArena(getModuleSwitch("ZJLYX") && getPlayerLv() >= DF::LEVEL_LIMIT_NATIONAREAN);
    });
    onReply<ChatPush>([this](const ChatPush::Answer& answer) {
        // A text that can't be decoded is shown as an empty one after the sender's name.
        if (answer.result == 0 && chat.hears(answer))
            addChatLine(answer.acSrcName + ":", bytes::fromBase64(answer.acChat).value_or(""));
    });
}

void mainScene::addChatLine(const std::string& name, const std::string& text) {
    constexpr std::size_t rows = 3;
    chatLines_.push_back({name, text});
    // After A, B and C, a new D pushes A out, and the labels 1 to 3 show B, C and D.
    if (chatLines_.size() > rows) chatLines_.pop_front();
    for (std::size_t i = 0; i < chatLines_.size(); ++i)
        layout_->get<Text>("lbl_liaotian" + std::to_string(i + 1))
            .setRuns({{chatLines_[i].name, {63, 255, 0}}, {chatLines_[i].text, colors::white}});
}
