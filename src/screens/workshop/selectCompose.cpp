/*
 * Lists the heroes that the workshop can make or let grow, and hands the chosen one back through a
 * callback. The tag picks the source: the recipes held in QueryComposeCardData, or the player's
 * own cards. Choosing a nation leads through show to refresh, which gathers the entries anew,
 * filters them by nation and refills the list with rows; uncovered calls refresh directly and
 * keeps the nation. Pressing a row's button tells the guide, passes the id to the callback and
 * leaves.
 */
#include "core/events/guide.h"
#include "core/util.h"
#include "engine/ui/Layout.h"
#include "model/growth.h"
#include "model/guideStep.h"
#include "model/inventory.h"
#include "model/messages/cards.h"
#include "model/params/workshop.h"
#include "model/power.h"
#include "model/qualities.h"
#include "screens/workshop/NationTabs.h"
#include "tables/Compose.h"
#include "widgets/Screen.h"
#include "widgets/cardDetails.h"
#include "widgets/growingList.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

#include <algorithm>

// Whom to make, or whom to let grow. The page below hears of the choice before it shows again.
class selectCompose : public Screen {
public:
    using Param = WorkshopCardPicker;

    explicit selectCompose(const Param& param = {})
        : Screen("res/gui/daochu/xuanzecailiao.json"), tag_(param.tag), chosen_(param.chosen) {
        leaves("btn_back");
        says("lbl_pageTitle", tag_ == Workshop::compose ? "选择合成武将" : "选择进化武将");
        nations_.showAll();
    }
    void uncovered() override { refresh(); } // another workshop may have used some up

private:
    static constexpr const char *canBeMade = "res/gui/daochu/d2/pc_kehecheng_s.png",
                                *canGrow = "res/gui/daochu/d2/pc_kejinhua_s.png",
                                *lacks = "res/gui/daochu/d2/pc_quecailiao_s.png",
                                *isFull = "res/gui/daochu/d2/pc_yimanji_s.png";
    static constexpr CharId pupil = "W126"_id; // who grows in the lesson about it
    static constexpr int choosesPupil = 10610;

    struct Entry {
        std::uint32_t id = 0; // what the workshop hears: a card's id, or its slot
        CardInfo card{};
        const char* mark = lacks;
    };
    static const CardRow& rowOf(const Entry& entry) { return getCardForID(entry.card.m_uiCardId); }
    static EQuality qualityOf(const Entry& entry) { return rowOf(entry).Quality; }
    static int leaderOf(const Entry& entry) { return int(rowOf(entry).Leader); }
    static CharId cardOf(const Entry& entry) { return entry.card.m_uiCardId; }

    // Until QueryComposeCardData is there the result is empty. Recipes without a row in the table,
    // or with Activated at 0, are left out.
    static std::vector<Entry> recipes() {
        std::vector<Entry> entries;
        if (!QueryComposeCardData) return entries;
        for (const ComposableCard& one : QueryComposeCardData->kComCard)
            if (const ComposeRow* recipe = tb::Compose.find(one.uiCardID); recipe && recipe->Activated != 0)
                entries.push_back({std::uint32_t(one.uiCardID.number()),
                                   {.m_uiCardId = one.uiCardID},
                                   one.bCan != 0 ? canBeMade : lacks});
        // Marks are compared as pointers, which works because each mark here is taken from these
        // same constants.
        util::powerSort(entries, util::falling([](const Entry& one) { return one.mark == canBeMade; }),
                        util::falling(qualityOf), util::falling(leaderOf), util::falling(cardOf));
        return entries;
    }

