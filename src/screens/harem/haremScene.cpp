/*
 * Shows the roster as pages and keeps the controls around them in step with the beauty in view.
 * New data goes through updateData() to visit(), which renews roster_, opens the pager at the
 * wanted card and rebuilds the presents; the pager calls back updateBeauty() to fill a page and
 * arrive() to refresh the controls and let her speak. The pager's index points into roster_, so
 * inView() and beauty() need an opened pager, one whose current() isn't negative.
 */
#include "screens/harem/haremScene.h"

#include "core/DF/levels.h"
#include "core/Layers.h"
#include "core/events/guide.h"
#include "core/events/links.h"
#include "core/events/player.h"
#include "core/gameAudio.h"
#include "core/notices.h"
#include "core/session.h"
#include "engine/base/missing.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Action.h"
#include "engine/sound/Audio.h"
#include "engine/store/Store.h"
#include "engine/ui/Layout.h"
#include "model/art.h"
#include "model/gates.h"
#include "model/guideStep.h"
#include "model/haremRoster.h"
#include "model/levels.h"
#include "model/messages/harem.h"
#include "model/slotGame.h"
#include "screens/harem/favourSteps.h"
#include "screens/harem/voices.h"
#include "tables/Harem.h"
#include "widgets/CurrencyBar.h"
#include "widgets/Screen.h"
#include "widgets/effects.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

#include <algorithm>
#include <cmath>

// Beauties fill the screen: only the one in view and her neighbours stay.
static void letGoOfArt() {
    director.post([] { textures.removeUnused("res/card/show/"); });
}

haremScene::haremScene(const Param& visit)
    : BaseScene("haremScene"), visit_(visit), layout_(add(buildLayout("res/gui/hougong/hougong.json"))),
      pager_(
          layout_.get<PageView>("pvw_beauties"),
          [this](Widget& page, int index) { updateBeauty(page, roster_[std::size_t(index)]); },
          [this](int) { arrive(); }) {
    showCurrencies(widget("pl_currencies"));
    bindButtons();
    // A round takes 3.5 seconds for each part, whatever its first wait, because the last delay
    // makes up for it. So the beats stay 0.3 apart for good.
    double waits = 0; // one part of the banquet's button beats after another
    for (const char* part : {"img_heart1", "img_heart2", "img_heart3", "img_heart4", "pl_banquets"}) {
        widget(part).run(forever(sequence({delay(waits), scaleTo(0.3, 1.2), scaleTo(0.3, 1), delay(2.9 - waits)})));
        waits += 0.3;
    }
    layout_.get<PageView>("pvw_beauties")
        .listenTouch({.began = [this](const Touch& touch) { return touchBeauty(touch); },
                      .moved =
                          [this](const Touch& touch) {
                              // The touch isn't swallowed, so the pager can use the same finger to
                              // turn the page. Once it has moved more than 20 sideways the
                              // controls return, without waiting for its end.
                              constexpr double turnsThePage = 20;
                              if (std::abs(touch.point.x - touch.start.x) > turnsThePage) showControls(true);
                          },
                      .ended = [this](const Touch&) { showControls(true); },
                      .swallow = false});
    onReply<HaremShakeMsg>([this](const HaremShakeMsg::Answer& answer) {
        if (answer.result != 0) return;
        const SlotResult spin(answer);
        // A win without a row in the table is treated like a spin that wins no card: the data is
        // refreshed and the page stays.
        const HaremRow* winner = spin.winsCard() ? tb::Harem.find(spin.paired) : nullptr;
        if (winner) greeted_ = winner->CardID; // she is silent: the slot game is in front
        winner ? this->visit(winner->CardID) : updateData();
    });
    on<GameSeverConnectSucceed>([](const GameSeverConnectSucceed&) { lr.req(Beat{}); });
    on<NewDay>([this](const NewDay&) { ask(); });                        // new tries
    on<PlayerChanged>([this](const PlayerChanged&) { showBanquets(); }); // one comes back at noon and at six
}

