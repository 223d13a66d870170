/*
 * Keeps the open pages as a stack of weak references and lets the tabs and the stage hint follow
 * the page on top. push() has a page made by its name and hands it to open(), which hides the page
 * below and puts the new one on the main layout; popLayout() goes the other way through
 * uncoverTop(). begin() must come first, since the other methods work on the layout and the bottom
 * entry that it stores.
 */
#include "screens/main/uiNavi.h"

#include "core/dialogs.h"
#include "core/events/guide.h"
#include "core/pages.h"

#include <algorithm>

namespace {

constexpr int pageZ = 2; // below the bar of tabs
constexpr std::string_view homeButton = "btn_home", stagesButton = "btn_campaign";

struct Tab {
    std::string_view button;
    std::string_view page;
};
constexpr Tab tabs[] = {{stagesButton, "fightLayout"},
                        {"btn_ladder", "areanLayout"},
                        {"btn_riding", "ridingAlone"},
                        {"btn_friendList", "friendLayout"},
                        {"btn_draws", "dianjiangRukouLayout"}};

// The tutorial hears of each page that comes into view.
void announce(Widget& page) {
    if (dynamic_cast<Screen*>(&page)) offerLesson(page);
}

// Stops at the first live entry from the top, at the latest at the main screen, which therefore
// has to be alive.
void forgetGone(std::vector<Weak<Widget>>& pages) { // some close by themselves
    while (!pages.back()) pages.pop_back();
}

void light(Widget& button, bool bright, bool touchable) {
    button.setBright(bright);
    button.setTouchable(touchable);
}

} // namespace

void UiNavi::begin(Widget& mainLayout, Widget& base) {
    mainLayout_ = &mainLayout;
    pages_ = {Weak<Widget>(&base)};
    pages::onPush([this](std::string_view page, const std::any& param) { return push(page, param); });
}

std::string_view UiNavi::top() const {
    if (pages_.empty() || !pages_.back()) return {};
    return pages_.back()->name;
}

bool UiNavi::isOnTop(std::initializer_list<std::string_view> names) const {
    return std::ranges::find(names, top()) != names.end();
}

Widget* UiNavi::push(std::string_view page, const std::any& param) {
    forgetGone(pages_);
    const bool isOpen = top() == page;
    // Pushing the page on top again without a parameter just closes the dialogs and returns null;
    // with one, the page is made anew and replaces the old.
    if (isOpen && !param.has_value()) {
        closeDialogs();
        return nullptr;
    }
    // Made before the old page is removed, so that the old one stays if this yields nothing.
    const Ref<Node> made = pages::make(page, param);
    if (!made) return nullptr;
    if (isOpen) { // in its place
        pages_.back()->removeFromParent();
        pages_.pop_back();
        // open() dereferences the last entry, so one that has gone must not end up there.
        forgetGone(pages_);
    }
    return open(made);
}

Widget* UiNavi::open(const Ref<Node>& made) {
    Widget& layout = dynamic_cast<Widget&>(*made);
    if (auto* screen = dynamic_cast<Screen*>(&layout)) screen->setWayBack([this, screen] { leave(*screen); });
    closeDialogs();
    const Ref<Node> before(pages_.back().get());
    show(*pages_.back(), false);
    pages_.emplace_back(&layout);
    mainLayout_->add(made, pageZ);
    director.reveal(made, before);
    announce(layout);
    lightTabs();
    showStageHint();
    return &layout;
}

void UiNavi::closeDialogs() const { dialogs::closeAll(dynamic_cast<Scene&>(*mainLayout_->parent())); }

void UiNavi::popLayout() {
    if (pages_.size() < 2) return;
    if (pages_.back()) pages_.back()->removeFromParent();
    pages_.pop_back();
    uncoverTop();
}

// By its own button, also when another page has come above it meanwhile.
void UiNavi::leave(Widget& page) {
    if (pages_.back() == &page) return popLayout();
    // The pages above stay, so nothing has to be uncovered and the tabs keep their state.
    std::erase_if(pages_, [&page](const Weak<Widget>& one) { return one == &page; });
    page.removeFromParent();
}

void UiNavi::uncoverTop() {
    show(*pages_.back(), true);
    announce(*pages_.back());
    lightTabs();
    if (pages_.size() == 1) game.mainScene->onEnter();
    showStageHint();
}

void UiNavi::clearLayout() {
    closeDialogs();
    trim({});
    game.mainScene->onEnter();
}

void UiNavi::trim(std::initializer_list<std::string_view> kept) {
    // From the top down, so that erasing leaves the indexes still to come valid: with four entries
    // i is 3, 2, 1, and the main screen at 0 is never closed.
    for (std::size_t i = pages_.size(); i-- > 1;) {
        const Weak<Widget> page = pages_[i];
        if (page && std::ranges::find(kept, page->name) != kept.end()) continue;
        if (page) page->removeFromParent();
        pages_.erase(pages_.begin() + std::ptrdiff_t(i));
    }
    show(*pages_.back(), true);
}

void UiNavi::show(Widget& page, bool on) {
    page.setVisible(on);
    if (Screen* screen = dynamic_cast<Screen*>(&page)) screen->setCovered(!on);
}

void UiNavi::showStageHint() {
    if (Node* hint = mainLayout_->findNode("guanqiaAnime"))
        hint->setVisible(!isOnTop({"fightLayout", "pointsLayout", "assistFriend"}));
}

void UiNavi::lightTabs() {
    const std::string_view page = top();
    bool isHome = true;
    for (const Tab& tab : tabs) {
        // On pointsLayout the stage tab is dimmed as if open, yet it can still be pressed; the tab
        // of the open page itself can't.
        const bool isOpen = tab.page == page, holdsStages = tab.button == stagesButton && page == "pointsLayout";
        light(mainLayout_->get<Widget>(tab.button), !isOpen && !holdsStages, !isOpen);
        isHome = isHome && !isOpen && !holdsStages;
    }
    light(mainLayout_->get<Widget>(homeButton), !isHome, true);
}
