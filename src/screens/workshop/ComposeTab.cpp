#include "core/Layers.h"
#include "core/notices.h"
#include "core/pages.h"
#include "core/util.h"
#include "model/art.h"
#include "model/formations.h"
#include "model/guideStep.h"
#include "model/inventory.h"
#include "model/messages/cards.h"
#include "model/params/workshop.h"
#include "model/stages.h"
#include "screens/cards/sources.h"
#include "screens/workshop/WorkshopTab.h"
#include "screens/workshop/shows.h"
#include "tables/Compose.h"
#include "tables/Stage.h"
#include "widgets/canPay.h"
#include "widgets/icons.h"

#include <algorithm>
#include <iterator>
#include <tuple>

// Makes a new hero of others, who may have to be made first: a tap on one shows what that takes, and the row above
// leads back.
class ComposeTab : public CardWork {
public:
    ComposeTab(Screen& page, Widget& panel) : CardWork(page, panel, "合成") {}

    void choose(std::int64_t card) override {
        path_ = {CharId(std::uint32_t(card))};
        refresh();
    }
    void pick() const override {
        tellPick();
        pages::push("selectCompose", WorkshopCardPicker{Workshop::compose});
    }

    void refresh() override {
        if (isPlaying()) return;
        clear();
        showRefund({});
        panel().get<Button>("btn_work").setTitle("合成");
        stage_ = {};
        if (path_.empty()) return suggest();
        showPath();
        layOut(bigCardOf(wanted(path_.back())));
        const ComposeRow* recipe = tb::Compose.find(path_.back());
        if (!recipe) return showSource();
        panel().says("lbl_facts", recipe->Activated == 0 ? "该卡牌无法合成" : "合成所需武将");
        if (recipe->Activated == 0) return;
        panel().says("lbl_gold", "%d", recipe->GoldsConsumption);
        showMaterials(*recipe);
        allow(canCompose(path_.back()));
    }

private:
    static CardInfo wanted(CharId card) { return {.m_iSlotId = emptySlot, .m_uiCardId = card}; }
    static const ComposableCard* entryOf(CharId card) {
        return QueryComposeCardData ? rowWith(QueryComposeCardData->kComCard, &ComposableCard::uiCardID, card)
                                    : nullptr;
    }
    static bool canCompose(CharId card) {
        const ComposableCard* entry = tb::Compose.find(card) ? entryOf(card) : nullptr;
        return entry && entry->bCan == 1;
    }

    // The tutorial makes a second hero of the one whom it has given the player.
    static bool isTaught(CharId card) {
        constexpr int lesson = 144003;
        return GuideStep::stored() == lesson && tb::Compose[card].SrcCardID[1] == "W009"_id;
    }

    // The first six that can be made now.
    void suggest() {
        panel().says("lbl_facts", "请主人选择要合成的卡牌");
        std::vector<CharId> cards;
        for (const ComposeRow& recipe : tb::Compose)
            if (recipe.Activated != 0 && canCompose(recipe.ID)) cards.push_back(recipe.ID);
        util::powerSort(cards, util::falling(isTaught),
                        util::falling([](CharId card) { return getCardForID(card).Quality; }),
                        util::falling([](CharId card) { return getCardForID(card).Leader; }),
                        util::falling([](CharId card) { return card; }));
        cards.resize(std::min<std::size_t>(cards.size(), 6));
        for (const CharId card : cards) {
            const Ref<Widget> icon = iconOf(wanted(card));
            icon->tag = card.number(); // a lesson points at it
            stamp(*icon, canBeMade);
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
            if (card != path_.front()) {
                Image& link = icon->add(make<Image>("res/gui/look/next.png"), 30);
                link.setPosition({-3, icon->size().height / 2});
            }
            offer(icon, [this, card] { enter(card); });
        }
        panel().get<ListView>("lvw_pieces").jumpToPercent(100);
    }

    void enter(CharId card) {
        const auto known = std::ranges::find(path_, card);
        if (known == path_.end())
            path_.push_back(card);
        else
            path_.erase(known + 1, path_.end());
        refresh();
    }

    // ---- materials ------------------------------------------------------------------------------------------------

    void showMaterials(const ComposeRow& recipe) {
        std::vector<int> used;
        for (int i = recipe.SrcCardID.first; i <= recipe.SrcCardID.last; ++i) {
            if (recipe.SrcCardID[i])
                showGiven(recipe.SrcCardID[i]);
            else if (recipe.Quality[i] != EQuality::NoColor)
                showAny(recipe, i, used);
        }
        constexpr double widest = 170, wide = 160, narrow = 140, tight = 120;
        Panel& parts = panel().get<Panel>("pl_needs");
        const std::size_t count = parts.children().size();
        const double step = count <= 2 ? widest : count == 3 ? wide : count == 4 ? narrow : tight;
        parts.setArrangement({.flow = Flow::row, .gap = step - iconSide, .centred = true});

        std::vector<ItemInfo> refund;
        if (const ComposableCard* entry = entryOf(recipe.ID))
            for (const int slot : entry->kStuffCards)
                if (const auto [fragment, number] = getFragmentWithSlot(slot, FragmentUse::composeReturn); number > 0)
                    addTo(refund, fragment, number);
        showRefund(refund);
    }

