/*
 * Shows the goals of one activity as rows with progress, rewards and a claim button, for several
 * kinds of activity. The constructor takes its own copy of the answer, puts the goals in order and
 * then fills the list, where lookOf chooses by kind how a row is described. The buttons remember a
 * goal by its index, so the order must not change once rows exist. After a claim the page isn't
 * asked for again: the row and the grand prize are updated in place.
 */
#include "core/DF/colors.h"
#include "core/DF/results.h"
#include "core/notices.h"
#include "model/art.h"
#include "model/bonds.h"
#include "model/levels.h"
#include "model/params/workshop.h"
#include "screens/activities/ActivityPage.h"
#include "tables/LuckySkill.h"
#include "widgets/ClaimRow.h"
#include "widgets/growingList.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

#include <algorithm>

namespace {

using Kind = EOpenningActivityType;

// Decides two things: that rows are judged by day instead of by goal, and that a claim marks today
// as taken.
bool isStreak(Kind kind) {
    return kind == Kind::ACTIVITY_TYPE_CONTINUS_CHARGE || kind == Kind::ACTIVITY_TYPE_DAILY_CONTUINE_CHARGE_2;
}

// For the level rush, this field holds how many packs there are in all.
std::int64_t packsOf(const ActivityDetail& goal) { return goal.RewardInfo.uiSpeciluiSpecilItemCountsItemID; }

std::string share(std::int64_t have, std::int64_t of) { return std::to_string(have) + "/" + std::to_string(of); }

} // namespace

// The centre's page of goals that each player reaches alone: a level, a sum recharged, a bond of heroes, days in a row.
class ActivityCommonOne : public ActivityPage {
public:
    using Param = ActivityPanel;

    explicit ActivityCommonOne(const Param& panel)
        : ActivityPage("res/gui/daochu/xinbanhuodong_01.json"), kind_(panel.activityType), state_(panel.reward),
          goals_(panel.reward.uiActivityDetailInfo) {
        // Shown even when there are no goals; everything after the next line needs at least one.
        showInfo(panel.info);
        if (goals_.empty()) return;
        if (kind_ == Kind::ACTIVITY_TYPE_LUCKYSKILL_CUSTOM_MADE) {
            says("lbl_time", "活动时间：永久");
            // What isn't claimed comes first, and within that the complete bonds; these are
            // negated because false sorts before true. It has to happen before the list is filled,
            // since each row keeps its index.
            std::ranges::stable_sort(goals_, {}, [](const ActivityDetail& goal) {
                return std::pair(goal.uiIsGet, !LuckSkillIsComplete(goal.RewardInfo.uiConValueID));
            });
        } else {
            showTimeLeft(state_.ileftSec, 2);
        }
        showGrandPrize();
        constexpr std::size_t atOnce = 5;
        fillList(
            list_, goals_.size(), [this](std::size_t index) { return row(index); }, atOnce);
    }

private:
    // The functions behind lookOf leave the rewards empty; they are added here for all kinds
    // alike.
    Ref<Widget> row(std::size_t index) {
        const ActivityDetail& goal = goals_[index];
        ClaimRow look = lookOf(goal, int(index) + 1);
        look.rewards = getRewardTab(goal.RewardInfo);
        Ref<Widget> row = getClaimRow(look, [this, index] { claim(index); });
        if (kind_ == Kind::ACTIVITY_TYPE_LUCKYSKILL_CUSTOM_MADE) showBondState(row->get<Text>("lbl_progress"), look);
        // An incomplete bond has nothing to claim, so the button gives way to one that shows the
        // heroes of the bond.
        if (kind_ == Kind::ACTIVITY_TYPE_LUCKYSKILL_CUSTOM_MADE && look.claim == Claim::locked) {
            row->get<Widget>("btn_claim").setVisible(false);
            row->get<Widget>("btn_view").setVisible(true);
            bind(row->get<Widget>("btn_view"), [bond = goal.RewardInfo.uiConValueID] {
                popUp("LuckInfoComplete", BondHeroes{bond}, Layers::dialog);
            });
        }
        return row;
    }

    // Starts from the label's present style, so that whatever isn't set here stays as the layout
    // has it.
    static void showBondState(Text& state, const ClaimRow& look) {
        TextStyle style = state.label().style();
        style.color = look.isReached ? DF::FONT_COLOR_ORANGE : DF::FONT_COLOR_WHITE;
        style.size = 20;
        style.outline = 1; // bright words on pale paper
        state.setStyle(style);
    }

