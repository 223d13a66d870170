/*
 * Shows a chain of up to seven stages that the server picks, and starts the next one that has no
 * star yet. An answer gives the chain's type and chapter; show() finds in it the stage to fight
 * and keeps it in stage_ and isCleared_, from which the road, the enemies, the reward and the
 * price are then drawn. challenge() relies on the same two fields. When the time runs out, the
 * page asks the server again and the round starts afresh.
 */
#include "core/events/guide.h"
#include "core/notices.h"
#include "core/pages.h"
#include "core/util.h"
#include "engine/ui/Layout.h"
#include "model/art.h"
#include "model/battles.h"
#include "model/gates.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/params/formations.h"
#include "model/stages.h"
#include "screens/campaign/stageStart.h"
#include "tables/CardCut.h"
#include "tables/Group.h"
#include "widgets/AskingScreen.h"
#include "widgets/Countdown.h"
#include "widgets/FighterHead.h"
#include "widgets/canPay.h"
#include "widgets/cells.h"
#include "widgets/iconPlaces.h"
#include "widgets/icons.h"

// The hero challenge: seven battles in a row, chosen by the server for a time. Whoever wins them all has earned the
// hero who stands at the end of the road.
class AFamousLayout : public AskingScreen {
public:
    AFamousLayout() : AskingScreen("res/gui/daochu/yizhanchengming.json") {
        leaves("btn_back");
        button("btn_start", [this] { challenge(); });
        button("btn_formation", [] {
            if (getModuleSwitch("CampFormate")) pages::push("embattleLayout", BattleOrder{.startsBattle = false});
        });
        showFighter(get<Widget>("img_marker"), player().m_uiLeaderCard);
        makeRoom();
    }

private:
    static constexpr std::size_t battles = 7;

    // On short screens the hero at the end is smaller, so that the enemies can be seen.
    void makeRoom() {
        // With a field 100 high, 40 are lacking: a hero 400 high and 300 wide shrinks to 0.9 of
        // its size, so it becomes 360 by 270. The field's top moves up by 40, and the words lose
        // 40 in height and start 30 further left, where the hero used to end.
        constexpr double leastField = 140;
        Widget &field = get<Widget>("pl_field"), &hero = get<Widget>("pl_reward"), &words = get<Widget>("pl_words");
        const double lack = leastField - field.size().height;
        // On a tall enough screen the layout stays as it is, and heroScale_ stays 1.
        if (lack <= 0) return;
        const Size size = hero.size();
        // Kept for showReward(), which draws the hero's card later, when an answer is there.
        heroScale_ = (size.height - lack) / size.height;
        const double narrower = size.width * (1 - heroScale_);
        field.place().top = *field.place().top - lack;
        hero.place().height = size.height - lack;
        hero.place().width = size.width - narrower;
        words.place().height = *words.place().height - lack;
        words.place().left = *words.place().left - narrower;
    }

    void ask() override {
        insist(BattleHeroStage{}, [this](const BattleHeroStage::Answer& answer) { show(answer); });
    }

    void show(const BattleHeroStage::Answer& answer) {
        get<Widget>("pl_next").setVisible(answer.uiLeftSec > 0);
        if (answer.uiLeftSec > 0)
            Countdown(get<Text>("lbl_time"), answer.uiLeftSec, {.format = util::timeFmt}, [this] { ask(); });
        // The table holds the stages in order of battle; an empty chain leaves the page as it was.
        const auto& chain = getStageTab(EStageType(answer.uiType), answer.uiChapter);
        if (chain.empty()) return;
        const std::size_t count = std::min(chain.size(), battles);
        // The first stage without a star is the next battle. With stars 3, 2, 0 in front, next
        // points at the third stage and won is 2. Stages past the seventh aren't looked at.
        const auto next = std::ranges::find_if(chain.begin(), chain.begin() + std::ptrdiff_t(count),
                                               [](const StageRow* stage) { return getPointsStar(stage->ID) == 0; });
        const auto won = std::size_t(next - chain.begin());
        isCleared_ = won == count;
        // Once the chain is cleared, next stands behind its last counted stage and must not be
        // read, so the first stage takes its place for the enemies and the description.
        stage_ = isCleared_ ? chain.front() : *next;
        showRoad(won);
        showEnemies();
        showReward(*chain[count - 1]);
        says("lbl_desc", "   %s", stage_->Desc);
        // A cleared chain shows the price of its last battle instead.
        says("lbl_cost", "%d", (isCleared_ ? chain[count - 1] : stage_)->PowerExpend);
    }

