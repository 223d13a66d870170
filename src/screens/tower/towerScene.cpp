/*
 * Lays the tower out once as a scrolling column of walls and markers, then refills the markers
 * whenever progress is known. On entry the friends are asked for first, if they aren't there yet,
 * and then the progress; the answer goes through showProgress to fill, which joins the task rows,
 * the chest table and the friend list for one marker. The start button passes the checks of
 * beginClimb before climb sets the shared fight state and hands over to stageStart. The numbers
 * come from roleDate, so what is drawn is only as fresh as the last answer.
 */
#include "core/BaseScene.h"
#include "core/DF/limits.h"
#include "core/Layers.h"
#include "core/events/guide.h"
#include "core/events/player.h"
#include "core/hardCoded.h"
#include "core/notices.h"
#include "core/pages.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Action.h"
#include "engine/ui/Layout.h"
#include "model/battles.h"
#include "model/guideStep.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/activities.h"
#include "model/messages/social.h"
#include "model/params/tower.h"
#include "model/reveals.h"
#include "model/stages.h"
#include "model/tasks.h"
#include "screens/campaign/stageStart.h"
#include "tables/Task.h"
#include "tables/VipExp.h"
#include "tables/fanPai.h"
#include "widgets/FighterHead.h"
#include "widgets/Screen.h"
#include "widgets/ask.h"
#include "widgets/effects.h"
#include "widgets/iconPlaces.h"
#include "widgets/icons.h"

#include <algorithm>

namespace {

// Also how far below a marker a climber may stand and still be shown at it, and half of the spare
// floors above the top.
constexpr int floorsToAMarker = 5;
// Two markers stand 5 * 40 = 200 apart, and one wall picture covers ten floors.
constexpr double floorHeight = 40, storeyHeight = 400;
constexpr int startStep = 11104, wayOutStep = 11106; // of the tutorial

// Null when no task has exactly this floor as its condition. The list holds pointers to rows, so
// the result doesn't point into the local list.
const TaskRow* taskOf(int floor) {
    const auto tasks = getTowerTask();
    const auto found = std::ranges::find(tasks, floor, &TaskRow::TaskConditionValue);
    return found == tasks.end() ? nullptr : *found;
}

// The hero whom this floor's chest may hold.
const CardRow* heroOf(int floor) {
    // The first open row of a hero decides; later ones aren't looked at.
    for (const fanPaiRow* card : tb::fanPaiOfFloor.all(floor))
        if (card->Open == 1 && card->DrawType == EDrawType::DT_CARD) return tb::Card.find(card->RelateID);
    return nullptr;
}

// The player first, then their friends.
std::vector<Climber> climbersNear(int floor) {
    // With an empty camp the player still takes the first place, only without a leader.
    std::vector<Climber> all{{player().m_kCamp.empty() ? CharId{} : player().m_kCamp.front().m_uiCardId,
                              roleDate->towerProgressInfo.uiProgress, player().m_acPlayerName}};
    // Before the friends have been answered, or when asking for them failed, the player stands
    // alone here.
    if (QueryFriendData)
        for (const FriendInfo& one : QueryFriendData->friendList)
            all.push_back({one.m_uiLeaderID, one.m_uiTowerPro, one.m_acPlayerName});
    // What stays is above floor - 5 and at most floor: marker 20 keeps 16 to 20, and somebody on
    // 15 belongs to marker 15. So nobody stands at two markers, and whoever has no floor yet
    // stands at none. The order is kept, which leaves the player in front if they are in the
    // range.
    std::erase_if(all,
                  [floor](const Climber& one) { return one.floor <= floor - floorsToAMarker || one.floor > floor; });
    return all;
}

} // namespace

// The tower of 130 floors: a climb begins here and goes on until a floor is lost. On every fifth floor hangs a marker
// with what reaching it brings, or the hero in its chest, and with the friends who have come as far.
//
//   fightPrompt      the pause between two floors
//   towerResults     the chest on each fifth floor
//   popTowerLayout   who has come about as far
class towerScene : public BaseScene {
public:
    // The stage row is dereferenced without a test, so the table must have one of the type
    // StageHundred.
    towerScene()
        : BaseScene("towerScene"), stage_(*tb::StageOfType.find(EStageType::StageHundred)),
          layout_(add(buildLayout("res/gui/100ceng/100ceng.json"))), tower_(layout_.get<ScrollView>("svw_tower")) {
        Screen::bind(layout_.get<Widget>("btn_back"), [this] {
            // Off at the first tap, so that a second one can't leave again while the scene is
            // going.
            layout_.get<Widget>("btn_back").setEnabled(false);
            leave();
        });
        layout_.get<Widget>("btn_start").onTap([this] { beginClimb(); }); // the battle has sounds of its own
        layout_.get<Widget>("img_outerRing").run(forever(rotateBy(2, 360)));
        layout_.get<Widget>("img_innerRing").run(forever(rotateBy(4, 360)));
        layout_.get<Widget>("lbl_start").run(forever(sequence({fadeOut(1), fadeIn(1)})));
        on<NewDay>([this](const NewDay&) {                // with new tries
            if (game.isIn({"towerScene"})) askProgress(); // asking ends a climb
        });
        build();
        tower_.onScroll([this](ScrollEvent event) {
            // The land follows by percent and not by distance, so both views reach their ends
            // together although their contents may differ in height.
            if (event == ScrollEvent::moved) layout_.get<ScrollView>("svw_land").jumpToPercent(tower_.percent());
        });
    }

