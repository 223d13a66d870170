/*
 * Lets the player leaf through the difficulties that the server offers, arrange a troop for them,
 * wish for a blessing and fight. An answer fills offered_, and the pager draws its pages from that
 * list through fill(); the page in view decides what the buttons act on. The troop is the one
 * stored on this device, and it is sent to the server when an answer is shown and again before the
 * line-up is edited. The leader, the nations let in and the number of attempts are read from the
 * shared GuoJiaGuanQiaData.
 */
#include "core/DF/colors.h"
#include "core/DF/limits.h"
#include "core/Layers.h"
#include "core/gameAudio.h"
#include "core/notices.h"
#include "core/pages.h"
#include "engine/base/format.h"
#include "model/battles.h"
#include "model/formations.h"
#include "model/inventory.h"
#include "model/params/dialogs.h"
#include "model/params/formations.h"
#include "model/params/items.h"
#include "screens/campaign/emptyPlaces.h"
#include "screens/campaign/stageStart.h"
#include "tables/Bless.h"
#include "tables/Stage.h"
#include "widgets/AskingScreen.h"
#include "widgets/EndlessPager.h"
#include "widgets/ask.h"
#include "widgets/canPay.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

#include <array>

namespace {

using Difficulty = GuoJiaGuanQia::Difficulty;

// Goes by the difficulty's own type and not by its place in the list. Types outside the five names
// get the nearest: -1 gives 普通, 7 gives 地狱.
std::string nameOf(const Difficulty& difficulty) {
    static constexpr std::array names{"普通", "困难", "噩梦", "深渊", "地狱"};
    return names[std::size_t(std::clamp(difficulty.StageType, 0, int(names.size()) - 1))];
}

} // namespace

// The realms of the nations, within the stage map: up to five difficulties behind one enemy leader, fought by a troop
// of the nations that the day lets in.
class GuaJiaGuanQiaLayout : public AskingScreen {
public:
    GuaJiaGuanQiaLayout() : AskingScreen("res/gui/daochu/GuanQiaHuanJing.json") {
        button("btn_previous", [this] { pager_.previous(); });
        button("btn_next", [this] { pager_.next(); });
        button("btn_help", [] { pages::show("popBangzhu", HelpTopic{"英雄传说"}, Layers::page); });
        button("btn_reward", [this] {
            if (hasRealm()) popUp("itemInfo", ItemDetails{inView().RewardID});
        });
        button("btn_formation", [this] { arrange(); });
        button("btn_bless", [this] { bless(); });
        button("btn_start", [this] { challenge(); });
        onReply<setBattleInfo>([this](const setBattleInfo::Answer& kept) { // the line-up's editor lies above this page
            // Answers for other kinds of troop and failed ones are passed over, so the hint
            // follows the nations' line-up alone.
            if (kept.result == 0 && kept.eTroopType == TroopType::nation)
                pointAtEmptyPlaces(get<Widget>("btn_formation"), kept.kCamp);
        });
    }

private:
    void ask() override { // each day another chapter
        insist(GuoJiaGuanQia{}, [this](const GuoJiaGuanQia::Answer& answer) { show(answer); });
    }
    // Asked before inView() by the buttons for the reward, the line-up and the start, so that a
    // tap while the pages are moving does nothing.
    bool hasRealm() const { return pager_.isAtRest(); }
    const Difficulty& inView() const { return offered_.at(std::size_t(pager_.current())); }

