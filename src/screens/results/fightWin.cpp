/*
 * Settles a won battle and decides where the player may go next. The constructor picks one of
 * three views, fills labels and spoils, and then lets victoryShow animate them. For a stage, a
 * running bar keeps the page busy until barIsFull() either rests at once or goes through riseTo()
 * to tell of the new level. The level before the battle, lv_, and the first-win flag steer the
 * offers, lessons and news along that path. BattleDropData is cleared when the page goes.
 */
#include "core/DF/levels.h"
#include "core/Layers.h"
#include "core/events/guide.h"
#include "core/game.h"
#include "core/gameAudio.h"
#include "core/pages.h"
#include "engine/draw/effects.h"
#include "engine/scene/Action.h"
#include "model/battles.h"
#include "model/guideStep.h"
#include "model/hints.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/params/dialogs.h"
#include "model/params/guide.h"
#include "model/stages.h"
#include "model/userActions.h"
#include "screens/campaign/levelNews.h"
#include "screens/campaign/spoils.h"
#include "screens/campaign/stageStart.h"
#include "screens/main/uiNavi.h"
#include "screens/results/ResultScreen.h"
#include "screens/results/victoryShow.h"
#include "widgets/effects.h"
#include "widgets/icons.h"
#include "widgets/inTurn.h"

namespace {

// Below this level a won stage leads on even to a next stage that already has stars; from here on
// it offers a replay instead.
constexpr int replaysFromLv = 30;

// The stage after this one: in its chapter, or the first of the next.
const StageRow* following(const StageRow& stage) {
    // A next stage in the same chapter wins without further conditions.
    if (const StageRow* next = getStageID(stage.Chapter, stage.Stage + 1, stage.StageType)) return next;
    const bool goesOn = stage.StageType == EStageType::StageCommon || stage.StageType == EStageType::StageElite;
    const StageRow* next = goesOn ? getStageID(stage.Chapter + 1, 1, stage.StageType) : nullptr;
    // Only common and elite stages cross into the next chapter, and an elite one needs the scene
    // named by its CompleteSceneID to be finished first.
    return next && (stage.StageType == EStageType::StageCommon || stageIsEnd(next->CompleteSceneID)) ? next : nullptr;
}

bool hasOwnWay(EStageType type) { // its own page leads on
    return type == EStageType::StageHero || type == EStageType::StageMiGong || type == EStageType::StageGuoJia;
}

} // namespace

// A battle is won: stars, spoils and experience, sometimes a new level with its news, and the way to the next stage.
class fightWin : public ResultScreen {
public:
    fightWin() : ResultScreen("res/gui/daochu/jiesuan_xinban.json") {
        press("fanhui", [this] { back(); });
        press("xiayiguan", [this] { fightOn(); });
        press("btn_zaicitiaozhan", [this] { fightOn(); });
        get<Widget>("img_starLight").run(forever(rotateBy(4, 360)));
        addParticle();
        // A seizure is tested before bIsPvp, so it gets its own view even if both flags are set;
        // back() asks in the same order.
        if (fightParam.isSeizure)
            showSeizure();
        else if (fightParam.bIsPvp)
            showArena();
        else if (const StageRow* stage = tb::Stage.find(fightParam.uiCurrentStageID))
            showStage(*stage);
        // The show comes after the views: begin() strikes only the stars that are visible by now,
        // and dealSpoils() moves only the rows already in the list.
        victoryShow::begin(*this);
        victoryShow::dealSpoils(get<ListView>("lvw_drops"));
        get<Widget>("lbl_noDrops").setVisible(get<ListView>("lvw_drops").count() == 0);
    }

    void onEnter() override {
        ResultScreen::onEnter();
        gameAudio.playSoundKey("UE007");
        const int step = guideStep.getCurTaskId();
        // At these two steps the way back is closed, and fightOn() opens it again if no battle
        // comes about.
        if (step == 10020 || step == 10034) get<Widget>("fanhui").setTouchable(false); // the lesson leads on
    }
    void onCleanup() override {
        ResultScreen::onCleanup();
        BattleDropData.clear(); // a settlement shows once
    }

private:
    // ---- against other players ------------------------------------------------------------------------------------

