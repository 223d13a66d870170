#pragma once

#include "engine/ui/Scroll.h"

#include <functional>

struct StageRow;

// What a stage holds, under its row in the list: experience, gold, the tries left today, its story, what may fall
// there, and the way to win it again without a fight.
class StageSummary : public Widget {
public:
    explicit StageSummary(std::function<void(const StageRow&)> sweep);
    void show(const StageRow& stage);
    void showTriesLeft();
    void swing(); // as it opens

private:
    void showDrops();
    Widget& layout_;
    ListView& drops_;
    const StageRow* stage_ = nullptr;
};
