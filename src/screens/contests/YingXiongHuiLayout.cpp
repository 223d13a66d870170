/*
 * Supplies the shared contest page with what differs for a contest of a single team. ask() fetches
 * the state and passes it to show(), teamsOf() wraps the one stored line-up in a list, and enrol()
 * sends the first team of such a list back.
 */
#include "core/notices.h"
#include "core/pages.h"
#include "screens/contests/ContestPage.h"

// The heroes' contest: one team with its substitutes, on Tuesdays, Thursdays and Saturdays.
class YingXiongHuiLayout : public ContestPage {
public:
    YingXiongHuiLayout()
        : ContestPage({.layout = "res/gui/daochu/YingXiongHui.json",
                       .type = DF::EWholeBattleType::EWHB_SINGLE_BATTLE,
                       .help = "英雄会",
                       .closed = "英雄会每周二、四、六开启",
                       .shop = CountPicker::heroContest,
                       .shopSwitch = "YingXiongHuiDuiHuan",
                       .shopClosed = "英雄会兑换功能关闭"}) {}

private:
    void ask() override {
        insist(
            YingXiongHuiEnter{}, [this](const WholeBattleState& state) { show(state); }, [this](int) { refuse(); });
    }

    std::vector<TeamEditor::Team> teamsOf(const WholeBattleState& state) const override {
        // The braces fill the team by position: camp, substitutes, battle form. The enrolment
        // below takes them in another order, with the form in the middle.
        return {{state.Camp, state.Backup, state.BattleForm}};
    }

    void enrol(const std::vector<TeamEditor::Team>& teams) override {
        // front() needs a list that is not empty; TeamEditor keeps to this, as it holds one team
        // even after loading none.
        const TeamEditor::Team& team = teams.front();
        send(YingXiongHuiBaoMing{slotsOf(team.kCamp), team.kBattleForm, slotsOf(team.kBackup)},
             [](const auto&) { say("报名成功"); });
    }
};

PAGE(YingXiongHuiLayout)
