/*
 * Lists the beauties in the order of their ShowIndex, one row each, and puts the sums of their
 * bonuses and the leader's next rise beside them. All is built once in the constructor and not
 * refreshed later. Tapping a row's button runs leadTo(), which picks the album or the arena, and
 * leaveFor() closes this page before it opens the other.
 */
#include "core/DF/levels.h"
#include "core/notices.h"
#include "core/pages.h"
#include "engine/store/Store.h"
#include "engine/ui/Layout.h"
#include "model/art.h"
#include "model/haremRoster.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/params/arena.h"
#include "model/params/cards.h"
#include "tables/Harem.h"
#include "widgets/Screen.h"
#include "widgets/StatLines.h"
#include "widgets/icons.h"
#include "widgets/leaderRise.h"
#include "widgets/popIn.h"

#include <algorithm>

// The harem's roster: every beauty with what she gives, and how far the leader is from the next rise. A button
// leads to where the others come from.
class mingceLayout : public Screen {
public:
    mingceLayout() : Screen("res/gui/hougong/mingce.json"), list_(get<ListView>("lvw_beauties")) {
        button("btn_close", [this] { popOut(); });
        auto roster = haremRoster();
        // Sorts a local copy; beauties with equal ShowIndex keep the order that haremRoster() gave
        // them.
        std::ranges::stable_sort(roster, {}, [](const Concubine& one) { return tb::Harem[one.uiBeautyId].ShowIndex; });
        for (const Concubine& beauty : roster) addBeauty(beauty);
        slideRowsIn(list_, "pl_danweidi_0_1_0");
        showSums();
    }

private:
    void addBeauty(const Concubine& beauty) {
        const HaremRow& row = tb::Harem[beauty.uiBeautyId];
        const bool isHere = beauty.bActive != 0;
        Widget& line = list_.append(buildLayout("res/gui/hougong/mingce_danwei05.json"));
        line.get<Widget>("pl_head").add(getMinCardNode(getCardForID(beauty.uiCardID), 0));
        line.says("lbl_name", row.Name);
        // The roster may hold beauties whom the player's own list lacks. They show level 0 and the
        // title of a commoner, whatever their table row says.
        const bool isKnown = std::ranges::count(player().m_kConcubines, row.ID, &Concubine::uiBeautyId) > 0;
        line.says("lbl_level", "LV.%d %s", isKnown ? row.Level : 0, isKnown ? haremTitle(row.Level) : "民女");
        StatLines bonuses;
        // A beauty who is not here still shows which bonuses she would give, each with the value
        // 0.
        for (const BeautyBonus& bonus : bonusesOf(row))
            bonuses.push_back({bonus.name, getShuXingIcon(bonus.stat), isHere ? bonus.value : 0});
        showStats(line.get<Panel>("pl_bonuses"), bonuses);
        line.get<Widget>("pl_bonuses").setGrey(!isKnown);
        line.get<Widget>("pl_head").setGrey(!isHere);
        constexpr int livesHere = 2;
        // bActive has more than two states: at 1 the head is in colour and the bonuses count, yet
        // the button remains; at 2 it goes.
        line.get<Widget>("btn_get").setVisible(beauty.bActive != livesHere);
        // The handler holds the table's row and not beauty, which belongs to the constructor's
        // local list and is gone by the time of a tap.
        line.get<Widget>("btn_get").onTap([&row] { leadTo(row); });
    }

    // A princess comes for her nation's album. The arena's lottery has the others; whoever still has the arena's lesson
    // before them comes there by it first.
    static void leadTo(const HaremRow& beauty) {
        if (beauty.CardNation != ECardNation::None) return leaveFor("cardBoxLayout", AlbumPage{beauty.CardID});
        // Either the flag or a camp level above the limit counts as taught. The player's own level
        // must have reached that limit as well, or the notice below appears.
        const bool isTaught = store.flag(playerKey("Guide13")) || getCampLv(0) > DF::LEVEL_LIMIT_AREAN;
        if (getPlayerLv() < DF::LEVEL_LIMIT_AREAN || !isTaught) return notice("HARDMSG_0004", DF::LEVEL_LIMIT_AREAN);
        leaveFor("areanLayout", ArenaTab{ArenaTab::lottery});
    }

    template <class Param> static void leaveFor(const char* page, const Param& param) {
        game.popScene();
        // The new page is pushed a frame after the pop, from the main scene. The lambda copies its
        // arguments and touches no member, since this screen may be gone by then. Without a main
        // scene the page just closes.
        if (game.mainScene) game.mainScene->nextFrame([page, param] { pages::push(page, param); });
    }

    void showSums() {
        for (const BeautyBonus& sum : sumsOf(player().m_kConcubines))
            get<Panel>("pl_sums")
                .add(buildLayout("res/gui/hougong/mingce_shuxing.json"))
                .says("lbl_sum", "%s+%s", sum.name, shortNumber(sum.value));
        says("lbl_total", "LV.%d", getHaremBeautyLvs());
        showNextLeaderRise(get<Panel>("pl_next"));
    }

    ListView& list_;
};

PAGE(mingceLayout)