    void onEnter() override { // also back from a climb
        BaseScene::onEnter();
        // Friends are asked for only while there are none in memory. A failure goes on to the
        // progress just the same: the tower then works without them.
        if (QueryFriendData)
            askProgress();
        else
            insist(
                QueryFriend{}, [this](const QueryFriend::Answer&) { askProgress(); }, [this](int) { askProgress(); });
        if (GuideStep::stored() == wayOutStep) getPointAnime(layout_.get<Widget>("btn_back"), 1, pointer);
        offerLesson(*this);
    }
    void onCleanup() override {
        BaseScene::onCleanup();
        // The pointing animation may have been loaded by onEnter or by a prize that waits in
        // showPrize.
        armatureFiles.remove(pointer);
        for (const char* picture : {"res/bigphoto/pc_100cengdi.png", "res/bigphoto/pc_choujiang_baiyun.png"})
            textures.remove(picture); // they fill the screen
        game.removeSceneRes("towerScene");
    }

private:
    static constexpr const char* pointer = "res/animation/ue044/ue044.ExportJson";

    // ---- the tower ------------------------------------------------------------------------------------------------

    void build() {
        // The ten extra floors leave room above the top marker: with 130 floors the height is 140
        // * 40 = 5600, and the marker of floor 130 stands at 5200.
        const double height = (DF::TOWER_LAYER_NUMBER + 2 * floorsToAMarker) * floorHeight;
        tower_.setInnerSize({Director::designWidth, height});
        // A storey is added as long as its foot is below the top, so a height that is no multiple
        // of 400 is still covered. For 5600 that makes 14 storeys, the two pictures taking turns.
        for (int storey = 0; storey * storeyHeight < height; ++storey) {
            Image& walls =
                tower_.inner().add(make<Image>("res/bigphoto/pc_100ceng_tazhu" + std::to_string(storey % 2) + ".png"));
            walls.place() = {.bottom = storey * storeyHeight, .centreX = 0, .width = 560, .height = storeyHeight};
        }
        for (int floor = floorsToAMarker; floor <= DF::TOWER_LAYER_NUMBER; floor += floorsToAMarker) {
            Widget& marker = tower_.inner().add(buildLayout("res/gui/100ceng/100ceng_danwei1.json"));
            // The middle of the marker, not its foot, is to stand at the height of the floor: for
            // floor 5 that is 200.
            const double low = floor * floorHeight - marker.size().height / 2;
            marker.place() = {.bottom = low, .centreX = 0};
            marker.says("lbl_floor", "%d层", floor);
            // Only a pointer is kept, for the scroll view owns the marker. Nothing may take the
            // markers out of it while fill is still to be called.
            markers_.push_back({floor, &marker});
        }
        tower_.setOffset(0);
    }

    // The answer itself isn't read here: showProgress takes the numbers from roleDate. On the
    // tutorial's first step the touches are blocked for as long as the scrolling lasts, and the
    // timer that frees them is the one that brings the lesson.
    void askProgress() {
        insist(TowerProgressInfo{}, [this](const TowerProgressInfo::Answer&) {
            showProgress();
            constexpr double seconds = 2;
            tower_.scrollToPercent(100, seconds);
            if (GuideStep::stored() != startStep) return;
            blockTouches(true); // the tutorial points when the tower stands still
            after(seconds, [this] {
                blockTouches(false);
                offerLessonNow(*this);
            });
        });
    }

    // The first number of each pair is what is left, as beginClimb wants it above zero; the second
    // is what the VIP level grants. This runs again after a prize is claimed, so fill has to cope
    // with markers that are filled already.
    void showProgress() {
        const TowerProgress& tower = roleDate->towerProgressInfo;
        layout_.says("lbl_freeTries", "%d/%d", tower.uiFTimes, getVipPrivileges().HundredFreeLevels);
        layout_.says("lbl_paidTries", "%d/%d", tower.uiCTimes, getVipPrivileges().HundredChargeTimes);
        for (const Marker& marker : markers_) fill(marker);
    }

    struct Marker {
        int floor;
        Widget* widget;
    };

