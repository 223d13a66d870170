#include "core/DF.h"
#include "core/hardCoded.h"
#include "core/pages.h"
#include "core/util.h"
#include "engine/base/format.h"
#include "engine/scene/Director.h"
#include "engine/ui/Layout.h"
#include "model/album.h"
#include "model/art.h"
#include "model/inventory.h"
#include "model/pageParams.h"
#include "screens/main/uiNavi.h"
#include "widgets/Screen.h"
#include "widgets/popIn.h"

#include <algorithm>
#include <array>
#include <cmath>

using namespace gameUtil;
using DF::CardBoxCollectNum;

namespace {

struct Nation {
    const char* tab;
    ECardNation nation;
    CharId princess; // the reward for all of its heroes
    CardBoxCollectNum target;
    const char* word;
};
const std::array nations{
    Nation{"btn_wei", ECardNation::WeiGuo, "H107"_id, CardBoxCollectNum::WEI, "魏国"},
    Nation{"btn_shu", ECardNation::ShuGuo, "H106"_id, CardBoxCollectNum::SHU, "蜀国"},
    Nation{"btn_wu", ECardNation::WuGUO, "H108"_id, CardBoxCollectNum::WU, "吴国"},
    Nation{"btn_huang", ECardNation::HuangJin, "H103"_id, CardBoxCollectNum::HUANG, "黄巾"},
    Nation{"btn_dong", ECardNation::DongZhuo, "H105"_id, CardBoxCollectNum::DONG, "董国"},
    Nation{"btn_ye", ECardNation::Ye, "H104"_id, CardBoxCollectNum::YE, "野"},
    Nation{"btn_yuan", ECardNation::Yuan, "H109"_id, CardBoxCollectNum::YUAN, "袁"},
};
constexpr std::size_t firstShown = 3;

using Cards = std::vector<const CardRow*>;

Cards cardsOf(ECardNation nation) {
    Cards cards;
    for (const CardRow& card : tb::Card) {
        const ECardNation home = card.CardNation == ECardNation::None ? ECardNation::Ye : card.CardNation;
        if (home == nation && card.Visible == 1 && cardBoxIsShow(card.ID)) cards.push_back(&card);
    }
    util::powerSort(cards, util::falling(&CardRow::Quality), util::falling(&CardRow::Leader));
    return cards;
}

int albumLevel(CharId card) {
    const VolumeCard* known = rowWith(player().m_kVolume, &VolumeCard::uiCardId, card);
    return known ? known->uiCardLv : 0;
}

} // namespace

// The heroes of each nation, in colour once the player has had them. The first page of a nation begins with the
// princess who rewards a whole collection. A swipe up or down turns the page.
class cardBoxLayout : public Screen {
public:
    cardBoxLayout()
        : Screen("res/gui/daochu/jikace.json"), area_(get<Widget>("pl_cards")), page_(get<Widget>("pl_page")) {
        button("btn_back", [this] {
            game.dispatch(GuideBtnMsg{&get<Widget>("btn_back"), this});
            uiNavi.popLayout();
        });
        for (std::size_t i = 0; i < nations.size(); ++i) {
            lists_[i] = cardsOf(nations[i].nation);
            button(nations[i].tab, [this, i] {
                if (!isTurning_ && i != shown_) select(i);
            });
        }
        makeCells();
        listenToSwipes();
        showNation();
        showPage();
    }

    void onEnter() override { showPage(); } // cards may have come in on a page above

private:
    // ---- a nation -------------------------------------------------------------------------------------------------
    const Cards& cards() const { return lists_[shown_]; }

    void select(std::size_t nation) {
        shown_ = nation;
        showNation();
        turnTo(1, 1);
    }

    void showNation() {
        const Nation& nation = nations[shown_];
        for (const Nation& other : nations) get<Widget>(other.tab).setBright(&other != &nation);
        get<Text>("lbl_hint")
            .setText(format(hardCoded("JIKACESHOUJI_TISHI"),
                            {nation.target, nation.word, getCardForID(nation.princess).Name}));
        const auto collected =
            std::ranges::count_if(cards(), [](const CardRow* card) { return findVolumeForCardID(card->ID); });
        const std::size_t all = cards().size();
        get<Text>("lbl_collected").setText(std::to_string(collected) + "/" + std::to_string(all));
        get<LoadingBar>("bar_collected").setPercent(all ? 100.0 * double(collected) / double(all) : 0);
        get<Widget>("lbl_complete").setVisible(all && std::size_t(collected) == all);
    }

    // ---- its pages ------------------------------------------------------------------------------------------------
    static constexpr int columns = 3;

