#pragma once

#include "engine/ui/Widget.h"

// How much of a hunt is over, in stages that count the damage done: it creeps after the replay, at most a percent at a
// time.
class timeBar : public Node {
public:
    timeBar();
    double top() const { return top_; } // on the screen, whose lower edge it lines
    struct Course {
        int waves = 1, wavesDone = 0, records = 1, shown = 0; // records are those of one wave
    };
    void updateTimeBarNextPercent(const Course& course);
    void updateTimeBar(double seconds);

private:
    static constexpr double _skillEvrTime = 0.75; // seconds that a record takes, roughly

    LoadingBar& bar_;
    int nextPercent_ = 0; // none yet
    double updateTimeBarSpan_ = 0, since_ = 0, top_ = 0;
};
