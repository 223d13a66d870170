#include "core/loadLayout.h"

#include "core/events/links.h"
#include "core/game.h"
#include "core/lr.h"
#include "engine/scene/Action.h"
#include "engine/scene/Director.h"
#include "engine/ui/Layout.h"

loadLayout::loadLayout() {
    tag = layerTag;
    setAnchor({0, 0});
    Widget& layout = add(buildLayout("res/gui/daochu/jiazaizhong.json"));
    setSize(layout.size());
    layout.name = "waiting";
    layout.onTap([] {}); // quick taps that begin on the veil belong to it, not to what the answer brings
    veil_ = &layout;
    spinner_ = &layout.get<Widget>(162343);
    text_ = &layout.get<Widget>(162342);
    spinner_->run(forever(rotateBy(4, 360)));
    rest();
}

loadLayout* loadLayout::ofCurrentScene() {
    Scene* scene = game.getCurScene();
    return scene ? scene->find<loadLayout>(layerTag) : nullptr;
}

// However fast the scene below plays: a server isn't slow because a battle runs at three times its speed.
void loadLayout::wait(int serverType) {
    setVisible(true);
    const double patience = serverType == RequestCore::gameRoad ? 8 : 12;
    onUpdate([this, serverType, patience, waited = 0.0](double) mutable {
        waited += director.unscaledSeconds();
        if (waited >= 1) showSpinner(true);
        if (waited >= patience) giveUp(serverType);
    });
}

void loadLayout::rest() {
    onUpdate(nullptr);
    showSpinner(false);
    setVisible(false);
}

// Before that the veil keeps fingers off, and nobody sees it.
void loadLayout::showSpinner(bool on) {
    veil_->setOpacity(on ? 255 : 0);
    spinner_->setVisible(on);
    text_->setVisible(on);
}

void loadLayout::giveUp(int serverType) {
    rest();
    if (serverType == RequestCore::gameRoad) return lr.showLinkDialog(RequestCore::gameRoad);
    lr.forgetRequest(); // else the next login would wait for this one
    game.dispatch(LoginError{});
}
