/*
 * Shows the skill, materials and cost of one boss form and sends the request that composes or
 * raises it. The owner of the panel calls show(), which sets boss_ and isOwned_; refresh() then
 * derives next_, lacksMaterial_ and the state of the buttons, and compose() relies on these. The
 * panel doesn't move to the new form itself: after success it only celebrates, and a further
 * show() brings the new form. The truce runs apart from this, checked on every update.
 */
#include "screens/bossFragments/BossSuiPianHeChengLayout.h"

#include "core/Layers.h"
#include "core/events/guide.h"
#include "core/hardCoded.h"
#include "core/notices.h"
#include "core/pages.h"
#include "core/util.h"
#include "engine/ui/Layout.h"
#include "model/art.h"
#include "model/bossFragments.h"
#include "model/levels.h"
#include "model/messages/arena.h"
#include "model/messages/cards.h"
#include "model/params/dialogs.h"
#include "screens/bossFragments/bossCards.h"
#include "tables/Dialogue.h"
#include "widgets/altar.h"
#include "widgets/canPay.h"
#include "widgets/popIn.h"

#include <algorithm>

namespace {

// The separator is empty for the first gain only, so two gains read as name+value，name+value, with
// no comma at either end.
std::string describe(const BossComposeRow& boss) {
    std::string text = boss.SkillDesc + bossCards::whoGains(boss);
    const char* separator = "";
    for (const bossCards::Gain& gain : bossCards::gainsOf(boss)) {
        text += separator + gain.name + "+" + shortNumber(gain.value);
        separator = "，";
    }
    return text;
}

void tellOfAdvance(const BossComposeRow& boss) {
    const Weak<Node> talk = pages::show("DuiHuaLayout", DialogueRow{}, Layers::popup);
    if (!talk) return;
    popIn(talk->get<Widget>("pl_left")); // the dark behind it is there at once
    // Two runs: the quality in its own colour, then the sentence in the colour the label already
    // has.
    Text& text = talk->get<Text>("lbl_talk_left");
    text.setRuns({{bossCards::qualityName(boss.Quality), getColor(boss.Quality)},
                  {format(hardCoded("HARDMSG_0117"), {boss.Name}), text.label().style().color}});
}

} // namespace

BossSuiPianHeChengLayout::BossSuiPianHeChengLayout()
    : Screen("res/gui/daochu/BossSuiPianHeCheng.json"), materials_(get<Panel>("pl_materials")),
      gains_(add(make<RisingTexts>(), Layers::page)) {
    button("btn_help", [] { popUp("popBangzhu", HelpTopic{"魔神说明"}); });
    button("btn_mianzhan", [] { popUp("BossMianZhanTanChuKuangLayout"); });
    for (const char* step : {"btn_hecheng", "btn_shengji", "btn_jinjie"}) button(step, [this] { compose(); });

    onHold(get<Widget>("pl_skill"), [this](bool isHeld) { get<Widget>("pl_tip").setVisible(isHeld); });
    // Gold and fragments may differ after these answers, so counts and buttons are worked out
    // again.
    onAnswer<DiamondExchange>([this](const DiamondExchange::Answer&) { refresh(); });
    onAnswer<BossSuiFight>([this](const BossSuiFight::Answer&) { refresh(); });
    showTruce();
    onUpdate([this](double) {
        // Runs on each update but writes the labels only when the remaining seconds have changed.
        if (truceLeft() != truceShown_) showTruce();
    });
}

void BossSuiPianHeChengLayout::onEnter() {
    Screen::onEnter();
    offerLesson(*this);
}

void BossSuiPianHeChengLayout::show(CharId boss, bool isOwned) {
    // An unknown id gives null, and refresh() then returns at once, leaving the former contents in
    // place.
    boss_ = tb::BossCompose.find(boss);
    isOwned_ = isOwned;
    refresh();
}

bool BossSuiPianHeChengLayout::advances() const {
    constexpr int highestLevel = 9;
    // At level 9 the next step raises the quality instead of the level: an owned boss at level 8
    // gets btn_shengji, at level 9 btn_jinjie. Reads boss_ unchecked, so it must be set before.
    return isOwned_ && boss_->Lv == highestLevel;
}

void BossSuiPianHeChengLayout::refresh() {
    if (!boss_) return;
    const BossStep step = getNextBossSuiPianID(boss_->ID, isOwned_);
    next_ = tb::BossCompose.find(step.next);
    showSkill();
    // Has to run before the buttons are set, because it determines lacksMaterial_.
    showMaterials();
    get<Widget>("lbl_highest").setVisible(step.isHighest);
    get<Widget>("pl_cost").setVisible(next_);
    if (next_) says("lab_shuzi", "%d", next_->ComposeCost);
    const std::string_view way = !isOwned_ ? "btn_hecheng" : advances() ? "btn_jinjie" : "btn_shengji";
    for (const std::string_view name : {"btn_hecheng", "btn_shengji", "btn_jinjie"}) {
        Widget& button = get<Widget>(name);
        button.setVisible(name == way);
        // Without a next form the button can't be pressed, which is what lets compose() use next_
        // unchecked.
        button.setTouchable(next_);
        // Dim isn't locked: with gold or material lacking the button still takes a press, and
        // compose() tells the player why nothing happens.
        button.setBright(next_ && !lacksMaterial_ && player().m_uiGold >= next_->ComposeCost);
    }
}

