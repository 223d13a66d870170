/*
 * Plays out on the board what the answer to a roll says. roll() sends the die and, with the
 * answer, updates the counts and calls throwDie(), which starts walk(); reach() then runs at each
 * square and land() at the end, where a square may send the mascot walking again. These steps
 * share square_, events_ and hasLapped_. The dice are disabled once a roll is sent and come back
 * only with a failure or the final landing, so two walks can't overlap.
 */
#include "core/Layers.h"
#include "core/notices.h"
#include "core/util.h"
#include "engine/anim/Skeleton.h"
#include "engine/scene/Action.h"
#include "engine/store/Store.h"
#include "engine/ui/Layout.h"
#include "model/art.h"
#include "model/battles.h"
#include "model/formations.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/maze.h"
#include "model/messages/battle.h"
#include "model/params/dialogs.h"
#include "model/params/formations.h"
#include "model/params/maze.h"
#include "screens/activities/ActivityPage.h"
#include "screens/campaign/stageStart.h"
#include "tables/mazemapTB.h"
#include "widgets/Countdown.h"
#include "widgets/ask.h"
#include "widgets/canPay.h"
#include "widgets/iconPlaces.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

#include <algorithm>

// The maze: a mascot walks a loop of twenty squares by the points of a die. On them lie things, heroes, short cuts and
// battles, which a troop of its own fights; each lap brings a box and changes what lies there.
//
//   roll -> the die falls -> walk -> land -> what the square gives -> its battle
//
// The server has decided and paid all of it with the answer to the roll. In files of their own:
//
//   XuanZheDianShuLayout      the points of a die that falls as the player wants
//   MiGongPaiHangBangLayout   who has walked the most laps
class MiGongXunBaoLayout : public ActivityPage {
public:
    using Param = MiGongHuoDong::Answer;

    // The step is brought into 1 to 20, because the squares are looked up by number: 0 becomes 1,
    // and 25 becomes 20.
    explicit MiGongXunBaoLayout(const Param& maze)
        : ActivityPage("res/gui/daochu/MiGongXunBao.json"), maze_(maze), map_(tb::mazemapTB.find(maze.uiMapID)),
          mascot_(get<Widget>("pl_board").add(make<Skeleton>("res/spines/lrbengpao/lirrapao"), above)),
          square_(std::clamp(maze.uiStep, 1, squares)), chosenRolls_(maze.uiShenRollCount) {
        button("btn_roll", [this] { rollForFree(); });
        button("btn_chosen", [this] { choosePoints(); });
        button("btn_formation", [this] { editLineUp(); });
        button("btn_ranking", [this] {
            add(pages::make("MiGongPaiHangBangLayout", MazeRanking{maze_.RewardInfos, mapPicture()}), above);
        });
        button("btn_help", [] { popUp("popBangzhu", HelpTopic{"迷宫"}); });
        onHold(get<Widget>("btn_mascot"), [this](bool isHeld) { get<Widget>("pl_speech").setVisible(isHeld); });
        onAnswer<setBattleInfo>([this](const setBattleInfo::Answer& answer) { lineUpChanged(answer); });

        // A player of rank 4 sees this part, but choosePoints() answers them with an offer to
        // recharge; the choice itself begins at rank 5.
        get<Widget>("pl_chosen").setVisible(getVipRank() >= vipToSee);
        showMap();
        showSquares(maze.EventInfos);
        mascot_.play("run", true);
        mascot_.setPosition(placeOf(square_));
        face();
        showCounts(maze.uiFreeCount, maze.iRemainTime, maze.uiLoops);
    }

    void onEnter() override { // also back from a battle: the server keeps the troop as it stands here
        ActivityPage::onEnter();
        insist(storedTroop(), [](const setBattleInfo::Answer&) {});
    }

private:
    static constexpr int squares = 20, above = 10;
    static constexpr int secondsToARoll = 3600;
    static constexpr int vipToSee = 4, vipToChoose = 5;
    static constexpr const char* hasAsked = "migongfree"; // whether the first paid roll on this device was asked about

    // ---- the board ------------------------------------------------------------------------------------------------

    Widget& squareAt(int square) const { return get<Widget>("img_" + std::to_string(square)); }
    Vec2 placeOf(int square) const { return squareAt(square).box().centre() - Vec2{0, 20}; }

    // map_ is null when the table has no row for the map's ID; then this picture, an empty name
    // and the item M001 stand in.
    std::string mapPicture() const { return map_ ? map_->src : "res/icons/activity/hdbj100_1.png"; }