void haremScene::onEnter() {
    BaseScene::onEnter();
    // Kept for onExit(), which puts the music back to it. The quiet volume is a share of the
    // player's own: 0.8 becomes 0.24.
    volume_ = audio.musicVolume();
    constexpr double quiet = 0.3; // so that voices are heard
    audio.setMusicVolume(volume_ * quiet);
    // With the slot game open on top, the player's picks from a scratch card are reported instead
    // of asking for the harem's state.
    if (findNode("haremShake"))
        reportPrizes();
    else
        ask();
    offerLesson(*this);
    constexpr int leadsBack = 10702;
    if (GuideStep::stored() == leadsBack) getPointAnime(widget("btn_back"), 1, "res/animation/ue044/ue044.ExportJson");
}

void haremScene::ask() {
    insist(HaremInfo{}, [this](const HaremInfo::Answer&) { updateData(); });
}

void haremScene::onExit() {
    gameAudio.stopSound();
    audio.setMusicVolume(volume_);
    BaseScene::onExit();
}

void haremScene::onCleanup() {
    BaseScene::onCleanup();
    letGoOfArt();
}

// Until the beauties have come, and while a page turns, only the way back works.
void haremScene::button(std::string_view name, std::function<void()> act) {
    Widget& pressed = widget(name);
    const bool isWayBack = name == "btn_back";
    Screen::bind(pressed, [this, &pressed, isWayBack, act = std::move(act)] {
        // The guide is told of the press even when the page still turns and act() is skipped.
        game.dispatch(GuideBtnMsg{&pressed, this});
        if (isWayBack || pager_.isAtRest()) act();
    });
}

void haremScene::bindButtons() {
    button("btn_back", [this] { goBack(); });
    button("btn_next", [this] { pager_.next(); });
    button("btn_previous", [this] { pager_.previous(); });
    button("btn_roster", [] { popUp("mingceLayout"); });
    button("btn_slots", [] {
        if (!getModuleSwitch("HaremShakeEnter")) return;
        if (getPlayerLv() < DF::LEVEL_LIMIT_SHAKE) return say("主人，灯笼机20级开放~");
        popUp("haremShake");
    });
    button("btn_rewards", [this] { openRewards(); });
    button("btn_preview",
           [this] { popUp("haremHaoGan", FavourRewards{.beauty = inView().uiBeautyId, .isOnlySeen = true}); });
    button("btn_favour", [this] { courtFavour(); });
    button("btn_banquet", [this] { feast(); });
}

// The next visit begins with the beauty in view, if she lives here.
void haremScene::goBack() {
    // Stored counted from 1, with 0 for nobody: the third beauty is kept as 3, and one who isn't
    // here yet as 0. first() reads it back.
    player().beautyIndex = pager_.current() >= 0 && inView().bActive != 0 ? pager_.current() + 1 : 0;
    leave();
}

// ---- who is there -------------------------------------------------------------------------------------------------

// Whom the visit begins with.
CharId haremScene::first() const {
    const std::vector<Concubine> roster = haremRoster();
    if (std::ranges::count(roster, visit_.cardId, &Concubine::uiCardID) > 0) return visit_.cardId;
    // For 0, the subtraction wraps to the largest number, which fails the test below and gives an
    // empty card. visit() finds no such card and opens the first page.
    const auto last = std::size_t(player().beautyIndex) - 1;
    return last < roster.size() ? roster[last].uiCardID : CharId{};
}

// Before the pager has opened there is no beauty in view, so the visit's own wish decides; later
// refreshes stay with whoever is shown.
void haremScene::updateData() { visit(pager_.current() >= 0 ? inView().uiCardID : first()); }

void haremScene::visit(CharId card) {
    // The roster must be renewed before the pager opens, as the callback that fills a page indexes
    // it. The place is looked up by card, since it may have changed with the new roster.
    roster_ = haremRoster();
    const auto wanted = std::ranges::find(roster_, card, &Concubine::uiCardID);
    if (!roster_.empty()) pager_.open(int(roster_.size()), wanted == roster_.end() ? 0 : int(wanted - roster_.begin()));
    sendGift();
}

