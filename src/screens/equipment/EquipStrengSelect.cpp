/*
 * Lists the equipment or artifacts that fit one task of the smithy and reports the one chosen.
 * param_.tag selects the task: composing lists recipes through artifacts(), strengthening and
 * decomposing list owned pieces through pieces(). Both give the same Entry, so row() can draw them
 * alike. Its button dispatches SelectEquip with the entry's key and the tag, then closes the
 * screen.
 */
#include "core/events/equipment.h"
#include "core/util.h"
#include "model/equipment.h"
#include "model/inventory.h"
#include "model/params/equipment.h"
#include "screens/equipment/wearRow.h"
#include "tables/ComposeArtifact.h"
#include "widgets/Screen.h"
#include "widgets/growingList.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

#include <algorithm>

// The piece for one of the smithy's works, the most useful ones first.
class EquipStrengSelect : public Screen {
public:
    using Param = EquipPicker;

    explicit EquipStrengSelect(const Param& param = {})
        : Screen("res/gui/daochu/xuanzecailiao_qianghua.json"), param_(param) {
        leaves("btn_back");
        const std::vector<Entry> entries = param.tag == EquipPicker::compose ? artifacts() : pieces();
        get<Widget>("lbl_empty").setVisible(entries.empty());
        ListView& list = get<ListView>("lvw_equips");
        // The entries are copied into the row builder, so it doesn't depend on this constructor's
        // local list when it makes a row later.
        fillList(
            list, entries.size(), [this, entries](std::size_t i) { return row(entries[i]); }, 16);
        slideRowsIn(list);
    }

private:
    struct Entry {
        std::int64_t key = 0; // what the smithy hears: a slot, or an artifact's id
        CharId id{};
        int lv = 0;
        bool isWorn = false, isReady = false; // it can be strengthened or made now
        EQuality quality{};
    };

    std::vector<Entry> pieces() const {
        const bool grows = param_.tag == EquipPicker::strengthen;
        std::vector<Entry> entries;
        for (const EquipInfo& one : player().m_kEquips) {
            const EquipRow& equip = getEquipForID(one.m_uiEquipId);
            // Strengthening takes activated equipment, and any other tag that gets here takes what
            // can be decomposed.
            const bool fits =
                grows ? equip.Activated != 0 : equip.DECOMPOSITIONENABLE == EDECOMPOSITIONENABLE::DECOMPENABLE_YES;
            if (fits)
                entries.push_back({one.m_iSlotId, one.m_uiEquipId, one.m_uiEquipLv, equipIsCamp(one.m_iSlotId),
                                   grows && isEquipCanQH(one.m_iSlotId), equip.Quality});
        }
        // The two tasks want opposite ends of the list. For strengthening, pieces that are ready
        // come first, then worn ones, then high quality and level. For decomposing, unworn pieces
        // of low quality and level come first, and isReady plays no part, as it is false for all
        // of them.
        if (grows)
            util::powerSort(entries, util::falling(&Entry::isReady), util::falling(&Entry::isWorn),
                            util::falling(&Entry::quality), util::falling(&Entry::lv), util::falling(&Entry::id));
        else
            util::powerSort(entries, util::rising(&Entry::isWorn), util::rising(&Entry::quality),
                            util::rising(&Entry::lv), util::rising(&Entry::id));
        return entries;
    }

    // Lists all activated recipes, not just those that can be made now. HCList, which the caller
    // supplies, marks the ready ones, and these come first; within each group low ids lead.
    std::vector<Entry> artifacts() const {
        std::vector<Entry> entries;
        for (const ComposeArtifactRow& recipe : tb::ComposeArtifact)
            if (recipe.Activated != 0)
                entries.push_back({recipe.ID.number(), recipe.ID, getEquipForID(recipe.ID).EquipLevel, false,
                                   std::ranges::count(param_.HCList, recipe.ID) > 0});
        util::powerSort(entries, util::falling(&Entry::isReady), util::rising(&Entry::id));
        return entries;
    }

    Ref<Widget> row(const Entry& entry) {
        const EquipRow& equip = getEquipForID(entry.id);
        // An artifact's stats are asked for at level 0, though its icon carries the level from its
        // table row; owned pieces use their own level for both.
        Ref<Widget> row =
            wearRow(getEquipNode(equip, entry.lv, {.isTouchable = true}, {.isInCamp = entry.isWorn}), equip.Name,
                    equip.Quality, statsOf(equip, param_.tag == EquipPicker::compose ? 0 : entry.lv));
        row->get<Button>("btn_choose").setTitle("选择");
        Image& mark = row->get<Image>("img_mark");
        mark.setVisible(param_.tag != EquipPicker::decompose);
        // The tag matters just for ready entries: composing and strengthening have a picture each,
        // and what isn't ready shares one. When decomposing, the picture is set but stays hidden.
        mark.setPicture(!entry.isReady                       ? "res/gui/daochu/d2/pc_quecailiao_s.png"
                        : param_.tag == EquipPicker::compose ? "res/gui/daochu/d2/pc_kehecheng_s.png"
                                                             : "res/gui/daochu/d2/pc_kejinglian_s.png");
        // The key is copied because entry is a reference that may be gone by the time of the tap.
        // The choice is dispatched before leave(), while this screen and param_ are still there.
        bind(row->get<Widget>("btn_choose"), [this, key = entry.key] {
            game.dispatch(SelectEquip{int(key), param_.tag});
            leave();
        });
        return row;
    }

    const EquipPicker param_;
};

PAGE(EquipStrengSelect)
