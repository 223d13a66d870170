/*
 * Runs the hub of the draws: a list of entrances, two lists of goods and a page for the weapons,
 * switched by four tabs. Coming back to the page usually leads through comeBack to setUp, which
 * rebuilds the entrances, lets the lists forget what they had and chooses a tab; the choice ends
 * in open, which shows one part and hides the rest. After a recharge or on a new day the same
 * happens, but only once the server has sent fresh counts.
 */
#include "core/events/guide.h"
#include "core/events/player.h"
#include "core/pages.h"
#include "core/util.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Action.h"
#include "engine/ui/Layout.h"
#include "model/draws.h"
#include "model/gates.h"
#include "model/guideStep.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/params/dialogs.h"
#include "model/params/entrance.h"
#include "screens/draws/PoolPreview.h"
#include "screens/shops/MallList.h"
#include "tables/BaoXiang.h"
#include "widgets/ChoiceGroup.h"
#include "widgets/Screen.h"
#include "widgets/canPay.h"
#include "widgets/iconPlaces.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

#include <algorithm>
#include <span>

namespace {

struct Entrance {
    CharId pool;
    const char *picture, *feature;
    int place; // among those that are listed before it
};
constexpr Entrance friendship{friendshipDraw, "res/bigphoto/bt_youqingdianjiang_normal.png", "FriendDrawCardEnter", 0},
    common{commonDraw, "res/bigphoto/bt_putongdianjiang_normal.png", "CommonDrawCardEnter", 1};
// The rows are written into the list in the order of the server's entries, not in the order of
// this table.
constexpr Entrance others[] = {{"RK06"_id, "res/bigphoto/bt_shuguodianjiang_normal.png", "SuGuoDrawCardEnter", 0},
                               {"RK12"_id, "res/bigphoto/bt_wuguodianjiang.png", "WuGuoDrawCardEnter", 1},
                               {"RK13"_id, "res/bigphoto/bt_weiguodianjiang.png", "WeiGuoDrawCardEnter", 1},
                               {richDraw, "res/bigphoto/bt_tuhaodianjiang_normal.png", "TuHaoDrawCardEnter", 0}};

// The rich draw is shown one rank before it opens.
bool isListed(const Entrance& entrance) {
    // A feature that is switched off hides its entrance whatever the player's rank. The rank is
    // raised by one for the rich draw alone; enter checks the true rank.
    if (!getModuleSwitch(entrance.feature)) return false;
    return entrance.pool == richDraw ? richDrawOpensAt(getVipRank() + 1) : nationDrawIsOpen(entrance.pool);
}

// Each entry is inserted at its place and pushes the later ones on. If the server names RK06,
// RK12, RK13 and the rich draw in this order and all are listed, the result is rich, RK06, RK13,
// RK12, friendship, common. Without the server's data only the last two remain.
std::vector<const Entrance*> listedEntrances() {
    std::vector<const Entrance*> all{&friendship, &common};
    if (!dianjiangEnterData) return all;
    for (const DrawEntry& entry : dianjiangEnterData->allRukou)
        for (const Entrance& one : others)
            if (one.pool == entry.uiRukouId && isListed(one)) all.insert(all.begin() + one.place, &one);
    return all;
}

std::string freeTime(int seconds) { return seconds > 0 ? util::timeFmt(seconds) + " 后免费" : "免费一次"; }

} // namespace

// Where diamonds and friendship points become heroes, weapons and goods. Each entrance leads to cards that the player
// flips; beside them lie the mall's two lists and the draw of weapons.
//
//   dianjiangScene             the cards with heroes (CardTable)
//   DianJiangShenBingLayout    the tab of the weapons, and djShenBingScene their cards (CardTable)
//   PoolPreview                what can come: DianJiangCheck, DianJiangShenBingRewardLayout
//   shops/MallList             the two lists
class dianjiangRukouLayout : public Screen {
public:
    using Param = PageEntrance;

