/*
 * Builds the last part of a hero's page: rows for the ways to get the card, filled with icons and
 * words and, where something can be done, a button. Each way looks up its own table or model, adds
 * nothing if that has no entry for the card, and otherwise goes through addRow, which puts the
 * heading above the first row. The press handlers run after the builder is gone, so they hold the
 * page and table rows or ids instead. Where a handler can refuse, it does so before closing the
 * page, so the player stays where he was.
 */
#include "screens/cards/sources.h"

#include "core/DF/levels.h"
#include "core/Layers.h"
#include "core/hardCoded.h"
#include "core/notices.h"
#include "core/pages.h"
#include "core/util.h"
#include "engine/base/format.h"
#include "engine/ui/Layout.h"
#include "model/album.h"
#include "model/art.h"
#include "model/formations.h"
#include "model/growth.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/cards.h"
#include "model/params/workshop.h"
#include "model/rewards.h"
#include "model/stages.h"
#include "screens/cards/sections.h"
#include "screens/main/mainScene.h"
#include "tables/Compose.h"
#include "tables/Exchange.h"
#include "widgets/ask.h"
#include "widgets/cardDetails.h"
#include "widgets/iconPlaces.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"
#include "widgets/rarity.h"

#include <algorithm>

namespace {

// Lives only for the call of addSources, so its references to the list and the card need not
// outlast that call for its own sake. A handler that captured `this` would reach into a dead
// object at its first press.
class Sources {
public:
    Sources(Screen& page, ListView& sections, const CardRow& card) : page_(page), sections_(sections), card_(card) {}

    // The order of this list is the order of the rows on the page. A new way needs its method
    // named here, without parameters or result, because all are called through one type of member
    // pointer.
    void addAll() {
        for (const auto way : {&Sources::addStages, &Sources::addRecipe, &Sources::addExchange, &Sources::addDraws,
                               &Sources::addChain, &Sources::addFormula})
            (this->*way)();
    }

private:
    // std::exchange hands back the old flag while setting it, so the heading comes with the first
    // row and not again, and a card without a source gets no heading. An empty title makes a row
    // that continues the one above it, as for the second to fourth stage.
    Widget& addRow(const std::string& title) {
        if (!std::exchange(hasHeading_, true)) addHeading(sections_, "获取途径");
        Widget& row = sections_.append(buildLayout("res/gui/daochu/kapaixinxi_danwei01.json"));
        row.says("lbl_title", title);
        return row;
    }
    static void setButton(Widget& row, const char* title, std::function<void()> act) {
        Button& button = row.get<Button>("btn_go");
        button.setVisible(true);
        button.setTitle(title);
        Screen::bind(button, std::move(act));
    }
    // For buttons that lead to another page. In a battle the row still tells of the source, but
    // its button isn't set up. addExchange calls setButton directly, since its deal is done
    // without leaving the page.
    static void setWay(Widget& row, const char* title, std::function<void()> go) {
        if (!game.isIn({"fightMainScene"})) setButton(row, title, std::move(go)); // no way leads out of a battle
    }

    // ---- stages ---------------------------------------------------------------------------------------------------
    void addStages() {
        constexpr std::size_t most = 4;
        std::vector<const StageRow*> stages = getDropStageForCard(card_.ID);
        // Relies on the order of the enum: whatever comes up to StageElite stays, and above it
        // only the two types named here.
        std::erase_if(stages, [](const StageRow* stage) {
            return stage->StageType > EStageType::StageElite && stage->StageType != EStageType::StageHero &&
                   stage->StageType != EStageType::StageGirl;
        });
        util::powerSort(stages, util::rising([](const StageRow* stage) { return stage->Chapter; }),
                        util::rising([](const StageRow* stage) { return stage->Stage; }));
        // Comes after the sort, so the earliest stages stay: of six in chapters 2, 3, 5, 5, 7 and
        // 9 the last two go. The minimum matters for short lists, which resize would otherwise
        // fill up with null pointers for the loop to follow.
        stages.resize(std::min(stages.size(), most));
        for (const StageRow* stage : stages) {
            Widget& row = addRow(stage == stages.front() ? "掉落关卡" : "");
            addWords(row, nameOfSource(*stage));
            if (stage->StageType != EStageType::StageHero)
                setWay(row, "前往", [&page = page_, stage] { goTo(page, *stage); });
        }
    }
    static void goTo(Screen& page, const StageRow& stage) {
        if (!unityIsOpen(stage) || !stageIsOpen(stage)) return say("这个关卡还没有开启哦~");
        page.close();
        // Without a main scene the press does no more than close the page.
        if (mainScene* hub = currentMainScene()) hub->jumpToNextView("btn_campaign", stage.ID);
    }