    // The position counts from 1. It picks the picture of a level goal and is the day of a streak;
    // the other kinds don't use it.
    ClaimRow lookOf(const ActivityDetail& goal, int position) const {
        switch (kind_) {
        case Kind::ACTIVITY_TYPE_LEVEL_RUSH: return levelGoal(goal, position);
        case Kind::ACTIVITY_TYPE_LUCKYSKILL_CUSTOM_MADE: return bondGoal(goal);
        default: return isStreak(kind_) ? dayGoal(goal, position) : sumGoal(goal);
        }
    }

    // A claimed goal stays claimed, whether or not its condition holds now.
    static Claim claimOf(const ActivityDetail& goal, bool isReached) {
        if (goal.uiIsGet == 1) return Claim::claimed;
        return isReached ? Claim::ready : Claim::locked;
    }

    static ClaimRow levelGoal(const ActivityDetail& goal, int position) {
        // The packs are limited: with 100 in all and 37 taken, the row says 63/100. A claim needs
        // both the level and a pack that is left, while isReached goes by the packs alone.
        const std::int64_t level = goal.RewardInfo.uiConValue1, left = packsOf(goal) - goal.uiGetCount;
        return {.text = "等级达到" + std::to_string(level) + "级即可领取：",
                .progress = share(left, packsOf(goal)),
                .claim = claimOf(goal, getPlayerLv() >= level && left > 0),
                .isReached = left > 0,
                .picture = getActivityIcon("dengji" + std::to_string(position) + ".png")};
    }

    static ClaimRow bondGoal(const ActivityDetail& goal) {
        // A bond without a table row gives an empty name and counts as incomplete, so it can't be
        // claimed.
        const LuckySkillRow* bond = tb::LuckySkill.find(goal.RewardInfo.uiConValueID);
        const bool isComplete = bond && LuckSkillIsComplete(bond->ID);
        return {.text = "缘分：" + (bond ? bond->Name : std::string()),
                .progress = isComplete ? "（完成）" : "（未完成）",
                .claim = claimOf(goal, isComplete),
                .isReached = isComplete};
    }

    static std::string sumText(const ActivityDetail& goal) {
        return "充值" + std::to_string(goal.RewardInfo.uiConValue1) + "钻即可领取：";
    }

    // With 300 of 500 recharged the row says 300/500 and is locked; from 500 on it is ready until
    // claimed.
    static ClaimRow sumGoal(const ActivityDetail& goal) {
        const std::int64_t sum = goal.uiTotalRechargeValue, target = goal.RewardInfo.uiConValue1;
        return {.text = sumText(goal),
                .progress = share(sum, target),
                .claim = claimOf(goal, sum >= target),
                .isReached = sum >= target};
    }

    // Compares the row's day with the day the streak has reached. On day 3, rows 1 and 2 are
    // claimed, row 3 depends on today's sum and on whether today's reward was taken, and later
    // rows keep the general text. The goal's own uiIsGet isn't looked at.
    ClaimRow dayGoal(const ActivityDetail& goal, int day) const {
        ClaimRow look{.text = "连续充值更多好礼，期待哟！",
                      .picture = getActivityIcon("day" + std::to_string(day) + ".png")};
        const std::int64_t sum = state_.uiTodayRechargeValue, target = goal.RewardInfo.uiConValue1;
        const bool isToday = day == state_.uiConRechargeDay, hasEnded = state_.ileftSec <= 0;
        // Settled before the returns below, so that days already claimed still look claimed after
        // the activity has ended. Today's reward becomes ready only while time is left.
        if (day < state_.uiConRechargeDay || (isToday && state_.uiIsGet == 1))
            look.claim = Claim::claimed;
        else if (isToday && !hasEnded && sum >= target)
            look.claim = Claim::ready;
        if (hasEnded) return look;
        if (day < state_.uiConRechargeDay) look.text = "主人奖励已领取，请继续加油!";
        // The sum is today's alone, so no other day can show progress.
        if (!isToday) return look;
        look.text = sumText(goal);
        look.progress = share(sum, target);
        look.isReached = sum >= target;
        return look;
    }