    // Only a tag of 2 starts with the goods; any other starts with the draws. The tab is not
    // opened here but by comeBack, when the page is entered.
    explicit dianjiangRukouLayout(const Param& from = {})
        : Screen("res/gui/daochu/dianjiang.json"), entrances_(get<ListView>("lvw_entrances")),
          tab_(from.tag == 2 ? items : draws) {
        leaves("btn_back");
        button("btn_recharge", [] { openRecharge(); });
        button("btn_preview", [] { popUp("DianJiangCheck", {}, Layers::popup); });
        for (const char* arrow : {"img_left", "img_right"})
            get<Widget>(arrow).run(forever(sequence({fadeTo(0.8, 255), fadeTo(0.8, 124)})));
        run(interval(1, [this] { showTimes(); }));
        on<PlayerChanged>([this](const PlayerChanged&) { showPurse(); });
        on<NewDay>([this](const NewDay&) {
            // Keeps the tab that is open at the time of the answer, unlike comeBack, which returns
            // to the remembered one. A hidden page does not ask.
            if (isVisible()) ask([this] { setUp(tabs_.chosen()); }); // each day sells as much again
        });
    }
    void onEnter() override { // also back from the cards, with new counts
        Screen::onEnter();
        // The first entry only sets the mark, so a lesson is offered from the second one on.
        if (std::exchange(wasEntered_, true)) offerLesson(*this);
        // The mark is used up as it is read: one return from the weapon scene skips the
        // rebuilding, and the next entry does it again.
        if (!std::exchange(isAtWeapons_, false)) comeBack();
    }
    // Back from the weapons everything is as it was left.
    void onExit() override { isAtWeapons_ = game.getCurScene() && game.getCurScene()->name == "djShenBingScene"; }
    void uncovered() override { // a recharge may have brought another rank, with prices and counts of its own
        ask([this] { comeBack(); });
    }
    void onCleanup() override {
        Screen::onCleanup();
        for (const Entrance* entrance : {&friendship, &common}) textures.remove(entrance->picture);
        for (const Entrance& entrance : others) textures.remove(entrance.picture);
    }

private:
    enum Tab { draws, items, vipDaily, weapons };

    void showPurse() { says("lbl_diamonds", "%d", player().m_uiMoney); }

    // How often what may be bought, and when draws are free.
    void ask(std::function<void()> then) {
        // The follow-up runs only with the answer, so what it shows can rely on the new counts.
        insist(dianjiangEnter{.uiTag = 1}, [then = std::move(then)](const dianjiangEnter::Answer&) { then(); });
    }

    // The remembered tab may have been switched off meanwhile; the draws are then the way out.
    void comeBack() { setUp(mayOpen(tab_) ? tab_ : draws); }
    // The lists must forget before the tab is chosen, because the choice leads to open, which may
    // open one of them straight away.
    void setUp(int tab) {
        showPurse();
        showEntrances();
        mall_.forget();
        daily_.forget();
        tabs_.choose(tab);
    }

    // ---- tabs -----------------------------------------------------------------------------------------------------

    static bool mayOpen(int tab) {
        // Weapons need no switch; the draws have their own, and both lists of goods share the
        // other.
        return tab == weapons || getModuleSwitch(tab == draws ? "DrawCardEnter" : "MallItemEnter");
    }

    void open(int tab) {
        // Only draws and items are remembered. The daily list comes back as items, and the weapons
        // leave the earlier tab in place, so that coming back never lands on them.
        if (tab != weapons) tab_ = tab == draws ? draws : items;
        get<Widget>("pl_draws").setVisible(tab == draws);
        get<Widget>("btn_preview").setVisible(tab == draws);
        tab == items ? mall_.open() : mall_.close();
        tab == vipDaily ? daily_.open() : daily_.close();
        openWeapons(tab == weapons);
    }

    void openWeapons(bool on) {
        if (on) game.dispatch(GuideBtnMsg{&get<Widget>("shenbing"), this});
        // The page is built when its tab is first opened and afterwards only shown or hidden. The
        // weak reference turns empty if the page goes, and a new one is then made.
        if (on && !weapons_) weapons_ = &add(pages::make("DianJiangShenBingLayout"));
        if (weapons_) weapons_->setVisible(on);
    }

    // ---- entrances ------------------------------------------------------------------------------------------------

    void showEntrances() {
        // The rows hold plain pointers to widgets in the list, so both are cleared together.
        // showTimes and showTaught go through rows_ and therefore come after it has been filled.
        entrances_.clear();
        rows_.clear();
        constexpr std::size_t inView = 2;
        const std::vector<const Entrance*> listed = listedEntrances();
        for (const Entrance* entrance : listed) rows_.push_back({&addRow(*entrance), entrance->pool});
        for (const char* arrow : {"img_left", "img_right"}) get<Widget>(arrow).setVisible(listed.size() > inView);
        showTimes();
        showTaught();
    }

    // A lesson may point at an entrance that lies out of view.
    void showTaught() {
        // Pairs a step of the lessons with the pool it speaks of. If that pool is not listed,
        // nothing scrolls.
        constexpr std::pair<int, CharId> lessons[] = {
            {10603, commonDraw}, {60101, "RK06"_id}, {70101, "RK12"_id}, {80101, "RK13"_id}};
        for (const auto& [step, pool] : lessons)
            if (step == guideStep.getCurTaskId())
                if (const auto taught = std::ranges::find(rows_, pool, &Row::pool); taught != rows_.end())
                    entrances_.scrollToRow(int(taught - rows_.begin()), 0);
    }

