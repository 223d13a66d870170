/*
 * Builds the main scene and runs its entry, its tutorial steps and the taps on the ring of camps.
 * The constructor builds the layout before it registers handlers and a timer that works on it each
 * second. onEnter settles the current step, from the device or after a login from continueGuide,
 * before redraw, because showRing reads that step and the flags swingsIn_ and pointsAtNewCamp_ set
 * along with it. Revealing a new camp then follows the drawing, except that the second waits for
 * goHome.
 */
#include "screens/main/mainScene.h"

#include "core/Layers.h"
#include "core/events/guide.h"
#include "core/gameAudio.h"
#include "core/notices.h"
#include "core/pages.h"
#include "engine/draw/Texture.h"
#include "engine/store/Store.h"
#include "engine/ui/Layout.h"
#include "model/gates.h"
#include "model/guideStep.h"
#include "model/levels.h"
#include "model/messages/festivals.h"
#include "model/messages/login.h"
#include "model/messages/shops.h"
#include "model/params/barracks.h"
#include "model/params/guide.h"
#include "model/userActions.h"
#include "screens/login/loginState.h"
#include "screens/main/loginGuide.h"
#include "screens/main/uiNavi.h"
#include "screens/signIn/loginDays.h"
#include "widgets/ask.h"
#include "widgets/effects.h"
#include "widgets/inTurn.h"
#include "widgets/popIn.h"

namespace {

// What pages lie on, and the land of the campaign, take long to paint: they are ready before the player asks for them.
void paintPages() {
    for (const char* ground : {"res/gui/look/page.png", "res/bigphoto/pc_guanqia_guanqiadi_328_1000_rgb.png"})
        textures.frame(ground);
}

constexpr std::string_view frontCard = "pl_frontCard"; // the tutorial's anchor over the camp in front

// The step of the tutorial at which a camp opens, and the camp.
constexpr std::pair<int, int> newCamps[] = {{10032, 2}, {10046, 3}, {10107, 4}, {90300, 5}};

bool isNewCampStep(int step) {
    return std::ranges::any_of(newCamps, [step](const auto& entry) { return entry.first == step; });
}

} // namespace

// Null when there is no main scene or it is of another class.
mainScene* currentMainScene() { return dynamic_cast<mainScene*>(game.mainScene.get()); }

mainScene::mainScene() : BaseScene("mainScene") {
    build();
    listen();
    every(1, [this] {
        // The timer keeps running without a player, when there is nothing to show.
        if (!hasPlayer()) return;
        showHours();
        layout_->get<Panel>("pl_huodong").lineUpAgain();
    });
}

void mainScene::build() {
    layout_ = &add(buildLayout("res/gui/daochu/shouye_xinban_0.json"));
    uiNavi.begin(*layout_, layout_->get<Widget>("beijing"));

    ring_ = &layout_->get<Widget>("kapaizhanshi").add(make<CampRing>(), -1); // below the tutorial's anchor
    ring_->onPick = [this](int camp) { pickCamp(camp); };

    bindButtons();
    addMoneyAnime(widget("img_gold"));
    addMoneyAnime(widget("img_diamonds"));
    decorate();
    showNationArena(getModuleSwitch("ZJLYX"));
}

// Lights that always burn.
void mainScene::decorate() {
    light("btn_leader", "res/animation/ue007/ue007_01/ue007_01.ExportJson", 1, 5);
    light("btn_vip", "res/animation/ue004/ue004_01/ue004_01.ExportJson", 0.85, 5).setOpacity(80);
    light("btn_vip", "res/animation/ue004/ue004_02/ue004_02.ExportJson", 0.85, 5).setOpacity(140);
    // The name lets showMarkers find this one light again and hide it below the mall's level.
    light("btn_draws", "res/animation/ue006/ue006.ExportJson").name = ringOfFire;
    for (const auto& [button, file] : {std::pair{"btn_toRecharge", "res/animation/ue041/ue041.ExportJson"},
                                       {"btn_firstCharge", "res/animation/ue042/ue042.ExportJson"}}) {
        light(button, file, 0.85, 5);
        light(button, file, 1.3).play(1);
    }
    for (const char* event : {"btn_valentine", "btn_springFestival", "btn_lanterns", "btn_flashSale", "btn_noonBoss",
                              "btn_eveningBoss", "btn_nationWar"})
        glow(event, true);
}

// ---- entry --------------------------------------------------------------------------------------------------------

void mainScene::onEnter() {
    game.mainScene = this;
    game.hasShownMainScene = true;
    // While the mascot is followed, the step in hand stays; otherwise the stored one counts.
    if (!guideStep.followsMascot) guideStep.setCurTaskId(GuideStep::stored());
    // exchange clears the flag, so entering the scene again later doesn't continue the guide a
    // second time.
    if (std::exchange(entersFromLogin, false)) continueGuide();
    offerLoginReward();
    offerBinding();
    BaseScene::onEnter();
    offerLessonNow(*this);

    if (gameAudio.houFileName() != "mainMusic") gameAudio.playMusic("mainMusic", "mainMusic");
    redraw();
    // After redraw, in which showRing has brought the camp to the front.
    unlockNewCamp();
    uiNavi.lightTabs();
    showStageHints();
    after(0.5, paintPages); // once a battle has gone, and what nobody shows with it
    // News waits while a lesson is on; exchange empties the list, so it is shown once.
    if (guideStep.getCurTaskId() == GuideStep::none && !guideStep.newsToCome.empty())
        showInTurn("popsixLayout", FeatureNews{std::exchange(guideStep.newsToCome, {}), true});
}

