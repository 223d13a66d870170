/*
 * Runs the arena screen's three tabs from one server answer. ask sends QueryArena and redraw
 * paints the chosen tab from QueryArenaData; choosing a tab calls redraw again without a new
 * request. Within redraw the own rank is found first, because the rows and the scroll position are
 * worked out from rank_. A challenge goes from a row through challenge and fight to the battle
 * scene, and its result waits in lastFight until the ladder is next drawn.
 */
#include "core/events/guide.h"
#include "core/gameAudio.h"
#include "core/notices.h"
#include "core/pages.h"
#include "core/util.h"
#include "engine/anim/Armature.h"
#include "engine/draw/effects.h"
#include "engine/scene/Action.h"
#include "engine/ui/Layout.h"
#include "model/battles.h"
#include "model/gates.h"
#include "model/guideStep.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/arena.h"
#include "model/params/arena.h"
#include "model/params/dialogs.h"
#include "screens/arena/LotteryTab.h"
#include "tables/BaoXiang.h"
#include "widgets/AskingScreen.h"
#include "widgets/ChoiceGroup.h"
#include "widgets/Countdown.h"
#include "widgets/FighterHead.h"
#include "widgets/RankBoard.h"
#include "widgets/ask.h"
#include "widgets/canPay.h"
#include "widgets/effects.h"
#include "widgets/popIn.h"

#include <algorithm>
#include <array>

// The arena: the ladder of this server. A player challenges those whom the server lists beside them, and a victory
// swaps the ranks. Beside it lie the worship of the best and the draws for prestige (LotteryTab).
//
//   areanInfoLayout   another player, as the ladder and the contests show them
//   areanReward       what a rank earns every evening
class areanLayout : public AskingScreen {
public:
    using Param = ArenaTab;

    explicit areanLayout(const Param& start = {})
        : AskingScreen("res/gui/daochu/jingjichang.json"), list_(get<ListView>("lvw_players")),
          lottery_(get<Widget>("pl_lottery")) {
        leaves("btn_back");
        runLRAction(button("btn_help", [] { popUp("popBangzhu", HelpTopic{"擂台说明"}); }));
        button("btn_rewards", [this] { popUp("areanReward", LadderPlace{rank_, luckNum_}); });
        button("btn_draw", [this] { lottery_.draw(); });
        // The counters are redrawn even if the prize is not in the table or has no reward to show;
        // only reveal is left out then.
        onAnswer<ArenaLottery>([this](const ArenaLottery::Answer& answer) {
            lottery_.refresh();
            const BaoXiangRow* prize = tb::BaoXiang.find(answer.uiItemID);
            if (const auto won = prize ? rewardOf(*prize) : std::nullopt) reveal({*won});
        });
        decorate();
        // btnIndex counts from 1 and the tabs from 0: a start of 2 opens worship.
        tabs_.choose(start.btnIndex - 1);
    }
    void onExit() override {
        Screen::onExit();
        for (const char* medal : medals) armatureFiles.remove(medal);
    }

private:
    // The values are the positions of the buttons in tabs_, so both must keep the same order.
    enum Tab { ladder, worship, lottery };
    static constexpr std::array medals{"res/animation/ue014/ue014/ue014.ExportJson",
                                       "res/animation/ue014/ue014_02/ue014_02.ExportJson",
                                       "res/animation/ue014/ue014_03/ue014_03.ExportJson"};
    static constexpr std::int64_t taught = 19999; // the challenge that the tutorial points at

    // A light turns behind the title, and sparks rise at both of its ends.
    void decorate() {
        // The turn takes no time, so the light jumps by 90 degrees each half second and is round
        // after two seconds.
        get<Widget>("img_light").run(forever(sequence({delay(0.5), rotateBy(0, 90)})));
        for (const auto& [end, sparks] : {std::pair{"pl_sparks1", "ue012_01"}, {"pl_sparks2", "ue012_02"}})
            get<Widget>(end).add(make<Particles>("res/animation/ue012/" + std::string(sparks) + ".plist"));
    }

    void ask() override {
        insist(QueryArena{}, [this](const QueryArena::Answer& answer) {
            isKnown_ = true;
            // When the time to the reward runs out, the whole state is asked for again, which also
            // starts the next countdown.
            Countdown(get<Text>("lbl_time"), answer.uiLeftTimeForReward, {.format = util::timeFmt}, [this] { ask(); });
            redraw();
            meetTutorial();
        });
    }