    void showArena() {
        says("lbl_title", "擂台");
        says("lbl_reward", "声望");
        says("lbl_noDrops", "声望可在擂台兑换奖励");
        showFigures(10, 0);
        showLevel(player().m_uiEXP);
        // With no stage to offer, both the next and the replay button are hidden.
        offer(nullptr, false);
    }

    void showSeizure() {
        says("lbl_title", "抢夺成功");
        showLevel(player().m_uiEXP);
        offer(nullptr, false);
        // An empty list leaves the title, level and buttons in place but shows no figures and no
        // fragment.
        if (fightGroupData->RewardInfo.empty()) return;
        const Seizure& seized = fightGroupData->RewardInfo.front();
        showFigures(seized.uiExp, seized.uiGold);
        if (const BossFragmentRow* fragment = tb::BossFragment.find(seized.uiFargmentID))
            get<ListView>("lvw_drops")
                .append(getBossItemNodeJianDan(*fragment, seized.uiFargmentCount, false, FragmentTouch::details));
    }

    // ---- stages ---------------------------------------------------------------------------------------------------

    void showStage(const StageRow& stage) {
        stage_ = &stage;
        isFirst_ = stageWinIsFirst(stage.ID);
        showTitle(stage);
        const BattleDrop::Answer settlement = BattleDropData ? *BattleDropData : BattleDrop::Answer{};
        const std::int64_t exp = settlement.uiExp.value_or(0);
        // The gain is already part of the player's experience, so it is taken off to find the
        // level before the battle.
        lv_ = getRoleLvByExp(player().m_uiEXP - exp);
        chooseNext();
        showSpoils(settlement);
        fillBar(exp, settlement.uiGold.value_or(0));
        constexpr int bossFragments = 90600;
        // tellLevel() sets the tag on reaching this level, so the lesson waits for a later win
        // that starts at it. The exchange runs only when the level matches, which keeps the tag
        // for then and uses it up once.
        if (lv_ == DF::LEVEL_LIMIT_BOSSSUIPIAN && std::exchange(guideStep.BossSuiPianTag, false)) {
            guideStep.setCurTaskId(bossFragments);
            offerLesson(*this);
        }
    }

    void showSpoils(const BattleDrop::Answer& settlement) {
        const int stars = settlement.uiStar;
        for (int i = 1; i <= 3; ++i) get<Widget>("img_star" + std::to_string(i)).setVisible(i <= stars);
        ListView& drops = get<ListView>("lvw_drops");
        for (const Ref<Widget>& icon : spoilsOf(settlement, settlement.uiItemID, settlement.uiEquipID, *stage_))
            drops.append(icon);
        for (const BattleDrop::BossFragment& fragment : settlement.uiBossReward)
            if (const BossFragmentRow* row = tb::BossFragment.find(fragment.uiBossPatchID))
                drops.append(getBossItemNodeJianDan(*row, fragment.uiBossPatchNum, false, FragmentTouch::details));
    }

    // Say 3-4 is won. If 3-5 has no stars, or lv_ is below 30, 3-5 is offered; if it has stars and
    // lv_ is 35, 3-4 is offered again. When the next stage lies in chapter 4, it is not offered
    // directly: with stars it leads to a replay of the current one, without them to no button at
    // all. A boss stage counts as no next stage.
    void chooseNext() {
        const StageRow* next = hasOwnWay(stage_->StageType) ? nullptr : following(*stage_);
        if (next && next->StageType == EStageType::StageBoss) next = nullptr;
        const bool isNew = next && getPointsStar(next->ID) == 0;
        if (next && next->Chapter == stage_->Chapter && (isNew || lv_ < replaysFromLv)) return offer(next, true);
        if (next && !isNew) return offer(stage_, false);
        offer(nullptr, false);
        // Reached only when nothing is offered, so a win in the middle of a chapter does not
        // announce elite stages.
        opensElite_ =
            stage_->StageType == EStageType::StageCommon && isFirst_ && getPlayerLv() >= DF::LEVEL_LIMIT_ELITE;
    }
    void offer(const StageRow* stage, bool isNext) {
        nextStage_ = stage;
        get<Widget>("xiayiguan").setVisible(stage && isNext);
        get<Widget>("btn_zaicitiaozhan").setVisible(stage && !isNext);
        // The row is laid out again because hidden and shown buttons change its width.
        get<Panel>("pl_buttons").lineUpAgain();
    }

