#include "core/notices.h"
#include "core/pages.h"
#include "model/params/formations.h"
#include "widgets/Screen.h"
#include "widgets/SubstitutePlaces.h"

// The substitutes of a line-up apart from the main team. They go straight into the line-up that the opener shares and
// saves.
class tibuLayout : public Screen {
public:
    using Param = LineUpSubstitutes;

    explicit tibuLayout(const Param& param) : Screen("res/gui/daochu/junying_tibu.json"), param_(param) {
        leaves("btn_back");
        get<Widget>("lbl_enrolled").setVisible(param.isLocked);
    }

    void uncovered() override { places_.refresh(); }

private:
    int slotOf(int place) const { return param_.lineUp.troop->kBackup.at(std::size_t(place - 1)).uiCardSlot; }

    void choose(int place) const {
        if (param_.isLocked) return say(get<Text>("lbl_enrolled").text());
        pages::push("shangZhenLayout", LineUpPlace{param_.lineUp, place, Standing::substitute});
    }

    const LineUpSubstitutes param_;
    SubstitutePlaces places_{
        *this,
        get<Panel>("pl_substitutes"),
        {.slotOf = [this](int place) { return slotOf(place); }, .pick = [this](int place) { choose(place); }}};
};

// Those of the nations' realms and of the contests, which one leaves without a sound.
class BuZhenTiBuLayout : public tibuLayout {
public:
    explicit BuZhenTiBuLayout(const Param& param) : tibuLayout(param) {
        get<Widget>("btn_back").onTap([this] { leave(); });
    }
};

PAGE(tibuLayout)
PAGE(BuZhenTiBuLayout)
static const pages::Registration ofTheMaze("MiGongTiBuLayout", pages::maker<tibuLayout>());
