/*
 * Deals nine hero cards plus a gift card and turns them over for payment. A tap on a card or on
 * btn_all passes the checks for a running request, the tutorial and the purse, then draw() sends a
 * CardLottery request. Its answer feeds turnOver(), and once that calls back, showGift() and
 * endLesson() run. The asking flag kept by CardTable holds off a second request meanwhile. pool_
 * decides the coin, the price and whether a certain hero is announced. When the nine lie open,
 * btn_again takes the place of btn_all and leads back to dealAll().
 */
#include "core/DF/results.h"
#include "core/Layers.h"
#include "core/ZuGameRet.h"
#include "core/events/guide.h"
#include "core/events/links.h"
#include "core/hardCoded.h"
#include "core/notices.h"
#include "core/pages.h"
#include "core/session.h"
#include "model/draws.h"
#include "model/guideStep.h"
#include "model/inventory.h"
#include "model/params/cards.h"
#include "model/params/dialogs.h"
#include "model/reveals.h"
#include "screens/draws/CardTable.h"
#include "tables/RuKou.h"
#include "widgets/Screen.h"
#include "widgets/canPay.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"
#include "widgets/sharePanel.h"

#include <algorithm>

namespace {

constexpr int dealt = 9, gift = 9; // the gift lies behind the nine

// Steps of the tutorial that end with a tap here, or forbid one.
constexpr int flipSteps[] = {10604, 60102, 70102, 80102};
// afterFlip stops single flips in tapped(), noFlipAll stops flipAll(), and backStep makes the back
// button report itself to the tutorial before the scene is popped.
constexpr int afterFlip = 10605, backStep = 10606, noFlipAll = 10037;

bool isAtStep(int step) { return guideStep.getCurTaskId() == step; }

Reward hero(CharId id, int lv) { return {.kind = RewardKind::card, .id = id, .lv = lv}; }

Rewards heroesOf(const CardLottery::Answer& answer) {
    Rewards heroes;
    // Ids and levels come in two lists matched by position. An id without a partner gets level 0
    // instead of a read past the end of cards.
    for (std::size_t i = 0; i < answer.uiCardIDs.size(); ++i)
        heroes.push_back(hero(answer.uiCardIDs[i], i < answer.cards.size() ? answer.cards[i].m_uiCardLv : 0));
    return heroes;
}

} // namespace

// Nine heroes face down, and a tenth as a gift. The player turns one at a time, or all that are left.
class dianjiangScene : public CardTable {
public:
    using Param = CardDraw;

    // The base class is built before pool_ is set, so the coin has to be picked from draw itself;
    // costsFriendship() would read a member that has no value yet.
    explicit dianjiangScene(const Param& draw = {})
        : CardTable("dianjiangScene", "res/gui/choujiang/chouka.json",
                    draw.rukouId == friendshipDraw ? ThirdCoin::friendship : ThirdCoin::diamonds),
          pool_(draw.rukouId) {
        Widget& back = layout().get<Widget>("btn_back");
        Screen::bind(back, [this, &back] {
            if (isAtStep(backStep)) game.dispatch(GuideBtnMsg{&back, this});
            game.popScene();
        });
        Screen::bind(layout().get<Widget>("btn_all"), [this] { flipAll(); });
        Screen::bind(layout().get<Widget>("btn_again"), [this] { again(); });
        on<GameSeverConnectSucceed>([](const GameSeverConnectSucceed&) { lr.req(Beat{}); });
        FenXiangUI(layout().get<Widget>("pl_share"), shareText(), ShareHint::none);
        dealAll();
    }

private:
    bool costsFriendship() const { return pool_ == friendshipDraw; }
    bool promisesHero() const { return !costsFriendship() && pool_ != richDraw; }

    void dealAll() {
        deal("res/card/zhuangtai/kabei.png", 0, dealt);
        deal("res/card/zhuangtai/zengsong.png", gift, 1);
        placeAt(0).tag = flipSteps[0]; // the lessons point at the first one
        showPrices();
        showCount(10);
        // Called by hand to reset the buttons for the new round: with cards face down again,
        // btn_all and its label show and btn_again hides.
        turned();
    }

    void again() {
        if (isAsking() || isTurning()) return;
        // The flag covers the time in which the cards are gathered, so no tap can start a draw on
        // a table that is being cleared. It must fall before the new deal, or the new cards would
        // ignore taps.
        setAsking(true);
        gather([this] {
            setAsking(false);
            dealAll();
        });
    }

    // ---- what it costs --------------------------------------------------------------------------------------------

    int freeDraws() const { return drawIsFree(pool_) ? 1 : 0; }

    // isAllPaid counts the cards as gone without asking the table, for the moment when a draw of
    // all has been answered and its cards are still being turned.
    void showPrices(bool isAllPaid = false) {
        const std::int64_t price = drawPrice(pool_), left = isAllPaid ? 0 : std::int64_t(faceDown(dealt).size());
        const char* unit = costsFriendship() ? "友情点" : "钻石";
        layout().says("lbl_single", freeDraws() ? "免费一次" : "单次消耗 " + std::to_string(price) + unit);
        // A free draw takes one card off the bill: at a price of 10 with nine cards left it shows
        // 10 * (9 - 1) = 80. The lower bound of 0 matters when no card is left but a draw is free,
        // which would give -10.
        layout().says("lbl_all", "全部翻开 %d%s", price * std::max<std::int64_t>(left - freeDraws(), 0), unit);
        if (!promisesHero()) layout().says("lbl_certain", tb::RuKou[pool_].Name);
    }