    void showFigures(std::int64_t exp, std::int64_t gold) {
        says("lbl_exp", "%d", exp);
        says("lbl_gold", "%d", gold);
    }

    // ---- experience, and a new level ------------------------------------------------------------------------------

    void fillBar(std::int64_t exp, std::int64_t gold) {
        constexpr double seconds = 20.0 / 30;
        // Copies of the gains and of the old experience are captured, so the steps do not depend
        // on the settlement, which is local to showStage(). At a share of 0.5, 101 gained shows as
        // 50; at 1 the full sum stands.
        const auto show = [this, exp, gold, before = player().m_uiEXP - exp](double share) {
            const auto part = [share](std::int64_t whole) { return std::int64_t(double(whole) * share); };
            showLevel(before + part(exp));
            showFigures(part(exp), part(gold));
        };
        // The old level is shown at once, before the first step of the motion.
        show(0);
        // Two locks go on here: the touch block for the whole game and isBusy_ for this page's
        // buttons. rest() releases both, so each path through the bar has to end there.
        isBusy_ = true;
        game.setTouchesBlocked(true);
        // Without experience the bar takes no time, but the sequence still reaches barIsFull().
        run(sequence({progress(exp > 0 ? seconds : 0, show), call([this] { barIsFull(); })}));
    }

    void barIsFull() {
        const int lv = getPlayerLv();
        if (lv <= lv_) return rest();
        constexpr double untilTheLastStar = 0.4;
        // The bar runs 0.67 s, so the news starts about 1.07 s in, after the third star has landed
        // at 0.86 s.
        after(untilTheLastStar, [this, lv] {
            game.setTouchesBlocked(false); // the stage's story may still be told
            // The turn may come after the page is gone, hence the weak reference. isBusy_ stays
            // set meanwhile, so this page's own buttons do nothing although touches are free.
            inTurn([here = Weak<fightWin>(this), lv]() -> Node* {
                if (here) here->riseTo(lv);
                return nullptr;
            });
        });
    }

    void riseTo(int lv) {
        game.setTouchesBlocked(true);
        // Timed by the running scene and without a reference to the page, so it does not depend on
        // the page staying.
        if (lv > 8) director.running()->after(0.8, [] { showInTurn("updateShowLayout"); });
        userLvUpEffect([here = Weak<fightWin>(this), lv] {
            // If the page has gone, rest() cannot run, so the touch block is lifted here.
            if (!here) return game.setTouchesBlocked(false);
            offerLessonNow(*here);
            // The elite tip is queued before the news of the level. The closing rest() finds a
            // level other than lv_ and skips its own telling, so nothing is told twice.
            here->tellElite();
            here->tellLevel(lv);
            here->rest();
        });
    }

    void rest() {
        // Without a new level the stage has its news told here; with one, tellLevel() has already
        // had its say.
        if (getPlayerLv() == lv_) {
            tellElite();
            tellStage();
        }
        isBusy_ = false;
        game.setTouchesBlocked(false);
        victoryShow::invite(get<Widget>("xiayiguan"));
    }

    void tellElite() const {
        if (opensElite_) showInTurn("popTishiLayout", Tip{"精英关卡", std::to_string(stage_->Chapter) + "-1已开启"});
    }

    void tellLevel(int lv) {
        if (lv == 8)
            for (const Hint hint : {Hint::challengeChapter, Hint::challengeStage}) hints::set(hint, true);
        if (lv == DF::LEVEL_LIMIT_BOSSSUIPIAN) guideStep.BossSuiPianTag = true;
        if (const levelNews::News* news = levelNews::at(lv)) {
            // One piece of news is told now. If the chapter's end brings another, it is kept in
            // guideStep rather than shown on top, and the lessons below are passed over.
            if (const std::string second = chapterNews(); !second.empty()) guideStep.newsToCome = second;
            return tell(news->key);
        }
        constexpr int evolving = 10600, composing = 50100;
        if (lv == 18) return beginLesson(evolving);
        if (lv != 17 && lv != 19) return tellStage();
        // Shared by all pages of this class until the program ends. It is set only when the lesson
        // really starts, so a player who cannot compose at 17 may still get it at 19.
        static bool hasLearnt = false; // in this run
        if (!hasLearnt && canComposeHero()) {
            hasLearnt = true;
            beginLesson(composing);
        }
    }
    // Takes at least one W009 together with at least one of the other three, whichever it is.
    static bool canComposeHero() {
        return getCardNum("W009"_id) > 0 && getCardNum("W005"_id) + getCardNum("W006"_id) + getCardNum("W007"_id) > 0;
    }
    void beginLesson(int step) {
        guideStep.remember(step);
        offerLessonNow(*this);
    }

