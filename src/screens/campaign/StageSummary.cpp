/*
 * Fills the panel that opens under a stage's row. show remembers the stage in stage_ and writes
 * its texts; showTriesLeft, showDrops and a tap on btn_sweep read it from there, so show has to
 * come first. The drops are appended in a fixed order: equipment, items, cards of the waves, boss
 * fragments. The first three groups are sorted with the best quality in front.
 */
#include "screens/campaign/StageSummary.h"

#include "core/Layers.h"
#include "core/pages.h"
#include "core/util.h"
#include "engine/ui/Layout.h"
#include "model/inventory.h"
#include "model/params/cards.h"
#include "model/rewards.h"
#include "model/stages.h"
#include "tables/Group.h"
#include "widgets/icons.h"

#include <algorithm>

namespace {

// The cards of all its waves, each once.
std::vector<const CardRow*> cardsOf(const StageRow& stage) {
    // Ids without a row in either table are skipped, and a card that drops in several waves is
    // kept at its first find.
    std::vector<const CardRow*> cards;
    for (const CharId wave : stage.Group)
        if (const GroupRow* group = tb::Group.find(wave))
            for (const CharId drop : group->DropID)
                if (const CardRow* card = tb::Card.find(drop); card && std::ranges::find(cards, card) == cards.end())
                    cards.push_back(card);
    util::powerSort(cards, util::falling(&CardRow::Quality));
    return cards;
}

Ref<Widget> iconOf(const CardRow& card) {
    // The face comes from the card that SrcID names, when there is one, while a press still opens
    // the details of the card that drops.
    const CardRow* source = tb::Card.find(card.SrcID);
    Ref<Widget> icon = getMinCardNode(source ? *source : card, 0);
    onIconPress(*icon, [id = card.ID] { pages::show("cardInfoLayout", CardDetails{.cardId = id}, Layers::dialog); });
    return icon;
}

bool canBeSwept(EStageType type) {
    return type == EStageType::StageCommon || type == EStageType::StageElite || type == EStageType::StageGirl;
}

} // namespace

StageSummary::StageSummary(std::function<void(const StageRow&)> sweep)
    : layout_(add(buildLayout("res/gui/daochu/guanqia_xinxidi.json"))), drops_(layout_.get<ListView>("lvw_drops")) {
    setSize(layout_.size());
    layout_.setAnchor({0, 1});
    layout_.place() = {.left = 0, .top = 0};
    // stage_ is read at the tap, not when the handler is set, so one panel serves whichever stage
    // was shown last.
    layout_.get<Widget>("btn_sweep").onTap([this, sweep] { sweep(*stage_); });
}

void StageSummary::show(const StageRow& stage) {
    stage_ = &stage;
    layout_.says("lbl_exp", "%d×等级", stage.Exp);
    layout_.says("lbl_gold", "%d", stage.Gold);
    layout_.says("lbl_desc", stage.Desc);
    showTriesLeft();
    showDrops();
    Widget& sweep = layout_.get<Widget>("btn_sweep");
    sweep.setVisible(canBeSwept(stage.StageType));
    // Until the stage has its three stars, the button of a kind that can be swept is visible but
    // disabled.
    sweep.setEnabled(getPointsStar(stage.ID) == 3);
}

void StageSummary::showTriesLeft() {
    const StageInfo* progress = getStageInfo(stage_->ID);
    // No record counts as no wins. A limit of 5 with 2 wins leaves 3, and with 6 wins it gives 0
    // rather than -1.
    layout_.says("lbl_left", "%d", std::max(stage_->LevelUpperLimit - (progress ? progress->uiWinDay : 0), 0));
}

void StageSummary::showDrops() {
    drops_.clear();
    std::vector<const EquipRow*> equips;
    std::vector<const ItemRow*> items;
    // The slots are read from 1 to 4. One of another kind, or with an id that has no row, leaves
    // both pointers null and adds nothing.
    for (int i = 1; i <= 4; ++i) {
        const EquipRow* equip = stage_->DropType[i] == EDropType::DropEquip ? tb::Equip.find(stage_->Item[i]) : nullptr;
        const ItemRow* item = stage_->DropType[i] == EDropType::DropItem ? tb::Item.find(stage_->Item[i]) : nullptr;
        if (equip) equips.push_back(equip);
        const bool isNew = std::ranges::find(items, item) == items.end(); // some may fall twice
        if (item && isNew && item->ShowDrop == EShowDrop::SHOW_DROP_YES) items.push_back(item);
    }
    util::powerSort(equips, util::falling(&EquipRow::Quality));
    util::powerSort(items, util::falling(&ItemRow::PinZhi));
    for (const EquipRow* equip : equips) drops_.append(getEquipNode(*equip, 0, {.isTouchable = true}));
    for (const ItemRow* item : items) drops_.append(getItemNode(*item, {.isTouchable = true}));
    for (const CardRow* card : cardsOf(*stage_)) drops_.append(iconOf(*card));
    for (const CharId fragment : BossFragmentDrop(stage_->ID))
        if (const BossFragmentRow* row = tb::BossFragment.find(fragment))
            drops_.append(getBossItemNodeJianDan(*row, 0, false));
}

void StageSummary::swing() { // like a board that hangs from the stage's row
    Actions steps;
    // The height dips to 0.9, 0.95 and 0.98 and goes back to 1 after each dip, so the swing dies
    // away within 1.2 seconds.
    for (const double height : {0.9, 1.0, 0.95, 1.0, 0.98, 1.0}) steps.push_back(scaleTo(0.2, {1, height}));
    layout_.run(sequence(std::move(steps)));
}