    void showMap() {
        get<Image>("img_map").setPicture(mapPicture());
        says("lbl_map", map_ ? map_->mapName : "");
        addCentred(get<Widget>("pl_prize"),
                   getItemNode(getItem(map_ ? map_->RewardID : "M001"_id), {.isTouchable = true}))
            .run(repeat(2, sequence({scaleTo(1, 1.5), scaleTo(1, 1)})));
    }

    const storysTBRow* eventAt(int square) const {
        // Squares count from 1 and the list from 0, so square 1 reads entry 0. Callers must pass
        // at least 1; beyond a short list there is no event: with 18 entries, squares 19 and 20
        // give null.
        return std::size_t(square) > events_.size() ? nullptr : tb::storysTB.find(events_[std::size_t(square - 1)]);
    }

    void showSquares(const std::vector<CharId>& events) {
        events_ = events;
        for (int square = 1; square <= squares; ++square) {
            Widget& place = squareAt(square);
            // This runs again at every lap, so the former cover has to go first, or the new one
            // would lie on top of it.
            if (Node* before = place.findNode(coverName)) before->removeFromParent();
            const storysTBRow* event = eventAt(square);
            // Ordinary squares, and those without an event, stay bare.
            if (event && event->EVENTTYPE != EEVENTTYPE::PUTONG) cover(place, *event);
        }
    }

    void cover(Widget& square, const storysTBRow& event) {
        constexpr double small = 0.68;
        Widget& cover = square.add(buildLayout("res/gui/daochu/XunBaoFangKuai01.json"));
        cover.name = coverName;
        cover.place() = {.centreX = 0, .centreY = 0};
        // The handler keeps a reference to the table's row, not a copy, so the row must outlive
        // the cover.
        bind(cover, [&event] { preview(event); });
        Widget& glow = cover.get<Widget>("img_glow");
        glow.run(forever(sequence({fadeOut(1), fadeIn(1)})));
        cover.get<Image>("img_icon").setPicture(getMiGongIcon(event.IconSrc));
        const CardRow* card = event.EVENTTYPE == EEVENTTYPE::KAIPAI ? tb::Card.find(event.CardID) : nullptr;
        const ItemRow* item = event.EVENTTYPE == EEVENTTYPE::DAOJU ? tb::Item.find(event.ItemID) : nullptr;
        // With neither a card nor an item to show, including an ID that isn't in its table, the
        // event's own icon and the glow stay. Otherwise both are hidden below and the card or item
        // takes their place.
        if (!card && !item) return;
        glow.setVisible(false);
        cover.get<Widget>("img_icon").setVisible(false);
        addCentred(cover,
                   card ? getMinCardNode(*card, 0, {.isTouchable = true}) : getItemNode(*item, {.isTouchable = true}),
                   small);
    }

    // ---- counts ---------------------------------------------------------------------------------------------------

    static int mostFree() { return getSundryNum("A023"_id); }
    static int rollPrice() { return getSundryNum("A021"_id); }

    void showCounts(int used, int secondsToNext, int laps) {
        // The server counts the free rolls used, the page those left: with 10 at most and 4 used,
        // 6 remain. Should more be used than the table allows, it shows 0.
        free_ = std::max(mostFree() - used, 0);
        says("lbl_laps", "%d", laps);
        showRolls(secondsToNext);
    }

    // Draws from free_ and chosenRolls_, so both must be up to date before the call.
    void showRolls(int secondsToNext) {
        says("lbl_diamonds", "%d", player().m_uiMoney);
        says("lbl_free", "%d/%d", free_, mostFree());
        says("lbl_price", "%d", rollPrice());
        says("lbl_cost", "%d", costOfChosen());
        get<Widget>("pl_free").setVisible(free_ > 0);
        get<Widget>("pl_price").setVisible(free_ == 0);
        Text& time = get<Text>("lbl_time");
        time.setVisible(free_ < mostFree());
        // With all free rolls there, nothing is left to wait for: the time is hidden, and a
        // countdown still running from before is stopped.
        if (free_ >= mostFree()) return Countdown::stop(time);
        next_ = Countdown(time, secondsToNext, {.format = util::timeFmt}, [this] {
            // More than one roll may have come back by now, so the countdown is asked how many and
            // how long the next one takes. The sum is capped at the most allowed, and showRolls()
            // starts the next countdown unless that is reached.
            const auto [rolls, untilNext] = next_.returned(secondsToARoll);
            free_ = std::min(free_ + rolls, mostFree());
            showRolls(untilNext);
        });
    }