    void redraw() {
        const int tab = tabs_.chosen();
        // The panels are switched before the test below, so a tab can be chosen while the first
        // answer is still under way.
        get<Widget>("pl_list").setVisible(tab != lottery);
        get<Widget>("pl_lottery").setVisible(tab == lottery);
        if (!isKnown_ || !QueryArenaData) return;
        QueryArena::Answer& state = *QueryArenaData;
        findOwnRank(state.pkSimPlayer);
        luckNum_ = state.uiArenaLuckyNum;
        says("lbl_lucky", "幸运数字 %d", luckNum_);
        says("lbl_free", "免费挑战 %d次", state.uiFreeLeftNumBattle);
        says("lbl_paid", "付费挑战 %d次", state.uiPayLeftNumBattle);
        lottery_.refresh();
        if (tab != lottery) showPlayers(state, tab == ladder);
    }

    // Without an own row the rank falls back to 1. Otherwise the new rank is stored in player() as
    // it is compared, so a rise from 15 to 12 tells of 3 places once and a later redraw finds no
    // difference.
    void findOwnRank(std::vector<LadderPlayer>& players) {
        rank_ = 1;
        const LadderPlayer* own = rowWith(players, &LadderPlayer::m_uiCID, player().m_uiCID);
        if (!own) return;
        rank_ = own->m_uiArenaRanking;
        const int before = std::exchange(player().m_uiArenaRanking, rank_);
        if (before > rank_)
            popUp("popTishiLayout",
                  Tip{.title = "挑战成功  ", .content = "排名上升" + std::to_string(before - rank_) + "名"});
    }

    // ---- the list -------------------------------------------------------------------------------------------------

    void showPlayers(const QueryArena::Answer& state, bool isLadder) {
        constexpr int most = 100; // rows that a page may take, whatever the server says
        const std::vector<LadderPlayer>& players = isLadder ? state.pkSimPlayer : state.pkSimplayerAdore;
        list_.clear();
        // The server's uiSize sets the count of rows, not the players sent: 15 with 12 players
        // leaves three rows with their player panel hidden.
        for (int i = 0; i < std::min(state.uiSize, most); ++i) {
            Widget& row = list_.append(buildLayout("res/gui/daochu/jingjichang_danwei01.json"));
            const bool isTaken = std::size_t(i) < players.size();
            row.get<Widget>("pl_player").setVisible(isTaken);
            if (isTaken) fill(row, players[std::size_t(i)], isLadder);
        }
        list_.jumpToPercent(isLadder && !players.empty() ? placeOfOwn(players.front().m_uiArenaRanking) : 0);
        constexpr int taughtFrom = 13; // the camp's level: the tutorial must find its row at rest
        // meetTutorial sets the flag after redraw, so for a camp above level 13 the list in which
        // the tutorial first points at a row does not slide.
        if (store.flag(playerKey("Guide13")) || getCampLv(0) <= taughtFrom) slideRowsIn(list_);
    }

    // Near the ends of the list the end itself is in view.
    double placeOfOwn(int first) const {
        // With the first row at rank 20, an own rank of 26 gives 50 percent; 23 gives 25 and goes
        // to the top, 29 gives 75 and goes to the end.
        const double percent = 100.0 * (rank_ - first) / 12;
        return percent > 70 ? 100 : percent < 30 ? 0 : percent;
    }

    void fill(Widget& row, const LadderPlayer& other, bool isLadder) {
        const bool isOwn = other.m_uiCID == player().m_uiCID;
        row.says("lbl_name", other.m_acPlayerName);
        row.says("lbl_power", "战力 %d", isOwn && !isLadder ? player().m_uiShenbing : other.m_uiShenbing);
        showRank(row, other.m_uiArenaRanking);
        showMedal(row, other.m_uiArenaRanking);
        showFighter(row.get<Widget>("pl_head"), other.m_uiLeaderID, {}, [this, id = other.m_uiCID] {
            send(OtherPlayerInfo{id}, [this](const OtherPlayerInfo::Answer& answer) { showCard(answer.kSimplayer); });
        });
        row.get<Widget>("img_own").setVisible(isOwn);
        row.get<Widget>("lbl_self").setVisible(isOwn);
        Widget &fight = row.get<Widget>("btn_tiaozhan"), &adore = row.get<Widget>("btn_mobai");
        fight.setVisible(isLadder && !isOwn);
        adore.setVisible(!isLadder && !isOwn);
        // At rank 8 the row of rank 7 gets the tag.
        if (other.m_uiArenaRanking == rank_ - 1) fight.tag = taught;
        bind(fight, [this, &fight, id = other.m_uiCID] { challenge(fight, id); });
        bind(adore, [this, &adore, id = other.m_uiCID] { worshipPlayer(adore, id); });
        // The exchange comes last in the test, so only the own ladder row uses up the victory, and
        // the particles play once for it.
        if (isLadder && isOwn && std::exchange(lastFight.isWon, false))
            row.add(make<Particles>("res/animation/ue015/ue015.plist"), 10)
                .setPosition({row.size().width / 2, row.size().height / 2});
    }

