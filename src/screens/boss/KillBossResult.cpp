/*
 * Builds two lists from one answer: up to three killers, one for each form, and up to ten ranks by
 * damage. Both use the same line layout and the same fill(), and differ in their words, their
 * rewards and whether the reward strip shortens. The boss number picks the name in the title and
 * the rewards, and the second class is the same page for boss 2.
 */
#include "engine/ui/Layout.h"
#include "model/messages/arena.h"
#include "model/worldBoss.h"
#include "tables/CardCut.h"
#include "widgets/RewardStrip.h"
#include "widgets/Screen.h"
#include "widgets/fitHeight.h"

#include <algorithm>

// The news that a world boss has fallen: who brought down each of its forms, and who did most damage.
class KillBossResult : public Screen {
public:
    using Param = GetBossResult::Answer;

    explicit KillBossResult(const Param& news = {}, int boss = 1) : Screen("res/gui/daochu/yibeidabai.json") {
        for (const char* way : {"btn_X", "btn_Back"}) button(way, [this] { popOut(); });
        says("title", "%s已被击败", tb::CardCut[boss == 1 ? "H998"_id : "H999"_id].Name);
        lowerBoard(get<Widget>("img_Bg"));
        // The position in the list is the form, so a nameless entry is skipped without moving the
        // others: a name in second place alone still reads as form 2.
        for (std::size_t form = 0; form < std::min<std::size_t>(news.kHitters.size(), 3); ++form)
            if (!news.kHitters[form].acName.empty()) showKiller(news.kHitters[form].acName, int(form) + 1, boss);
        // The rank shown is the row's own, not its position. Rows ranked below 1 are left out but
        // still count towards the ten looked at.
        for (std::size_t i = 0; i < std::min<std::size_t>(news.kDamageRank.size(), 10); ++i)
            if (news.kDamageRank[i].uiRank >= 1) showRank(news.kDamageRank[i], boss);
    }

private:
    void showKiller(const std::string& name, int form, int boss) {
        fill(get<Panel>("pl_killers").add(buildLayout(part)), name, "击杀第" + std::to_string(form) + "形态 获得：",
             rewardsOf(worldBoss::lastBlowReward(boss, form)), false);
    }
    void showRank(const DamageRow& row, int boss) {
        fill(get<ListView>("lvw_rank").append(buildLayout(part)), row.acName, "第" + std::to_string(row.uiRank) + "名",
             rewardsOf(worldBoss::rankReward(boss, row.uiRank)), true);
    }

    static void fill(Widget& line, const std::string& name, const std::string& deed, const Rewards& won,
                     bool shortens) {
        line.says("lbl_PlayerName", name).setTextColor(colors::black);
        line.says("lbl_RewardName", deed).setTextColor(colors::black);
        Widget& place = line.get<Widget>("pl_Reward");
        Widget& strip = place.add(
            make<RewardStrip>(won, RewardStrip::Look{.icon = 56, .shortens = shortens, .color = colors::black}));
        // Anchored at the middle of its left edge, the strip keeps its start and its height in the
        // line when it is scaled.
        strip.setAnchor({0, 0.5});
        strip.setPosition({0, place.size().height / 2});
        // A strip too wide is shrunk to fit, a narrow one is never stretched: 400 in a place of
        // 300 gives 0.75, 200 stays at 1. The lower bound of 1 keeps an empty strip from dividing
        // by zero.
        strip.setScale(std::min(place.size().width / std::max(strip.size().width, 1.0), 1.0));
    }

    static constexpr const char* part = "res/gui/daochu/yibeidabai_danwei01.json";
};

class KillBossResult_Green : public KillBossResult {
public:
    explicit KillBossResult_Green(const Param& news = {}) : KillBossResult(news, 2) {}
};

PAGE(KillBossResult)
PAGE(KillBossResult_Green)
