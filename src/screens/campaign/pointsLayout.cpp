/*
 * Shows the chapters and stages of one kind of campaign and starts fights and sweeps from them.
 * showCampaign sets type_ and fills the chapters, showChapter fills the stages, and toggleSummary
 * moves the single StageSummary under the chosen row. The list therefore mixes stage rows with the
 * summary's row, and code that walks it has to tell them apart. After a battle, comeBack reads
 * opened_, returnsTo_ and fightParam to decide on a stage, and builds the page anew through
 * showCampaign.
 */
#include "core/DF/levels.h"
#include "core/Layers.h"
#include "core/events/guide.h"
#include "core/events/player.h"
#include "core/game.h"
#include "core/notices.h"
#include "core/pages.h"
#include "engine/base/format.h"
#include "engine/ui/Layout.h"
#include "model/hints.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/fightParam.h"
#include "model/params/stages.h"
#include "model/stages.h"
#include "model/userActions.h"
#include "screens/campaign/Blessing.h"
#include "screens/campaign/StageSummary.h"
#include "screens/campaign/emptyPlaces.h"
#include "screens/campaign/stageStart.h"
#include "widgets/Screen.h"
#include "widgets/effects.h"
#include "widgets/popIn.h"

#include <ranges>

namespace {

// How the stages of a kind show: those with stars, and those of events, which name the combat power they ask for.
struct Kind {
    const char* title;
    const char* rowLayout;
    bool hasStars;
    bool canBless;
};
// Types other than common, elite and girl share the event kind. The four entries are static, so
// the returned reference stays valid.
const Kind& kindOf(EStageType type) {
    static const Kind common{"普通关卡", "res/gui/daochu/guanqialiebiao.json", true, true};
    static const Kind elite{"精英关卡", "res/gui/daochu/guanqialiebiao_huodong.json", true, true};
    static const Kind harem{"后宫关卡", "res/gui/daochu/guanqialiebiao_huodong.json", true, false};
    static const Kind event{"活动关卡", "res/gui/daochu/guanqialiebiao_jingying.json", false, false};
    if (type == EStageType::StageCommon) return common;
    if (type == EStageType::StageElite) return elite;
    return type == EStageType::StageGirl ? harem : event;
}

std::string numberOf(const StageRow& stage) {
    switch (stage.StageType) {
    case EStageType::StageBoss: // how many fights the tokens allow
        // 7 tokens at 2 a fight give ×3, since the division drops the rest. A cost of 0 counts as
        // 1, which avoids a division by zero.
        return "×" + std::to_string(getItemNum(stage.NeedItemID) / std::max(stage.ConsumeCounts, 1));
    case EStageType::StagePigs:
    case EStageType::StageGold: return std::to_string(stage.PowerExpend) + "体力";
    default: return format("%02d - %02d", {stage.Chapter, stage.Stage});
    }
}

std::string costOf(const StageRow& stage) {
    return stage.StageType == EStageType::StageGirl ? "行动力 1" : std::to_string(stage.PowerExpend);
}

} // namespace

// The stages of a chapter, the newest on top: what each costs, the stars won there, and under the chosen one what it
// holds. From here the player fights, wins again without a fight, and buys a blessing for the next battle.
class pointsLayout : public Screen {
public:
    using Param = PointsTarget;

    explicit pointsLayout(const Param& target)
        : Screen("res/gui/daochu/putongguanqia.json"), chapters_(get<ListView>("lvw_chapters")),
          list_(get<ListView>("lvw_stages")),
          summary_(make<StageSummary>([this](const StageRow& stage) { sweep(stage); })),
          blessing_(*this, get<Widget>("pl_blessing")) {
        button("btn_back", [this] {
            addUserAction(300100);
            leave();
        });
        get<Widget>("btn_troop").onTap([this] { openTroop(); });
        // Sweeps run in a screen above this one, yet their replies are heard here too, so the
        // tries left change without a rebuild of the list.
        onReply<SaoDang>([this](const SaoDang::Answer&) { summary_->showTriesLeft(); });
        on<NewDay>([this](const NewDay&) { summary_->showTriesLeft(); });
        const StageRow* stage = tb::Stage.find(target.stage);
        // An id without a row falls back to N001, so the page has a campaign to show.
        showCampaign(stage ? *stage : tb::Stage["N001"_id]);
        chapters_.setVisible(target.showsChapters);
        // Without the chapters, the list of stages starts where they would have.
        if (!target.showsChapters) list_.place().top = chapters_.place().top;
        if (Widget* row = stage && target.isPointedAt ? rowOf(*stage) : nullptr)
            pointInRow(row->get<Widget>("btn_tiaozhan"), *row);
    }

