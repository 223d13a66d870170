/*
 * Shows one page for each VIP level in an endless pager, with its new privileges, its gift and a
 * button to claim or to recharge. A page is filled by comparing two neighbouring rows of the VIP
 * table through the list of privileges; the buttons lie outside the pages and follow the level in
 * view. The screen opens at the player's own level, then asks for the state of the gifts and moves
 * to the first that waits. Pager indexes start at 0 and levels at 1, so one is added or taken away
 * wherever they meet.
 */
#include "core/game.h"
#include "core/hardCoded.h"
#include "core/notices.h"
#include "model/PlayerRecord.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/shops.h"
#include "model/qualities.h"
#include "tables/Item.h"
#include "tables/VipExp.h"
#include "widgets/EndlessPager.h"
#include "widgets/Screen.h"
#include "widgets/canPay.h"
#include "widgets/iconPlaces.h"
#include "widgets/icons.h"

#include <algorithm>

namespace {

// What a level can add. Levels count on some of these to be attractive: there they stand in red.
struct Privilege {
    // A key for hardCoded, or one digit from 1 to 3 for a daily item, which labelOf turns into the
    // item's name.
    const char* label;
    const char* unit; // none: the label says it all
    // Gives text rather than a number, so that fields of different types can be compared and
    // printed alike.
    std::string (*value)(const VipExpRow& level);
    // These are levels as the pages count them, not rows of the table, which are one higher.
    std::vector<int> redAt{};
};

// The field is a template argument, so each one gets a plain function of its own that fits the
// pointer in Privilege.
template <int VipExpRow::*field> std::string number(const VipExpRow& level) { return std::to_string(level.*field); }
template <int n> std::string items(const VipExpRow& level) { return std::to_string(level.ItemCount[n]); }

// Built at the first call and then shared. The order here is the order of the lines on a page.
const std::vector<Privilege>& privileges() {
    static const std::vector<Privilege> all{
        {"AdventureActivated", nullptr, number<&VipExpRow::AdventureActivated>, {4}},
        {"ArenaChargeTimes", "unit_Ci", number<&VipExpRow::ArenaChargeTimes>},
        {"CampExpFolds", "unit_Bei", number<&VipExpRow::CampExpFolds>, {3, 12}},
        {"ChargedMineCount", "unit_Ci", number<&VipExpRow::ChargedMineCount>},
        {"ChargedTrainingCount", "unit_Ci", number<&VipExpRow::ChargedTrainingCount>},
        {"ExtraCardBagNum", "unit_Ge", number<&VipExpRow::ExtraCardBagNum>, {1}},
        {"GoldFolds", "unit_Bei", number<&VipExpRow::GoldFolds>, {9, 12}},
        {"HaremChargeTimes", "unit_Ci", number<&VipExpRow::HaremChargeTimes>},
        {"HundredChargeTimes", "unit_Ci", number<&VipExpRow::HundredChargeTimes>, {1, 9}},
        {"HundredFreeLevels", "unit_Ci", number<&VipExpRow::HundredFreeLevels>, {2}},
        {"1", "unit_Ge", items<1>},
        {"2", "unit_Ge", items<2>},
        {"3", "unit_Ge", items<3>},
        {"KiddleRideChargeTimes", "unit_Ci", number<&VipExpRow::KiddleRideChargeTimes>, {1, 5}},
        {"KiddleRideFreeTimes", "unit_Ci", number<&VipExpRow::KiddleRideFreeTimes>},
        {"StaminaPurchaseTimes", "unit_Ci", number<&VipExpRow::StaminaPurchaseTimes>, {3, 6, 7, 10}},
        {"StrengthCrit", "unit_Wu", [](const VipExpRow& level) { return level.StrengthCrit; }, {1, 10}},
        {"VipLotteryActivated", nullptr, number<&VipExpRow::VipLotteryActivated>, {8}}};
    return all;
}

std::string labelOf(const Privilege& privilege) {
    // Takes the first character as a digit: '2' gives 2, while the letter 'A' gives 17 and so
    // falls through to the ordinary keys.
    const int item = privilege.label[0] - '0'; // one of the daily items
    if (item < 1 || item > 3) return hardCoded(privilege.label);
    // The names come from row 1 whatever level is shown, so this counts on the items being the
    // same at each level.
    return hardCoded("dalyGet") + tb::Item[tb::VipExp[1].ItemID[item]].Name;
}

// The gift of a level. Gold and diamonds stand between its noble things and the others.
Rewards giftOf(int level) {
    Rewards gift = rewardsOfVipPack(level);
    // A reward without an id is money. The first of them and whatever follows it are moved as one
    // block, so money has to stand at the end of the pack.
    const auto money = std::ranges::find(gift, CharId{}, &Reward::id);
    const auto isNoble = [](const Reward& one) { return qualityOf(one) >= EQuality::PurpleQuality; };
    // Finds the last noble thing before the first lesser one. From purple, blue, gold, diamonds
    // the rotation makes purple, gold, diamonds, blue. Without such a step down before the money,
    // the search ends at the money and the order stays.
    const auto last = std::adjacent_find(
        gift.begin(), money, [&](const Reward& one, const Reward& next) { return isNoble(one) && !isNoble(next); });
    if (last != money) std::rotate(std::next(last), money, gift.end());
    return gift;
}

} // namespace