void BossSuiPianHeChengLayout::showMaterials() {
    materials_.removeChildren();
    lacksMaterial_ = false;
    // Materials and numbers are paired by index. The shorter list sets the count, so four
    // materials with three numbers show three.
    const std::size_t kinds = next_ ? std::min(next_->Materials.size(), next_->MaterialNums.size()) : 0;
    for (std::size_t i = 0; i < kinds; ++i) {
        const BossFragmentRow* fragment = tb::BossFragment.find(next_->Materials[i]);
        if (!fragment) continue;
        const std::int64_t held = getBossSuiPianNum(fragment->ID);
        const int needed = next_->MaterialNums[i];
        Widget& place = materials_.add(buildLayout("res/gui/daochu/BossSuiPianCaiLiao.json"));
        const Ref<Widget> icon = getBossItemNodeJianDan(*fragment, needed, false, FragmentTouch::details);
        icon->setGrey(held < needed);
        place.get<Widget>("pl_icon").add(icon);
        // A fragment whose name begins with the boss's shows only the rest of it; another keeps
        // its full name.
        const bool isOfThisBoss = fragment->Name.starts_with(boss_->Name); // whose name stands above
        place.says("lbl_name", fragment->Name.substr(isOfThisBoss ? boss_->Name.size() : 0));
        place.says("lbl_shumu", "%d/%d", held, needed)
            .setTextColor(held < needed ? Color{255, 120, 96} : colors::white);
        lacksMaterial_ |= held < needed;
    }
    constexpr double room = 620, place = 100, widest = 60;
    // Three places would leave gaps of 160, cut to 60; five get (620 - 500) / 4 = 30. From seven
    // on the gap is negative and the places overlap. A single one gets 0, which avoids dividing by
    // zero.
    const double gap = kinds > 1 ? std::min((room - place * double(kinds)) / double(kinds - 1), widest) : 0;
    materials_.setArrangement({.flow = Flow::row, .gap = gap, .centred = true});
}

void BossSuiPianHeChengLayout::showSkill() {
    const char* unknown = "res/icons/skill/wenhao.png";
    Image& icon = get<Image>("icon_touxiang");
    if (!icon.setPicture(boss_->SkillSrc)) icon.setPicture(unknown);
    get<Widget>("img_locked").setVisible(!isOwned_);
    // Asks as if the boss were owned, whatever isOwned_ says, so that a locked boss also shows
    // what follows the form in view.
    const BossComposeRow* next = tb::BossCompose.find(getNextBossSuiPianID(boss_->ID, true).next);
    says("lbl_skill", "%s  %d级", boss_->SkillName, boss_->SkillLv);
    says("lbl_now", "当前等级：%s", describe(*boss_));
    says("lbl_next", next ? "下一等级：" + describe(*next) : "");
}

// Without roleDate it counts as no truce.
int BossSuiPianHeChengLayout::truceLeft() { return roleDate ? int(roleDate->iBossRemainTime) : 0; }

void BossSuiPianHeChengLayout::showTruce() {
    const int left = truceShown_ = truceLeft();
    get<Widget>("img_mianzhan").setVisible(left > 0);
    get<Widget>("btn_mianzhan").setVisible(left <= 0);
    says("lbl_mianzhan", left > 0 ? util::timeFmt(left) : "");
}

// The checks run from level through materials to gold, and the first that fails ends the attempt.
// The level limit applies only to a boss already owned, not to the first composing.
void BossSuiPianHeChengLayout::compose() {
    if (isOwned_ && getPlayerLv() < next_->LvLimit)
        return say("%s需要主公达到%d级~", bossCards::levelText(*next_), next_->LvLimit);
    if (lacksMaterial_) return notice("HARDMSG_0063");
    if (!canPay(Coin::gold, next_->ComposeCost)) return;
    // The request names the present form, not the one to be reached. That form is captured because
    // boss_ may point to another by the time the answer comes.
    send(BossSuiPianHeCheng{boss_->ID}, [this, before = boss_](const BossSuiPianHeCheng::Answer& answer) {
        if (const BossComposeRow* after = tb::BossCompose.find(answer.uiBossID)) celebrate(*before, *after);
    });
}

void BossSuiPianHeChengLayout::celebrate(const BossComposeRow& before, const BossComposeRow& after) {
    // Only a rise in quality opens the talk; a mere level brings just the rising gains and the
    // flash.
    if (after.Quality > before.Quality) tellOfAdvance(before);
    for (const bossCards::Gain& gain : bossCards::gainsOf(after))
        gains_.say(bossCards::whoGains(after) + gain.name + "+" + shortNumber(gain.value));
    flashGrowth(get<Widget>("pl_step"), {}, 1);
}
