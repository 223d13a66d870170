/*
 * Carries out what the player does for the beauty in view: presents, favour for diamonds and the
 * banquet. Each action checks its conditions, notes her Standing and sends its request with that
 * Standing in the callback. The answer hands it to favourCame(), which refreshes the scene and
 * compares old with new, so a rise is found by comparison and not read from the answer. The
 * Standing names her card, so the result stays hers even if the player has turned the page
 * meanwhile.
 */
#include "core/Layers.h"
#include "core/events/guide.h"
#include "core/hardCoded.h"
#include "core/notices.h"
#include "core/pages.h"
#include "core/util.h"
#include "engine/scene/Action.h"
#include "engine/ui/Layout.h"
#include "model/gates.h"
#include "model/guideStep.h"
#include "model/haremRoster.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/harem.h"
#include "screens/harem/haremScene.h"
#include "screens/harem/voices.h"
#include "tables/Harem.h"
#include "tables/VipExp.h"
#include "widgets/Screen.h"
#include "widgets/canPay.h"
#include "widgets/icons.h"

#include <algorithm>

// ---- presents -----------------------------------------------------------------------------------------------------

namespace {

// Kinds the player has none of are left out, so a used-up present vanishes when the list is built
// again.
std::vector<const ItemRow*> gifts() {
    constexpr int presents = 5;
    std::vector<const ItemRow*> all;
    for (const ItemRow& item : tb::Item)
        if (item.BelongTo == presents && getItemNum(item.ID) > 0) all.push_back(&item);
    util::powerSort(all, util::rising(&ItemRow::AddEffect));
    return all;
}

// Both run a round of 6 seconds: the first fades in, stays and fades out in seconds 0 to 3 while
// the second waits, then they change places. The equal lengths keep them from drifting into each
// other.
void takeTurns(Widget& first, Widget& second) {
    constexpr double fades = 1, stays = 1, turn = fades + stays + fades;
    first.run(forever(sequence({fadeIn(fades), delay(stays), fadeOut(fades), delay(turn)})));
    second.run(forever(sequence({delay(turn), fadeIn(fades), delay(stays), fadeOut(fades)})));
}

} // namespace

void haremScene::sendGift() {
    ListView& list = layout_.get<ListView>("lvw_wupin");
    // The list is rebuilt after each present, and keeping the offset lets the player tap on at the
    // same place. It is cut to the scroll range at the end, since the new list may be shorter.
    const double offset = list.offset();
    list.clear();
    const auto all = gifts();
    widget("lbl_noGifts").setVisible(all.empty());
    for (const ItemRow* gift : all) {
        Widget& row = list.append(buildLayout("res/gui/daochu/icon_wupin.json"));
        row.get<Widget>("pl_icon").add(getItemNode(*gift));
        row.says("lbl_shumu", "%d", getItemNum(gift->ID));
        row.says("lbl_name", gift->Name);
        row.says("lbl_effect", "好感+%d", gift->AddEffect);
        takeTurns(row.get<Widget>("pl_name"), row.get<Widget>("pl_effect"));
        row.tag = 10104; // the first lesson points at it
        Screen::bind(row, [this, &row, gift] {
            // While a page turns it isn't settled whom the present is for.
            if (!getModuleSwitch("HaremItemUse") || !pager_.isAtRest()) return;
            // Where the last of a kind lay, a finger that taps on and on meets the next kind.
            if (director.touch().isQuick && given_ && given_ != gift->ID && getItemNum(given_) == 0) return;
            given_ = gift->ID;
            game.dispatch(GuideBtnMsg{&row, this});
            give(*gift);
        });
    }
    list.setOffset(std::min(offset, list.scrollRange()));
}

void haremScene::give(const ItemRow& gift) {
    if (isAtTop()) return notice("favorFull");
    if (inView().bActive == 0) return notice("HaremActive");
    // The Standing is taken now, before the answer can change her favour or level.
    send(HaremItemUse{.m_uiBeautyId = inView().uiBeautyId, .m_uiItemId = gift.ID, .m_uiItemNum = 1},
         [this, before = standingOf(inView().uiCardID), effect = gift.AddEffect](const HaremItemUse::Answer&) {
             const CharId beauty = favourCame(before).beauty;
             // Each level of a beauty has an ID of its own, so another ID under the same card
             // means that she has risen. favourCame() has shown the rise by then, and the plain
             // notice is left out.
             if (beauty != before.beauty)
                 offerLessonNow(*this);
             else
                 notice("haremItemUse", effect);
             harem::speak(tb::Harem[beauty], harem::Occasion::present);
         });
}

// ---- favour for diamonds ------------------------------------------------------------------------------------------

namespace {

std::optional<int> priceOfFavour() {
    // Finds the number of the coming try: with 5 allowed and 5 left it is the 1st, with 2 left the
    // 4th. Without a price row for it there is no price, and courtFavour() stops.
    const int allowed = getVipPrivileges().HaremChargeTimes;
    const ExchangeXRow* price =
        getDiamondWithTimes(allowed - HaremInfoData->uiAddFavorLeftTimes + 1, EChangeToType::CHANGERTO_FAVOR);
    return price ? std::optional(price->ConsumeDiamond) : std::nullopt;
}

void sayFavour(std::int64_t favour, int crit) {
    const std::string words = format(hardCoded("haremItemUse"), {favour});
    Node* toast = pages::show("popThreeLayout", PopText{words}, Layers::toast); // also over her new level
    if (!toast) return;
    Text& text = toast->get<Widget>("pl_tishidi")
                     .add(make<Text>("暴击x" + std::to_string(crit), TextStyle{.size = 25, .color = {255, 0, 0}}));
    text.place() = {.right = 40, .centreY = 0};
}

} // namespace