// What each VIP level adds, and the gift that comes with it.
class vipLayout : public Screen {
public:
    vipLayout() : Screen("res/gui/daochu/viptequan.json") {
        leaves("btn_back");
        button("btn_left", [this] { levels_.previous(); });
        button("btn_right", [this] { levels_.next(); });
        button("btn_claim", [this] { claim(); });
        button("btn_recharge", [] { openRecharge(); });
        placeLady();
        // Something is to be seen before the answer is there; askGifts may then turn to another
        // page.
        open(getVipRank());
        askGifts();
    }
    void uncovered() override { askGifts(); } // a recharge may have brought new levels

private:
    void placeLady() { // behind the gifts, as large as the screen has room for
        constexpr double largest = 1.4;
        const double room = get<Widget>("pl_lady").size().height;
        Place& place = get<Image>("img_lady").place();
        // The picture may grow until it fills the room below its top edge, but never shrinks. With
        // a room of 900, a top of 100 and a height of 640 the scale is 800 / 640 = 1.25. Half of
        // the added width is then taken off the right margin, which keeps the middle in place.
        const double scale = std::clamp((room - *place.top) / *place.height, 1.0, largest);
        *place.right -= *place.width * (scale - 1) / 2;
        *place.width *= scale;
        *place.height *= scale;
        // Where the limit of 1.4 leaves room over, the picture moves down to the bottom: a room of
        // 1100 and a height of 500 * 1.4 = 700 give a top of 400.
        place.top = std::max(*place.top, room - *place.height);
    }

    void askGifts() { // and opens the first that waits
        insist(GetVipGiftsInfo{}, [this](const GetVipGiftsInfo::Answer& answer) {
            // The gifts are in the order of the levels, and status 0 means not yet claimed. The
            // statuses 1, 1, 0 give index 2 and so level 3. If none waits, the player's own level
            // is opened.
            const auto waiting = std::ranges::find(answer.VipInfos, 0, &GetVipGiftsInfo::Gift::uiStatus);
            open(waiting == answer.VipInfos.end() ? getVipRank() : int(waiting - answer.VipInfos.begin()) + 1);
        });
    }

    void claim() {
        send(GetVipGift{level()}, [this](const GetVipGift::Answer& answer) {
            // The pages don't show whether a gift is claimed, so only the buttons need to change.
            showButtons();
            say("成功领取VIP" + std::to_string(answer.uiVipLevel) + "礼包");
        });
    }

    // The page of a level reads row level + 1 as well, so there is one level fewer than rows: 16
    // rows make levels 1 to 15.
    static int top() { return int(tb::VipExp.count()) - 1; }

    int level() const { return levels_.current() + 1; }
    // A player without a VIP level has 0 and gets the page of level 1. The table needs at least
    // two rows, or the limits of the clamp would cross.
    void open(int level) { levels_.open(top(), std::clamp(level, 1, top()) - 1); }