// Who isn't in the harem yet stands behind a curtain.
void haremScene::updateBeauty(Widget& page, const Concubine& beauty) {
    const HaremRow& row = tb::Harem[beauty.uiBeautyId];
    const bool isHere = beauty.bActive != 0;
    Image& art = page.get<Image>("img_beauty");
    art.setPicture(row.IsNeedChangeShow == 1 ? getHaremSuperiorCard(row.ID) : getHaremCard(row.ID));
    constexpr double sway = 30; // it covers the page all the while
    // Takes the larger of two scales, so that neither width nor height leaves a gap. For a page of
    // 640 x 1136 and a picture of 600 x 1000 these are 1.07 and 1196 / 1000, so 1.196 wins; the 60
    // extra in height is room for the sway.
    art.setScale(std::max(page.size().width / art.size().width, (page.size().height + 2 * sway) / art.size().height));
    art.setColor(isHere ? colors::white : Color{15, 15, 15, 200});
    art.stopActions();
    art.run(forever(sequence({moveBy(2, {0, -sway}), moveBy(2, {0, sway})})));
    for (const char* half : {"pl_curtainLeft", "pl_curtainRight"}) page.get<Widget>(half).setVisible(!isHere);
}

void haremScene::arrive() {
    letGoOfArt();
    updateBeautyInfo();
    // She speaks when another beauty comes into view, and a refresh of the same one stays silent.
    // The slot game sets greeted_ beforehand to suppress the greeting.
    if (std::exchange(greeted_, inView().uiCardID) != inView().uiCardID) harem::greet(beauty());
}

void haremScene::updateBeautyInfo() {
    const HaremRow& row = beauty();
    const bool isHere = inView().bActive != 0;
    for (const char* part : {"pl_here", "pl_favour", "pl_ways", "btn_banquet", "pl_hold"})
        widget(part).setVisible(isHere);
    widget("pl_notYet").setVisible(!isHere);
    widget("btn_rewards").setVisible(getPlayerLv() >= DF::LEVEL_LIMIT_HAREMHAOGAN);
    // After the visibility above is set, so that the line is laid out for what shows now.
    layout_.get<Panel>("pl_ways").lineUpAgain();
    const std::string name = "res/icons/word/fonts_xieyizi_" + row.ImageName + ".png";
    layout_.get<Image>("img_name")
        .setPicture(resourceExists(name) ? name : "res/icons/word/fonts_xieyizi_xiaoqiao.png");
    layout_.says("lbl_level", "LV.%d  %s", row.Level, haremTitle(row.Level));
    const BeautyBonus bonus = bonusOf(row);
    layout_.says("lbl_bonus", "%s +%s", bonus.name, shortNumber(bonus.value));
    showBanquets();
    showFavour();
    showCourting();
    if (isHere) presentRewards();
}

void haremScene::showBanquets() {
    widget("pl_banquets").setVisible(player().m_uiRemainPapapaNums > 0);
    layout_.says("lbl_banquets", "%d", player().m_uiRemainPapapaNums);
}

bool haremScene::isAtTop() const { return beauty().Level >= getBeautyMaxLv(beauty().ID); }

void haremScene::showFavour() {
    LoadingBar& bar = layout_.get<LoadingBar>("bar_favour");
    if (isAtTop()) {
        bar.setPercent(100);
        layout_.says("lbl_favour", "满级");
        return;
    }
    // uiFavor is added to what the level has beyond the missing part: with Exp 500, LvUpExp 500
    // and favour 120 the bar reads 120/500; with LvUpExp 0 the 200 stands in and it reads 420/500.
    // The clamp keeps it between 0 and full, and max() avoids dividing by an Exp of 0.
    const int all = beauty().Exp, missing = inView().LvUpExp == 0 ? 200 : inView().LvUpExp;
    const int reached = std::clamp(all - missing + inView().uiFavor, 0, all);
    bar.setPercent(100.0 * reached / std::max(all, 1));
    layout_.says("lbl_favour", "%d/%d", reached, all);
}

