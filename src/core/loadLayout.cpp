#include "core/loadLayout.h"

#include "core/events/links.h"
#include "core/game.h"
#include "core/lr.h"
#include "engine/scene/Action.h"
#include "engine/scene/Director.h"
#include "engine/ui/Layout.h"

loadLayout::loadLayout() {
    tag = layerTag;
    Widget& layout = add(buildLayout("res/gui/daochu/jiazaizhong.json"));
    setSize(layout.size());
    layout.setTouchable(false);
    setTouchable(true);
    layout.get<Widget>(162343).run(forever(rotateBy(4, 360)));
    veil_ = &layout;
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
        if (waited >= 1) veil_->setVisible(true);
        if (waited >= patience) giveUp(serverType);
    });
}

void loadLayout::rest() {
    onUpdate(nullptr);
    veil_->setVisible(false);
    setVisible(false);
}

void loadLayout::giveUp(int serverType) {
    rest();
    if (serverType == RequestCore::gameRoad) return lr.showLinkDialog(RequestCore::gameRoad);
    lr.forgetRequest(); // else the next login would wait for this one
    game.dispatch(LoginError{});
}
