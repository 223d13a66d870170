/*
 * Shows a hero album by nation, with one set of cells that is filled anew for each page. Tabs go
 * through select() and swipes through endSwipe(); both end in turnTo(), which changes pageIndex_
 * and the cells between moving the page out and in. New cards are reported by greetNewCards(),
 * wait in queue_ for the server's answer and are then played by NewCards, whose end calls
 * cardsSeen() and, for a completed nation, unite(). isTurning_ keeps taps on tabs and swipes away
 * while a page moves.
 */
#include "core/Layers.h"
#include "core/events/guide.h"
#include "core/hardCoded.h"
#include "core/pages.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Director.h"
#include "model/album.h"
#include "model/albumNations.h"
#include "model/art.h"
#include "model/inventory.h"
#include "model/messages/cards.h"
#include "model/params/cards.h"
#include "model/reveals.h"
#include "screens/album/NewCards.h"
#include "screens/album/albumCard.h"
#include "widgets/Screen.h"
#include "widgets/popIn.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

namespace {

// In the order of the nations.
constexpr std::array tabs{"btn_wei", "btn_shu", "btn_wu", "btn_huang", "btn_dong", "btn_ye", "btn_yuan"};
// An index into tabs. It holds when the page's parameter names none of the princesses.
constexpr std::size_t firstShown = 3;

// Level 0 stands for a card that isn't in the player's album.
int albumLevel(CharId card) {
    const VolumeCard* known = rowWith(player().m_kVolume, &VolumeCard::uiCardId, card);
    return known ? known->uiCardLv : 0;
}

} // namespace

// The heroes of each nation, in colour once the player has had them. The first page of a nation begins with the
// princess who rewards a whole collection. A swipe up or down turns the page.
//
//   NewCards    cards that have just come in, one after another
//   albumCard   a card, without colour until the player has had it
class cardBoxLayout : public Screen {
public:
    using Param = AlbumPage;

    explicit cardBoxLayout(const Param& first = {})
        : Screen("res/gui/daochu/jikace.json"), area_(get<Widget>("pl_cards")), page_(get<Widget>("pl_page")) {
        taught("btn_back", [this] { leave(); });
        for (std::size_t i = 0; i < tabs.size(); ++i) {
            // One index serves tabs, albumNations and lists_, so the three must keep the same
            // order. The lists are fetched once and kept while the page lives.
            lists_[i] = albumNations[i].cards();
            if (albumNations[i].princess == first.princess) shown_ = i;
            button(tabs[i], [this, i] {
                // A second turn would cut off the first on the same page_, so taps wait until it
                // has come to rest.
                if (!isTurning_ && i != shown_) select(i);
            });
        }
        onAnswer<cardBox>([this](const cardBox::Answer&) { showNewCards(); }, silently);
        // The cells have to exist before showPage(), whose pageCount() divides by their number.
        makeCells();
        listenToSwipes();
        showNation();
        showPage();
    }

    void onEnter() override { greetNewCards(); }
    void onExit() override {
        // The cards play on the running scene and not inside this page, so they wouldn't leave
        // with it.
        if (newCards_) newCards_->removeFromParent();
    }
    void onCleanup() override {
        Screen::onCleanup();
        // letGoOfArt() looks up levels in the player's album and so needs a player.
        if (hasPlayer()) letGoOfArt(); // after the login everything goes anyway
    }
    void covered() override { onExit(); }
    void uncovered() override {
        showPage(); // cards may have come in on the page above
        greetNewCards();
    }

private:
    // ---- a nation -------------------------------------------------------------------------------------------------
    const AlbumNation& nation() const { return albumNations[shown_]; }
    const AlbumNation::Cards& cards() const { return lists_[shown_]; }

    // Tabs, counts and words change at once, the cards only when the old page has left. Every
    // nation opens on its first page.
    void select(std::size_t index) {
        shown_ = index;
        showNation();
        turnTo(1, 1);
        greetNewCards();
    }

