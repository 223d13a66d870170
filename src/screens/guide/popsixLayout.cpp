#include "core/hardCoded.h"
#include "model/guideStep.h"
#include "model/params/guide.h"
#include "screens/main/uiNavi.h"
#include "tables/Dialogue.h"
#include "widgets/Screen.h"

#include <algorithm>

namespace {

// The chapter of the tutorial that each piece of news begins. A key is one of the interface texts or of the dialogues.
struct Chapter {
    std::string_view news;
    int step;
};
constexpr Chapter chapters[] = {{"guild01", 10101},  {"guild03", 10290},  {"guild011", 10201}, {"guild014", 10400},
                                {"guild015", 10501}, {"guild020", 10701}, {"guild021", 10801}, {"guild025", 10901},
                                {"guild030", 11101}, {"F101", 60100},     {"F113", 70100},     {"F114", 80100},
                                {"F106", 90100},     {"F109", 90200},     {"F115", 90300},     {"F107", 90400},
                                {"BF01", 90500},     {"BF08", 90700},     {"BF04", 90600}};

std::string textOf(const std::string& news) {
    const DialogueRow* line = tb::Dialogue.find(CharId(news));
    return line ? line->Dialog : hardCoded(news);
}

} // namespace

// The mascot tells that a feature has opened. A tap leads to the main screen, where the feature's chapter begins.
class popsixLayout : public Screen {
public:
    using Param = FeatureNews;

    explicit popsixLayout(const Param& param) : Screen("res/gui/daochu/duihua.json"), news_(param) {
        setY(director.visibleSize().height / 3);
        says("Label_3", textOf(news_.key));
        layout().onTap([this] { begin(); });
    }

private:
    void begin() {
        layout().setEnabled(false);
        const auto chapter = std::ranges::find(chapters, news_.key, &Chapter::news);
        if (chapter == std::end(chapters)) return close();
        if (!news_.isOverMainScene) game.popScene(); // a battle: the main scene lies below
        uiNavi.clearLayout();
        guideStep.setCurTaskId(chapter->step);
        guideStep.followsMascot = true;
        close();
    }

    FeatureNews news_;
};

PAGE(popsixLayout)