    void showRoad(std::size_t won) {
        for (std::size_t i = 1; i <= battles; ++i) get<Widget>("img_won" + std::to_string(i)).setVisible(i <= won);
        Widget& marker = get<Widget>("img_marker");
        marker.setVisible(!isCleared_);
        if (isCleared_) return;
        // The picture names count from 1, so after two wins the marker goes to pl_battle3. Since a
        // cleared road returned above, the number stays within 7.
        const Widget& place = get<Widget>("pl_battle" + std::to_string(won + 1));
        // The place and the marker may have different parents, hence the way through world
        // coordinates; the marker's height on the page isn't touched.
        marker.setX(marker.parent()->toLocal(place.worldBox().centre()).x);
    }

    void showEnemies() {
        Panel& row = get<Panel>("pl_enemies");
        // Emptied before the checks, so that a stage without a wave doesn't keep the enemies of
        // the one before.
        row.removeChildren();
        const GroupRow* wave = stage_->Group.empty() ? nullptr : tb::Group.find(stage_->Group.front());
        if (!wave) return;
        for (const CharId id : wave->EnemyID) {
            const CardCutRow* enemy = tb::CardCut.find(id);
            if (!enemy) continue;
            Widget& card = row.add(buildLayout("res/gui/daochu/yizhanchengming_danwei.json"));
            card.get<Image>("img_hero").setPicture(getCardSrcWithLv(id, 0));
            card.get<Image>("img_frame").setPicture(getCardBacSrc(enemy->Quality));
            card.get<Image>("img_class").setPicture(getOccupationRes(0, enemy->Occupation, enemy->Quality));
        }
        growCells(row, 6);
    }

    void showReward(const StageRow& last) {
        const GroupRow* wave = last.Group.empty() ? nullptr : tb::Group.find(last.Group.front());
        // The hero to be won is the sixth entry in the drops of the last battle's first wave.
        const CardRow* hero = wave ? tb::Card.find(wave->DropID[5]) : nullptr;
        Widget &place = get<Widget>("pl_reward"), &end = get<Widget>("pl_hero"); // of the road
        // Both places are cleared even when no hero is found, so an earlier one can't stay behind.
        for (Widget* shown : {&place, &end}) shown->removeChildren();
        if (!hero) return;
        addCentred(place, getBigCardNode(*hero, 0), heroScale_);
        addCentred(end, getMinCardNode(*hero, 0, {.showsName = true}));
    }

    // The conditions are tried one by one and the first that fails ends the attempt: chain
    // cleared, card bag full, too little stamina, needed item lacking. The stage has to be set as
    // the battle before the fight starts.
    void challenge() {
        if (!stage_) return;
        if (isCleared_) return say("一将成名已通关");
        if (cardBagIsFull()) return say("卡牌背包满了，先去整理吧~");
        if (!canPay(Coin::stamina, stage_->PowerExpend)) return;
        if (!isNeedItem(stage_->ID)) return say(getItem(stage_->NeedItemID).Name + "不足"); // the first battle's
        FU::stageBattle(stage_->ID);
        stageStart::fight(*this, silently);
    }

    // Null until an answer has brought a chain with stages; challenge() does nothing before that.
    // It points at a row of the stage table, which this page doesn't own.
    const StageRow* stage_ = nullptr; // the next one to fight
    bool isCleared_ = false;
    double heroScale_ = 1;
};

PAGE(AFamousLayout)
