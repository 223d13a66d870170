/*
 * Draws a campaign as a tall scrolling land and brings it up to date each time fill() is called.
 * fill() counts the open chapters, adds pages until there is room for them, shows or clouds each
 * place, and lays the stretches of road still lacking. It compares the new count with the one in
 * open_, and if chapters were added since, the road and the newest chapter appear step by step.
 * Chapters are numbered from 1, their places in chapters_ from 0. chapterButton() and goToNewest()
 * go by what the last fill() counted.
 */
#include "screens/campaign/ChapterMap.h"

#include "engine/base/random.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Action.h"
#include "engine/ui/Layout.h"
#include "model/art.h"
#include "model/stages.h"
#include "tables/Group.h"
#include "widgets/Screen.h"
#include "widgets/popIn.h"

#include <cmath>
#include <numbers>

namespace {

constexpr std::size_t chaptersOnPage = 16;
constexpr double pageHeight = 1920;
constexpr std::int64_t tutorialTags[] = {208856, 208857}; // of the first two chapters of the common campaign
constexpr int pathZ = 1, cloudZ = 2;
constexpr double cloudLeaves = 0.5, step = 0.09; // seconds, as a new chapter comes into view

// Counts from chapter 1 to the first that has no stages or whose first stage is closed; nothing
// behind that one is looked at.
std::size_t countOpen(EStageType type) {
    std::size_t count = 0;
    for (;; ++count) {
        const auto& stages = getStageTab(type, int(count) + 1);
        if (stages.empty() || !unityIsOpen(*stages.front())) return count;
    }
}

std::string headOf(const StageRow& lastStage) { // the leader of the chapter's last wave
    const GroupRow* wave = lastStage.Group.empty() ? nullptr : tb::Group.find(lastStage.Group.back());
    // Without a wave, the picture is asked for with an empty id.
    return getMinCard(wave ? wave->EnemyID[5] : CharId{});
}

} // namespace

ChapterMap::ChapterMap(const Look& look, std::function<void(Widget&, const StageRow&)> picked)
    : look_(look), picked_(std::move(picked)), arrow_(buildLayout("res/gui/daochu/dkshouji01_152.json")) {
    addPage();
}

void ChapterMap::addPage() {
    // Whole pages so far: 0 at first, then 16 / 16 = 1, which makes the land 3840 high and puts
    // the second page's bottom at 1920.
    const auto pages = double(chapters_.size() / chaptersOnPage);
    setInnerSize({Director::designWidth, (pages + 1) * pageHeight});
    Widget& page = inner().add(buildLayout("res/gui/daochu/guanqia_putongguanqia.json"));
    page.place() = {.left = 0, .bottom = pages * pageHeight};
    // Lower pages get the higher z: -1 for the first, -2 for the second.
    page.setZ(-int(pages) - 1); // its last chapter stands out above it
    if (look_.tint) page.get<Image>("img_land").setColor(*look_.tint);
    for (std::size_t i = 1; i <= chaptersOnPage; ++i)
        chapters_.push_back(&page.get<Widget>("pl_chapter" + std::to_string(i)));
}

void ChapterMap::fill() {
    const std::size_t before = std::exchange(open_, countOpen(look_.type));
    // On the first fill before is 0, so a map that has just been opened shows its chapters without
    // the entrance.
    const bool hasGrown = before > 0 && open_ > before; // since the player last saw it
    while (chapters_.size() < open_ || innerSize().height < size().height) addPage();
    for (std::size_t number = 1; number <= chapters_.size(); ++number) {
        const bool isOpen = number <= open_;
        chapters_[number - 1]->setVisible(isOpen);
        showCloud(number, !isOpen);
        if (isOpen) show(number);
    }
    // pathEnd_ is the chapter that the road has reached. With three chapters open it goes from 1
    // to 3, laying 1 to 2 and 2 to 3; a later fill goes on from there and lays no stretch twice.
    for (; pathEnd_ < open_; ++pathEnd_) layRoad(pathEnd_, hasGrown);
    if (hasGrown) reveal(*chapters_[open_ - 1]);
}

// The cloud leaves, the road comes nearer step by step, and then the new chapter is there.
void ChapterMap::reveal(Widget& chapter) {
    constexpr int stepsOnTheWay = 8;
    chapter.setOpacity(0);
    chapter.setScale(0.3);
    // The wait is 0.5 + 8 * 0.09 = 1.22 seconds, during which the chapter is invisible; it then
    // swells a little past its size and settles.
    chapter.run(sequence({delay(cloudLeaves + stepsOnTheWay * step),
                          spawn({easeOut(scaleTo(0.22, 1.12), 2), fadeIn(0.15)}), scaleTo(0.1, 1)}));
}

