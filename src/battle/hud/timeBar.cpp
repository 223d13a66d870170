/*
 * Creeps towards the battle's progress one percent at a time, at a pace set by the first course it
 * is given, and never moves back.
 */
#include "battle/hud/timeBar.h"

#include "engine/draw/Sprite.h"
#include "engine/scene/Director.h"

#include <algorithm>

timeBar::timeBar() : bar_(add(make<LoadingBar>(), 1)) {
    const Sprite& trough = add(make<Sprite>("res/fight/ui/timeBar/underneath.png"));
    const Size inside = make<Sprite>("res/fight/ui/timeBar/surface.png")->size();
    bar_.setPicture("res/fight/ui/timeBar/surface.png", {8, 0, 8, 0});
    bar_.setSize(inside);
    bar_.setPercent(1);
    setPosition({director.visibleSize().width / 2, trough.size().height / 2 + 3});
    top_ = trough.size().height + 3;
}

void timeBar::updateTimeBarNextPercent(const Course& course) {
    // Zero means no course yet, as the clamp below gives at least 1; so the pace is worked out
    // once.
    if (nextPercent_ == 0) updateTimeBarSpan_ = course.waves * (course.records + 1) * _skillEvrTime / 100;
    // With one of two waves done and 3 of 6 records shown: 1.5 / 2, so 75.
    const double share = (course.wavesDone + double(course.shown) / course.records) / course.waves;
    nextPercent_ = std::clamp(int(share * 100), 1, 100);
}

void timeBar::updateTimeBar(double seconds) {
    since_ += seconds;
    if (nextPercent_ == 0 || since_ < updateTimeBarSpan_) return;
    since_ = 0;
    if (bar_.percent() < nextPercent_) bar_.setPercent(bar_.percent() + 1);
}
