#include "core/pages.h"
#include "model/art.h"
#include "model/inventory.h"
#include "screens/formations/TroopPage.h"
#include "tables/CardCut.h"
#include "widgets/icons.h"

namespace {

EditedLineUp lineUpOf(const NationLineUp& param) { return {editFormation(param.record), param.kNation}; }

// "请选择魏、吴武将", the nations in a colour of their own
std::vector<TextRun> whomOf(const NationLineUp& param) {
    const std::vector<ECardNation>& nations = param.kNation;
    const std::size_t all = param.troopTag == TroopType::maze ? 6 : 7;
    std::string names;
    for (const ECardNation nation : nations) names += (names.empty() ? "" : "、") + getCardNationForCH(nation);
    constexpr Color orange{236, 164, 50};
    return {{"请选择", colors::white}, {nations.size() >= all ? "任意" : names, orange}, {"武将", colors::white}};
}

} // namespace

// The troop for the nations' realms, of the heroes whom the realm lets in, and the one for the maze.
class BuZhengLayout : public TroopPage {
public:
    using Param = NationLineUp;
    explicit BuZhengLayout(const Param& param) : TroopPage(param.troopTag, lineUpOf(param), whomOf(param)) {
        if (param.troopTag == TroopType::maze) button("btn_back", [this] { saveAndGo(); });
        get<Image>("img_land").setVisible(!param.src.empty());
        if (!param.src.empty()) get<Image>("img_land").setPicture(param.src);
        if (const CardCutRow* helper = tb::CardCut.find(param.helpId)) showHelper(*helper);
    }

private:
    void saveAndGo() { // whoever leaves it is done, whatever the server says
        save([this](int result) {
            lr.tellRefusal(result);
            leave();
        });
    }
    void showHelper(const CardCutRow& helper) {
        get<Widget>("pl_helper").setVisible(true);
        get<Widget>("pl_helperCard")
            .add(getMinCardNode(getCardForID(helper.SrcID), 0, {.showsName = true, .isTouchable = true}));
    }
};

PAGE(BuZhengLayout)
static const pages::Registration ofTheMaze("MiGongBuZhenLayout", pages::maker<BuZhengLayout>());
