#include "core/events/equipment.h"
#include "model/messages/cards.h"
#include "model/params/equipment.h"
#include "screens/equipment/SmithTab.h"
#include "widgets/ChoiceGroup.h"
#include "widgets/Screen.h"

#include <array>

// The smithy: pieces grow, are taken apart, or become artifacts. Each work is a SmithTab of its own.
//
//   EquipStrengSelect   the picker of all three
//   equipLayout         what a piece is and adds
//   equipSelect         what a camp wears; wearRow is a row of it
class EquipStrengthen : public Screen {
public:
    using Param = EquipWorkshop;

    explicit EquipStrengthen(const Param& param = {}) : Screen("res/gui/daochu/zhuangbeiqianghua.json") {
        leaves("btn_back");
        on<SelectEquip>([this](const SelectEquip& msg) {
            if (msg.tag >= 1 && msg.tag <= int(works_.size())) works_[std::size_t(msg.tag - 1)]->choose(msg.slot);
        });
        onReply<DiamondExchange>([this](const DiamondExchange::Answer&) { uncovered(); }); // gold may have come
        if (param.slot) works_[0]->choose(*param.slot);
        tabs_.choose(0);
    }
    void uncovered() override { works_.at(std::size_t(tabs_.chosen()))->refresh(); }

private:
    std::array<std::unique_ptr<SmithTab>, 3> works_{makeStrengthenTab(*this, get<Widget>("pl_strengthen")),
                                                    makeDecomposeTab(*this, get<Widget>("pl_decompose")),
                                                    makeArtifactTab(*this, get<Widget>("pl_compose"))};
    ChoiceGroup tabs_{*this, {"btn_strengthen", "btn_decompose", "btn_compose"}, [this](int tab) {
                          for (int i = 0; i < int(works_.size()); ++i) works_[std::size_t(i)]->open(i == tab);
                      }};
};

PAGE(EquipStrengthen)
