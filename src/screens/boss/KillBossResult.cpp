#include "core/pages.h"
#include "engine/ui/Layout.h"
#include "model/messages/arena.h"
#include "tables/WorldBossReward.h"
#include "widgets/RewardStrip.h"
#include "widgets/Screen.h"

#include <algorithm>

// The news that a world boss has fallen: who brought down each of its forms, and who did most damage.
class KillBossResult : public Screen {
public:
    using Param = GetBossResult::Answer;

    explicit KillBossResult(const Param& news = {}, char boss = 'A') : Screen("res/gui/daochu/yibeidabai.json") {
        for (const char* way : {"btn_X", "btn_Back"}) button(way, [this] { popOut(); });
        for (std::size_t form = 0; form < std::min<std::size_t>(news.kHitters.size(), 3); ++form)
            if (!news.kHitters[form].acName.empty())
                showKiller(news.kHitters[form].acName, int(form) + 1, rewardRow(boss, int(form) + 8));
        for (std::size_t i = 0; i < std::min<std::size_t>(news.kDamageRank.size(), 10); ++i)
            if (news.kDamageRank[i].uiRank >= 1)
                showRank(news.kDamageRank[i], rewardRow(boss, bandOf(news.kDamageRank[i].uiRank)));
    }

private:
    static const WorldBossRewardRow& rewardRow(char boss, int number) {
        return tb::WorldBossReward[CharId(boss + std::string(number < 10 ? "00" : "0") + std::to_string(number))];
    }
    static int bandOf(int rank) { return rank <= 3 ? rank : rank <= 10 ? 4 : rank < 100 ? 5 : 6; }

    void showKiller(const std::string& name, int form, const WorldBossRewardRow& reward) {
        fill(get<Panel>("pl_killers").add(buildLayout(part)), name, "击杀第" + std::to_string(form) + "形态 获得：",
             rewardsOf(reward), false);
    }
    void showRank(const DamageRow& row, const WorldBossRewardRow& reward) {
        fill(get<ListView>("lvw_rank").append(buildLayout(part)), row.acName, "第" + std::to_string(row.uiRank) + "名",
             rewardsOf(reward), true);
    }

    static void fill(Widget& line, const std::string& name, const std::string& deed, const Rewards& won,
                     bool shortens) {
        line.says("lbl_PlayerName", "%s", name);
        line.says("lbl_RewardName", "%s", deed);
        Widget& place = line.get<Widget>("pl_Reward");
        Widget& strip = place.add(make<RewardStrip>(won, RewardStrip::Look{.icon = 56, .shortens = shortens}));
        strip.setAnchor({0, 0.5});
        strip.setPosition({0, place.size().height / 2});
        strip.setScale(std::min(place.size().width / std::max(strip.size().width, 1.0), 1.0));
    }

    static constexpr const char* part = "res/gui/daochu/yibeidabai_danwei01.json";
};

class KillBossResult_Green : public KillBossResult {
public:
    explicit KillBossResult_Green(const Param& news = {}) : KillBossResult(news, 'B') {}
};

PAGE(KillBossResult)
PAGE(KillBossResult_Green)