    void onEnter() override {
        Screen::onEnter();
        if (!isVisible()) return; // another page lies above
        // The constructor has filled the page already, so the first entry skips comeBack, and
        // exchange lets the later ones run it.
        if (std::exchange(hasShown_, true)) comeBack();
        // Without a record of the harem's troop the page goes on to openTroop at once, which asks
        // for it before the line-up opens.
        if (type_ == EStageType::StageGirl && !player().haremBattle) openTroop();
    }
    void uncovered() override { comeBack(); }

private:
    // ---- chapters -------------------------------------------------------------------------------------------------

    void showCampaign(const StageRow& stage) {
        // Set first, because the loop over the chapters, showChapter and addStage read type_.
        type_ = stage.StageType;
        const Kind& kind = kindOf(type_);
        says("lbl_pageTitle", kind.title);
        get<Widget>("btn_troop").setVisible(type_ == EStageType::StageGirl);
        if (player().haremBattle) pointAtEmptyPlaces(get<Widget>("btn_troop"), player().haremBattle->kCamp);
        blessing_.setEnabled(kind.canBless);
        chapters_.clear();
        // Chapter numbers have to run from 1 without a gap, as the first empty one ends the loop.
        // A locked chapter is left out but doesn't end it.
        for (int number = 1;; ++number) {
            const auto& stages = getStageTab(type_, number);
            if (stages.empty()) break;
            if (unityIsOpen(*stages.front())) addChapter(*stages.front());
        }
        showChapter(stage.Chapter, &stage);
        nextFrame([this] { chapters_.scrollToRow(chosenChapter(), 0); });
    }

    void addChapter(const StageRow& first) {
        Widget& row = chapters_.append(buildLayout("res/gui/daochu/xuanxianganniu.json"));
        // Stored as an int, the exact type that chosenChapter and showChapter cast it back to.
        row.data = first.Chapter;
        Button& choose = row.get<Button>("btn_guanqiaanniu");
        choose.setTitle(first.ChapterName);
        bind(choose, [this, number = first.Chapter] {
            if (number == chapter_) return;
            // Another chapter gives up the way back to the stage fought last, so comeBack keeps to
            // what is open here instead.
            returnsTo_ = nullptr;
            showChapter(number, nullptr);
        });
    }
    int chosenChapter() const {
        for (int i = 0; i < chapters_.count(); ++i)
            if (std::any_cast<int>(chapters_.row(i).data) == chapter_) return i;
        // A chapter that isn't listed falls back to the first row.
        return 0;
    }

    // ---- stages ---------------------------------------------------------------------------------------------------

    // Opens at `chosen`, or at the newest stage.
    void showChapter(int chapter, const StageRow* chosen) {
        chapter_ = chapter;
        for (int i = 0; i < chapters_.count(); ++i)
            chapters_.row(i)
                .get<Widget>("btn_guanqiaanniu")
                .setBright(std::any_cast<int>(chapters_.row(i).data) != chapter_);
        list_.clear();
        // clear takes the summary's row out with the others, so opened_ has to be empty before
        // toggleSummary runs; otherwise that would look for a row that is gone. The summary itself
        // lives on through its Ref.
        opened_ = nullptr;
        for (const StageRow* stage : std::views::reverse(getStageTab(type_, chapter)))
            if (stageIsOpen(*stage)) addStage(*stage);
        if (list_.count() == 0) return;
        // A stage that isn't open yet has no row; the newest, in row 0, takes its place.
        if (!chosen || !rowOf(*chosen)) chosen = stageAt(0);
        toggleSummary(*chosen);
        nextFrame([this] {
            // The player may have closed the summary by then, hence the test. The + 1 scrolls to
            // the summary, which lies right under its stage.
            if (opened_) list_.scrollToRow(list_.indexOf(*rowOf(*opened_)) + 1, 0);
        });
    }

    void addStage(const StageRow& stage) {
        const Kind& kind = kindOf(type_);
        Widget& row = list_.append(buildLayout(kind.rowLayout));
        // A const StageRow*, the exact type that stageAt casts to.
        row.data = &stage;
        row.says("lbl_number", numberOf(stage));
        row.says("lbl_name", stage.StageName);
        // The row carries the negative id and its fight button the positive one, so the two tags
        // differ: -1234 and 1234.
        row.tag = -std::int64_t(stage.ID.number());
        bind(row, [this, &stage] { toggleSummary(stage); });
        Widget& fight = row.get<Widget>("btn_tiaozhan");
        fight.tag = stage.ID.number();
        bind(fight, [this, &stage, &fight] { challenge(stage, fight); });
        if (kind.hasStars)
            showStars(row, stage);
        else
            row.says("lbl_recommend", "推荐战力 %d", stage.Recommend);
        if (stage.ID == hints::challenged && hints::isOn(Hint::challengeStage)) pointInRow(fight, row);
    }