    // The first win of some stages opens something as well.
    void tellStage() {
        // A fight against another player has no stage, hence the test for null before the type is
        // read.
        if (!stage_ || !isFirst_ || stage_->StageType != EStageType::StageCommon) return;
        // A chapter's news goes first and ends the telling.
        if (const std::string news = chapterNews(); !news.empty()) return tell(news);
        if (stage_->Chapter == 18 && stage_->Stage == 1)
            for (const Hint hint : {Hint::strengthenEntry, Hint::strengthenItem}) hints::set(hint, true);
    }
    // The draws of the nations open with the ends of chapters.
    std::string chapterNews() const {
        // isFirst_ is set only along with stage_, so testing it first also guards the pointer. The
        // last stage is recognised by address, so stage_ has to point to the table's own row and
        // not to a copy.
        if (!isFirst_ || stage_->StageType != EStageType::StageCommon || stage_ != &getLastPoints(*stage_)) return {};
        return stage_->Chapter == 8 ? "F101" : stage_->Chapter == 20 ? "F113" : "";
    }
    static void tell(const std::string& news) { showInTurn("popsixLayout", FeatureNews{news}); }

    // ---- buttons --------------------------------------------------------------------------------------------------

    void press(std::string_view name, std::function<void()> act) {
        Widget& pressed = get<Widget>(name);
        // While the page is busy a press is dropped, not kept for later. The guide and the action
        // record come before act(), which may leave the page.
        button(name, [this, &pressed, act = std::move(act)] {
            if (isBusy_) return;
            game.dispatch(GuideBtnMsg{&pressed, this});
            addUserAction(int(pressed.tag));
            act();
        });
    }

    void back() {
        constexpr int meetFriends = 10068; // the lesson goes on in the main scene
        if (guideStep.getCurTaskId() == meetFriends) uiNavi.trim({});
        if (fightParam.isSeizure) return flipCards();
        leaveBattle(fightParam.bIsPvp ? "btn_ladder" : "");
    }
    void flipCards() {
        setVisible(false);
        pages::show("BossFanPaiLayout", {}, Layers::guide);
    }

    void fightOn() {
        // Needed because a null offer only hides the buttons.
        if (!nextStage_) return;
        if (!stageIsFight(nextStage_)) return freeWayBack();
        FU::stageBattle(nextStage_->ID, fightParam.uiHelpCID); // the same friend assists
        // The callback gets the result when the fight cannot start; it reopens the way back before
        // telling why.
        stageStart::fight(*this, [this](int result) {
            freeWayBack();
            lr.tellRefusal(result);
        });
    }
    // A lesson that leads on to the next stage closes it; when no battle comes of that, nothing else would lead out.
    void freeWayBack() { get<Widget>("fanhui").setTouchable(true); }

    void addParticle() {
        Widget& anchor = get<Widget>("pl_sparks");
        for (const char* file : {"ue019_01", "ue019_02", "ue019_03"})
            anchor.add(make<Particles>("res/animation/ue019/" + std::string(file) + ".plist"), 10)
                .setPosition({anchor.size().width / 2, anchor.size().height - 5});
    }

    // Null after a fight against another player.
    const StageRow* stage_ = nullptr;
    // Where fightOn() leads: the following stage, stage_ itself for a replay, or null when neither
    // is offered.
    const StageRow* nextStage_ = nullptr;
    int lv_ = 0; // before the battle
    bool isFirst_ = false, isBusy_ = false;
    bool opensElite_ = false; // the elite stages of its chapter
};

PAGE(fightWin)