    Widget& addRow(const Entrance& entrance) {
        const Ref<Widget> row = buildLayout("res/gui/daochu/dianjiang_danwei.json");
        const double room = entrances_.size().height;
        row->setSize({row->size().width, room});
        row->get<Image>("img_entrance").setPicture(entrance.picture);
        Widget& poster = row->get<Widget>("pl_poster");
        poster.tag = -std::int64_t(entrance.pool.number()); // a lesson points at it
        // The tap keeps a reference to the entrance, which works because they all come from the
        // constant tables above; a temporary one would be gone by then.
        bind(poster, [this, &poster, &entrance] { enter(poster, entrance); });
        showPrice(*row, entrance.pool);
        showHeroes(*row, entrance.pool, room);
        return entrances_.append(row);
    }

    // As many lines of the noblest as there is room for below the poster.
    static void showHeroes(Widget& row, CharId pool, double room) {
        // A room of 900 leaves 900 - 654 - 50 = 196, enough for 2 lines of 94 and so up to 6
        // heroes, with the poster 246 above the bottom. A room of 700 leaves no line: the poster
        // sits at 46, and the heroes are not made visible.
        constexpr double poster = 654, title = 50, icon = 86, line = icon + 8;
        const int lines = int((room - poster - title) / line);
        row.get<Widget>("pl_poster").place().bottom = std::max(room - poster, 0.0);
        if (lines < 1) return;
        row.get<Widget>("pl_heroes").setVisible(true);
        const std::vector<const BaoXiangRow*> prizes = prizesIn(pool);
        // Cut to the prizes there are, since first must not ask for more than the list holds. A
        // prize without an icon leaves its place unused.
        for (const BaoXiangRow* prize : std::span(prizes).first(std::min(prizes.size(), std::size_t(3 * lines))))
            if (const Ref<Widget> hero = PoolPreview::iconOf(*prize))
                row.get<Panel>("pl_noblest").add(iconCell(hero, icon));
    }

    static void showPrice(Widget& poster, CharId pool) {
        const bool isFriendship = pool == friendshipDraw;
        poster.get<Image>("img_coin")
            .setPicture(isFriendship ? "res/gui/daochu/d2/pc_youqingdian.png" : "res/gui/daochu/d2/pc_zuanshi.png");
        poster.says("lbl_price", "%d/张", drawPrice(pool));
        if (isFriendship) poster.says("lbl_certain", "现有友情点 %d", player().m_uiFriend);
        const DrawEntry* entry = drawEntry(pool);
        if (!entry || isFriendship) return;
        // The count in the entry is of the draws before the certain one: 9 reads as 10. The rich
        // draw makes no such promise.
        if (pool != richDraw) poster.says("lbl_certain", "翻卡%d次必得橙卡", entry->uiRestTime + 1);
        if (!tb::Item.find(entry->uiSuiPianID)) return;
        poster.get<Widget>("pl_fragment").add(getItemNode(getItem(entry->uiSuiPianID), {.isTouchable = true}));
        poster.says("lbl_fragment", "每张附赠");
    }

    // A pool without a known time keeps the text it has. This runs each second, and once more when
    // the rows are new, so they do not wait for the next tick.
    void showTimes() {
        for (const auto& [row, pool] : rows_)
            if (const std::optional<int> seconds = secondsToFreeDraw(pool)) row->says("lbl_free", freeTime(*seconds));
    }

    void enter(Widget& poster, const Entrance& entrance) {
        // Asked again at the tap, as the feature may have been switched off since the row was
        // built.
        if (!getModuleSwitch(entrance.feature)) return;
        game.dispatch(GuideBtnMsg{&poster, this});
        // This is the rank at which the rich draw is listed but not yet open: the tap brings a
        // hint instead of the cards.
        if (entrance.pool == richDraw && !richDrawOpensAt(getVipRank()))
            return popUp("popTishiLayout", Tip{.title = "土豪点将VIP8开放，加油哦"}, Layers::popup);
        pages::pushScene("dianjiangScene", CardDraw{entrance.pool});
    }

    struct Row {
        Widget* widget;
        CharId pool;
    };
    ListView& entrances_;
    std::vector<Row> rows_;
    MallList mall_{*this, get<ListView>("lvw_items"), MallList::items};
    MallList daily_{*this, get<ListView>("lvw_vipDaily"), MallList::vipDaily};
    Weak<Node> weapons_;
    Tab tab_; // to come back to
    bool wasEntered_ = false, isAtWeapons_ = false;
    // The names stand in the order of Tab, because the index of a name is the tab that open
    // receives. The group comes after the lists and the weapon page, which its function works on,
    // so these exist before it and outlive it.
    ChoiceGroup tabs_{*this, {"dianjiang", "daoju", "vipday", "shenbing"}, [this](int tab) { open(tab); }, mayOpen};
};

PAGE(dianjiangRukouLayout)