    void show(const GuoJiaGuanQia::Answer& answer) {
        if (!answer.Background.empty()) get<Image>("img_realm").setPicture(answer.Background);
        offered_.clear();
        // A difficulty whose stage isn't in the table is left out here, since its chapter name is
        // looked up later without a check. Indexes into offered_ may therefore differ from those
        // in the answer.
        for (const Difficulty& difficulty : answer.StageInfos)
            if (tb::Stage.find(difficulty.StageID)) offered_.push_back(difficulty);
        showBless(answer.BlessId);
        // Never below 0, even if the server counts more attempts used than allowed.
        const int left = std::max(answer.ChallengeNum - answer.ChallengeCurrentNum, 0);
        says("lbl_left", "%d/%d", left, answer.ChallengeNum)
            .setTextColor(left > 0 ? Color{0, 255, 0} : Color{255, 0, 0});
        if (offered_.empty()) return;
        says("lbl_chapter", tb::Stage[offered_.front().StageID].ChapterName);
        // The list must be complete by now, because the pager's pages are filled from it.
        pager_.open(int(offered_.size()), firstUnwon());
        insist(storedTroop(), [](const setBattleInfo::Answer&) {});
    }
    static setBattleInfo storedTroop() { // the server fights with the one that this device keeps
        const StoredFormation troop = getBuZhenTab(nationTroop);
        return {TroopType::nation, troop.kCamp, troop.kBackup, troop.kBattleForm};
    }
    // With win flags 1, 1, 0, 0, 0 this is 2, the third difficulty; with all five won it is 4.
    int firstUnwon() const { // the last one when all are won
        const auto next = std::ranges::find(offered_, 0, &Difficulty::Winflag);
        return next == offered_.end() ? int(offered_.size()) - 1 : int(next - offered_.begin());
    }

    void fill(Widget& page, int index) {
        const Difficulty& difficulty = offered_[std::size_t(index)];
        constexpr double usual = 434, tallest = 580, plate = 78; // the difficulty's, below the card
        const double height = std::min(get<Widget>("pvw_huanjing").size().height, tallest);
        page.get<Widget>("pl_realm").place().height = height;
        // The plate keeps its height, so the leader grows with the rest. At the usual 434 the
        // scale is 1; a page 506 high gives (506 - 78) / (434 - 78), about 1.2; from 580 on it
        // stays at about 1.41.
        page.get<Widget>("pl_leader").setScale((height - plate) / (usual - plate));
        Image& frame = page.get<Image>("img_nandukuang");
        // Places without a frame picture of their own get the first one.
        if (!frame.setPicture("res/icons/guoJia/pc_nandubeijing" + std::to_string(index + 1) + ".png"))
            frame.setPicture("res/icons/guoJia/pc_nandubeijing1.png");
        page.says("lbl_difficulty", nameOf(difficulty));
        Widget& place = page.get<Widget>("pl_leader");
        // A page can be filled more than once, and the earlier card has to go first.
        place.removeChildren();
        // The level the leader's card is drawn with: 0 on the first two pages, 6 on the next two,
        // 11 from the fifth on. The leader is the same on all of them.
        constexpr std::array levels{0, 0, 6, 6, 11};
        const CardRow& leader = getCardForID(GuoJiaGuanQiaData->ZhuJiangId);
        Widget& card = place.add(getBigCardNode(leader, levels[std::size_t(std::min(index, 4))]));
        card.place() = {.centreX = 0, .centreY = 0};
        card.says("lbl_kapaimingzi", "主将   " + leader.Name);
        // The name has just changed its width, so its row is arranged anew.
        card.get<Panel>("pl_mingzi").lineUpAgain();
        // The chest belongs to the screen and not to the page, so filling any page makes it
        // bounce. Stopping and resetting it first keeps an interrupted bounce from leaving it too
        // large.
        Widget& chest = get<Widget>("btn_reward");
        chest.stopActions();
        chest.setScale(1);
        chest.run(sequence({scaleTo(0.5, 1.4), scaleTo(0.5, 1)}));
    }

    // ---- the blessing ---------------------------------------------------------------------------------------------

