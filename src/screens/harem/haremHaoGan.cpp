#include "core/events/guide.h"
#include "core/pages.h"
#include "engine/ui/Layout.h"
#include "model/haremRoster.h"
#include "model/inventory.h"
#include "model/messages/harem.h"
#include "model/params/cards.h"
#include "model/params/harem.h"
#include "model/rewards.h"
#include "tables/Skill.h"
#include "widgets/Screen.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

#include <algorithm>

using namespace gameUtil;

// What a beauty's favour brings: skills that the leader learns by themselves, and presents that are taken here.
class haremHaoGan : public Screen {
public:
    using Param = FavourRewards;

    explicit haremHaoGan(const Param& of)
        : Screen("res/gui/hougong/haogan.json"), beauty_(tb::Harem[of.beauty]), claimed_(of.claimed),
          list_(get<ListView>("lvw_steps")) {
        button("btn_close", [this] { popOut(); });
        button("btn_leader", [this] {
            game.dispatch(GuideBtnMsg{&get<Widget>("btn_leader"), this});
            close();
            popUp("leaderMsg", LeaderPage{.isFromHarem = true});
        });
        says("lbl_name", "%s", beauty_.Name);
        says("lbl_level", "LV.%d %s", beauty_.Level, haremTitle(beauty_.Level));
        const BeautyBonus bonus = bonusOf(beauty_);
        says("lbl_bonus", "%s +%s", bonus.name, shortNumber(bonus.value));
        for (const HaremRow* step : getHaremUnlockSkill(beauty_.ID)) addStep(*step);
    }

private:
    void addStep(const HaremRow& step) {
        Widget& row = list_.append(buildLayout("res/gui/hougong/haogan_danwei.json"));
        row.says("lbl_level", "LV.%d", step.Level);
        const bool isReached = step.Level <= beauty_.Level;
        const auto reward = rewardOf(step);
        if (!reward) return addSkill(row, step, isReached);
        row.get<Widget>("pl_icon").add(getRewardNode(*reward));
        show(row, isReached, std::ranges::count(claimed_, step.ID) > 0);
        bind(row.get<Widget>("btn_take"), [this, &row, &step] {
            send(HaremHaoGanGet{step.CardID, step.ID}, [&row, &step](const HaremHaoGanGet::Answer&) {
                show(row, true, true);
                showRewards({*rewardOf(step)});
            });
        });
    }

    // Skills are learnt by themselves.
    void addSkill(Widget& row, const HaremRow& step, bool isReached) {
        const std::vector<CharId>& skills = getCardForID(step.CardID).Skills;
        const auto number = std::size_t(step.RelativeCount - 1);
        if (const SkillRow* skill = number < skills.size() ? tb::Skill.find(skills[number]) : nullptr)
            row.get<Widget>("pl_icon").add(getSkillNode(*skill));
        row.get<Widget>("btn_take").setVisible(false);
        row.says("lbl_state", isReached ? "已领悟" : "未领悟");
    }

    static void show(Widget& row, bool isReached, bool isClaimed) {
        row.get<Widget>("btn_take").setVisible(isReached && !isClaimed);
        row.says("lbl_state", isClaimed ? "已领取" : isReached ? "" : "未达到");
    }

    const HaremRow& beauty_;
    const std::vector<CharId> claimed_;
    ListView& list_;
};

PAGE(haremHaoGan)
