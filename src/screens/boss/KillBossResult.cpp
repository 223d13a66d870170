#include "core/pages.h"
#include "model/art.h"
#include "model/messages/arena.h"
#include "tables/WorldBossReward.h"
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
        line.setSize({540, 40});
        line.setArrangement({.flow = Flow::row, .gap = 10});
        addText(line, name + " 击杀第" + std::to_string(form) + "形态");
        addRewards(line, row);
    }

    void showRank(const DamageRow& row, const WorldBossRewardRow& reward) {
        Widget& line = get<ListView>("lvw_rank").appendModel();
        line.get<Text>("lbl_RewardName").setText("第" + std::to_string(row.uiRank) + "名");
        line.get<Text>("lbl_PlayerName").setText(row.acName);
        addRewards(line.get<Panel>("pl_Reward"), reward);
    }

    static void addRewards(Panel& line, const WorldBossRewardRow& row) {
        for (std::size_t i = 0; i < std::min(row.ItemIDs1.size(), row.ItemCounts1.size()); ++i)
            addReward(line, gameUtil::getItemIcon(row.ItemIDs1[i]), std::to_string(row.ItemCounts1[i]));
        if (row.RewardGolds > 0)
            addReward(line, "res/icons/item/icon_jinqian.png", std::to_string(row.RewardGolds / 10'000) + "W");
    }
    static void addReward(Panel& line, const std::string& picture, const std::string& count) {
        Image& icon = line.add(make<Image>(picture));
        icon.setSize({36, 36});
        addText(line, "x" + count);
    }
    static void addText(Panel& line, const std::string& words) {
        line.add(make<Text>(words, TextStyle{.size = 20, .color = {58, 36, 24}}));
    }
};

class KillBossResult_Green : public KillBossResult {
public:
    explicit KillBossResult_Green(const Param& news = {}) : KillBossResult(news, 'B') {}
};

PAGE(KillBossResult)
PAGE(KillBossResult_Green)