    void showNation() {
        for (std::size_t i = 0; i < tabs.size(); ++i) {
            Widget& tab = get<Widget>(tabs[i]);
            tab.setBright(i != shown_);
            // The nation on show gets no mark, because its new cards are greeted as soon as it is
            // chosen.
            tab.get<Widget>("img_new").setVisible(i != shown_ &&
                                                  std::ranges::any_of(player().m_kVolume, [i](const VolumeCard& card) {
                                                      return albumNations[i].holdsNew(card);
                                                  }));
        }
        says("lbl_hint", hardCoded("JIKACESHOUJI_TISHI"), nation().target(), nation().word,
             getCardForID(nation().princess).Name);
        const auto collected =
            std::ranges::count_if(cards(), [](const CardRow* card) { return findVolumeForCardID(card->ID); });
        const std::size_t all = cards().size();
        says("lbl_collected", "%d/%d", collected, all);
        // A nation without cards gives 0 percent instead of a division by zero, and it never
        // counts as complete.
        get<LoadingBar>("bar_collected").setPercent(all ? 100.0 * double(collected) / double(all) : 0);
        get<Widget>("pl_complete").setVisible(all && std::size_t(collected) == all);
        const std::string banner = nation().banner;
        // Cuts by bytes, so both halves of the banner must be equally long: four Chinese
        // characters in UTF-8 take 12 bytes and are cut after 6.
        const std::size_t half = banner.size() / 2;
        says("lbl_word3", banner.substr(0, half));
        says("lbl_word4", banner.substr(half));
    }

    // ---- new cards: the server hears of them, then the player sees them --------------------------------------------
    void greetNewCards() {
        // Sorts this nation's part of the album into cards that are new and cards already greeted;
        // those of other nations are in neither.
        std::vector<VolumeCard> fresh, seen;
        for (const VolumeCard& card : player().m_kVolume) {
            if (nation().holdsNew(card))
                fresh.push_back(card);
            else if (std::ranges::count(cards(), card.uiCardId, &CardRow::ID) > 0)
                seen.push_back(card);
        }
        if (fresh.empty()) return;
        const auto place = [this](const VolumeCard& card) { // those whom the page doesn't show come last
            return std::ranges::find(cards(), card.uiCardId, &CardRow::ID) - cards().begin();
        };
        for (std::vector<VolumeCard>* some : {&fresh, &seen}) std::ranges::stable_sort(*some, {}, place);
        std::vector<CharId> ids;
        for (const VolumeCard& card : fresh) ids.push_back(card.uiCardId);
        // Read while the new cards still have their old status, which the loop below changes.
        const bool wins = nation().isWon();
        // If the request doesn't go out, nothing has been marked yet, and the cards can be greeted
        // another time.
        if (!lr.req(cardBox{int(ids.size()), ids})) return;
        // Marked without waiting for the answer, so that coming back to the page meanwhile doesn't
        // report the same cards again.
        for (VolumeCard& card : player().m_kVolume)
            if (nation().holdsNew(card)) card.eStatus = 1;
        wins_ = wins;
        if (wins) {
            fresh.insert(fresh.end(), seen.begin(), seen.end()); // the whole nation passes by
            get<Widget>("pl_complete").setVisible(false);        // until its words fly in
        }
        queue_ = std::move(fresh);
    }

    void showNewCards() {
        // An answer that finds nothing waiting shows nothing. The exchange below empties the
        // queue, so its cards are played once.
        if (queue_.empty()) return;
        Ref<NewCards> show = make<NewCards>(std::exchange(queue_, {}), [this] { cardsSeen(); });
        newCards_ = &director.running()->add(std::move(show), Layers::page);
    }

    void cardsSeen() {
        offerLessonNow(*this);
        // wins_ comes from the greeting that filled the queue. The princess must also be in the
        // album by now, or the words don't fly.
        if (wins_ && findVolumeForCardID(nation().princess)) unite();
    }

