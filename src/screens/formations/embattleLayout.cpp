#include "core/Layers.h"
#include "core/events/guide.h"
#include "core/pages.h"
#include "model/formations.h"
#include "model/guideStep.h"
#include "model/messages/battle.h"
#include "model/messages/fightParam.h"
#include "model/params/formations.h"
#include "model/params/guide.h"
#include "screens/campaign/stageStart.h"
#include "widgets/FormationGrid.h"
#include "widgets/Screen.h"
#include "widgets/sharePanel.h"

// The main team's order of battle: which camp stands in which place. On the way into a stage the player sets out from
// here, in the order that was saved last.
class embattleLayout : public Screen {
public:
    using Param = BattleOrder;

    explicit embattleLayout(const Param& param) : Screen("res/gui/daochu/buzhen.json") {
        taught("btn_back", [this] { leave(); });
        taught("btn_save", [this] { save(); });
        taught("btn_fight", [this] { fight(); });
        get<Widget>("btn_fight").setVisible(param.startsBattle);
        if (!param.startsBattle) get<Widget>("btn_save").place() = {.bottom = 122, .centreX = 0, .width = 230};
        FenXiangUI(*this, shareText(), ShareHint::none);
    }

    void onEnter() override {
        Screen::onEnter();
        after(0.1, [this] { teach(); });
    }

private:
    static constexpr int dragLesson = 10045;
    static constexpr double belowField = -6; // where the words stand, over buttons that rest meanwhile

    void save() {
        player().m_uiBattleForm = grid_.order();
        send(
            cardFomation{grid_.order()}, [](const auto&) {}, silently);
    }

    void fight() {
        fightParam.uiOrder = player().m_uiBattleForm;
        stageStart::fight(*this);
    }

    // A hand drags from one place to another until the player has done the same.
    void teach() {
        if (guideStep.getCurTaskId() != dragLesson || findNode("dragHint")) return;
        Widget& field = get<Widget>("pl_formation");
        Image& hand = field.add(make<Image>("res/icons/hougong/pc_jiantou.png"), Layers::page);
        hand.name = "dragHint";
        const auto centreOf = [&field](const char* place) { return field.get<Widget>(place).box().centre(); };
        hand.run(forever(sequence({::place(centreOf("pl_place4")), moveTo(1, centreOf("pl_place2"))})));
        pages::show("popsixLayout", FeatureNews{"guild101"}, Layers::dialog);
        if (Node* words = mascot()) {
            words->setScale(0.9);
            words->setY(belowField);
        }
        on<UiMsg>([&hand = hand, this](const UiMsg&) {
            if (guideStep.getCurTaskId() == dragLesson || !findNode("dragHint")) return;
            hand.removeFromParent();
            if (Node* words = mascot()) words->removeFromParent();
        });
    }

    static Node* mascot() { return director.running()->findNode("popsixLayout"); }

    static int slotOf(int camp) { return getCamp(camp).m_uiCardIndex; }

    FormationGrid grid_{get<Widget>("pl_formation"),
                        {.order = player().m_uiBattleForm, .slotOf = slotOf, .isMainTeam = true, .fillsRoom = true}};
};

PAGE(embattleLayout)
