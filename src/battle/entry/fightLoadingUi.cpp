#include "battle/fightMainScene.h"
#include "battle/scripts/scriptBase.h"
#include "core/game.h"
#include "core/pages.h"
#include "model/messages/battle.h"
#include "model/messages/fightParam.h"

// Shows while a battle gets ready, then the battle takes its place.
class fightLoadingUi : public BaseScene {
public:
    fightLoadingUi() : BaseScene("fightLoadingUi", Parts::none) {}

    void onEnter() override {
        BaseScene::onEnter();
        if (game.isGuideScript) {
            fightParam = {.uiCurrentStageID = "B000"_id};
            const auto script = scriptBase::create("B000"_id);
            for (int group = 1; group <= script->uiMaxGroup; ++group)
                waves_.push_back(script->getFightGroupData(group));
        } else if (fightGroupData) {
            waves_ = {*fightGroupData};
        }
        if (waves_.empty()) {
            nextFrame([] { game.popScene(); });
            return;
        }
        after(1, [this] { pages::replaceScene("fightMainScene", std::move(waves_)); });
    }

private:
    std::vector<GroupRecord> waves_;
};

PAGE(fightLoadingUi)
