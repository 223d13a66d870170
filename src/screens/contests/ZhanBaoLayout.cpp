/*
 * Asks for the reports that its parameter describes and turns each into a numbered fight with a
 * winner and a loser. The same parameter picks the title and supplies the area and battle type
 * when a report is replayed. The request goes out on each entry, so the list is built anew every
 * time.
 */
#include "core/pages.h"
#include "model/messages/arena.h"
#include "widgets/FightReports.h"

// The fights of one match in a contest between servers, or the player's own.
class ZhanBaoLayout : public FightReports {
public:
    using Param = ReportList;

    explicit ZhanBaoLayout(const Param& which) : which_(which) {}

    void onEnter() override { // also back from a battle
        FightReports::onEnter();
        insist(which_, [this](const ReportList::Answer& answer) { list(answer.briefReports); });
    }

private:
    const char* title() const {
        // These are the last numbers of each round: 0 is the player's own fights, 1 to 4 the
        // quarter-finals, 5 and 6 the semi-finals, and anything above the final. Type 5 fails the
        // second test and passes the third.
        constexpr int ownFights = 0, lastQuarterFinal = 4, lastSemiFinal = 6;
        return which_.uiType == ownFights          ? "我的战报"
               : which_.uiType <= lastQuarterFinal ? "四强赛战报"
               : which_.uiType <= lastSemiFinal    ? "半决赛战报"
                                                   : "决赛战报";
    }

    void list(const std::vector<BriefReport>& reports) {
        says("title", title());
        std::vector<Fight> fights;
        for (const BriefReport& one : reports) {
            // The size is read before the new fight is added, so the first one gets number 1.
            Fight& fight = fights.emplace_back(int(fights.size()) + 1);
            fight.report = one.reportId;
            // The player's id and home area must both match; an equal id from another area does
            // not count as the winner.
            const auto hasWon = [&one](std::uint32_t player, std::uint32_t home) {
                return one.winnerId == player && one.areaIdwin == home;
            };
            // If neither side matches the winner, both names stay as a new Fight has them, but the
            // fight is still listed.
            if (hasWon(one.charIdA, one.areaIdA)) {
                fight.winner = one.nameA;
                fight.loser = one.nameB;
            } else if (hasWon(one.charIdB, one.areaIdB)) {
                fight.winner = one.nameB;
                fight.loser = one.nameA;
            }
        }
        show(std::move(fights));
    }

    void watch(std::uint32_t report) override { replay(ReportView{report, which_.uiBattleArea, which_.uiBattleType}); }

    const ReportList which_;
};

PAGE(ZhanBaoLayout)