    int costOfChosen() const { return int(priceOfNext(EChangeToType::CHANGERTO_ROLL, chosenRolls_)); }

    // ---- the die --------------------------------------------------------------------------------------------------

    void rollForFree() {
        // The order matters: a full card bag stops free rolls too, a free roll is used before
        // diamonds are, and the question about paying comes only to those who can pay.
        if (cardBagIsFull()) return notice("cardIsFull");
        if (free_ > 0) return roll({});
        if (!canPay(Coin::diamond, rollPrice())) return;
        if (store.integer(hasAsked) != 0) return roll({});
        // Stored as the question is put, not when it is confirmed, so it comes once on this
        // device, whatever the player answers.
        store.set(hasAsked, 1);
        ask("免费次数已用完，是否花费钻石继续投掷？", [this] { roll({}); });
    }

    void choosePoints() {
        if (getVipRank() < vipToChoose)
            return ask("神骰需要VIP5，是否前往充值？", [this] { openRecharge([this] { closeCentre(); }); });
        const ChosenRoll choice{costOfChosen(), [this](int points) {
                                    // The cost is worked out again when the points are chosen, and
                                    // the player's diamonds are checked only then; the dialog can
                                    // be opened without enough of them.
                                    if (canPay(Coin::diamond, costOfChosen())) roll({.iType = 1, .uiNum = points});
                                }};
        popUp("XuanZheDianShuLayout", choice, Layers::popup);
    }

    // An empty die is an ordinary roll, free or paid; iType 1 with uiNum from 1 to 6 asks for
    // these points.
    void roll(const MiGongShaiZi& die) {
        const bool isSent = send(
            die,
            [this, isChosen = die.iType == 1](const MiGongShaiZi::Answer& answer) {
                // Counted before showCounts(), which shows the price of the next chosen roll from
                // this number.
                if (isChosen) ++chosenRolls_;
                showCounts(answer.uiFreeCount, answer.iRemainTime, answer.uiLoops);
                // Kept within 1 to 6, since the points also name the animation that shows the
                // die's face.
                throwDie(std::clamp(answer.uiRollNum, 1, 6));
            },
            [this](int) { rest(false); });
        // Only when the roll has gone out: otherwise neither callback would come to enable the
        // buttons again.
        if (isSent) rest(true);
    }

    void rest(bool on) { // of the dice, until the mascot has arrived
        for (const char* die : {"btn_roll", "btn_chosen"}) get<Widget>(die).setEnabled(!on);
    }

    void throwDie(int points) {
        Widget& holder = get<Widget>("pl_die");
        // Clears a die that may still lie there, so that there is just one.
        holder.removeChildren();
        Skeleton& die = holder.add(make<Skeleton>("res/spines/shaizi/skeleton"));
        die.setPosition({holder.size().width / 2, holder.size().height / 2});
        die.play("xuanzhuan", false);
        // The spin gives way to the face after 0.3 seconds, and the mascot sets off at the same
        // moment.
        die.after(0.3, [this, &die, points] {
            die.play(std::to_string(points), false);
            walk(points);
        });
    }

    // ---- the walk -------------------------------------------------------------------------------------------------

    void face() { // half of the loop leads to the left
        constexpr double size = 0.17;
        // Judged by the square just reached, for the step that follows: the mascot turns left on 6
        // and right again on 16. The negative width mirrors it.
        const bool isLeft = square_ >= 6 && square_ <= 15;
        mascot_.setScale({isLeft ? -size : size, size});
    }

    void walk(int steps) {
        constexpr double secondsASquare = 0.5;
        Actions way;
        for (int i = 1; i <= steps; ++i) {
            // Wraps from 20 to 1: from square 19 with 3 points, the steps lead to 20, 1 and 2. The
            // whole way is worked out before the first move, while square_ is still the start.
            const int next = (square_ + i - 1) % squares + 1;
            way.push_back(moveTo(secondsASquare, placeOf(next)));
            way.push_back(call([this, next] { reach(next); }));
        }
        way.push_back(call([this] { land(); }));
        mascot_.run(sequence(std::move(way)));
    }

