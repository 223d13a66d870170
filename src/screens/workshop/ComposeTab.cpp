/*
 * Keeps a path of heroes, from the one wanted down to the one shown, and draws the tab anew from
 * it at each change. An empty path gives suggestions, a hero with a recipe gives its materials,
 * and one without gives the stage where it falls. Whether a hero can be made, and of whom, is read
 * from the server's answer in QueryComposeCardData. The work button then composes or jumps to the
 * stage; after composing, the path loses its last hero and the tab shows who needed it.
 */
#include "core/Layers.h"
#include "core/notices.h"
#include "core/pages.h"
#include "core/util.h"
#include "model/art.h"
#include "model/composing.h"
#include "model/guideStep.h"
#include "model/inventory.h"
#include "model/messages/cards.h"
#include "model/params/workshop.h"
#include "model/stages.h"
#include "screens/cards/sources.h"
#include "screens/guide/Guild.h"
#include "screens/workshop/WorkshopTab.h"
#include "screens/workshop/shows.h"
#include "tables/Stage.h"
#include "widgets/canPay.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

#include <algorithm>

// Makes a new hero of others, who may have to be made first: a tap on one shows what that takes, and the row above
// leads back.
class ComposeTab : public CardWork {
public:
    ComposeTab(Screen& page, Widget& panel) : CardWork(page, panel, "合成") {}

    // Starts a new path, so the way to the hero shown before is forgotten.
    void choose(std::int64_t card) override {
        path_ = {CharId(std::uint32_t(card))};
        refresh();
    }
    void pick() override { openPicker(Workshop::compose); }

    void refresh() override {
        // The show uses the widgets that would be cleared here. Its end calls refresh again.
        if (isPlaying()) return;
        clear();
        // Off first, so that each early return below leaves the button disabled; only a usable
        // recipe or a reachable stage turns it on.
        enable(false);
        showRefund({});
        panel().get<Button>("btn_work").setTitle("合成");
        // Has to be emptied before anything else is shown, because work looks at it first and
        // would still jump to the stage of the hero before.
        stage_ = {};
        if (path_.empty()) return suggest();
        showPath();
        layOutCard(wanted(path_.back()));
        const ComposeRow* recipe = tb::Compose.find(path_.back());
        if (!recipe) return showSource();
        panel().says("lbl_facts", recipe->Activated == 0 ? "该卡牌无法合成" : "合成所需武将");
        if (recipe->Activated == 0) return;
        panel().says("lbl_gold", "%d", recipe->GoldsConsumption);
        showMaterials(*recipe);
        enable(true);
        allow(canCompose(path_.back())); // or it says what comes first
    }

private:
    static CardInfo wanted(CharId card) { return {.m_iSlotId = emptySlot, .m_uiCardId = card}; }
    // Null both before the answer has come and for a hero whom it doesn't list.
    static const ComposableCard* entryOf(CharId card) {
        return QueryComposeCardData ? rowWith(QueryComposeCardData->kComCard, &ComposableCard::uiCardID, card)
                                    : nullptr;
    }
    // Takes a recipe and the server's word for it; materials aren't counted here.
    static bool canCompose(CharId card) {
        const ComposableCard* entry = tb::Compose.find(card) ? entryOf(card) : nullptr;
        return entry && entry->bCan == 1;
    }

    // The tutorial makes a second hero of the one whom it has given the player.
    static bool isTaught(CharId card) {
        constexpr int lesson = 144003;
        // Reads the recipe without a test, so it may only be asked about heroes that have one, as
        // those in suggest do.
        return GuideStep::stored() == lesson && tb::Compose[card].SrcCardID[1] == "W009"_id;
    }

