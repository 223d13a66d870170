#include "core/DF/levels.h"
#include "core/events/guide.h"
#include "core/events/player.h"
#include "core/notices.h"
#include "core/pages.h"
#include "model/gates.h"
#include "model/levels.h"
#include "model/messages/cards.h"
#include "model/params/dialogs.h"
#include "model/params/workshop.h"
#include "screens/workshop/WorkshopTab.h"
#include "widgets/AskingScreen.h"
#include "widgets/ChoiceGroup.h"
#include "widgets/effects.h"
#include "widgets/popIn.h"

// The card workshop: heroes are made of others, grow, and are traded against fragments. Each work is a tab of its own.
//
//   ComposeTab       makes a hero of others; then ComposeShow, and the word composePoint
//   EvolveTab        raises a hero's level; then EvolveShow, and the word evolvePoint
//   FragmentTabs     the two trades
//   selectCompose    the picker of the first two
class evolveLayout : public AskingScreen {
public:
    using Param = Workshop;

    explicit evolveLayout(const Param& param = {}) : AskingScreen("res/gui/daochu/hecheng.json") {
        taught("btn_back", [this] { leave(); });
        runLRAction(button("btn_help", [] { popUp("popBangzhu", HelpTopic{"合成说明"}); }));
        button("btn_soon", [] { say("主人，这里暂未开放~"); });
        on<CardsChanged>([this](const CardsChanged&) { knowsRecipes_ = false; });
        if (param.tag == Workshop::compose && param.card) compose_->choose(param.card.number());
        if (param.tag == Workshop::evolve && param.slot >= 0) evolve_->choose(param.slot);
        tabs_.mark(param.tag == Workshop::evolve ? evolve : compose);
        show(tabs_.chosen());
    }

private:
    enum Tab { compose, evolve, exchange, takeApart };

    // What can be made changes with every card that comes or goes.
    void ask() override {
        insist(
            QueryComposeCard{},
            [this](const QueryComposeCard::Answer&) {
                knowsRecipes_ = true;
                show(tabs_.chosen());
                offerLessonNow(*this);
            },
            silently);
    }

    void enter(int tab) {
        show(tab);
        if (tab == compose && !knowsRecipes_) ask();
        if (tab != evolve) return;
        game.dispatch(GuideBtnMsg{&get<Widget>("btn_evolve"), this});
        offerLesson(*this);
    }

    void show(int tab) {
        compose_->open(tab == compose);
        evolve_->open(tab == evolve);
        exchange_->open(tab == exchange);
        takeApart_->open(tab == takeApart);
    }

    static bool isOpen(int tab) {
        constexpr const char* features[] = {"CardCompose", "CardLevelUp", "CardExchange", "CardDecompose"};
        if (!getModuleSwitch(features[tab])) return false;
        if (tab != evolve || getPlayerLv() >= DF::LEVEL_LIMIT_EVOLVE) return true;
        notice("HARDMSG_0054");
        return false;
    }

    bool knowsRecipes_ = false; // as they are now
    std::unique_ptr<CardWork> compose_ = makeComposeTab(*this, get<Widget>("pl_compose")),
                              evolve_ = makeEvolveTab(*this, get<Widget>("pl_evolve"));
    std::unique_ptr<FragmentTrade> exchange_ = makeExchangeTab(*this, get<Widget>("pl_exchange")),
                                   takeApart_ = makeTakeApartTab(*this, get<Widget>("pl_takeApart"));
    ChoiceGroup tabs_{*this,
                      {"btn_compose", "btn_evolve", "btn_exchange", "btn_takeApart"},
                      [this](int tab) { enter(tab); },
                      [](int tab) { return isOpen(tab); }};
};

PAGE(evolveLayout)