    // ---- the workshop ---------------------------------------------------------------------------------------------
    void addRecipe() {
        const ComposeRow* recipe = tb::Compose.find(card_.ID);
        if (!recipe || recipe->Activated != 1) return;
        std::vector<Ref<Widget>> parts;
        // A slot that names a card shows that card. One that gives only a quality or a nation
        // shows an icon for anybody who fits, and one with neither adds no part.
        for (int i = recipe->SrcCardID.first; i <= recipe->SrcCardID.last; ++i)
            if (recipe->SrcCardID[i])
                parts.push_back(small(getCardForID(recipe->SrcCardID[i])));
            else if (recipe->Quality[i] != EQuality::NoColor || recipe->CardNation[i] != ECardNation::None)
                parts.push_back(anybody(recipe->Quality[i], recipe->CeHuaKan[i]));
        constexpr std::size_t besideTitle = 3;
        Widget& row = addRow("合成树");
        setWay(row, "合成", [&page = page_, card = card_.ID] {
            page.close();
            pages::push("evolveLayout", Workshop{.tag = Workshop::compose, .card = card});
        });
        // Up to three parts share the row with the title and the button. With four, a second row
        // without a title takes the whole sum, a + b + c + d = card, while the button stays on the
        // first.
        Widget& place = parts.size() > besideTitle ? widened(addRow("")) : row;
        for (const Ref<Widget>& part : parts) {
            // Compares addresses and not icons, so only the first element goes without a plus,
            // even if two parts show the same hero.
            if (&part != &parts.front()) addWords(place, "+");
            addIcon(place, part);
        }
        addWords(place, "=");
        addIcon(place, small(card_));
    }
    static Ref<Widget> anybody(EQuality quality, const std::string& whom) {
        Ref<Widget> icon = getAnyCardNode(quality, whom);
        showRarity(icon->get<Text>("lbl_whom"), quality);
        return icon;
    }
    static Widget& widened(Widget& row) {
        Panel& content = row.get<Panel>("pl_content");
        content.place().left = 16;
        content.place().width = 540;
        return row;
    }

    static Ref<Widget> small(const CardRow& card, int lv = 0) { return getMinCardNode(card, lv, {.showsName = true}); }

    // ---- trades ---------------------------------------------------------------------------------------------------
    void addExchange() {
        const ExchangeRow* offer = tb::Exchange.find(card_.ID);
        // Offers below purple, without an item or without a price get no row; neither do table
        // rows whose name says they are reserved.
        if (!offer || offer->Quality < EQuality::PurpleQuality || offer->Name == "预留" || offer->ItemCounts == 0 ||
            !offer->ItemID)
            return;
        Widget& row = addRow("兑换方式");
        addIcon(row, getItemNode(getItem(offer->ItemID), {.shines = false}));
        addWords(row, getItem(offer->ItemID).Name + " X" + std::to_string(offer->ItemCounts));
        setButton(row, "兑换", [&page = page_, offer] { exchange(page, *offer); });
    }
    // Refuses a card the player has never had, then too few items, and only then asks. The player
    // may confirm when the page has already gone, so the question holds it weakly and sends
    // nothing in that case.
    static void exchange(Screen& page, const ExchangeRow& offer) {
        if (!findVolumeForCardID(offer.ID)) return say("得到过的卡牌才能兑换哦~");
        if (getItemNum(offer.ItemID) < offer.ItemCounts) return notice("HARDMSG_0063");
        ask(format(hardCoded("HARDMSG_0070"), {offer.ItemCounts, getItem(offer.ItemID).Name}),
            [page = Weak<Screen>(&page), card = offer.ID] {
                constexpr int exchanges = 0, forFragments = 1;
                if (page)
                    page->send(FragmentDeal{exchanges, std::uint32_t(card.number()), forFragments},
                               [](const FragmentDeal::Answer&) { notice("HARDMSG_0064"); });
            });
    }

