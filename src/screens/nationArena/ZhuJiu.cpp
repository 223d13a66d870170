/*
 * Drives the national arena page from one server answer: ask() fetches it, show() keeps it in
 * state_ and picks the view for its status, and the other methods read that copy. When the
 * countdown runs out the page asks again, so it moves from stage to stage while it stays open. Up
 * to the closed status the line-up editor is in front, after that the bracket. Match buttons lead
 * to the fight reports, the entrants to a player's card, and the bet panel is filled from the same
 * eight fighters when it is first opened after an answer.
 */
#include "core/DF/levels.h"
#include "core/Layers.h"
#include "core/gameAudio.h"
#include "core/notices.h"
#include "core/pages.h"
#include "core/util.h"
#include "model/gates.h"
#include "model/levels.h"
#include "model/params/arena.h"
#include "model/params/dialogs.h"
#include "model/params/entrance.h"
#include "screens/nationArena/LineUpEditor.h"
#include "widgets/BetPanel.h"
#include "widgets/Bracket.h"
#include "widgets/Countdown.h"
#include "widgets/Screen.h"
#include "widgets/canPay.h"
#include "widgets/effects.h"
#include "widgets/popIn.h"

#include <algorithm>

// The national arena, every day on this server. At first players enrol a line-up (LineUpEditor); the best of eight
// groups then meet in the bracket, and before they do, everybody may bet on one of them.
//
//   nationReports      the fights of a match, to be seen again
//   popZhuRewardTips   what the places bring
class ZhuJiu : public Screen {
public:
    using Param = PageEntrance; // it looks the same from everywhere

    explicit ZhuJiu(const Param& = {}) : Screen("res/gui/daochu/zhujiu.json") {
        leaves("btn_back");
        runLRAction(button("btn_help", [] { popUp("popBangzhu", HelpTopic{"煮酒论英雄说明"}); }));
        button("btn_rewards", [] { popUp("popZhuRewardTips"); });
        button("btn_arena", [this] { reload(); });
        button("btn_guess", [this] { openBets(); });
        button("btn_toBracket", [this] { turnTo("pl_knockout"); });
        button("btn_zhaohui_0_2", [this] { askReports(NationReports::own); });
        ask();
    }
    void onExit() override {
        Screen::onExit();
        gameAudio.stopSound();
    }
    void uncovered() override { lineUp_.refresh(); }

private:
    using Status = NationArenaStatus;

    void ask() {
        insist(
            ArenaInfo{}, [this](const ArenaInfo::Answer& answer) { show(answer); }, silently);
    }

    // The button's way to a fresh answer. A closed module is passed over without a word, while a
    // level that is too low gets a notice. The constructor and the countdown call ask() directly
    // and skip both checks.
    void reload() {
        if (!getModuleSwitch("ZJLYX")) return;
        if (getPlayerLv() < DF::LEVEL_LIMIT_NATIONAREAN)
            return say("主人，国家擂台%d级开放~", DF::LEVEL_LIMIT_NATIONAREAN);
        ask();
    }

    void show(const ArenaInfo::Answer& answer) {
        state_ = answer;
        // The bets on screen belong to the previous answer, so the next openBets() has to lay them
        // out again.
        hasBets_ = false;
        get<Widget>("btn_guess").setBright(state_.eNationArenaStatus == Status::topEight);
        // This must come before countDown(), which uses the status as an index into its texts.
        // With a status outside the range the view in front stays as it is.
        if (state_.eNationArenaStatus < Status::enrol || state_.eNationArenaStatus > Status::done) return;
        countDown();
        if (state_.eNationArenaStatus <= Status::closed) {
            lineUp_.show(state_);
            return turnTo("pl_lineUp");
        }
        showBracket();
        turnTo("pl_knockout");
    }

    void turnTo(std::string_view view) {
        for (const char* one : {"pl_lineUp", "pl_knockout", "pl_betting"}) get<Widget>(one).setVisible(one == view);
    }

    // One text for each status, with an empty one at index 0. The countdown ends in ask(), whose
    // answer comes back here through show() and starts the next one. With no seconds left none is
    // started, so the page doesn't ask again and again.
    void countDown() {
        constexpr std::array next{"",           "距离报名截止", "距离八强揭晓", "距离四强决出",
                                  "距离半决赛", "距离决赛",     "距离下一届"};
        says("lbl_next", next[std::size_t(state_.eNationArenaStatus)]);
        if (state_.uiLeftSecond > 0)
            left_ = Countdown(get<Text>("lbl_time"), state_.uiLeftSecond, {.format = util::timeFmt}, [this] { ask(); });
    }

    // ---- the last eight -------------------------------------------------------------------------------------------

