/*
 * Runs a sale page with a tab for buying and a tab for the ranking. ask() fetches the sale, notes
 * in type_ which draw runs, shows state and prizes and only then enables the buy button. A
 * purchase is answered with a new state and the IDs won, which showWon() looks up among the prizes
 * in FlashSaleData. The ranking is requested when its tab is chosen, and its reward bands are
 * filtered by type_, so the sale's own answer has to come first.
 */
#include "core/notices.h"
#include "core/pages.h"
#include "core/util.h"
#include "engine/scene/Director.h"
#include "model/inventory.h"
#include "model/messages/activities.h"
#include "model/params/cards.h"
#include "model/qualities.h"
#include "model/reveals.h"
#include "tables/Panicbuy.h"
#include "widgets/AskingScreen.h"
#include "widgets/ChoiceGroup.h"
#include "widgets/Countdown.h"
#include "widgets/RankBoard.h"
#include "widgets/fitHeight.h"
#include "widgets/iconPlaces.h"
#include "widgets/iconRows.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

#include <algorithm>

// The flash sale: each purchase draws from a pool with two heroes in it, who come for certain now and then. Its points
// rank the players of the server. (The message has the page's name.)
class FlashSalePage : public AskingScreen {
public:
    FlashSalePage() : AskingScreen("res/gui/daochu/shengdanchoujiang.json") {
        leaves("btn_back");
        giveHeight(get<Widget>("pl_draw"), 660);
        button("btn_buy", [this] { buy(); }).setEnabled(false); // until the prizes are known
        // A purchase's answer carries count, timers and rank again, so the page needs no second
        // request to stay current.
        onAnswer<FlashSaleLottery>([this](const FlashSaleLottery::Answer& answer) {
            showState(answer.uiExtractCount, answer.iFreeRemainTime, answer.iActivitiyRemainTime, answer.iRank);
            showWon(answer.uiData);
        });
        tabs_.callAgain();
        tabs_.choose(0);
    }

private:
    static constexpr int price = 280, points = 10;         // of one purchase
    static constexpr int untilMain = 50, untilSecond = 10; // purchases, for the two heroes

    void ask() override {
        insist(FlashSale{}, [this](const FlashSale::Answer& answer) {
            // Set before showPrizes(), which drops the rows of other draws by it.
            type_ = answer.uiExtractType;
            showState(answer.uiExtractCount, answer.uiFreeRemainTime, answer.uiActivitiyRemainTime, answer.iRank);
            showPrizes(answer.uiReward);
            get<Widget>("btn_buy").setEnabled(true);
        });
    }

    // Who taps on after a free one hasn't read yet what the next one costs.
    void buy() {
        // A quick tap is dropped only right after a free purchase. wasFree_ changes only past this
        // line, so further quick taps are dropped too until a slower one comes.
        if (wasFree_ && director.touch().isQuick) return;
        // Kept before the request goes out, because its answer sets isFree_ anew for the purchase
        // after this one.
        wasFree_ = isFree_;
        lr.req(FlashSaleLottery{});
    }

    // Flag and label change together, so that buy() judges by the price the player was shown.
    void showPrice(bool isFree) {
        isFree_ = isFree;
        says("lbl_price", "%d钻石", isFree ? 0 : price);
    }

    void showState(int count, int untilFree, int untilEnd, int rank) {
        says("lbl_score", "积分 %d", count * points);
        // Counts down to the next certain hero and never says 0: after 0 purchases it reads 50,
        // after 49 it reads 1, after 50 it is back at 50.
        says("lbl_main", "购买%d次必出", untilMain - count % untilMain);
        says("lbl_second", "购买%d次必出", untilSecond - count % untilSecond);
        // Rank -1 stands for a player who isn't on the board.
        says("lbl_rank", rank == -1 ? "未进入排行榜" : "排名 " + std::to_string(rank));
        showPrice(untilFree <= 0);
        // When the wait runs out while the page is open, the price turns free without another
        // request.
        Countdown(get<Text>("lbl_free"), untilFree, {.before = "免费计时:", .format = util::timeFmt},
                  [this] { showPrice(true); });
        Countdown(get<Text>("lbl_end"), untilEnd, {.before = "活动剩余 ", .format = util::timeFmt});
    }

    // A key for sorting only. Diamonds count as orange and gold as purple; a row that yields no
    // reward counts as white.
    static EQuality worthOf(const PanicbuyRow& row) {
        const std::optional<Reward> prize = rewardOf(row);
        if (prize && prize->kind == RewardKind::diamond) return EQuality::OrangeQuality;
        if (prize && prize->kind == RewardKind::gold) return EQuality::PurpleQuality;
        return prize ? qualityOf(*prize) : EQuality::WhiteQuality;
    }