    // How many more flips bring a certain hero; the tutorial promises one with the cards on the table.
    void showCount(int inTutorial) {
        if (!promisesHero()) return;
        const int step = guideStep.getCurTaskId();
        const DrawEntry* entry = drawEntry(pool_);
        // Steps 10002 to 10045 show the number passed in: 10 after a deal, 9 after an answer.
        // Otherwise it is uiRestTime + 1, so a rest of 4 reads as 5, and a pool without an entry
        // shows 1.
        const int flips = step > 10001 && step < 10046 ? inTutorial : entry ? entry->uiRestTime + 1 : 1;
        layout().says("lbl_certain", hardCoded("choukaSong"), flips);
    }

    bool canPayFor(int count) const {
        // With a free draw one card costs nothing and nine cost eight prices. The price can be 0
        // here, which a player without friendship points can still pay.
        const std::int64_t price = drawPrice(pool_) * (count - freeDraws());
        if (!costsFriendship()) return canPay(Coin::diamond, price);
        if (player().m_uiFriend < price) notice("Error12");
        return player().m_uiFriend >= price;
    }

    // ---- drawing --------------------------------------------------------------------------------------------------

    void tapped(int place) override {
        if (isAsking()) return;
        // An open card shows its details even while others are turning, and so does the gift once
        // it is open. That is why this comes before the gift's notice and the check for turning
        // cards.
        if (const Reward* card = prizeAt(place))
            return popUp("cardInfoLayout", CardDetails{card->id, 0}, Layers::dialog);
        if (place == gift) return notice("choukabunengdian");
        if (isTurning() || isAtStep(afterFlip) || !canPayFor(1)) return;
        draw({place}, false);
    }

    void flipAll() {
        const std::vector<int> left = faceDown(dealt);
        // The check for an empty list also protects draw(), which takes places.front().
        if (isAsking() || isTurning() || isAtStep(noFlipAll) || left.empty()) return;
        if (canPayFor(int(left.size()))) draw(left, true);
    }

    void draw(const std::vector<int>& places, bool isAll) {
        // True for a single flip while all nine are still face down; drawing all at once doesn't
        // count as a first flip.
        const bool isFirst = !isAll && faceDown(dealt).size() == dealt;
        // The flag takes the result of send(), so a request that didn't go out doesn't lock the
        // table.
        setAsking(send(
            CardLottery{pool_, int(places.size()), isFirst, isAll},
            [this, places, isAll](const CardLottery::Answer& answer) {
                // After a draw of all the button stays disabled until showGift() enables it again,
                // when the cards have been turned.
                layout().get<Widget>("btn_all").setEnabled(!isAll);
                // The answer is copied into the callback, since the reference needn't outlive this
                // handler. The gift comes before the lesson's message, so the tutorial goes on
                // after the reveal has been opened.
                turnOver(places, heroesOf(answer), [this, answer, first = places.front()] {
                    showGift(answer);
                    endLesson(first);
                });
                showPrices(isAll);
                showCount(9);
            },
            [this](int result) { refused(result); }));
    }

    void refused(int result) {
        // Cleared before the branches, so that the player can try again whichever message follows.
        setAsking(false);
        if (result == DF::noDiamonds) return popUp("popNotEnoughLayout", Shortage{}, Layers::dialog);
        if (result == DF::noFriendPoints) return notice("Error12");
        lr.tellRefusal(result);
    }

    void turned() override { // all nine lie open: there may be another round
        const bool isOver = faceDown(dealt).empty();
        for (const char* part : {"btn_all", "lbl_all"}) layout().get<Widget>(part).setVisible(!isOver);
        layout().get<Widget>("btn_again").setVisible(isOver);
    }

    void endLesson(int place) { // the tutorial speaks of the hero once the player has seen them
        if (std::ranges::count(flipSteps, guideStep.getCurTaskId())) game.dispatch(GuideBtnMsg{&placeAt(place), this});
    }

    void showGift(const CardLottery::Answer& answer) {
        layout().get<Widget>("btn_all").setEnabled(true);
        // An id of 0 means that this draw brought no gift; the button above has to be enabled in
        // that case too.
        if (!answer.uiFreeCard) return;
        // The gift's level is taken from the end of cards. With nine ids and ten cards, heroesOf()
        // uses the first nine and this the tenth.
        const Reward won = hero(answer.uiFreeCard, answer.cards.empty() ? 0 : answer.cards.back().m_uiCardLv);
        dress(gift, won);
        pages::show("commEffect", Reveal{.reward = won, .isGift = true, .slot = slotOf(gift)}, Layers::popup);
        offerLesson(*this);
    }

    // ---- the cards ------------------------------------------------------------------------------------------------

    Ref<Widget> faceOf(const Reward& won, Size room) const override {
        const Ref<Widget> card = getBigCardNode(getCardForID(won.id), won.lv, BigCard::bare, true);
        // Scaled by width alone, which keeps the proportions: a card 400 wide in a room of 200
        // gets 0.5, and its height follows.
        card->setScale(room.width / card->size().width);
        return card;
    }
    bool isNoble(const Reward& won) const override { return getCardForID(won.id).Quality >= EQuality::PurpleQuality; }

    const CharId pool_;
};

PAGE(dianjiangScene)