    std::vector<Entrant> eight() const {
        constexpr std::array groups{"第一组", "第二组", "第三组", "第四组", "第五组", "第六组", "第七组", "第八组"};
        std::vector<Entrant> all;
        for (const char* group : groups) {
            // The entrants collected so far give the index of this group: on the fourth pass it is
            // 3. If only three fighters came, groups four to eight get a default Fighter.
            const std::size_t i = all.size();
            const ArenaInfo::Fighter best =
                i < state_.akTop8Fighter.size() ? state_.akTop8Fighter[i] : ArenaInfo::Fighter{};
            all.push_back({best.uiCID ? best.uiLeaderCardId : CharId{}, best.acName, group});
        }
        return all;
    }

    void showBracket() {
        // The answer's ids have 32 bits and the bracket takes 64, so each round is copied into a
        // wider vector.
        const auto round = [](const std::vector<std::uint32_t>& ids) {
            return std::vector<std::uint64_t>(ids.begin(), ids.end());
        };
        std::vector<std::uint64_t> groups;
        for (const ArenaInfo::Fighter& best : state_.akTop8Fighter) groups.push_back(best.uiCID);
        bracket_.show(eight(),
                      {groups, round(state_.auiTop4Fighter), round(state_.auiTop2Fighter), {state_.uiFinalWinner}});
        // A match can be opened once the round after it is known: quarter-finals need the top
        // four, semi-finals the top two. The final has no later list to look at and goes by the
        // status instead.
        for (int match = 0; match < Bracket::finalMatch; ++match)
            bracket_.button(match).setEnabled(
                !(isQuarterFinal(match) ? state_.auiTop4Fighter : state_.auiTop2Fighter).empty());
        bracket_.button(Bracket::finalMatch).setEnabled(state_.eNationArenaStatus >= Status::done);
    }

    void openCard(int group) {
        const std::uint32_t id = state_.akTop8Fighter.at(std::size_t(group)).uiCID;
        if (id == player().m_uiCID) return say("这就是主公自己哦~");
        send(OtherPlayerInfo{.uiTargetCID = id, .uiType = 2}, [](const OtherPlayerInfo::Answer& answer) {
            pages::show("areanInfoLayout", PlayerCard{answer.kSimplayer}, Layers::page);
        });
    }

    // Matches are numbered through all rounds, and the first four, 0 to 3, are the quarter-finals.
    static bool isQuarterFinal(int match) { return match < 4; }

    // Match 2, for example, is a quarter-final: it needs at least the topFour status and asks for
    // reports of type firstQuarterFinal + 2.
    void openMatch(int match) {
        const Status from = isQuarterFinal(match)         ? Status::topFour
                            : match < Bracket::finalMatch ? Status::topTwo
                                                          : Status::done;
        if (state_.eNationArenaStatus >= from) askReports(NationReports::firstQuarterFinal + match);
    }

    void askReports(int type) {
        send(
            ArenaReportList{type},
            [this, type](const ArenaReportList::Answer&) {
                // The popup opens only when the answer is in, since it reads the reports from
                // ArenaReportListData and not from its parameter. It gets the seconds still left
                // here, to run a countdown of its own.
                popUp("zhanbaoLayout", NationReports{type, int(left_.left())});
            },
            silently);
    }

    // ---- bets -----------------------------------------------------------------------------------------------------

    void openBets() {
        const bool hasBet = state_.uiBetCharId != 0 && state_.uiGold != 0;
        // When betting is over, the panel still opens for a player who has bet, to show the choice
        // and the stake.
        if (state_.eNationArenaStatus > Status::topEight && !hasBet) return say("竞猜时间已过");
        // The exchange returns the old flag, so this block runs once for each answer. Opening the
        // panel again keeps what the player has picked, or the lock that bet() has set.
        if (!std::exchange(hasBets_, true)) {
            bets_.show(eight());
            const auto favourite =
                std::ranges::find(state_.akTop8Fighter, state_.uiBetCharId, &ArenaInfo::Fighter::uiCID);
            // The panel knows its entrants by their place among the eight, so the id that was bet
            // on is turned into an index.
            if (hasBet) bets_.lock(int(favourite - state_.akTop8Fighter.begin()), state_.uiGold);
        }
        turnTo("pl_betting");
    }

    // Sends the bet when both an entrant and a stake are chosen. The panel is locked only on the
    // server's answer, so after a failure the player can still change the choice.
    void bet() {
        if (bets_.entrant() == BetPanel::none) return say("请确认竞猜对象");
        if (bets_.stake() == 0) return say("请选择押注金额");
        send(
            ArenaGuessBet{state_.akTop8Fighter.at(std::size_t(bets_.entrant())).uiCID, bets_.stake()},
            [this](const ArenaGuessBet::Answer&) { bets_.lock(); }, offerGoldAfter);
    }

    ArenaInfo::Answer state_{};
    Countdown left_{};
    bool hasBets_ = false; // the bets are laid out, for these eight
    LineUpEditor lineUp_{*this};
    Bracket bracket_{
        get<Widget>("pl_bracket"),
        {.match = [this](int match) { openMatch(match); }, .entrant = [this](int group) { openCard(group); }}};
    BetPanel bets_{get<Widget>("pl_bets"), {10'000, 50'000, 100'000}, [this] { bet(); }};
};

PAGE(ZhuJiu)
