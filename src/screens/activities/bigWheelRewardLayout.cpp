/*
 * Lists the steps of a reward for turns made and lets the player claim them. The steps come in
 * with the page's parameter, so nothing is requested on opening. Each row sends its own claim and,
 * once that is answered, changes only itself.
 */
#include "core/events/player.h"
#include "engine/ui/Layout.h"
#include "model/wheel.h"
#include "widgets/ClaimRow.h"
#include "widgets/Screen.h"
#include "widgets/iconPlaces.h"
#include "widgets/icons.h"

// What the lucky wheel pays for many turns, step by step, as long as there is some left.
class bigWheelRewardLayout : public Screen {
public:
    using Param = TotalRewardPool::Answer;

    explicit bigWheelRewardLayout(const Param& steps) : Screen("res/gui/daochu/JiangLi.json") {
        button("btn_close", [this] { close(); });
        on<NewDay>([this](const NewDay&) { close(); }); // what a round leaves comes by letter
        says("lbl_spins", "本次活动已转%d次", steps.uiTurnPlateCount);
        for (const TotalRewardPool::Tier& tier : steps.akRewardInfo) addTier(tier, steps.uiTurnPlateCount);
    }

private:
    void addTier(const TotalRewardPool::Tier& tier, int spins) {
        Widget& row = get<ListView>("lvw_tiers").append(buildLayout("res/gui/daochu/JiangLiDanWei.json"));
        row.says("lbl_goal", "累计转动%d次", tier.m_uiReciveCounts);
        row.says("lbl_progress", "%d/%d", spins, tier.m_uiReciveCounts);
        showLeft(row, tier.uiRewardAmount);
        constexpr double icon = 70;
        ListView& icons = row.get<ListView>("lvw_rewards");
        for (const Reward& reward : rewardsOf(tier)) icons.append(iconCell(getRewardNode(reward), icon));
        // The serial is copied, since the tier belongs to the parameter. The row is kept by
        // reference; this page takes no row out of the list.
        bind(row.get<Widget>("btn_claim"), [this, &row, serial = tier.m_uiSerial] { claim(row, serial); });
        const bool isReached = spins >= tier.m_uiReciveCounts;
        // With a goal of 50 and 60 turns made, flag 1 means claimed; otherwise 3 left means ready
        // and 0 left means locked. With 40 turns the row is locked whatever the flag says.
        if (isReached && tier.uiRewardGetFlag == 1)
            setClaim(row, Claim::claimed);
        else
            setClaim(row, isReached && tier.uiRewardAmount > 0 ? Claim::ready : Claim::locked);
    }

    static void showLeft(Widget& row, std::int64_t amount) { row.says("lbl_left", "剩余%d份", amount); }

    void claim(Widget& row, int serial) {
        send<TotalRewardPoolGet>({serial}, [&row](const TotalRewardPoolGet::Answer& answer) {
            // The amount is optional in the answer; without it the old number stays, and the row
            // still counts as claimed.
            if (answer.uiRewardAmount) showLeft(row, *answer.uiRewardAmount);
            setClaim(row, Claim::claimed);
        });
    }
};

PAGE(bigWheelRewardLayout)