    static std::vector<Entry> owned() {
        // A copy, so that sorting leaves the player's own order alone.
        std::vector<CardInfo> cards = player().m_kCards;
        noblestFirst(cards);
        std::vector<Entry> entries;
        for (const CardInfo& card : cards)
            if (card.m_iSlotId != 0 && mayGrow(card))
                entries.push_back({std::uint32_t(card.m_iSlotId), card, markOf(card)});
        if (GuideStep::stored() != choosesPupil) return entries;
        const auto taught = std::ranges::find(entries, pupil, cardOf);
        // Moves the pupil to the front and keeps the others in order: A, B, pupil, C becomes
        // pupil, A, B, C.
        if (taught != entries.end()) std::rotate(entries.begin(), taught, taught + 1);
        return entries;
    }
    // Red heroes are always listed, even full ones. Others at the level limit stay only if
    // isHaveHongKaUp finds something for them, and below the limit they must be blue or better;
    // the comparisons count on the order of EQuality's values.
    static bool mayGrow(const CardInfo& card) {
        const EQuality quality = getCardForID(card.m_uiCardId).Quality;
        if (quality >= EQuality::RedQuality) return true;
        if (card.m_uiCardLv >= DF::LEVEL_LIMIT_MAX_CARDLV) return bool(isHaveHongKaUp(card.m_uiCardId));
        return quality >= EQuality::BlueQuality;
    }
    static const char* markOf(const CardInfo& card) {
        if (card.m_uiCardLv == DF::LEVEL_HONG_MAX_CARDLV) return isFull;
        return isCanEvolveUp(card.m_iSlotId) ? canGrow : lacks;
    }

    void show(ECardNation nation) {
        nation_ = nation;
        list_.clear();
        refresh();
        slideRowsIn(list_);
    }

    void refresh() {
        std::vector<Entry> shown = tag_ == Workshop::compose ? recipes() : owned();
        std::erase_if(shown, [this](const Entry& one) {
            return nation_ != ECardNation::None && rowOf(one).CardNation != nation_;
        });
        // Takes the place of the label for an empty list, so the two never show together.
        const bool comesSoon = tag_ == Workshop::compose && nation_ == ECardNation::Yuan;
        get<Widget>("lbl_soon").setVisible(comesSoon);
        get<Widget>("lbl_empty").setVisible(shown.empty() && !comesSoon);
        // The row builder holds its own copy of the entries, so it can still be called after this
        // local vector is gone.
        refillList(list_, shown.size(), [this, shown](std::size_t i) { return row(shown[i]); });
    }

    Ref<Widget> row(const Entry& entry) {
        const CardRow& card = rowOf(entry);
        const bool composes = tag_ == Workshop::compose;
        Ref<Widget> row = buildLayout("res/gui/daochu/xuanzecailiao_danwei.json");
        row->says("lbl_name", card.Name);
        row->says("lbl_power", "战力 %d", getShenBing({.cardId = card.ID, .cardLv = entry.card.m_uiCardLv}));
        row->get<Image>("img_mark").setPicture(entry.mark);
        Widget& icon = row->get<Widget>("pl_icon");
        icon.add(getMinCardNode(card, entry.card.m_uiCardLv));
        onRowPress(icon, [entry] { showDetails(entry); });

        // The lessons know the button by who or what it chooses, and the row by the same below 0.
        Widget &choose = row->get<Widget>("btn_choose"), &panel = row->get<Widget>("pl_danweidi");
        const bool isTaught = !composes && GuideStep::stored() == choosesPupil && card.ID == pupil;
        // In the lesson the pupil's button carries 10610 instead of its slot, which is why the
        // press below hands over the captured id and not the tag.
        choose.tag = isTaught ? choosesPupil : std::int64_t(entry.id);
        // When growing, every row carries the pupil's number, whichever hero it shows.
        panel.tag = -std::int64_t((composes ? card.ID : pupil).number());
        bind(choose, [this, id = entry.id, panel = &panel] {
            game.dispatch(GuideBtnMsg{panel, this});
            chosen_(id);
            leave();
        });
        return row;
    }

    static void showDetails(const Entry& entry) {
        // Details stay shut from step 10600 to 10612 and open again at 10613.
        constexpr int lessonBegins = 10600, lessonEnds = 10613;
        const int step = GuideStep::stored();
        if (step < lessonBegins || step >= lessonEnds) showCardDetails(entry.card);
    }

    const Workshop::Tab tag_;
    const std::function<void(std::int64_t)> chosen_;
    ListView& list_ = get<ListView>("lvw_cards");
    ECardNation nation_{};
    // Declared last, since its callback reaches nation_ and list_, which must be set up before it.
    NationTabs nations_{get<Widget>("pl_nations"), [this](ECardNation nation) { show(nation); }};
};

PAGE(selectCompose)
