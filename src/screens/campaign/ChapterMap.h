#pragma once

#include "engine/ui/Scroll.h"
#include "tables/Stage.h"

#include <functional>
#include <optional>
#include <vector>

// The land of one campaign, a chapter at each bend of its road: an open one shows its last enemy and the stars won
// there, the newest one pulses, and clouds drift over the rest. The land grows upwards, sixteen chapters to a page.
class ChapterMap : public ScrollView {
public:
    struct Look {
        EStageType type{};
        std::optional<Color> tint{};
    };
    ChapterMap(const Look& look, std::function<void(Widget& button, const StageRow& chapter)> picked);

    void fill();                                     // with the chapters that are open by now
    void goToNewest();                               // the newest one in the middle
    Widget* chapterButton(std::size_t number) const; // none when it isn't open yet

private:
    void addPage();
    void show(std::size_t number);
    void showRing(Widget& chapter, bool isNewest);
    void showCloud(std::size_t number, bool on);
    void layRoad(std::size_t number, bool stepByStep);
    static void reveal(Widget& chapter);
    Vec2 pointOf(std::size_t number) const; // of its ring's middle

    const Look look_;
    const std::function<void(Widget&, const StageRow&)> picked_;
    std::vector<Widget*> chapters_; // their places, of all pages
    std::size_t open_ = 0, pathEnd_ = 1;
    Ref<Widget> arrow_;
};