void ChapterMap::show(std::size_t number) {
    Widget& chapter = *chapters_[number - 1];
    // Expects an open chapter, as the list of stages isn't checked for being empty here.
    const StageRow& first = *getStageTab(look_.type, int(number)).front();
    const StageRow& last = getLastPoints(first);
    chapter.says("lbl_gqname", first.ChapterName);
    chapter.get<Image>("img_head").setPicture(headOf(last));
    // Three stars to a stage: a chapter whose last stage is number 10 shows its stars out of 30.
    chapter.get<Text>("lbl_yitongguan")
        .setText(std::to_string(getUnityStar(first)) + "/" + std::to_string(3 * last.Stage));
    Widget& button = chapter.get<Widget>("btn_go");
    if (look_.type == EStageType::StageCommon && number <= std::size(tutorialTags))
        button.tag = tutorialTags[number - 1];
    // first refers to the table's row and not to a local copy, so the handler may keep it after
    // this method ends.
    Screen::bind(button, [this, &button, &first] { picked_(button, first); });
    showRing(chapter, number == open_);
}

void ChapterMap::showRing(Widget& chapter, bool isNewest) {
    Image& ring = chapter.get<Image>("img_ring");
    Image& pulse = chapter.get<Image>("img_pulse");
    // fill() comes here again for the same chapter. Stopping the old loop keeps two from running
    // at once, and a chapter that is no longer the newest gets a still, green ring.
    ring.stopActions();
    ring.setScale(1);
    ring.setPicture(isNewest ? "res/gui/daochu/d2/pc_guanqia_guangquan_hongse.png"
                             : "res/gui/daochu/d2/pc_guanqia_guangquan_lvse.png");
    pulse.setOpacity(0);
    if (!isNewest) return;
    // Started by the ring's own loop, so stopping the ring ends further beats as well.
    const auto beat = [&pulse] {
        pulse.setScale(1);
        pulse.setOpacity(255);
        pulse.run(spawn({scaleTo(0.5, 1.2), fadeOut(0.5)}));
    };
    ring.run(forever(sequence({scaleTo(0.8, 0.9), scaleTo(0.5, 1), call(beat)})));
}

// A cloud over each chapter that isn't open yet.
void ChapterMap::showCloud(std::size_t number, bool on) {
    const std::string name = "cloud" + std::to_string(number);
    Node* there = inner().findNode(name);
    if (there && !on) {
        // The cloud takes a second to leave. Without its name a further fill() won't find it and
        // send it off again; its endless drift has to stop before the last movement.
        there->name.clear();
        there->stopActions();
        there->run(sequence({spawn({moveBy(1, {140, 40}), scaleBy(1, 1.5), fadeOut(1)}), removeSelf()}));
    }
    if (there || !on) return;
    Sprite& cloud = inner().add(make<Sprite>("res/fight/effects/map_top/say001.png"), cloudZ);
    cloud.name = name;
    cloud.setScale(chance::between(7, 13) / 10.0);
    cloud.setOpacity(chance::between(150, 200));
    const Vec2 home = pointOf(number);
    cloud.setPosition(home);
    // Up to 20 to either side of the chapter, at random, so neighbouring clouds don't drift alike.
    const Vec2 way{20 * (chance::fraction() * 2 - 1), 0};
    const double seconds = chance::between(5, 10);
    cloud.run(forever(sequence({::moveTo(seconds, home + way), ::moveTo(seconds, home - way)})));
}

// The road from one chapter to the next, as far as neither of them covers it.
void ChapterMap::layRoad(std::size_t number, bool stepByStep) {
    const Vec2 from = pointOf(number), way = pointOf(number + 1) - from;
    // Takes a point relative to a ring's middle; y grows upwards, so the name has negative values.
    const auto covers = [](Vec2 fromRing) { // the ring, and the name below it
        return fromRing.length() < 58 || (std::abs(fromRing.x) < 104 && fromRing.y < -30 && fromRing.y > -86);
    };
    // With the next chapter 300 straight above and an arrow 30 high, there are 10 steps of 30.
    // Those at 0 and 30 lie in the lower ring, those at 240 and 270 under the upper one's name or
    // ring, so arrows stand from 60 to 210.
    const int count = int(way.length() / arrow_->size().height);
    for (int i = 0; i < count; ++i) {
        const Vec2 walked = way * (double(i) / count);
        if (covers(walked) || covers(walked - way)) continue;
        Widget& arrow = inner().add(arrow_->clone(), pathZ);
        // Measured from straight up, hence x before y: a way upwards gives 0, one to the right 90.
        arrow.setRotation(std::atan2(way.x, way.y) * 180 / std::numbers::pi);
        arrow.setPosition(from + walked);
        if (!stepByStep) continue;
        arrow.setOpacity(0);
        // Step 2 shows after 0.5 + 2 * 0.09 = 0.68 seconds. Covered steps use up their time too.
        arrow.run(sequence({delay(cloudLeaves + step * i), fadeIn(0.15)}));
    }
}

Vec2 ChapterMap::pointOf(std::size_t number) const {
    // The ring lies inside a page, while clouds and arrows lie directly in the land, so its place
    // is converted.
    return inner().toLocal(chapters_[number - 1]->get<Widget>("img_ring").worldBox().centre());
}

Widget* ChapterMap::chapterButton(std::size_t number) const {
    return number <= open_ ? &chapters_[number - 1]->get<Widget>("btn_go") : nullptr;
}

void ChapterMap::goToNewest() {
    // Half the view's height below the ring becomes the lower edge. With no open chapter there is
    // no ring to ask for.
    if (open_ > 0) jumpToItem(*this, pointOf(open_) - Vec2{0, size().height / 2});
}
