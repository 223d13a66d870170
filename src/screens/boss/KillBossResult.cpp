#include "core/pages.h"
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
            showRank(news.kDamageRank[i], rewardRow(boss, bandOf(news.kDamageRank[i].uiRank)));
    }

private:
    static const WorldBossRewardRow& rewardRow(char boss, int number) {
        return tb::WorldBossReward[CharId(boss + std::string(number < 10 ? "00" : "0") + std::to_string(number))];
    }
    static int bandOf(int rank) { return rank <= 3 ? rank : rank <= 10 ? 4 : rank < 100 ? 5 : 6; }

    void showKiller(const std::string& name, int form, const WorldBossRewardRow& row) {
        Panel& line = get<Panel>("pl_killers").add(make<Panel>());
        constexpr double gap = 10;
        line.setSize({540, 40});
        line.setArrangement({.flow = Flow::row, .gap = gap});
        const Text& text = line.add(make<Text>(name + " 击杀第" + std::to_string(form) + "形态  获得：",
                                               TextStyle{.size = 20, .color = {58, 36, 24}}));
        Widget& strip = line.add(make<RewardStrip>(rewardsOf(row)));
        const double room = line.size().width - text.size().width - 2 * gap;
        strip.setScale(std::min(room / std::max(strip.size().width, 1.0), 1.0));
    }

    void showRank(const DamageRow& row, const WorldBossRewardRow& reward) {
        Widget& line = get<ListView>("lvw_rank").appendModel();
        line.says("lbl_RewardName", "第%d名", row.uiRank);
        line.says("lbl_PlayerName", row.acName);
        line.get<Panel>("pl_Reward").add(make<RewardStrip>(rewardsOf(reward), RewardStrip::Look{.shortens = true}));
    }
};

class KillBossResult_Green : public KillBossResult {
public:
    explicit KillBossResult_Green(const Param& news = {}) : KillBossResult(news, 'B') {}
};

PAGE(KillBossResult)
PAGE(KillBossResult_Green)
