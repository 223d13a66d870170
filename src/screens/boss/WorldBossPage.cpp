/*
 * Runs the page that the world bosses share. Each question to the server ends in show(), which
 * settles the status, the boss's form, the countdowns and the price, and then in showWays(), which
 * picks the button that fits. While the boss is open, pushed news of its life takes a shorter path
 * through showForm() and showWays(). When time runs out or a fight can't start, the page asks
 * again instead of reckoning the new state itself.
 */
#include "screens/boss/WorldBossPage.h"

#include "core/notices.h"
#include "core/util.h"
#include "model/battles.h"
#include "model/nations.h"
#include "model/params/dialogs.h"
#include "model/worldBoss.h"
#include "tables/WorldBossList.h"
#include "tables/WorldBossReward.h"
#include "widgets/RewardStrip.h"
#include "widgets/canPay.h"
#include "widgets/effects.h"
#include "widgets/popIn.h"

#include <algorithm>
#include <utility>

namespace {

// A boss has a row for each level, so the id alone wouldn't settle its full health and picture.
const WorldBossRow* formOf(CharId id, int level) {
    const auto row = std::ranges::find_if(
        tb::WorldBoss, [&](const WorldBossRow& one) { return one.RelatedID == id && one.Level == level; });
    return row == tb::WorldBoss.end() ? nullptr : &*row;
}

// Whose heroes do twice the damage.
std::string favoured(ECardNation nation) {
    const std::string name = nationName(nation);
    return nation == ECardNation::DongZhuo ? name + "军" : name;
}

} // namespace

WorldBossPage::WorldBossPage(const Boss& boss) : Screen(boss.layout), boss_(boss), ranks_(get<ListView>("listView")) {
    leaves("btn_back");
    runLRAction(button("btn_help", [] { popUp("popBangzhu", HelpTopic{"世界boss说明"}); }));
    button("btn_Rebirth", [this] { fightNow(false); });
    onAnswer<RefreshBossInfo>([this](const RefreshBossInfo::Answer& news) {
        // News of the boss counts only while it is open; otherwise it would replace the full
        // health shown before its coming.
        if (status_ != WorldBossStatus::open) return;
        showForm(news.uiBossId, news.uiBossLv, news.uiBossHp, true);
        showWays();
    });
    listRewards();
    // Called before any answer is in, so that the button and the hidden time have a proper state
    // from the start.
    showWays();
    tabs_.mark(fight);
}

void WorldBossPage::onEnter() {
    Screen::onEnter();
    ask();
}

void WorldBossPage::open(int tab) {
    get<Widget>("pl_boss").setVisible(tab == fight);
    get<Widget>("pl_ranks").setVisible(tab == ranks);
    // Going back to the fight asks for fresh numbers, as the boss may have lost life while the
    // ranks were on view.
    if (tab == fight) return ask();
    insist(GetDamageRank{}, [this](const GetDamageRank::Answer& answer) { showRanks(answer); });
}

void WorldBossPage::ask() {
    insist(GetSaberInfo{}, [this](const GetSaberInfo::Answer& state) { show(state); });
}

// ---- how the boss stands ------------------------------------------------------------------------------------------

void WorldBossPage::show(const GetSaberInfo::Answer& state) {
    // The boss is over when its form is known but its id isn't in the list for this page's type.
    // An id without a row doesn't count as over.
    isOver_ = formOf(state.uiBossId, state.uiBossLv) &&
              std::ranges::count(tb::WorldBossList[boss_.type].List, state.uiBossId) == 0;
    // The first answer has nothing to be compared with, so opening the page doesn't announce a
    // change.
    const bool wasKnown = std::exchange(isKnown_, true);
    // A boss that is over is treated as early, whatever status the answer gives; isOver_ keeps the
    // two apart where the words differ.
    const WorldBossStatus before = std::exchange(status_, isOver_ ? WorldBossStatus::early : state.uiStatus);
    if (status_ == WorldBossStatus::notOnThisServer) {
        tellDays();
        showPicture(std::string(boss_.picture));
        // The rest of the answer isn't shown for a boss that hasn't reached this server, so only
        // the buttons are still to be set.
        return showWays();
    }
    if (wasKnown && before != status_) say(isOver_ ? "世界BOSS已关闭" : "世界BOSS已开启");
    showForm(state.uiBossId, state.uiBossLv, state.uiBossHp, status_ == WorldBossStatus::open);
    showTimes(state);

    const std::string nation = favoured(state.uiNation);
    says("lbl_Dominant", nation.empty() ? "" : nation + "武将伤害增加100%");
    get<Widget>("pl_Bonus").setVisible(state.uiReviveNum > 0);
    says("lbl_Bonus", "全队攻击力 +%d%%", worldBoss::attackBonus(state.uiReviveNum));
    // Kept for fightNow(), so the price checked there is the one shown here.
    price_ = worldBoss::revivalPrice(state.uiReviveNum);
    says("lbl_NeedDia", "%d", price_);
    says("lbl_damage", "%d", state.uiDamageSum);
    showWays();
}