void mainScene::onExit() {
    BaseScene::onExit();
    if (!hasPlayer()) return; // the game ends, and the pages below have nothing to show any more
    uiNavi.trim({"fightLayout", "pointsLayout", "dianjiangRukouLayout", "AFamousLayout", "ridingAlone",
                 "WorldBossSaber", "KillBossResult", "KillBossResult_Green", "WorldBossGreen", "YingXiongHuiLayout",
                 "QunXiongZhengBaLayout"});
    removeTexiao();
}

void mainScene::onCleanup() {
    BaseScene::onCleanup();
    // Another main scene may have registered itself by now, and its pointer must stay.
    if (game.mainScene.get() == this) game.mainScene = nullptr;
}

void mainScene::continueGuide() {
    lr.req(Beat{});
    if (getVipRank() > 0)
        insist(GetVipGiftsInfo{}, [](const GetVipGiftsInfo::Answer&) {}); // for the mark of its button
    const LoginGuide guide = stepAfterLogin(GuideStep::stored());
    swingsIn_ = true;
    // Set before the dispatch below, so listeners to GuideMsg find the step already current.
    guideStep.setCurTaskId(guide.step);
    if (guide.isKept) guideStep.remember(guide.step);
    if (guide.unfolds) unfold();
    // Only noted here: showRing sends the message once the anchor has its size.
    pointsAtNewCamp_ = guide.isForced;
    if (guide.isTold) game.dispatch(GuideMsg{guide.step, this});
}

void mainScene::offerLoginReward() {
    constexpr int fromCampLv = 15;
    if (getCampLv(0) < fromCampLv || !loginDays::isReady()) return;
    if (pages::exists("loginReward")) popUp("loginReward", {}, Layers::dialog);
}

// A guest who has updated the game is asked once to bind an account.
void mainScene::offerBinding() {
    constexpr int fromCampLv = 30;
    if (getCampLv(0) < fromCampLv || !isUpdateUserBind || store.integer("popBind") != 1) return;
    // Reset before the question, so closing it without binding also counts as asked.
    store.set("popBind", 0);
    ask(
        "请尽快绑定账号，避免账号丢失！", [] { pages::show("bindingLayout", {}, Layers::page); }, {}, "isNeedBinding");
}

// ---- the line-up --------------------------------------------------------------------------------------------------

void mainScene::pickCamp(int camp) {
    // Camps count from 1: camp 2 is m_kCamp[1], and camp 3 with two entries counts as empty
    // without being read.
    const bool isEmpty = std::size_t(camp) > player().m_kCamp.size() ||
                         player().m_kCamp[std::size_t(camp - 1)].m_uiCardIndex == emptySlot;
    const bool isOpen = camp <= getUpCardNum();
    if (!isOpen) notice("CampUpgradeError2");
    if (isOpen && getModuleSwitch("CampEnter"))
        isEmpty ? pages::push("upgradeItem", HeroPicker{.index = camp}) : pages::push("updateLayout", CampPlace{camp});
    // Sent for a closed camp too; the anchor stands for the tapped card, since a tap means the
    // camp in front.
    game.dispatch(GuideBtnMsg{&widget(frontCard), this});
}

// The tutorial teaches one camp at a time, and brings it to the front.
void mainScene::showRing() {
    const int step = guideStep.getCurTaskId();
    // Set from newCamps alone: steps 10201 and 10056 bring a camp forward too but leave the ring
    // free to turn.
    ring_->isLocked = isNewCampStep(step);
    ring_->redraw();
    static constexpr std::pair<int, int> taught[] = {{10032, 2}, {10201, 2}, {10046, 3},
                                                     {10056, 3}, {10107, 4}, {90300, 5}};
    const auto camp = std::ranges::find(taught, step, &std::pair<int, int>::first);
    // swingsIn_ is left alone here, so the swing waits for a redraw outside these lessons.
    if (camp != std::end(taught))
        ring_->show(camp->second);
    else if (std::exchange(swingsIn_, false))
        ring_->swingIn();
    const Size card = ring_->frontCard();
    // The anchor exceeds the card by 4 percent: 200 by 300 becomes 208 by 312.
    widget(frontCard).place() = {.centreX = 0, .centreY = 0, .width = card.width * 1.04, .height = card.height * 1.04};
    // After the anchor is placed, so that the tutorial points at its final size; exchange sends it
    // once.
    if (std::exchange(pointsAtNewCamp_, false)) game.dispatch(UiMsg{UiCode::CCNODE_ENTER, this, 1});
}

void mainScene::unlockNewCamp() {
    const auto camp = std::ranges::find(newCamps, guideStep.getCurTaskId(), &std::pair<int, int>::first);
    if (camp == std::end(newCamps) || camp->second == 2) return; // the second one waits for the home button
    revealCamp();
}

void mainScene::revealCamp() {
    const auto camp = std::ranges::find(newCamps, guideStep.getCurTaskId(), &std::pair<int, int>::first);
    // Touches stay blocked until unlock calls back, so it must do that in every case.
    game.setTouchesBlocked(true);
    // A step outside newCamps reveals camp 2.
    ring_->unlock(camp == std::end(newCamps) ? 2 : camp->second, [this] {
        game.setTouchesBlocked(false);
        game.dispatch(UiMsg{UiCode::CCNODE_ENTER, this, 1});
    });
}

PAGE(mainScene)
