/*
 * Runs the voting page with its two tabs, contestants and ranking, both drawn from one
 * GetSupportInfo answer. Data already held in GetSupportInfoData is drawn at once; opening a tab
 * or an answered purchase asks again, and show() then redraws both tabs and the labels. The vote
 * counts come from the votes functions, which read the shared data and not the answer handed to
 * show(), so that data must be current before show() runs.
 */
#include "core/Layers.h"
#include "engine/scene/Action.h"
#include "engine/ui/Layout.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/harem.h"
#include "model/messages/shops.h"
#include "screens/support/votes.h"
#include "tables/CommodityinformationTB.h"
#include "tables/Mall.h"
#include "widgets/AskingScreen.h"
#include "widgets/ChoiceGroup.h"
#include "widgets/RankBoard.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

#include <algorithm>

namespace {

// From this VIP rank on a higher one brings no more votes.
int highestUsefulRank() {
    // PurchaseLimit needs an entry for rank 15 too, since the last step compares 14 with 15.
    // Limits of 1, 2, 3, 3 give 2, the first rank whose successor adds nothing, even if the limits
    // grow again further on.
    constexpr int ranks = 15;
    const MallRow& lantern = tb::Mall["D001"_id];
    for (int rank = 0; rank < ranks; ++rank)
        if (lantern.PurchaseLimit[rank] == lantern.PurchaseLimit[rank + 1]) return rank;
    return ranks;
}

const std::string& nameOf(CharId contestant) { return tb::CommodityinformationTB[contestant].Info[1]; }

} // namespace

// The vote for the season's beauties: who stands for election, who leads, and how many votes the player has left today.
class SupportBeauty : public AskingScreen {
public:
    SupportBeauty() : AskingScreen("res/gui/daochu/RenQiNvShen.json") {
        leaves("btn_back");
        get<Widget>("pl_prize").add(getItemNode(getItem("I120"_id), {.isTouchable = true}));
        tabs_.mark(0);
        onAnswer<MallBuy>([this](const MallBuy::Answer&) {
            ask();
            celebrate();
        });
        if (GetSupportInfoData) show(*GetSupportInfoData); // whoever opens the page has asked already
    }

private:
    void open(int tab) {
        get<Widget>("pl_contestants").setVisible(tab == 0);
        get<Widget>("lvw_ranks").setVisible(tab == 1);
        ask();
    }

    void ask() override { // each day others stand for election, and a higher VIP rank brings more votes
        insist(
            GetSupportInfo{}, [this](const GetSupportInfo::Answer& answer) { show(answer); }, [this](int) { leave(); });
    }

    void show(const GetSupportInfo::Answer& answer) {
        showContestants(answer.mallPayInfos);
        showRanks(answer.kSupportRank);
        const auto orElse = [](const std::string& day, const char* usual) { return day.empty() ? usual : day; };
        says("lbl_time", "%s~%s", orElse(answer.DKBeginTime, "2015-4-14"), orElse(answer.DKEndTime, "2015-4-19"));
        says("lbl_votes", "%d/%d", votes::leftToday(), votes::perDay());
        get<Widget>("lbl_vip").setVisible(getVipRank() < highestUsefulRank());
    }

    // In two rows, the first half below.
    void showContestants(const std::vector<PurchasesLeft>& contestants) {
        for (const char* row : {"pl_lower", "pl_upper"}) get<Widget>(row).removeChildren();
        // Rounded up, so an odd one goes below: of 5 contestants 3 stand in the lower row and 2 in
        // the upper. Entries the table doesn't know are skipped later but still count here.
        const std::size_t columns = (contestants.size() + 1) / 2;
        for (std::size_t i = 0; i < contestants.size(); ++i) {
            const CharId id = contestants[i].GoodsId;
            if (!tb::CommodityinformationTB.find(id)) continue;
            Panel& row = get<Panel>(i < columns ? "pl_lower" : "pl_upper");
            Widget& cell = row.add(buildLayout("res/gui/daochu/RenQiNvShenGeZi.json"));
            cell.get<Image>("img_nvshen").setPicture(tb::CommodityinformationTB[id].IconPath);
            cell.says("lbl_nicheng", nameOf(id));
            onLoudPress(cell, [id] { popUp("BeautyInfo", Contestant{id}, Layers::popup); });
        }
        constexpr Size cell{190, 276};
        const Size room = get<Widget>("pl_contestants").size();
        // At least one column, or an empty list would divide by zero in the scale.
        const double width = cell.width * double(std::max<std::size_t>(columns, 1));
        // The tighter direction decides. With 6 contestants the width is 570, and a room of 570 by
        // 414 gives min(1, 0.75) = 0.75; the row centres then lie at plus and minus 103.5.
        const double scale = std::min(room.width / width, room.height / (2 * cell.height));
        for (const auto& [name, side] : {std::pair{"pl_upper", 0.5}, {"pl_lower", -0.5}}) {
            Widget& row = get<Widget>(name);
            row.place().width = width;
            row.place().centreY = side * scale * cell.height;
            row.setScale(scale);
        }
    }

    void showRanks(const std::vector<GetSupportInfo::Votes>& ranks) {
        ranks_.clear();
        // Counts only contestants the table knows, so a skipped one leaves no gap; the order is
        // that of the answer.
        int rank = 0;
        for (const GetSupportInfo::Votes& one : ranks)
            if (tb::CommodityinformationTB.find(one.uiId))
                ranks_.add(++rank, nameOf(one.uiId), std::to_string(one.uiNum) + "票");
    }

    static void celebrate() {
        // The banner hangs on the running scene, not on this page, and removes itself after about
        // 1.4 seconds.
        Scene& scene = *director.running();
        Image& banner = scene.add(make<Image>("res/icons/word/fonts_zhichichenggong.png"), Layers::toast);
        banner.setPosition({scene.size().width / 2, scene.size().height - 250});
        banner.setScale(0.7);
        banner.run(sequence({scaleTo(0.1, 1.1), scaleTo(0.1, 1), delay(1.2), removeSelf()}));
    }

    // Both members look up widgets, so the base class must have loaded the layout first; the
    // constructor body already uses tabs_.
    RankBoard ranks_{get<ListView>("lvw_ranks")};
    ChoiceGroup tabs_{*this, {"btn_contestants", "btn_ranks"}, [this](int tab) { open(tab); }};
};

PAGE(SupportBeauty)