    void unite() { // four words fly in, then the princess comes
        showNation();
        get<Widget>("pl_complete").setVisible(true);
        const Size screen = director.visibleSize();
        const std::pair<const char*, double> words[] = {
            {"lbl_word1", -0.25}, {"lbl_word2", -0.13}, {"lbl_word3", 0.13}, {"lbl_word4", 0.25}};
        for (std::size_t i = 0; i < std::size(words); ++i) {
            Widget& word = get<Widget>(words[i].first);
            // On a screen of 640x1136 lbl_word1 starts 160 to the left of its place and 284 below
            // it, at 20 times its size.
            const Vec2 home = word.position(), away{words[i].second * screen.width, -0.25 * screen.height};
            word.setVisible(false);
            word.after(0.2 * double(i), [&word, home, away] {
                word.setPosition(home + away);
                word.setScale(20);
                word.setVisible(true);
                word.run(spawn({moveTo(0.2, home), scaleTo(0.2, 1)}));
            });
        }
        // The words start at 0, 0.2, 0.4 and 0.6 seconds and fly for 0.2, so the last one lands
        // just as the princess comes. She is captured now, because another tab may be chosen in
        // between.
        after(0.8, [this, princess = nation().princess] {
            pages::show("commEffect", Reveal{Reward{.kind = RewardKind::card, .id = princess}}, Layers::popup + 1);
            showPage();
        });
    }

    // ---- its pages ------------------------------------------------------------------------------------------------
    static constexpr int columns = 3;

    void makeCells() {
        // High screens get three rows set closer together, others two rows with more room: 489x630
        // against 489x480 before scaling.
        const bool isHigh = director.visibleSize().height > 1130;
        const int rows = isHigh ? 3 : 2;
        const double across = 163, down = isHigh ? 210 : 240;
        const Size size{columns * across, rows * down};
        page_.place().height = size.height;
        // The smaller ratio keeps the whole page inside its area: three rows in 500x504 give 1.02
        // and 0.8, so 0.8 is taken.
        page_.setScale(std::min(area_.size().width / size.width, area_.size().height / size.height));
        for (int i = 0; i < rows * columns; ++i) {
            Widget& cell = page_.add(makeAlbumCard());
            cell.setScale(isHigh ? 0.8 : 0.9);
            // Cells run from left to right and from the top down, while y grows upwards. With
            // three rows, cell 4 sits at 1.5 * 163 = 244.5 and 630 - 1.5 * 210 = 315.
            cell.setPosition({(i % columns + 0.5) * across, size.height - (i / columns + 0.5) * down});
            cells_.push_back(&cell);
        }
    }

    int pageCount() const { // the princess takes the first row
        const int perPage = int(cells_.size());
        // Rounds up: 20 cards and six cells give (20 + 3 + 5) / 6 = 4 pages, 3 cards on the first
        // and 17 on the other three. An empty nation still has one page.
        return std::max(1, (int(cards().size()) + columns + perPage - 1) / perPage);
    }

    void showPage() {
        const bool isFirst = pageIndex_ == 1;
        // The index of the card in cell 0. On page 1 it is -3, so the first row stays empty and
        // cell 3 has card 0; with six cells page 2 starts at card 3.
        const int before = (pageIndex_ - 1) * int(cells_.size()) - columns;
        for (int i = 0; i < int(cells_.size()); ++i) {
            const int index = before + i;
            const bool isThere = index >= 0 && index < int(cards().size());
            cells_[std::size_t(i)]->setVisible(isThere);
            if (isThere) showCard(*cells_[std::size_t(i)], *cards()[std::size_t(index)]);
        }
        if (isFirst) {
            // The middle of the first row, which the loop above has just hidden.
            cells_[1]->setVisible(true);
            showCard(*cells_[1], getCardForID(nation().princess));
        }
        for (const char* beside : {"lbl_left", "lbl_right"}) get<Widget>(beside).setVisible(isFirst);
        says("lbl_page", "%d/%d", pageIndex_, pageCount());
    }

    void showCard(Widget& cell, const CardRow& card) {
        const int level = albumLevel(card.ID);
        fillAlbumCard(cell, card, level, getCardSrcWithLv(card.ID, level));
        // Noted for letGoOfArt(); a card shown twice is noted twice.
        drawn_.push_back(card.ID);
        setAlbumCardGrey(cell, !findVolumeForCardID(card.ID));
        // Cells are used again for other cards, so the tap has to be set with each filling.
        bind(cell.get<Widget>("pl_kapai_Copy0"),
             [id = card.ID] { popUp("cardInfoLayout", CardDetails{.cardId = id, .isFromAlbum = true}); });
    }