    void showPrizes(std::vector<PanicbuyRow> rows) {
        // Best first; rows of equal worth keep the order in which they came.
        std::ranges::stable_sort(rows, std::greater{}, worthOf);
        Rewards others;
        for (const PanicbuyRow& row : rows) {
            // Rows of another draw, or without a readable reward, are passed over.
            const std::optional<Reward> prize = row.LotteryType == type_ ? rewardOf(row) : std::nullopt;
            if (!prize) continue;
            // The main flag goes before the second one. Should several rows carry the same flag,
            // the last of them stays, since showHero() empties its places first.
            if (row.IsMainCard == 1)
                showHero(*prize, {get<Panel>("pl_main"), get<Panel>("pl_mainIcon")}, true);
            else if (row.IsSecondaryCard == 1)
                showHero(*prize, {get<Panel>("pl_second"), get<Panel>("pl_secondIcon")}, false);
            else
                others.push_back(*prize);
        }
        fillIconRows(get<ListView>("lvw_prizes"), others.size(),
                     [others](std::size_t i) { return getRewardNode(others[i]); });
    }

    struct Places {
        Widget &card, &icon; // the icon stands beside what says when the hero comes for certain
    };
    static void showHero(const Reward& hero, const Places& places, bool shines) {
        // A hero missing from the card table leaves both places as they were.
        if (!tb::Card.find(hero.id)) return;
        const CardRow& row = getCardForID(hero.id);
        // The prizes are shown again with every answer to ask(), and without this the cards would
        // pile up.
        places.card.removeChildren();
        addCentred(places.card, getBigCardNode(row, hero.lv, BigCard::withLevel, shines)).onTap([id = hero.id] {
            popUp("cardInfoLayout", CardDetails{id, 0});
        });
        places.icon.removeChildren();
        places.icon.add(getMinCardNode(row, hero.lv, {.isTouchable = true}));
    }

    // One or two heroes come with all the lights; anything else in passing, so that one can buy on.
    static void showWon(const std::vector<CharId>& ids) {
        Rewards heroes;
        std::string words;
        for (const CharId id : ids) {
            // Only IDs are sent for what was won; the reward itself comes from the prize list. An
            // ID that isn't in it is left out of the words.
            const PanicbuyRow* row = FlashSaleData ? rowWith(FlashSaleData->uiReward, &PanicbuyRow::ID, id) : nullptr;
            const std::optional<Reward> won = row ? rewardOf(*row) : std::nullopt;
            if (!won) continue;
            words += (words.empty() ? "获得 " : "、") + nameOf(*won) + "*" + std::to_string(won->num);
            if (won->kind == RewardKind::card) heroes.push_back(*won);
        }
        // Two IDs that are both heroes are revealed. A hero and an item, or three heroes, get the
        // line of words instead.
        if (!heroes.empty() && heroes.size() == ids.size() && ids.size() <= 2) return reveal(heroes);
        if (!words.empty()) say(words);
    }

    void showRanks(const FlashSaleRank::Answer& answer) {
        board_.clear();
        // Points are worked out as in lbl_score: 7 purchases make 70.
        for (const RankRow& row : answer.kRanks) board_.add(row.rank, row.name, std::to_string(row.count * points));
        std::vector<RankReward> bands = answer.uiRankRewardRes;
        // The answer holds the bands of several draws, so those of the others are taken out of a
        // copy.
        std::erase_if(bands, [this](const RankReward& band) { return band.ActivityType != type_; });
        std::ranges::sort(bands, {}, &RankReward::RankFrom);
        showRankRewards(get<ListView>("lvw_rewards"), bands);
    }

    int type_ = 0;                          // which draw runs
    bool isFree_ = false, wasFree_ = false; // the next purchase, and the last
    // The base class has loaded the layout before the members are built, so widgets can be fetched
    // here.
    RankBoard board_{get<ListView>("lvw_ranks")};
    ChoiceGroup tabs_{*this, {"btn_draw", "btn_ranks"}, [this](int tab) {
                          get<Widget>("pl_draw").setVisible(tab == 0);
                          get<Widget>("pl_ranks").setVisible(tab == 1);
                          // The board is cleared before it is filled, so coming back to this tab
                          // doesn't double its rows.
                          if (tab == 1)
                              insist(FlashSaleRank{}, [this](const FlashSaleRank::Answer& ranks) { showRanks(ranks); });
                      }};
};

static const pages::Registration page("FlashSale", pages::maker<FlashSalePage>());