    void makeCells() {
        const bool isHigh = director.visibleSize().height > 1130;
        const int rows = isHigh ? 3 : 2;
        const double across = 163, down = isHigh ? 210 : 240;
        const Size size{columns * across, rows * down};
        page_.place().height = size.height;
        page_.setScale(std::min(area_.size().width / size.width, area_.size().height / size.height));
        for (int i = 0; i < rows * columns; ++i) {
            Widget& cell = page_.add(buildLayout("res/gui/daochu/jikace_danwei.json"));
            cell.setScale(isHigh ? 0.8 : 0.9);
            cell.setPosition({(i % columns + 0.5) * across, size.height - (i / columns + 0.5) * down});
            cells_.push_back(&cell);
        }
    }

    int pageCount() const { // the princess takes the first row
        const int perPage = int(cells_.size());
        return std::max(1, (int(cards().size()) + columns + perPage - 1) / perPage);
    }

    void showPage() {
        const bool isFirst = pageIndex_ == 1;
        const int before = (pageIndex_ - 1) * int(cells_.size()) - columns;
        for (int i = 0; i < int(cells_.size()); ++i) {
            const int index = before + i;
            const bool isThere = index >= 0 && index < int(cards().size());
            cells_[std::size_t(i)]->setVisible(isThere);
            if (isThere) showCard(*cells_[std::size_t(i)], *cards()[std::size_t(index)]);
        }
        if (isFirst) {
            cells_[1]->setVisible(true);
            showCard(*cells_[1], getCardForID(nations[shown_].princess));
        }
        for (const char* beside : {"lbl_left", "lbl_right"}) get<Widget>(beside).setVisible(isFirst);
        get<Text>("lbl_page").setText(std::to_string(pageIndex_) + "/" + std::to_string(pageCount()));
    }

    static void showCard(Widget& cell, const CardRow& card) {
        const int level = albumLevel(card.ID);
        cell.get<Text>("lbl_heroname").setText(card.Name);
        cell.get<Image>("img_biankuang").setPicture(getCardBacSrc(card.Quality));
        cell.get<Image>("img_renwu").setPicture(getCardSrcWithLv(card.ID, level));
        cell.get<Image>("img_zhiyehuizhang").setPicture(getOccupationRes(level, card.Occupation, card.Quality));
        for (const char* part : {"img_biankuang", "img_renwu", "img_zhiyehuizhang"})
            cell.get<Widget>(part).setGrey(!findVolumeForCardID(card.ID));
        bind(cell.get<Widget>("pl_kapai_Copy0"), [id = card.ID] { popUp("cardInfoLayout", CardDetails{id}); });
    }

    // ---- swipes ---------------------------------------------------------------------------------------------------
    void listenToSwipes() {
        Panel& swipes = area_.add(make<Panel>(), 1000);
        swipes.place() = {.left = 0, .right = 0, .top = 0, .bottom = 0};
        swipes.listenTouch(
            {.began = [this](const Touch& touch) { return beginSwipe(touch); },
             .moved = [this](const Touch& touch) { page_.setY(page_.position().y + touch.point.y - touch.previous.y); },
             .ended = [this](const Touch& touch) { endSwipe(touch); },
             .swallow = false});
        swipes.onUpdate([this](double seconds) { held_ += seconds; });
    }

    bool beginSwipe(const Touch& touch) {
        if (isTurning_ || !area_.worldBox().contains(touch.point)) return false;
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
        const bool turns = !touch.cancelled && (length > 300 || (length > 10 && length > 500 * held_));
        if (std::abs(way.x) + std::abs(way.y) > 10) director.touchCancelled(); // no tap on the card below
        const int next = pageIndex_ + (way.y > 0 ? 1 : -1);
        if (turns && next >= 1 && next <= pageCount()) return turnTo(next, way.y > 0 ? 1 : -1);
        page_.run(moveTo(0.3, rest()));
    }

    Vec2 rest() const { return {area_.size().width / 2, area_.size().height / 2}; }

    void turnTo(int page, int direction) { // 1: the old page leaves upwards
        const Vec2 away{0, direction * (area_.size().height + 100)};
        isTurning_ = true;
        page_.stopActions();
        page_.run(sequence({moveTo(0.3, rest() + away), ::call([this, page] {
                                pageIndex_ = page;
                                showPage();
                            }),
                            ::place(rest() - away), moveTo(0.2, rest()), call([this] { isTurning_ = false; })}));
    }

    Widget &area_, &page_;
    std::vector<Widget*> cells_;
    std::array<Cards, nations.size()> lists_;
    std::size_t shown_ = firstShown;
    int pageIndex_ = 1;
    bool isTurning_ = false;
    double held_ = 0; // seconds since the finger came down
};

PAGE(cardBoxLayout)