    // The level comes as an argument because the pager may fill pages other than the one in view;
    // level() would be wrong for them.
    static void fill(Widget& page, int level) {
        const std::string name = "VIP" + std::to_string(level);
        const bool isAhead = level > getVipRank();
        page.says("lbl_level", "%s 特权", name);
        page.get<Widget>("pl_missing").setVisible(isAhead);
        // The sum that leads to a level stands in the row of the same number, while its privileges
        // stand in the next one.
        page.says("lbl_missing", "%d  可成为%s", tb::VipExp[level].TotalExp - player().m_uiVipEXP, name);
        page.says("lbl_gift", "可获得%s 的尊享礼包", name);
        showGifts(page.get<Panel>("pl_gifts"), giftOf(level));
        showPrivileges(page, level);
    }

    static void showGifts(Panel& row, const Rewards& gifts) { // smaller ones where there are many
        constexpr double room = 560, gap = 12, largest = 98;
        // The sides and the gaps between them together fill 560. Six gifts give 572 / 6 - 12,
        // about 83; five would give 102 and are held at 98. Without gifts the division gives
        // infinity, the limit applies and the loop does nothing.
        const double side = std::min((room + gap) / double(gifts.size()) - gap, largest);
        for (const Reward& gift : gifts) row.add(iconCell(getRewardNode(gift), side));
    }

    // Only what the level below doesn't have.
    static void showPrivileges(Widget& page, int level) {
        // The row of a level is one further than its number, so these are this level and the one
        // below.
        const VipExpRow &now = tb::VipExp[level + 1], &before = tb::VipExp[level];
        std::vector<TextRun> lines;
        for (const Privilege& one : privileges()) {
            if (one.value(now) == one.value(before)) continue;
            const bool isRed = std::ranges::count(one.redAt, level) > 0;
            // The number counts the lines written so far, so skipped privileges leave no gap. The
            // break stands before each line but the first, which leaves no empty line at the end.
            std::string line = (lines.empty() ? "" : "\n") + std::to_string(lines.size() + 1) + "." + labelOf(one);
            if (one.unit) line += one.value(now) + hardCoded(one.unit);
            lines.push_back({line, isRed ? Color{192, 32, 21} : Color{96, 96, 96}});
        }
        Text& text = page.get<Text>("lbl_privileges");
        const double room = director.visibleSize().height - 614; // beside the rest of the board
        TextStyle style = text.label().style();                  // on tall screens the lines stand farther apart
        // With a room of 480, nine lines get 480 / 10 = 48 each. Twenty would get 23 and are held
        // at 32. The added one also keeps the divisor above zero.
        style.lineHeight = std::clamp(room / double(lines.size() + 1), 32.0, 50.0);
        text.setStyle(style);
        text.setRuns(lines);
        // Measured after style and lines are set, as both change the height. Twenty lines of 32
        // need 640, so in a room of 480 the text shrinks to 0.75.
        text.setScale(std::min(room / text.size().height, 1.0));
    }

    void showButtons() {
        const std::size_t gift = std::size_t(level()) - 1;
        // Until the gifts are answered no level counts as reached, and the recharge button shows.
        // The size is tested here so that the next line may use the index.
        const bool isReached =
            GetVipGiftsInfoData && gift < GetVipGiftsInfoData->VipInfos.size() && level() <= getVipRank();
        const bool isWaiting = isReached && GetVipGiftsInfoData->VipInfos[gift].uiStatus == 0;
        // One of the two buttons is always visible. A claimed gift keeps its claim button, only
        // disabled.
        get<Widget>("btn_recharge").setVisible(!isReached);
        get<Widget>("btn_claim").setVisible(isReached);
        get<Widget>("btn_claim").setEnabled(isWaiting);
    }

    // Looks its view up in the screen, which the base class has loaded by then. The first function
    // fills a page, the second follows a change of page.
    EndlessPager levels_{get<PageView>("pvw_levels"), [](Widget& page, int index) { fill(page, index + 1); },
                         [this](int) { showButtons(); }};
};

PAGE(vipLayout)
