#include "screens/cards/sections.h"

#include "engine/ui/Layout.h"
#include "model/bonds.h"
#include "tables/LuckySkill.h"

#include <algorithm>

namespace gameUtil {

void addParagraph(ListView& sections, const std::string& title, const std::string& words) {
    constexpr double titleHeight = 44, margin = 14;
    Ref<Widget> section = buildLayout("res/gui/daochu/kapaixinxi_duanluo.json");
    section->says("lbl_title", title);
    Text& text = section->get<Text>("lbl_text");
    text.setText(words);
    section->setSize({section->size().width, titleHeight + text.size().height + margin});
    sections.append(section);
}

void addBond(ListView& sections, const LuckySkillRow& bond) {
    std::string partners;
    for (int place = 1; place <= std::min(bond.HeroCount, 5); ++place)
        partners += (place > 1 ? "、" : "") + bond.HeroName[place];
    const Bonds met = getLuckPro();
    const auto found = met.find(bond.ID);
    const bool isComplete = found != met.end() && int(found->second.size()) >= bond.HeroCount;
    addParagraph(sections, "缘分·" + bond.Name + (isComplete ? "（已激活）" : ""), partners + "一起上阵。" + bond.Desc);
}

void markChosen(Panel& icons, std::size_t index) {
    constexpr double chosen = 1.12;
    for (std::size_t i = 0; i < icons.children().size(); ++i) icons.children()[i]->setScale(i == index ? chosen : 1);
}

} // namespace gameUtil