    static void showStars(Widget& row, const StageRow& stage) {
        const int stars = getPointsStar(stage.ID);
        // With 2 stars, pictures 1 and 2 are lit and 3 is not.
        for (int i = 1; i <= 3; ++i)
            row.get<Image>("img_star" + std::to_string(i))
                .setPicture(i <= stars ? "res/icons/ui_icon/icon_xingxing_on.png"
                                       : "res/icons/ui_icon/icon_xingxing_off.png");
        row.says("lbl_status", stars > 0 ? "已通关" : "新开启");
        row.says("lbl_cost", costOf(stage));
        row.get<Widget>("img_stamina").setVisible(stage.StageType != EStageType::StageGirl);
    }

    // Not to be called for the summary's row, whose data holds no stage. Row 0 of a filled list is
    // a stage, as the summary goes in below one.
    const StageRow* stageAt(int index) const { return std::any_cast<const StageRow*>(list_.row(index).data); }
    // The row is compared with the summary before stageAt reads it, because the cast would throw
    // there. A stage that isn't listed gives null.
    Widget* rowOf(const StageRow& stage) const {
        for (int i = 0; i < list_.count(); ++i)
            if (&list_.row(i) != summary_.get() && stageAt(i) == &stage) return &list_.row(i);
        return nullptr;
    }

    // Opens what the stage holds under its row, or closes it there.
    void toggleSummary(const StageRow& stage) {
        // The old summary is removed before the new place is looked up, since that shifts the
        // rows. With the summary in row 3 and a tap on row 5, the tapped stage moves up to 4 and
        // the summary goes in at 5. A second tap on the same stage just closes it, as opened_ is
        // already empty.
        const StageRow* before = std::exchange(opened_, nullptr);
        if (before) {
            list_.removeRow(list_.indexOf(*summary_));
            rowOf(*before)->get<Widget>("img_opened").setVisible(false);
        }
        if (before == &stage) return;
        opened_ = &stage;
        Widget& row = *rowOf(stage);
        row.get<Widget>("img_opened").setVisible(true);
        summary_->show(stage);
        list_.insert(list_.indexOf(row) + 1, summary_);
        summary_->swing();
    }

    // ---- what starts here -----------------------------------------------------------------------------------------

    void challenge(const StageRow& stage, Widget& button) {
        game.dispatch(GuideBtnMsg{&button, this});
        if (!stageIsFight(&stage)) return;
        // Noted before the battle starts, because comeBack takes it as the sign that the fight
        // began here.
        returnsTo_ = &stage;
        stageStart::begin(*this, stage.ID);
    }

    void sweep(const StageRow& stage) {
        // The checks come before the screen opens, since that one asks for its first sweep without
        // another tap.
        if (getPlayerLv() < DF::LEVEL_LIMIT_SAODANG) return notice("saoDang");
        if (!stageIsFight(&stage)) return;
        if (!isSaoDangNeedItem(sweepToken)) return notice("saoDangItemIsFull");
        pages::show("SaoDangLayout", SweepTarget{stage.ID}, Layers::page);
    }

    // The harem's campaign is fought by a troop of its own.
    void openTroop() {
        const auto open = [] { pages::push("commonEmbattleLayout"); };
        if (player().haremBattle) return open();
        // When the troop isn't known yet, the page is pushed from the answer and not before it.
        send(GetBattleInfo{TroopType::harem}, [open](const GetBattleInfo::Answer&) { open(); });
    }

    // ---- back from a battle ---------------------------------------------------------------------------------------

    // The player finds the stage again that was fought last, or the next chapter when this one has just been finished.
    void comeBack() {
        blessing_.show();
        const StageRow* stage = tb::Stage.find(fightParam.uiCurrentStageID);
        // Without a fight from here, or after one of another kind, the opened stage shows again,
        // or else the newest. Both are references to stage data and not to rows of the list, so
        // they stay valid when showCampaign clears it.
        if (!returnsTo_ || !stage || stage->StageType != type_) return showCampaign(opened_ ? *opened_ : newest());
        // After the first win at the last stage of chapter 3, the page opens at the first stage of
        // chapter 4 if that chapter is open. In other cases it returns to the stage just fought.
        const bool isFinished = fightParam._stageIsNew && stageIsEnd(stage->ID) && stage == &getLastPoints(*stage);
        const auto& next = getStageTab(type_, stage->Chapter + 1);
        showCampaign(isFinished && !next.empty() && unityIsOpen(*next.front()) ? *next.front() : *stage);
    }
    // If no stage is listed, the first of the chapter is taken, so the chapter has to have one.
    const StageRow& newest() const { return list_.count() > 0 ? *stageAt(0) : *getStageTab(type_, chapter_).front(); }

    ListView& chapters_;
    ListView& list_;
    Ref<StageSummary> summary_;
    Blessing blessing_;
    EStageType type_{};
    int chapter_ = 1;
    const StageRow* opened_ = nullptr;    // whose summary shows
    const StageRow* returnsTo_ = nullptr; // fought from here, and no other chapter chosen since
    bool hasShown_ = false;
};

PAGE(pointsLayout)