    // One of three things is shown. A task whose reward isn't claimed yet shows that reward, even
    // if the chest holds a hero too. With the reward claimed, or without a task, the chest's hero
    // is shown. If there is none either, the place stays empty.
    void fill(const Marker& marker) {
        Widget& place = marker.widget->get<Widget>("pl_icon");
        // Without this a second filling would put the new icon on top of the old one.
        place.removeChildren();
        const TaskRow* task = taskOf(marker.floor);
        const bool isReached = marker.floor <= roleDate->towerProgressInfo.uiProgress;
        const bool isPrize = task && !getTaskIsReward(task->ID);
        Text& status = marker.widget->says("lbl_status", hardCoded(isPrize ? "yiBaiCengTongGuan" : "yiBaiCengFanPai"));
        status.setTextColor(isPrize ? Color{246, 210, 110} : Color{200, 160, 120});
        const CardRow* hero = isPrize ? nullptr : heroOf(marker.floor);
        if (isPrize) showPrize(place, *task, isReached);
        if (hero) showHero(place, *hero);
        marker.widget->get<Widget>("img_card").setVisible(hero);
        showFriend(marker);
    }

    // The last of its rewards stands for all.
    void showPrize(Widget& place, const TaskRow& task, bool isReached) {
        const Rewards rewards = rewardsOf(task);
        if (rewards.empty()) return;
        // Before the floor is reached the icon is grey and the method returns early, so it gets
        // neither the animation nor a tap.
        Widget& icon = addCentred(place, getRewardNode(rewards.back(), false));
        icon.setGrey(!isReached);
        if (!isReached) return;
        getPointAnime(icon, 2.2); // around it
        // The task is captured by reference and used again when the answer comes, so it must be a
        // row that stays in memory, not a local copy.
        Screen::bind(icon, [this, &task] {
            send(
                SendReward{{task.ID}, 1},
                [this, &task](const SendReward::Answer&) {
                    // This takes the tapped icon out of its marker, as fill empties the place
                    // first. Nothing after it may use the icon; the row of the task is enough for
                    // reveal.
                    showProgress();
                    reveal(rewardsOf(task));
                },
                silently);
        });
    }

    // The list is passed by value and gets shorter by one each time: of three rewards the first
    // page carries two on, the next one, the last none, and the empty list ends the chain.
    void reveal(Rewards won) { // each waits until the player has seen the one before
        if (won.empty()) return;
        const Reward first = won.front();
        won.erase(won.begin());
        pages::show("commEffect", Reveal{.reward = first, .closed = [this, won] { reveal(won); }}, Layers::popup);
    }

    static void showHero(Widget& place, const CardRow& hero) {
        addCentred(place, getMinCardNode(hero, 0, {.showsName = true}), 0.8).setGrey(true);
    }

    static void showFriend(const Marker& marker) {
        const std::vector<Climber> near = climbersNear(marker.floor);
        Widget& group = marker.widget->get<Widget>("pl_climbers");
        group.setVisible(!near.empty());
        // A hidden group keeps its old heads and texts until somebody comes near again.
        if (near.empty()) return;
        // If the player is near, they are in front, so their own head comes before any friend's.
        showFighter(group.get<Widget>("pl_first"), near.front().leader);
        showFighter(group.get<Widget>("pl_second"), near.size() > 1 ? near[1].leader : CharId{});
        // Whose picture it is, is told by the name, as a Climber carries no id of the player.
        const bool isOwn = near.front().name == player().m_acPlayerName;
        group.get<Image>("img_who").setPicture(isOwn ? "res/gui/100ceng/wo.png" : "res/gui/100ceng/you.png");
        group.says("lbl_name", near.front().name);
        group.says("lbl_count", "共%d人", near.size()).setVisible(near.size() > 1);
        // The list is copied into the handler: the page shows those who were near when the marker
        // was filled.
        Screen::bind(group, [near] { pages::show("popTowerLayout", FloorNeighbours{near}, Layers::page); });
    }

    // ---- a climb --------------------------------------------------------------------------------------------------

    void beginClimb() {
        // The checks go from cheap to dear: room for cards, then a free try, then a paid one. With
        // one free and two paid tries left the climb starts without a question; only when the free
        // ones are used up is the player asked.
        if (!hasRoom()) return;
        const TowerProgress& tower = roleDate->towerProgressInfo;
        if (tower.uiFTimes > 0) return climb();
        // A VIP level that grants paid tries has used them up; one that grants none gets another
        // notice.
        if (tower.uiCTimes <= 0)
            return notice(getVipPrivileges().HundredChargeTimes ? "diaTimes" : "yiBaiCengViP_tish");
        ask(hardCoded("YBAICENGZUAN_TISHI"), [this] { climb(); });
    }

    // The stage, the flag and the emptied chests are shared state outside this scene, so they have
    // to be in order before the fight is started.
    void climb() {
        FU::stageBattle(stage_.ID);
        fightParam._stageIsNew = false; // there is no story to tell
        TowerFanpanData.clear();        // the chests of the last climb
        stageStart::fight(*this);
        game.dispatch(GuideBtnMsg{&layout_.get<Widget>("lbl_start"), this});
    }

    // The order of these members counts: tower_ is looked up in layout_, so layout_ has to be
    // initialised before it.
    const StageRow& stage_;
    Widget& layout_;
    ScrollView& tower_;
    std::vector<Marker> markers_;
};

PAGE(towerScene)