    // The first six that can be made now. Whom a lesson asks for is among them, however many better ones there are.
    void suggest() {
        constexpr std::ptrdiff_t places = 6;
        panel().says("lbl_facts", "请主人选择要合成的卡牌");
        std::vector<CharId> cards;
        for (const ComposeRow& recipe : tb::Compose)
            if (recipe.Activated != 0 && canCompose(recipe.ID)) cards.push_back(recipe.ID);
        // The lesson's hero goes before quality, quality before Leader. The id comes last, so that
        // equals keep the same order each time.
        util::powerSort(cards, util::falling(isTaught),
                        util::falling([](CharId card) { return getCardForID(card).Quality; }),
                        util::falling([](CharId card) { return getCardForID(card).Leader; }),
                        util::falling([](CharId card) { return card; }));
        const GuideDataRow* lesson = Guild::currentRow();
        // Without a lesson, or when its hero can't be made now, this is the end and the swap below
        // is skipped.
        const auto asked = lesson ? std::ranges::find(cards, lesson->btnId) : cards.end();
        // A hero asked for at index 8 changes places with the one at index 5 and so survives the
        // cut to six; one at index 3 stays where it is.
        if (cards.end() - asked > 0 && asked - cards.begin() >= places)
            std::iter_swap(asked, cards.begin() + places - 1);
        cards.resize(std::min<std::size_t>(cards.size(), places));
        for (const CharId card : cards) {
            const Ref<Widget> icon = iconOf(wanted(card));
            icon->tag = card.number(); // a lesson points at it
            stamp(*icon, canBeMade);
            // The handler holds a plain pointer, as a Ref would let the icon keep itself alive.
            // The lesson is told before enter, which builds the row anew.
            offer(icon, [this, card, icon = icon.get()] {
                tellLesson(*icon);
                enter(card);
            });
        }
    }

    // From the hero whom the player wants down to the one that is shown.
    void showPath() {
        for (const CharId card : path_) {
            const Ref<Widget> icon = iconOf(wanted(card));
            // An arrow joins a hero to the one before, so the first has none. The frame marks the
            // last; in a path of one, that hero has the frame and no arrow.
            if (card != path_.front()) {
                Image& link = icon->add(make<Image>("res/gui/look/next.png"), 30);
                link.setPosition({-3, icon->size().height / 2});
            }
            if (card == path_.back())
                icon->add(make<Image>("res/icons/ui_icon/pc_xuanzexian.png"), 29).place() = {
                    .left = 0, .right = 0, .top = 0, .bottom = 0};
            offer(icon, [this, card] { enter(card); });
        }
        // The hero shown is at the end of the row, which may be longer than the view.
        panel().get<ListView>("lvw_pieces").jumpToPercent(100);
    }

    void enter(CharId card) {
        // A hero who is on the path already cuts it off behind them: from A, B, C a tap on A
        // leaves A, while a new D gives A, B, C, D. So nobody is on the path twice, even if
        // recipes lead in a circle.
        const auto known = std::ranges::find(path_, card);
        if (known == path_.end())
            path_.push_back(card);
        else
            path_.erase(known + 1, path_.end());
        refresh();
    }

    // ---- materials ------------------------------------------------------------------------------------------------

    void showMaterials(const ComposeRow& recipe) {
        const ComposableCard* entry = entryOf(recipe.ID);
        const std::vector<int> taken = entry ? entry->kStuffCards : std::vector<int>{};
        // Has to come before the children are counted below, since it puts them there.
        showParts(partsOf(recipe), taken);
        constexpr double widest = 170, wide = 160, narrow = 140, tight = 120;
        Panel& parts = panel().get<Panel>("pl_needs");
        const std::size_t count = parts.children().size();
        // The distance from one icon to the next, gap included: three parts stand 160 apart, five
        // or more 120.
        const double step = count <= 2 ? widest : count == 3 ? wide : count == 4 ? narrow : tight;
        parts.setArrangement({.flow = Flow::row, .gap = step - iconSide, .centred = true});

        std::vector<ItemInfo> refund;
        // Only those whom the server takes count for the refund, not the ones that are shown
        // merely to fill a place.
        for (const int slot : taken)
            if (const auto [fragment, number] = getFragmentWithSlot(slot, FragmentUse::composeReturn); number > 0)
                addTo(refund, fragment, number);
        showRefund(refund);
    }

    // Whom the server takes, in its order. Where it lacks somebody, whoever may not be taken: the marks on him say why.
    void showParts(const std::vector<ComposePart>& parts, const std::vector<int>& taken) {
        // Starts with those already taken, so that leastMissed doesn't put one of them in another
        // place as well.
        std::vector<int> shown = taken;
        auto next = taken.begin();
        for (const ComposePart& part : parts) {
            const CardInfo* card = next == taken.end() ? nullptr : getBagInfo(*next);
            // The taken ones are matched in order, and next moves on only when one fits. If the
            // parts are A, B, C and the server takes an A and a C, B gets the nearest hero from
            // the bag while the C waits for its own part.
            if (card && part.fits(*card)) {
                show(part, card);
                ++next;
                continue;
            }
            const CardInfo* kept = leastMissed(part, shown);
            // Keeps the same hero from filling two open places.
            if (kept) shown.push_back(kept->m_iSlotId);
            show(part, kept);
        }
    }

