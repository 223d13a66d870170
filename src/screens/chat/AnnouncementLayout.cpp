#include "model/announcements.h"
#include "widgets/Screen.h"

// The strip near the top of every scene on which the server's announcements run, one after the other. A line that a
// change of scenes cuts off begins again.
class AnnouncementLayout : public Screen {
public:
    AnnouncementLayout() : Screen("res/gui/daochu/tishi_gonggao.json") {
        setTouchable(false);
        onUpdate([this](double) { advance(director.unscaledSeconds()); });
    }
    void onEnter() override {
        Screen::onEnter();
        const double below = director.running()->name == "haremScene" ? 100 : 20; // there the top is the harem's own
        setPosition({0, director.visibleSize().height - below - size().height});
    }

private:
    void advance(double seconds) {
        constexpr double betweenLooks = 1, running = 10;
        time_ += seconds;
        if (!line_) {
            if (time_ < betweenLooks) return;
            time_ = 0;
            if (!ChatZMDTab.empty() && !announcementsWait) begin();
            return;
        }
        constexpr double leftOver = 10; // of the way
        const double way = strip_.size().width + line_->size().width - leftOver;
        line_->setPosition({strip_.size().width - way * time_ / running, strip_.size().height / 2});
        if (time_ >= running) end();
    }

    void begin() {
        line_ = &strip_.add(make<Text>("", TextStyle{.size = 35}));
        line_->setRuns(ChatZMDTab.front());
        line_->setAnchor({0, 0.5});
        line_->setPosition({strip_.size().width, strip_.size().height / 2});
        show(true);
    }

    void end() {
        line_->removeFromParent();
        line_ = nullptr;
        time_ = 0;
        if (!ChatZMDTab.empty()) ChatZMDTab.pop_front();
        if (ChatZMDTab.empty()) show(false);
    }

    void show(bool on) {
        strip_.setVisible(on);
        get<Widget>("img_background").setVisible(on);
    }

    Widget& strip_ = get<Widget>("pl_strip");
    Text* line_ = nullptr; // the one that runs
    double time_ = 0;      // it has run, or since the last look at the queue
};

PAGE(AnnouncementLayout)
