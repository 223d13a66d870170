/*
 * Supplies the shared contest page with what differs for a contest of three teams. The constructor
 * hands over the texts, the shop and the battle type, and ask() fetches the state and passes it to
 * show(). teamsOf() and enrol() are opposites: one turns the state's parallel arrays into teams,
 * the other turns teams back into parallel arrays.
 */
#include "core/DF/limits.h"
#include "core/notices.h"
#include "core/pages.h"
#include "screens/contests/ContestPage.h"

// The teams' contest: three teams without substitutes, on Sundays.
class QunXiongZhengBaLayout : public ContestPage {
public:
    QunXiongZhengBaLayout()
        : ContestPage({.layout = "res/gui/daochu/QunXiongZhengBa.json",
                       .type = DF::EWholeBattleType::EWHB_TEAM_BATTLE,
                       .help = "群雄争霸",
                       .closed = "群雄争霸每周日开启",
                       .shop = CountPicker::teamContest,
                       .shopSwitch = "QunXiongDuiHuan",
                       .shopClosed = "群雄争霸兑换功能关闭"}) {}

private:
    void ask() override {
        insist(
            QunYingHuiEnter{}, [this](const WholeBattleState& state) { show(state); }, [this](int) { refuse(); });
    }

    std::vector<TeamEditor::Team> teamsOf(const WholeBattleState& state) const override {
        constexpr std::size_t count = 3;
        std::vector<TeamEditor::Team> teams(count);
        // Each array is checked by itself, since either may hold fewer than three entries. With
        // two camps and three battle forms, the third team keeps an empty default camp but still
        // gets its form.
        for (std::size_t i = 0; i < count; ++i) {
            if (i < state.TotalCamp.size()) teams[i].kCamp = state.TotalCamp[i];
            if (i < state.TotalBattleForm.size()) teams[i].kBattleForm = state.TotalBattleForm[i];
            teams[i].kBackup.resize(DF::CAMP_TIBU_NUM); // nobody
        }
        return teams;
    }

    void enrol(const std::vector<TeamEditor::Team>& teams) override {
        QunYingHuiBaoMing enrolment;
        // Both arrays grow in the same pass, so one index means the same team in each, just as
        // teamsOf() pairs them when reading.
        for (const TeamEditor::Team& team : teams) {
            enrolment.auiCampCardSlot.push_back(slotsOf(team.kCamp));
            enrolment.aiBattleForm.push_back(team.kBattleForm);
        }
        send(enrolment, [](const auto&) { say("报名成功"); });
    }
};

PAGE(QunXiongZhengBaLayout)