    void addDraws() {
        if (!isInBaoXiang(card_.ID)) return;
        Widget& row = addRow("商城抽取");
        addWords(row, "点将时有机会获得");
        setWay(row, "前往", [&page = page_] {
            if (getPlayerLv() < DF::LEVEL_LIMIT_MALL) return notice("HARDMSG_0058");
            page.close();
            if (mainScene* hub = currentMainScene()) hub->jumpToNextView("leadToDraws");
        });
    }

    // ---- growth ---------------------------------------------------------------------------------------------------
    void addChain() {
        std::vector<CharId> family = getSimilarHero(card_.ID);
        if (family.size() < 2) return;
        // Rising quality lets the arrows lead from the weaker to the stronger card. Being stable,
        // the sort keeps cards of equal quality in the order in which getSimilarHero gave them.
        std::ranges::stable_sort(family, {}, [](CharId card) { return getCardForID(card).Quality; });
        Widget& row = addRow("卡牌成长");
        for (const CharId card : family) {
            if (card != family.front()) addWords(row, "→");
            Widget& icon = addIcon(row, small(getCardForID(card)));
            onRowPress(icon, [&page = page_, card] {
                // The page closes only once the details have opened; otherwise the player would be
                // left with neither.
                if (showCardDetails(CardDetails{.cardId = card}, Layers::dialog)) page.close();
            });
        }
    }

    void addFormula() {
        const CharId grown = isCanFaYu(card_.ID);
        if (!grown) return;
        Widget& row = addRow("成长公式");
        // Both ingredients are this same card, shown at two levels derived from the limits, so the
        // formula follows when those constants change.
        addIcon(row, small(card_, DF::LEVEL_LIMIT_MAX_CARDLV - 1));
        addWords(row, "+");
        addIcon(row, small(card_, DF::LEVEL_LIMIT_MID_CARDLV + 1));
        addWords(row, "=");
        addIcon(row, small(getCardForID(grown)));
    }

    // ---- what a row holds -----------------------------------------------------------------------------------------
    static Widget& addIcon(Widget& row, const Ref<Widget>& icon) {
        constexpr double side = 56;
        // Returns the cell it added, which addChain needs to make it answer a press.
        return row.get<Panel>("pl_content").add(iconCell(icon, side));
    }
    static void addWords(Widget& row, const std::string& words) {
        row.get<Panel>("pl_content").add(make<Text>(words, TextStyle{.size = 23, .color = {255, 255, 255}}));
    }

    Screen& page_;
    ListView& sections_;
    const CardRow& card_;
    bool hasHeading_ = false;
};

} // namespace

void addSources(Screen& page, ListView& sections, const CardRow& card) { Sources(page, sections, card).addAll(); }

std::string nameOfSource(const StageRow& stage) {
    if (stage.StageType == EStageType::StageHero) return "一将成名获得";
    // The last branch takes every type that is neither common nor elite, so a further type needs
    // its own word here. A common stage 4 of chapter 1 reads "普通 1-4" and then the chapter's name.
    const char* kind = stage.StageType == EStageType::StageCommon  ? "普通 "
                       : stage.StageType == EStageType::StageElite ? "精英 "
                                                                   : "后宫 ";
    return kind + std::to_string(stage.Chapter) + "-" + std::to_string(stage.Stage) + " " + stage.ChapterName;
}