// Before it comes the boss is in full health.
void WorldBossPage::showForm(CharId id, int level, std::int64_t life, bool isHere) {
    const WorldBossRow* form = formOf(id, level);
    // An unknown form borrows the full health of the table's first row, so the bar still has
    // something to measure against.
    const std::int64_t whole = form ? form->HP : tb::WorldBoss.begin()->HP;
    if (!isHere) life = whole;
    isAlive_ = isHere && life > 0;
    const std::string picture = isHere && form ? form->UiSrc : std::string(boss_.picture);
    // The picture is set only when its path changes, not with each piece of news about the boss's
    // life.
    if (std::exchange(picture_, picture) != picture) showPicture(picture);
    says("lbl_BossBlood", "%d/%d", life, whole);
    // 250 of 1000 fills a quarter. The lower bound of 1 keeps a full health of 0 from dividing by
    // zero.
    get<LoadingBar>("bar_BossBlood").setPercent(100.0 * double(life) / double(std::max<std::int64_t>(whole, 1)));
}

double WorldBossPage::room() const {
    constexpr double life = 214, ways = 276;
    // What is left of the panel after the strips for life and buttons: 880 high leaves 390.
    return get<Widget>("pl_boss").size().height - life - ways;
}

void WorldBossPage::showTimes(const GetSaberInfo::Answer& state) {
    const auto askAgain = [this] { ask(); };
    using Format = std::function<std::string(std::int64_t)>;
    const auto hour = [this](std::int64_t) { return std::string("每日") + boss_.hour; };
    // A finished boss shows its daily hour instead of the seconds. With no time left there is no
    // callback, so such an answer can't set off another question by itself.
    Countdown(get<Text>("lbl_Time"), state.uiRestSec, {.format = isOver_ ? hour : Format(util::timeFmt)},
              state.uiRestSec > 0 ? std::function<void()>(askAgain) : nullptr);
    // Kept as a member because showWays() reads what is left of it; when it runs out, showWays()
    // brings the free button back.
    rest_ = Countdown(get<Text>("lbl_CdTime"), state.uiColdDownSec, {.before = "挑战冷却：", .format = util::timeFmt},
                      [this] { showWays(); });
}

// Into a fight leads one button at a time: the free one, or while the player rests the revival.
void WorldBossPage::showWays() {
    // Rest matters only while the boss lives. Once it has fallen, the free button returns, but
    // dull and disabled.
    const bool rests = isAlive_ && rest_.left() > 0;
    Widget& free = get<Widget>("btn_Fight");
    // The tap is set anew on each call, as the status can change while the page is open.
    if (status_ == WorldBossStatus::notOnThisServer)
        free.onTap([this] { tellDays(); });
    else
        bind(free, [this] { fightNow(true); });
    free.setVisible(!rests);
    free.setEnabled(isAlive_ || status_ == WorldBossStatus::notOnThisServer); // then it says when the boss will come
    free.setBright(isAlive_);
    for (const char* name : {"btn_Rebirth", "pl_CdTime", "pl_Tips"}) get<Widget>(name).setVisible(rests);
    // Over must be asked before early, because a boss that is over has the status early as well.
    says("lbl_phase", isOver_                             ? "已散场，下次降临"
                      : status_ == WorldBossStatus::early ? "距离开启"
                      : isAlive_                          ? "距离结束"
                                                          : "已被击败，距离散场");
    get<Widget>("pl_time").setVisible(isKnown_ && status_ != WorldBossStatus::notOnThisServer);
}

void WorldBossPage::tellDays() const {
    constexpr int day = 86400;
    // Whole days, rounded down: 200000 seconds are told as 2. It reads the stored answer, so one
    // must have come before.
    say(std::string(boss_.name) + "将在开服" + std::to_string(GetSaberInfoData->uiRestSec / day) + "天后降临哦~");
}

// ---- a fight ------------------------------------------------------------------------------------------------------

void WorldBossPage::fightNow(bool isFree) {
    // Only the revival costs diamonds; without enough of them nothing is sent.
    if (!isFree && !canPay(Coin::diamond, price_)) return;
    // Set before the request, since the answer goes straight on to create the fight scene.
    fightParam = {.uiCurrentStageID = "N702"_id, .uiOrder = player().m_uiBattleForm, .bIsFightSaber = true};
    send(
        FightBoss{isFree},
        [this](const GroupRecord&) {
            // If the scene can't be made, the page stays and asks how things stand now, just as
            // after a failed request.
            if (!FU::safeCreateFightScene()) ask();
        },
        [this](int) { ask(); });
}

// ---- who has done most damage -------------------------------------------------------------------------------------

void WorldBossPage::showRanks(const GetDamageRank::Answer& answer) {
    ranks_.clear();
    for (const DamageRow& row : answer.kDamageRank) ranks_.add(row.uiRank, row.acName, std::to_string(row.uiDamage));
    // The player's own rank is shown as at least 1, so an answer of 0 reads as 1.
    showRank(get<Widget>("pl_own"), std::max(answer.uiSelfRank, 1));
}

void WorldBossPage::listRewards() {
    constexpr int bands = 6; // of ranks; behind them lie the rewards for single blows
    int shown = 0;
    for (const WorldBossRewardRow& row : tb::WorldBossReward) {
        // The count goes up only for rows of this page's type, because a row of another type ends
        // the condition first. So the first six of its own rows are listed wherever they stand in
        // the table.
        if (row.WORLDBOSSTYPE != boss_.type || ++shown > bands) continue;
        Widget& line = get<ListView>("list_Reward").appendModel();
        line.says("lbl_RewardName", row.Name);
        line.get<Panel>("pl_Reward")
            .add(make<RewardStrip>(rewardsOf(row),
                                   RewardStrip::Look{.icon = 56, .shortens = true, .color = colors::white}));
    }
}
