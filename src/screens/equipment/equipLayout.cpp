#include "core/notices.h"
#include "core/pages.h"
#include "engine/ui/Layout.h"
#include "model/art.h"
#include "model/inventory.h"
#include "model/params/equipment.h"
#include "model/power.h"
#include "model/stages.h"
#include "screens/main/uiNavi.h"
#include "widgets/Screen.h"
#include "widgets/icons.h"

#include <cmath>

using namespace gameUtil;

// A piece of equipment: what it adds at its level. The player's own can be strengthened from here.
class equipLayout : public Screen {
public:
    using Param = EquipDetails;

    explicit equipLayout(const Param& param) : Screen("res/gui/daochu/zhuangbeixinxi.json") {
        const EquipRow& equip = getEquipForID(param.Id);
        button("btn_close", [this] { popOut(); });
        button("btn_strengthen", [this, slot = param.Slot] {
            strengthen(slot);
        }).setVisible(param.canStrengthen && equip.Activated != 0 && equip.EquipType != EEquipType::ET_ShenQi);
        get<Widget>("pl_icon").add(getEquipNode(equip, 0));
        get<Text>("lbl_name").setText(equip.Name);
        get<Text>("lbl_name").setTextColor(getColor(equip.Quality));
        get<Text>("lbl_level").setText("等级 " + std::to_string(param.Lv));
        get<Text>("lbl_intro").setText(equip.Discribe.empty() ? "暂无说明" : equip.Discribe);
        showStats(equip, param.Lv);
    }

private:
    // Three at most, those that the piece has by itself, and its qualification.
    void showStats(const EquipRow& equip, int equipLv) {
        constexpr int most = 3;
        struct Stat {
            const char* name;
            Attribute attribute;
            double base;
        };
        const Stat stats[]{{"Attack", Attribute::Attack, equip.Attack}, {"HP", Attribute::HP, equip.HP},
                           {"Speed", Attribute::Speed, equip.Speed},    {"WuFang", Attribute::WuFang, equip.WuFang},
                           {"MoFang", Attribute::MoFang, equip.MoFang}, {"Crit", Attribute::Crit, equip.Crit},
                           {"Dodge", Attribute::Dodge, equip.Dodge}};
        int shown = 0;
        for (const Stat& stat : stats) {
            if (stat.base == 0 || shown++ >= most) continue;
            const bool isShare = stat.attribute == Attribute::Crit || stat.attribute == Attribute::Dodge;
            addStat(stat.name, equipQHAdd(equip.ID, equipLv, stat.attribute) * (isShare ? 10'000 : 1));
        }
        addStat("Qualification", equip.EquipQualification);
    }

    void addStat(std::string_view name, double value) {
        Ref<Widget> row = buildLayout("res/gui/daochu/zhuangbeixinxi_shuxing.json");
        row->get<Image>("img_stat").setPicture(getShuXingIcon(name));
        row->get<Text>("lbl_stat").setText(std::to_string(std::lround(value)));
        get<Panel>("pl_stats").add(row);
    }

    void strengthen(int slot) {
        const StageRow* gate = getStageID(18, 1, EStageType::StageCommon);
        popOut();
        if (gate && !stageIsEnd(gate->ID)) return notice("HARDMSG_0110");
        pages::push("EquipStrengthen", slot);
    }
};

PAGE(equipLayout)
