/*
 * Lists the steps of one beauty's favour with the bonuses she gives. The level she has reached and
 * the list of claimed steps decide how a row looks; favourStep() supplies its icon and words, and
 * rewardOf() tells presents from skills. Taking a present sends a request, and the answer adds the
 * step to claimed_ and changes that one row without building the list again.
 */
#include "engine/ui/Layout.h"
#include "model/art.h"
#include "model/haremRoster.h"
#include "model/inventory.h"
#include "model/messages/harem.h"
#include "model/params/cards.h"
#include "model/params/equipment.h"
#include "model/params/harem.h"
#include "model/params/items.h"
#include "model/rewards.h"
#include "screens/harem/favourSteps.h"
#include "tables/Harem.h"
#include "widgets/Screen.h"
#include "widgets/cardDetails.h"
#include "widgets/growingList.h"
#include "widgets/popIn.h"

#include <algorithm>

// What a beauty gives the leader, and what her favour brings: skills, which the leader learns by themselves, and
// presents that are taken here.
class haremHaoGan : public Screen {
public:
    using Param = FavourRewards;

    explicit haremHaoGan(const Param& of)
        : Screen("res/gui/hougong/haogan.json"), beauty_(tb::Harem[of.beauty]), claimed_(of.claimed) {
        button("btn_close", [this] { popOut(); });
        // Opened as a preview, the page has no way on to the leader.
        taught("btn_leader", [this] {
            close();
            popUp("leaderMsg", LeaderPage{.isFromHarem = true});
        }).setVisible(!of.isOnlySeen);
        says("lbl_name", beauty_.Name);
        says("lbl_level", "LV.%d %s", beauty_.Level, haremTitle(beauty_.Level));
        showBonuses();
        const std::vector<const HaremRow*> steps = getHaremUnlockSkill(beauty_.ID);
        fillList(get<ListView>("lvw_steps"), steps.size(), [this, steps](std::size_t i) { return row(*steps[i]); });
    }

private:
    void showBonuses() {
        // Sums over the player's own entries for her card; if there is none, sumsOf() gets an
        // empty list.
        std::vector<Concubine> known;
        std::ranges::copy_if(player().m_kConcubines, std::back_inserter(known),
                             [this](const Concubine& one) { return one.uiCardID == beauty_.CardID; });
        for (const BeautyBonus& bonus : sumsOf(known))
            get<Panel>("pl_bonuses")
                .add(buildLayout("res/gui/hougong/haogan_shuxing.json"))
                .says("lbl_sum", "%s +%s", bonus.name, shortNumber(bonus.value));
        if (beauty_.CardNation != ECardNation::None)
            says("lbl_scope", "%s武将属性加成", getCardNationForCH(beauty_.CardNation));
        constexpr int never = 1000;
        // Looks for the lowest level that brings a new picture: with such rows at 5 and 8 it ends
        // at 5.
        int changes = never;
        for (const HaremRow* level : tb::HaremOfCard.all(beauty_.CardID))
            if (level->IsNeedChangeShow == 1) changes = std::min(changes, level->Level);
        says("lbl_change", "美人好感达到%d级变形象", changes);
    }

    Ref<Widget> row(const HaremRow& level) {
        Ref<Widget> row = buildLayout("res/gui/hougong/haogan_danwei.json");
        const FavourStep step = favourStep(level);
        if (step.icon) row->get<Widget>("pl_icon").add(step.icon);
        row->says("lbl_name", step.name);
        row->says("lbl_about", step.about);
        row->says("lbl_level", "LV.%d", level.Level);
        // Her present level counts as reached: at level 4, the steps up to and including 4 are
        // open.
        const bool isReached = level.Level <= beauty_.Level;
        row->get<Widget>("pl_lock").setVisible(!isReached);
        // Skills need no taking, so their rows have no button and merely say whether the skill is
        // learnt.
        if (!rewardOf(level)) {
            row->get<Widget>("btn_take").setVisible(false);
            row->says("lbl_state", isReached ? "已领悟" : "");
            return row;
        }
        tellMore(*row, *rewardOf(level));
        show(*row, isReached, std::ranges::count(claimed_, level.ID) > 0);
        // The handler lives in a child of the row. Holding a Ref to the row there would make a
        // ring of owners that is never freed, so it gets a plain pointer.
        bind(row->get<Widget>("btn_take"), [this, &level, row = row.get()] { take(level, *row); });
        return row;
    }

    // Currencies have no page of details, and their rows stay without a handler.
    static void tellMore(Widget& row, const Reward& reward) {
        const CharId id = reward.id;
        if (reward.kind == RewardKind::equip)
            bind(row, [id] { popUp("equipLayout", EquipDetails{id}, Layers::popup); });
        if (reward.kind == RewardKind::item) bind(row, [id] { popUp("itemInfo", ItemDetails{id}, Layers::dialog); });
        if (reward.kind == RewardKind::card) bind(row, [id] { showCardDetails(CardDetails{id}, Layers::dialog); });
    }

    // A claimed step loses its button; an unclaimed one keeps it, greyed until her level is
    // reached.
    static void show(Widget& row, bool isReached, bool isClaimed) {
        row.get<Widget>("btn_take").setVisible(!isClaimed);
        row.get<Widget>("btn_take").setEnabled(isReached);
        row.says("lbl_state", isClaimed ? "已领取" : "");
    }

    void take(const HaremRow& level, Widget& row) {
        send(HaremHaoGanGet{level.CardID, level.ID}, [this, &level, &row](const HaremHaoGanGet::Answer&) {
            // Done in the answer, so a refused request leaves the step open. row() reads claimed_,
            // so a row built later shows it as taken too.
            claimed_.push_back(level.ID);
            show(row, true, true);
            showRewards({*rewardOf(level)}, "奖励领取成功！");
        });
    }

    const HaremRow& beauty_;
    std::vector<CharId> claimed_;
};

PAGE(haremHaoGan)