    // The first three have one that never stands still, the first two with sparks.
    static void showMedal(Widget& row, int rank) {
        // Index 0 belongs to rank 1; ranks outside 1 to 3 return here and keep the crest and the
        // badge.
        if (rank < 1 || std::size_t(rank) > medals.size()) return;
        constexpr double ofTheFirst = 1.3;
        Widget& place = row.get<Widget>("pl_medal");
        for (const char* still : {"img_crest", "img_badge"}) row.get<Widget>(still).setVisible(false);
        addEffect(place, medals[std::size_t(rank - 1)], rank == 1 ? ofTheFirst : 1);
        const char* sparks = rank == 1   ? "res/animation/ue014/ue014_04.plist"
                             : rank == 2 ? "res/animation/ue014/ue014_05.plist"
                                         : nullptr;
        if (sparks) place.add(make<Particles>(sparks)).setPosition({place.size().width / 2, place.size().height / 2});
    }

    void showCard(const OtherPlayer& other) {
        // Somebody outside the ladder list gets rank 0, which hides the rank on areanInfoLayout.
        const auto* entry =
            QueryArenaData ? rowWith(QueryArenaData->pkSimPlayer, &LadderPlayer::m_uiCID, other.m_uiCID) : nullptr;
        pages::show("areanInfoLayout", PlayerCard{other, entry ? entry->m_uiArenaRanking : 0}, Layers::page);
    }

    void worshipPlayer(Widget& button, std::uint32_t id) {
        // A redraw may clear the list before the answer comes, so the button is held weakly and
        // tested.
        send(ArenaAdore{id}, [adored = Weak<Widget>(&button)](const ArenaAdore::Answer&) {
            if (adored) adored->setEnabled(false);
            notice("mobaiSuccess");
        });
    }

    // ---- challenges -----------------------------------------------------------------------------------------------

    void challenge(Widget& pressed, std::uint32_t rival) {
        // Free challenges are used before paid ones; a paid one needs a yes and then enough
        // diamonds.
        if (QueryArenaData->uiFreeLeftNumBattle > 0) {
            fight(rival);
            game.dispatch(GuideBtnMsg{&pressed, this});
            return;
        }
        if (QueryArenaData->uiPayLeftNumBattle <= 0) return say("主人，今天的挑战次数用完啦~");
        constexpr int price = 10;
        ::ask("免费次数已用完，是否花费钻石继续挑战？", [this, rival] {
            if (canPay(Coin::diamond, price)) fight(rival);
        });
    }

    void fight(std::uint32_t rival) {
        // Filled first, because the request takes its order of battle from here. The buttons are
        // locked only if the request went out, and a refusal opens them again; after an answer the
        // fight scene takes over.
        fightParam = {.uiOrder = player().m_uiBattleForm, .bIsPvp = true};
        const bool isSent = send(
            ArenaBattle{rival, fightParam.uiOrder},
            [](const GroupRecord& answer) {
                lastFight.isWon = answer.bWin;
                FU::safeCreateFightScene();
            },
            [this](int result) {
                allowChallenges(true);
                lr.tellRefusal(result);
            });
        if (!isSent) return;
        allowChallenges(false);
        gameAudio.stopSound();
        gameAudio.playSoundKey("UE031");
    }

    // Goes over all rows, hidden ones too, so that no second challenge starts from the list while
    // one is waiting.
    void allowChallenges(bool on) {
        for (int i = 0; i < list_.count(); ++i) list_.row(i).get<Widget>("btn_tiaozhan").setEnabled(on);
    }

    void meetTutorial() {
        constexpr int firstChallenge = 10300;
        if (guideStep.getCurTaskId() != firstChallenge) return;
        store.set(playerKey("Guide13"), true);
        game.dispatch(GuideMsg{firstChallenge, this});
    }

    ListView& list_;
    LotteryTab lottery_;
    int rank_ = 1, luckNum_ = 0;
    bool isKnown_ = false; // the server has told how the ladder stands
    // Declared last, so it is built after list_ and lottery_, which redraw uses. Worship passes
    // without a switch; the ladder and the draws each depend on their own.
    ChoiceGroup tabs_{*this,
                      {"btn_ladder", "btn_worship", "btn_lottery"},
                      [this](int) { redraw(); },
                      [](int tab) { return tab == worship || getModuleSwitch(tab == ladder ? "Arena" : "Lottery"); }};
};

PAGE(areanLayout)