    void reach(int square) {
        square_ = square;
        face();
        // Square 1 ends a lap, whether the mascot stops there or walks on. The box waits in
        // hasLapped_ until the landing.
        if (square != 1) return;
        hasLapped_ = true;
        // The new lap's events come from the answer to the roll, as maze_ still holds those of the
        // arrival. They have to be in place before land() looks up its square: from 19 with 3
        // points, square 2 gives what the new list says.
        showSquares(MiGongShaiZiData->EventInfos);
    }

    void land() {
        get<Widget>("pl_die").removeChildren();
        const storysTBRow* event = eventAt(square_);
        // A short cut walks on and returns before the dice are enabled. hasLapped_ is kept, so a
        // lap finished on either stretch is rewarded at the last landing.
        if (event && event->EVENTTYPE == EEVENTTYPE::YIDONG && event->Step > 0) {
            say("前进" + std::to_string(event->Step) + "步");
            after(0.3, [this, steps = event->Step] { walk(steps); });
            return;
        }
        rest(false);
        Rewards found = event ? rewardsOf(*event) : Rewards{};
        // The exchange stands first so that the flag is cleared even without a map row; otherwise
        // it would carry over to a later landing.
        if (std::exchange(hasLapped_, false) && map_) found.push_back({.id = map_->LoopItemID});
        if (!found.empty()) showRewards(found, "恭喜获得");
        if (event && event->EVENTTYPE == EEVENTTYPE::ZHANDOU) fight(event->StageID);
    }

    static void preview(const storysTBRow& event) {
        if (event.Step != 0) say("前进" + std::to_string(event.Step) + "步");
        const Rewards rewards = rewardsOf(event);
        // A square that only moves the mascot has no rewards, and its preview ends with the
        // message above.
        if (rewards.empty()) return;
        const Weak<Node> shown =
            pages::show("GetItemReward", RewardReveal{rewards, "停留该点可以获得"}, Layers::dialog);
        if (shown) shown->get<Button>("btn_close").setTitle("知道了"); // nothing is received yet
    }

    void fight(CharId stage) { // until it has gone out: the square isn't reached again
        const BattleStart firstWave = FU::stageBattle(stage);
        fightParam._stageIsNew = false;
        insist(firstWave, [this](const BattleStart::Answer&) {
            // The player's diamonds are shown anew with the answer, before the battle takes over.
            says("lbl_diamonds", "%d", player().m_uiMoney);
            stageStart::enterBattle();
        });
    }

    // ---- the troop ------------------------------------------------------------------------------------------------

    static setBattleInfo storedTroop() {
        const StoredFormation troop = getBuZhenTab(mazeTroop);
        return {TroopType::maze, troop.kCamp, troop.kBackup, troop.kBattleForm};
    }

    void editLineUp() {
        // The editor opens only with the answer, and its record is read from the store at that
        // moment, not taken from what was sent.
        send(storedTroop(), [this](const setBattleInfo::Answer&) {
            openAbove("MiGongBuZhenLayout", NationLineUp{.record = getBuZhenTab(mazeTroop),
                                                         .troopTag = TroopType::maze,
                                                         .kNation = maze_.aeValidNation,
                                                         .src = mapPicture()});
        });
    }

    // Also to what the editor has sent, which lies above this page.
    void lineUpChanged(const setBattleInfo::Answer& answer) {
        // The same message serves other troops as well, and their answers must not touch this
        // page's hint.
        if (answer.eTroopType != TroopType::maze) return;
        Widget& gap = get<Widget>("pl_gap");
        // Removed first in any case: the arrow disappears once no camp is empty, and repeated
        // answers don't pile up several.
        gap.removeChildren();
        if (!hasEmptyCamp(answer.kCamp)) return;
        addCentred(gap, make<Image>("res/icons/hougong/pc_jiantou.png"), 0.5)
            .run(forever(sequence({spawn({scaleTo(1, 0.8), fadeTo(1, 125)}), spawn({scaleTo(1, 0.5), fadeIn(1)})})));
    }

    static constexpr const char* coverName = "cover";

    const Param maze_; // as the player came to it
    const mazemapTBRow* const map_;
    Skeleton& mascot_;
    std::vector<CharId> events_;
    // square_ stays within 1 to 20. chosenRolls_ starts from the server's count and is then raised
    // here with each chosen roll.
    int square_, chosenRolls_, free_ = 0;
    Countdown next_; // free roll
    bool hasLapped_ = false;
};

ACTIVITY_PAGE(MiGongXunBaoLayout, MiGongHuoDong, ACTIVITY_TYPE_MIGONG)