// The first time that this device shows her, what her favour will bring lies before her and flies to its button.
void haremScene::presentRewards() {
    // The key uses her card and not her beauty ID, which changes with her level; otherwise the
    // show would come again after a rise. While the button is hidden the flag stays untouched, so
    // the show waits until the player's level allows it.
    const std::string key = inView().uiCardID.text() + "HaremBeauty";
    Widget& rewards = widget("btn_rewards");
    if (!rewards.isVisible() || !store.flag(key, true)) return;
    store.set(key, false);
    const Rect below = widget("pl_lower").worldBox();
    // The icons become children of the button, so the pile's place in the world has to be turned
    // into the button's own coordinates.
    const Vec2 pile = rewards.toLocal({below.centre().x, below.top() + 100});
    double wait = 0;
    for (const HaremRow* level : getHaremUnlockSkill(beauty().ID)) {
        const std::optional<Reward> reward = rewardOf(*level);
        const Ref<Widget> icon = reward ? getBareRewardNode(*reward, false) : favourStep(*level).icon;
        if (!icon) continue;
        icon->setAnchor({0.5, 0.5});
        icon->setPosition(pile);
        // They leave 0.3 seconds apart, and each lies below the one before, at 100, then 97, so
        // the one that flies next is on top.
        rewards.add(icon, 100 - int(wait * 10))
            .run(sequence({delay(wait),
                           spawn({moveTo(0.5, {rewards.size().width / 2, rewards.size().height / 2}),
                                  rotateBy(0.5, 360), scaleTo(0.5, 0.2)}),
                           removeSelf()}));
        wait += 0.3;
    }
}

// All is out of the way while a finger rests on her picture.
bool haremScene::touchBeauty(const Touch& touch) {
    // The test for a negative index comes first, because before the pager has opened there is no
    // page to look at.
    if (pager_.current() < 0 || !pager_.page().get<Widget>("img_beauty").worldBox().contains(touch.point)) return false;
    widget("lbl_hold").setVisible(false); // the player knows it now
    showControls(false);
    return true;
}

void haremScene::showControls(bool on) {
    // The moves below are relative: a second call with the same value would push the parts further
    // away. This lets through changes only, so each move out is matched by one back.
    if (std::exchange(controlsShow_, on) == on) return;
    struct Part {
        const char* name;
        Vec2 away;
    };
    constexpr Part parts[]{{"pl_lower", {0, -330}},
                           {"pl_currencies", {0, 80}},
                           {"pl_ways", {150, 0}},
                           {"btn_previous", {-90, 0}},
                           {"btn_next", {90, 0}}};
    for (const Part& part : parts) widget(part.name).run(moveBy(0.2, on ? Vec2{} - part.away : part.away));
    for (const char* part : {"pl_name", "btn_back"}) widget(part).setVisible(on);
}

// What the player has picked from a scratch card is theirs once the server has answered.
void haremScene::reportPrizes() {
    if (player().HaremGuaItem.empty()) return;
    insist(
        HaremGuaItem{player().HaremGuaItem}, [this](const HaremGuaItem::Answer&) { sendGift(); },
        [this](int result) {
            // A refusal empties the list, so the same picks aren't reported again on the next
            // return.
            player().HaremGuaItem.clear();
            lr.tellRefusal(result);
        });
}

void haremScene::openRewards() {
    if (getPlayerLv() < DF::LEVEL_LIMIT_HAREMHAOGAN) return say("主人，好感%d级开放~", DF::LEVEL_LIMIT_HAREMHAOGAN);
    send(
        HaremHaoGan{inView().uiCardID},
        [beauty = inView().uiBeautyId](const HaremHaoGan::Answer& answer) {
            // beauty is copied at the press, so the page that opens fits the card that was asked
            // about even if another is in view by then.
            popUp("haremHaoGan", FavourRewards{beauty, answer.uiData});
        },
        silently);
}

PAGE(haremScene)