void haremScene::showCourting() {
    layout_.says("lbl_favourLeft", "今日还可讨好%d次", HaremInfoData->uiAddFavorLeftTimes);
    layout_.says("lbl_favourNext", "好感+%d", getFavorTotal(HaremInfoData->uiAddFavorTotalTimes));
    if (const std::optional<int> price = priceOfFavour()) layout_.says("lbl_favourPrice", "%d", *price);
}

void haremScene::courtFavour() {
    // The guide hears of the press before price, level, diamonds and tries are checked, so a
    // lesson can go on even if nothing is bought.
    constexpr int fromLv = 9;
    if (!getModuleSwitch("HaremAddFavor")) return;
    if (getPlayerLv() < fromLv) return say("讨好9级开放");
    game.dispatch(GuideBtnMsg{&widget("btn_rewards"), this});
    const std::optional<int> price = priceOfFavour();
    if (!price) return;
    if (isAtTop()) return notice("favorFull");
    if (!canPay(Coin::diamond, *price)) return;
    if (HaremInfoData->uiAddFavorLeftTimes <= 0) return notice("taohaoNum");
    send(HaremAddFavorRet{inView().uiBeautyId},
         [this, before = standingOf(inView().uiCardID)](const HaremAddFavorRet::Answer& answer) {
             const Standing now = favourCame(before);
             harem::speak(tb::Harem[now.beauty], harem::Occasion::present);
             // Both totals count from her first level, so the difference is the whole gain even
             // when she has risen in between.
             sayFavour(now.favour - before.favour, answer.uiCrit); // on some days it counts double
         });
}

// ---- a banquet ----------------------------------------------------------------------------------------------------

void haremScene::feast() {
    if (!getModuleSwitch("HaremPaPaPa")) return;
    if (player().m_uiRemainPapapaNums <= 0) return notice("HARDMSG_0003");
    send(
        HaremPapapa{inView().uiBeautyId},
        [this, before = standingOf(inView().uiCardID)](const HaremPapapa::Answer&) {
            constexpr double seconds = 0.5, stamina = 60, favour = 3000;
            closeCurtains();
            // The wait is as long as the curtains take to close. Controls and touches come back
            // before favourCame(), which may open the reveal of a rise.
            after(seconds, [this, before] {
                harem::speak(beauty(), harem::Occasion::banquet);
                widget("pl_controls").setVisible(true);
                releaseTouches();
                favourCame(before);
                notice("papapa", int(stamina), int(favour));
            });
        },
        [](int result) {
            // A missing answer brings no notice from here; a refusal does.
            if (result != noAnswer) notice("HARDMSG_0003");
        });
}

// The stage is laid for the banquet: nothing else shows or can be touched until then.
void haremScene::closeCurtains() {
    claimTouches();
    widget("pl_controls").setVisible(false);
    const auto draw = [this](std::string_view half, double way) {
        Widget& curtain = pager_.page().get<Widget>(half);
        curtain.setVisible(true);
        // Moves the curtain out by its way first, then lets it slide back to where it stood: the
        // left one comes from 320 further left, the right one from 320 further right.
        curtain.setPosition(curtain.position() - Vec2{way, 0});
        curtain.run(moveBy(0.5, {way, 0}));
    };
    draw("pl_curtainLeft", 320);
    draw("pl_curtainRight", -320);
}

// ---- what favour does ---------------------------------------------------------------------------------------------

haremScene::Standing haremScene::standingOf(CharId card) const {
    // The card must be in roster_, as the search result is used without a test. uiFavor counts
    // within the present level, so the Exp of the rows before it is added: after levels of 100 and
    // 200, a favour of 50 makes 350.
    const Concubine& girl = *std::ranges::find(roster_, card, &Concubine::uiCardID);
    std::int64_t favour = girl.uiFavor;
    for (const HaremRow* level : tb::HaremOfCard.all(girl.uiCardID)) {
        if (level->ID == girl.uiBeautyId) break;
        favour += level->Exp;
    }
    return {card, girl.uiBeautyId, player().m_uiHaremLv, favour};
}

haremScene::Standing haremScene::favourCame(const Standing& before) {
    // Must come first: standingOf() reads roster_, which updateData() renews.
    updateData();
    const Standing now = standingOf(before.card);
    if (now.beauty == before.beauty) return now;
    const BeautyBonus bonus = bonusOf(tb::Harem[now.beauty]);
    // The reveal gets the growth of her bonus, not its new value: from 120 to 150 it shows 30.
    showRise({getLeaderLvWithHaremLv(before.haremLv),
              getLeaderLvWithHaremLv(now.haremLv),
              {{bonus.stat, bonus.value - bonusOf(tb::Harem[before.beauty]).value}},
              before.beauty,
              now.beauty});
    return now;
}

// In the first lesson a talk tells of it, and shows it with its second line.
void haremScene::showRise(const LeaderRise& rise) {
    constexpr int firstPresent = 10105;
    if (GuideStep::stored() == firstPresent)
        hougongEffect.rise = rise;
    else
        pages::show("commEffect", Reveal{.rise = rise}, Layers::guide);
}