    // ---- the thing that a streak leads to ---------------------------------------------------------------------------
    void showGrandPrize() {
        constexpr std::size_t firstDay = 7, secondDay = 15;
        if (kind_ != Kind::ACTIVITY_TYPE_CONTINUS_CHARGE) return;
        const int today = state_.uiConRechargeDay;
        // The streak leads to day 7 first and then to day 15. On day 7 it depends on the claim:
        // before it the seventh day's prize is shown, after it the fifteenth's.
        const std::size_t day =
            today < int(firstDay) || (today == firstDay && state_.uiIsGet == 0) ? firstDay : secondDay;
        // Days count from 1, so day 7 is goals_[6]. When there are fewer goals than that, there is
        // no prize and the panel is hidden.
        const std::optional<Reward> prize =
            day <= goals_.size() ? grandPrize(goals_[day - 1].RewardInfo) : std::nullopt;
        get<Widget>("pl_grand").setVisible(prize.has_value());
        // This runs again after a claim, and the new prize would otherwise lie on top of the old
        // one.
        get<Widget>("pl_grandPrize").removeChildren();
        if (!prize) return;
        get<Widget>("pl_grandPrize").add(getBareRewardNode(*prize));
        constexpr Color pale{249, 235, 196}, orange{255, 162, 0};
        get<Text>("lbl_grand").setRuns({{"连续充值 ", pale}, {std::to_string(day), orange}, {" 天可以获得", pale}});
    }

    static std::optional<Reward> grandPrize(const RewardInfo& info) {
        constexpr RewardKind kinds[]{RewardKind::item, RewardKind::equip, RewardKind::card};
        // The type counts from 1: 1 is an item, 2 equipment, 3 a card. Any other value gives no
        // prize and must not reach the array.
        if (info.uiRewardType < 1 || info.uiRewardType > int(std::size(kinds))) return std::nullopt;
        return Reward{.kind = kinds[info.uiRewardType - 1], .id = info.uiSpecilItemID};
    }

    // ---- claims -----------------------------------------------------------------------------------------------------
    void claim(std::size_t index) {
        // The row changes only when the server has accepted; a refusal leaves it as it was.
        send<AcitvityNewGetMsg>(
            {goals_[index].uiActivityID},
            [this, index](const AcitvityNewGetMsg::Answer& answer) { showClaimed(index, answer); },
            [this](int result) {
                // Packs can run out between drawing the page and the press, so this refusal has
                // words of its own in the level rush.
                if (kind_ == Kind::ACTIVITY_TYPE_LEVEL_RUSH && result == DF::soldOut)
                    say("主人慢了一点点，礼包被人抢完了T_T");
                else
                    lr.tellRefusal(result);
            });
    }

    void showClaimed(std::size_t index, const AcitvityNewGetMsg::Answer& answer) {
        Widget& row = list_.row(int(index));
        setClaim(row, Claim::claimed);
        // The answer may carry the number of packs taken by now, which is newer than the goal's
        // uiGetCount. With 100 packs and a value of 38, the row changes to 62/100.
        if (kind_ == Kind::ACTIVITY_TYPE_LEVEL_RUSH && answer.uiValue) {
            const std::int64_t packs = packsOf(goals_[index]);
            row.says("lbl_progress", share(packs - *answer.uiValue, packs));
        }
        if (!isStreak(kind_)) return;
        // The page works on its own copy, so the claim must be noted here before showGrandPrize
        // reads it; on day 7 this is what moves the prize on to day 15.
        state_.uiIsGet = 1;
        showGrandPrize();
    }

    Kind kind_;
    AcitvityNewInfoMsg::Answer state_;
    // Separate from the list inside state_: only this one is sorted, and the indexes of rows and
    // claims refer to it.
    std::vector<ActivityDetail> goals_;
    // Looked up once the base class has been given the layout that contains it.
    ListView& list_ = get<ListView>("lvw_rows");
};

// The kinds of activity that open this page. One added here is treated as a sum to recharge unless
// lookOf or isStreak names it.
ACTIVITY_PAGE(ActivityCommonOne, AcitvityNewInfoMsg, ACTIVITY_TYPE_LEVEL_RUSH, ACTIVITY_TYPE_ACCUM_CHARGE,
              ACTIVITY_TYPE_LUCKYSKILL_CUSTOM_MADE, ACTIVITY_TYPE_CONTINUS_CHARGE, ACTIVITY_TYPE_DAILY_ACCUM_CHARGE,
              ACTIVITY_TYPE_DAILY_CONTUINE_CHARGE_2)
