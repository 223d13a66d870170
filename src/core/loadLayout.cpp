#include "core/loadLayout.h"

#include "core/events/links.h"
#include "core/game.h"
#include "core/lr.h"
#include "engine/scene/Action.h"
#include "engine/ui/Layout.h"

loadLayout::loadLayout() {
    tag = layerTag;
    setAnchor({0, 0});
    Widget& layout = add(buildLayout("res/gui/daochu/jiazaizhong.json"));
    setSize(layout.size());
    spinner_ = &layout.get<Widget>(162343);
    text_ = &layout.get<Widget>(162342);
    times_ = &add(make<Node>());
    spinner_->run(forever(rotateBy(4, 360)));
    rest();
}

loadLayout* loadLayout::ofCurrentScene() {
    Scene* scene = game.getCurScene();
    return scene ? scene->find<loadLayout>(layerTag) : nullptr;
}

void loadLayout::wait(int serverType) {
    setVisible(true);
    const double patience = serverType == RequestCore::gameRoad ? 8 : 12;
    times_->after(patience, [this, serverType] { giveUp(serverType); });
    times_->after(1, [this] { showSpinner(true); });
}

void loadLayout::rest() {
    times_->stopActions();
    showSpinner(false);
    setVisible(false);
}

void loadLayout::showSpinner(bool on) {
    spinner_->setVisible(on);
    text_->setVisible(on);
}

void loadLayout::giveUp(int serverType) {
    if (serverType == RequestCore::gameRoad) {
        lr.showLinkDialog(RequestCore::gameRoad);
        lr.removeLoadLayout();
        return;
    }
    lr.removeLoadLayout();
    lr.forgetRequest(); // else the next login would wait for this one
    game.dispatch(LoginError{});
}