    void show(const ComposePart& part, const CardInfo* owned) {
        // The part names no hero, only a quality and a kind, so there is nobody to enter and the
        // icon gets no press.
        if (!owned && !part.card) {
            const Ref<Widget> anybody = getAnyCardNode(part.quality, part.whom);
            stamp(*anybody, lacks);
            return need(anybody);
        }
        const CardInfo card = owned ? *owned : wanted(part.card);
        const Ref<Widget> icon = iconOf(card);
        if (!owned) stamp(*icon, canCompose(part.card) ? canBeMade : lacks);
        // Owned or not, a press goes on to how this hero is made. The id is copied because card
        // ends with this method.
        onRowPress(*icon, [this, id = card.m_uiCardId] { enter(id); });
        need(icon);
    }

    // ---- heroes without a recipe ----------------------------------------------------------------------------------

    void showSource() {
        auto stages = getDropStageForCard(path_.back());
        // By chapter and then by stage, so the front is the earliest place where the hero falls.
        util::powerSort(stages, util::rising([](const StageRow* stage) { return stage->Chapter; }),
                        util::rising([](const StageRow* stage) { return stage->Stage; }));
        panel().get<Button>("btn_work").setTitle("前往");
        if (stages.empty()) {
            panel().says("lbl_facts", "该卡牌无法合成");
            return;
        }
        const StageRow& stage = *stages.front();
        // Compares by the order of the enum: types up to StageElite can be jumped to, and
        // StageHero besides. For others there is only a general text, and the button stays off.
        const bool leadsThere = stage.StageType <= EStageType::StageElite || stage.StageType == EStageType::StageHero;
        panel().says("lbl_facts", leadsThere ? nameOfSource(stage) : "关卡掉落");
        if (!leadsThere) return;
        stage_ = stage.ID;
        enable(true);
    }

    // ---- the work -------------------------------------------------------------------------------------------------

    void work() override {
        // Set only by showSource, so here the button leads to the stage instead of composing.
        if (stage_) return jumpToPoints(stage_);
        if (path_.empty()) return;
        const CharId card = path_.back();
        // The button can be tapped even while something is lacking; then it gives a hint and
        // nothing is sent.
        if (!canCompose(card)) return tellWhatComesFirst(card);
        tellLesson(panel().get<Widget>("btn_work"));
        if (!canPay(Coin::gold, tb::Compose[card].GoldsConsumption)) return;
        // The entry can't be null here, as canCompose has just found it. The card is copied into
        // the handlers because the path may have changed by the time they run.
        freeFirst(entryOf(card)->kStuffCards, [this, card] {
            page().send(ComposeCard{card}, [this](const ComposeCard::Answer& answer) { celebrate(answer); });
        });
    }

    void celebrate(const ComposeCard::Answer& answer) {
        std::vector<Weak<Widget>> parts;
        for (const Ref<Node>& part : panel().get<Widget>("pl_needs").children())
            parts.push_back(dynamic_cast<Widget*>(part.get()));
        const Composed made{.card = answer.kCard, .fragments = answer.fragment};
        // The result is copied too, since the show outlasts the answer.
        play(makeComposeShow(parts, panel().get<Widget>("pl_centre"), [this, made] {
            // After B on the path A, B the tab shows A again; after a single A it goes back to the
            // suggestions. The show must no longer count as playing by now, or refresh would
            // return at once.
            if (!path_.empty()) path_.pop_back(); // back to whoever needs this one
            refresh();
            pages::show("composePoint", made, Layers::page);
        }));
    }

    static void tellWhatComesFirst(CharId card) {
        const ComposeRow* recipe = tb::Compose.find(card);
        if (!recipe) return;
        // Counts a part that the recipe names, that the player doesn't own and that can be made
        // now. An empty place in the recipe is no part.
        const auto comesFirst = [](CharId part) { return part && getCardNum(part) == 0 && canCompose(part); };
        if (std::ranges::count_if(recipe->SrcCardID, comesFirst) > 1) say("先把材料合成出来吧~");
    }

    std::vector<CharId> path_; // from the hero whom the player wants down to the one that is shown
    CharId stage_;             // where that one falls, if nobody can make them
};

std::unique_ptr<CardWork> makeComposeTab(Screen& page, Widget& panel) {
    return std::make_unique<ComposeTab>(page, panel);
}