    // The copy that the player misses least.
    static const CardInfo* worstOf(CharId card) {
        const CardInfo* worst = nullptr;
        const auto rank = [](const CardInfo& one) { return std::pair(isCardBattle(one.m_iSlotId), one.m_uiCardLv); };
        for (const CardInfo& one : player().m_kCards)
            if (one.m_uiCardId == card && one.m_uiCardLv < 20 && (!worst || rank(one) < rank(*worst))) worst = &one;
        return worst;
    }

    void showGiven(CharId card) {
        const CardInfo* owned = worstOf(card);
        const Ref<Widget> icon = iconOf(owned ? *owned : wanted(card));
        if (!owned) stamp(*icon, canCompose(card) ? canBeMade : lacks);
        Screen::bind(*icon, [this, card] { enter(card); });
        need(icon);
    }

    void showAny(const ComposeRow& recipe, int place, std::vector<int>& used) {
        const auto fits = [&](const CardInfo& one) {
            const CardRow& card = getCardForID(one.m_uiCardId);
            return one.m_iSlotId != 0 && card.Quality == recipe.Quality[place] &&
                   card.CardNation == recipe.CardNation[place] && std::ranges::count(used, one.m_iSlotId) == 0;
        };
        std::vector<CardInfo> fitting;
        std::ranges::copy_if(player().m_kCards, std::back_inserter(fitting), fits);
        const auto leader = [](const CardInfo& one) { return getCardForID(one.m_uiCardId).Leader; };
        const auto found = std::ranges::min_element(fitting, {}, [leader](const CardInfo& one) {
            return std::tuple(one.m_uiCardLv, leader(one), one.m_uiCardId, one.m_iSlotId);
        });
        if (found == fitting.end()) {
            const Ref<Widget> unknown = getAnyCardNode(recipe.Quality[place], recipe.CeHuaKan[place]);
            unknown->get<Text>("lbl_whom").setTextColor(colors::white); // as the names beside it
            stamp(*unknown, lacks);
            return need(unknown);
        }
        used.push_back(found->m_iSlotId);
        const Ref<Widget> icon = iconOf(*found);
        Screen::bind(*icon, [this, card = found->m_uiCardId] { enter(card); });
        need(icon);
    }

    // ---- heroes without a recipe ----------------------------------------------------------------------------------

    void showSource() {
        auto stages = getDropStageForCard(path_.back());
        util::powerSort(stages, util::rising([](const StageRow* stage) { return stage->Chapter; }),
                        util::rising([](const StageRow* stage) { return stage->Stage; }));
        panel().get<Button>("btn_work").setTitle("前往");
        if (stages.empty()) {
            panel().says("lbl_facts", "该卡牌无法合成");
            return;
        }
        const StageRow& stage = *stages.front();
        const bool leadsThere = stage.StageType <= EStageType::StageElite || stage.StageType == EStageType::StageHero;
        panel().says("lbl_facts", leadsThere ? nameOfSource(stage) : "关卡掉落");
        if (!leadsThere) return;
        stage_ = stage.ID;
        allow(true);
    }

    // ---- the work -------------------------------------------------------------------------------------------------

    void work() override {
        if (stage_) return jumpToPoints(stage_);
        if (path_.empty()) return;
        const CharId card = path_.back();
        if (!canCompose(card)) return tellWhatComesFirst(card);
        tellLesson(panel().get<Widget>("btn_work"));
        if (!canPay(Coin::gold, tb::Compose[card].GoldsConsumption)) return;
        freeFirst(entryOf(card)->kStuffCards, [this, card] {
            page().send(ComposeCard{card}, [this](const ComposeCard::Answer& answer) { celebrate(answer); });
        });
    }

    void celebrate(const ComposeCard::Answer& answer) {
        std::vector<Weak<Widget>> parts;
        for (const Ref<Node>& part : panel().get<Widget>("pl_needs").children())
            parts.push_back(dynamic_cast<Widget*>(part.get()));
        const Composed made{.card = answer.kCard, .fragments = answer.fragment};
        play(makeComposeShow(parts, panel().get<Widget>("pl_centre"), [this, made] {
            if (!path_.empty()) path_.pop_back(); // back to whoever needs this one
            refresh();
            pages::show("composePoint", made, Layers::page);
        }));
    }

    static void tellWhatComesFirst(CharId card) {
        const ComposeRow* recipe = tb::Compose.find(card);
        if (!recipe) return;
        const auto comesFirst = [](CharId part) { return part && !worstOf(part) && canCompose(part); };
        if (std::ranges::count_if(recipe->SrcCardID, comesFirst) > 1) say("有几种材料可以先合成哦，先去合成它们吧~");
    }

    std::vector<CharId> path_; // from the hero whom the player wants down to the one that is shown
    CharId stage_;             // where that one falls, if nobody can make them
};

std::unique_ptr<CardWork> makeComposeTab(Screen& page, Widget& panel) {
    return std::make_unique<ComposeTab>(page, panel);
}