    void showBless(CharId id) {
        const BlessRow* blessing = tb::Bless.find(id);
        // Without a blessing the line tells the price of a wish instead.
        says("lbl_bless", blessing ? blessing->Name : "许愿每次" + std::to_string(DF::NATION_WISH_DIAMONDS) + "钻石");
        Image& icon = get<Image>("img_bless");
        // Hidden as well when the picture can't be set.
        icon.setVisible(blessing && icon.setPicture(blessing->IconSrc));
        if (!blessing) return;
        // The handler keeps a pointer to the table's row, not to anything local.
        showWhileHeld(icon, [blessing] {
            const Tip explanation{.title = blessing->Name, .content = blessing->Desc, .isHeld = true};
            Node* tip = pages::show("popTishiLayout", explanation, Layers::popup);
            // The tip's widgets may be touched only if the page was really shown; otherwise the
            // empty result is passed on.
            if (!tip) return tip;
            tip->get<Text>("lbl_Title").setTextColor(DF::FONT_COLOR_ORANGE);
            tip->get<Panel>("pl_line").setArrangement(
                {.flow = Flow::column, .gap = 10, .centred = true, .compact = true});
            return tip;
        });
    }

    void bless() {
        send(
            GuoJiaGuanQiaBless{},
            [this](const GuoJiaGuanQiaBless::Answer& answer) {
                gameAudio.stopSound();
                gameAudio.playSoundKey("UE028");
                // Taken from the answer, as showBless() needs the id handed to it.
                showBless(answer.BlessID);
                restForALook(get<Widget>("btn_bless"));
            },
            [](int result) {
                if (!offerGoldAfter(result)) lr.tellRefusal(result);
            });
    }

    // ---- the troop and its fights ---------------------------------------------------------------------------------

    void arrange() {
        if (!hasRealm()) return;
        std::vector<ECardNation> nations;
        for (const auto& nation : GuoJiaGuanQiaData->NationInfos) nations.push_back(nation.NationInfo);
        // The editor opens when the server has taken the stored troop. The nations and the help
        // are copied now, so the reply doesn't depend on which page is in view by then; the troop
        // itself is read afresh.
        send(storedTroop(), [nations, helper = inView().HelpID](const setBattleInfo::Answer&) {
            pages::push("BuZhengLayout",
                        NationLineUp{.record = getBuZhenTab(nationTroop), .kNation = nations, .helpId = helper});
        });
    }

    void challenge() {
        if (!hasRealm()) return;
        if (GuoJiaGuanQiaData->ChallengeNum <= GuoJiaGuanQiaData->ChallengeCurrentNum) return say("挑战次数不足");
        // A difficulty opens when those before it are won. With flags 1, 0, 0 the first unwon is
        // 1: pages 0 and 1 may be fought, page 2 is refused with the name of the second
        // difficulty.
        if (const int next = firstUnwon(); next < pager_.current())
            return say(format("需要先通关%s难度哟！", {nameOf(offered_[std::size_t(next)])}));
        // A full troop fights at once; one with empty places needs the player's consent first.
        if (!hasEmptyCamp(getBuZhenTab(nationTroop).kCamp)) return fight();
        const Question question{.layoutTag = "GuoJiaGuanQia", .yes = [this] { fight(); }};
        const Weak<Node> asked = pages::show("popOneLayout", question, Layers::dialog);
        if (!asked) return;
        Text& text = asked->get<Text>("lbl_tishishuoming");
        // The text's own colour is read before its words are replaced, so that only the
        // difficulty's name stands out in red.
        const Color ink = text.label().style().color;
        text.setRuns({{"上阵人数不足5人，是否挑战 ", ink}, {nameOf(inView()), Color{255, 0, 0}}, {" 困难？", ink}});
    }

    void fight() {
        // Reads the page in view at the moment of the fight, which may come after the question.
        // The stage has to be set before the fight starts.
        FU::stageBattle(inView().StageID);
        stageStart::fight(*this);
    }

    std::vector<Difficulty> offered_;
    // Stands after offered_, from which its pages are filled. It is made before the constructor's
    // body runs, but after the base class has loaded the layout in which it looks for its view.
    EndlessPager pager_{get<PageView>("pvw_huanjing"), [this](Widget& page, int index) { fill(page, index); }};
};

PAGE(GuaJiaGuanQiaLayout)