    // A nation's art is large. The camps keep theirs.
    void letGoOfArt() {
        const std::vector<CharId> camps = getCampCardID();
        for (const CharId card : std::exchange(drawn_, {}))
            if (std::ranges::count(camps, card) == 0) textures.remove(getCardSrcWithLv(card, albumLevel(card)));
    }

    // ---- swipes ---------------------------------------------------------------------------------------------------
    void listenToSwipes() {
        // Lies above the cells to see every touch in the area, but doesn't swallow it, so that
        // cards can still be tapped.
        Panel& swipes = area_.add(make<Panel>(), 1000);
        swipes.place() = {.left = 0, .right = 0, .top = 0, .bottom = 0};
        swipes.listenTouch(
            {.began = [this](const Touch& touch) { return beginSwipe(touch); },
             .moved = [this](const Touch& touch) { page_.setY(page_.position().y + touch.point.y - touch.previous.y); },
             .ended = [this](const Touch& touch) { endSwipe(touch); },
             .swallow = false});
        // Runs on without a finger too; beginSwipe() sets it back to 0, so endSwipe() reads how
        // long the touch lasted.
        swipes.onUpdate([this](double seconds) { held_ += seconds; });
    }

    bool beginSwipe(const Touch& touch) {
        if (isTurning_ || !area_.worldBox().contains(touch.point)) return false;
        // The finger may catch the page while it still slides back from the last swipe.
        page_.stopActions();
        held_ = 0;
        get<Widget>("lbl_up").setVisible(pageIndex_ > 1);
        get<Widget>("lbl_down").setVisible(pageIndex_ < pageCount());
        return true;
    }

    void endSwipe(const Touch& touch) {
        const Vec2 way = touch.point - touch.start;
        for (const char* hint : {"lbl_up", "lbl_down"}) get<Widget>(hint).setVisible(false);
        const double length = std::abs(way.y);
        // Far or fast enough turns the page: 350 does at any speed, 60 within 0.1 seconds does
        // (more than 50), 60 within 0.2 doesn't (less than 100). A cancelled touch never turns.
        const bool turns = !touch.cancelled && (length > 300 || (length > 10 && length > 500 * held_));
        if (std::abs(way.x) + std::abs(way.y) > 10) director.touchCancelled(); // no tap on the card below
        // A swipe upwards leads to the next page, one downwards to the page before. Past either
        // end the page slides back to its place.
        const int next = pageIndex_ + (way.y > 0 ? 1 : -1);
        if (turns && next >= 1 && next <= pageCount()) return turnTo(next, way.y > 0 ? 1 : -1);
        page_.run(moveTo(0.3, rest()));
    }

    Vec2 rest() const { return {area_.size().width / 2, area_.size().height / 2}; }

    void turnTo(int page, int direction) { // 1: the old page leaves upwards
        // The extra 100 takes the page clear of its area before its cells change.
        const Vec2 away{0, direction * (area_.size().height + 100)};
        // Stays set until the new page has arrived; only the last step of the sequence clears it.
        isTurning_ = true;
        page_.stopActions();
        page_.run(sequence({moveTo(0.3, rest() + away), ::call([this, page] {
                                pageIndex_ = page;
                                // Must come before showPage(), which notes the new page's cards in
                                // drawn_; the other way round their art would be let go at once.
                                letGoOfArt();
                                showPage();
                            }),
                            ::place(rest() - away), moveTo(0.2, rest()), call([this] { isTurning_ = false; })}));
    }

    Widget &area_, &page_;
    // The cells belong to page_; these pointers only give them an order.
    std::vector<Widget*> cells_;
    std::vector<CharId> drawn_; // since their art was last let go
    std::array<AlbumNation::Cards, tabs.size()> lists_;
    std::size_t shown_ = firstShown;
    int pageIndex_ = 1;
    bool isTurning_ = false;
    std::vector<VolumeCard> queue_; // to be shown when the server has heard of them
    bool wins_ = false;             // and the princess after them
    Weak<Node> newCards_;
    double held_ = 0; // seconds since the finger came down
};

PAGE(cardBoxLayout)
