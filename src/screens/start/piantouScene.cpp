#include "core/BaseScene.h"
#include "core/pages.h"

// Where a new player's story begins: the prologue battle, and after it the choice of a leader.
class piantouScene : public BaseScene {
public:
    piantouScene() : BaseScene("piantouScene") {
        after(0.1, [] {
            game.isGuideScript = pages::exists("fightLoadingUi");
            pages::replaceScene(game.isGuideScript ? "fightLoadingUi" : "createCharacter");
        });
    }
};

PAGE(piantouScene)
