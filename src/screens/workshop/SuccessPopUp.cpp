#include "screens/workshop/SuccessPopUp.h"

#include "core/events/guide.h"
#include "engine/scene/Action.h"
#include "model/art.h"
#include "model/inventory.h"
#include "tables/Skill.h"
#include "widgets/fitHeight.h"
#include "widgets/iconPlaces.h"
#include "widgets/icons.h"

SuccessPopUp::SuccessPopUp(std::string_view layoutFile) : Screen(layoutFile) {
    for (const char* name : {"btn_sure", "btn_close"})
        button(name, [this] {
            offerLessonNow(*this); // the tutorial goes on
            close();
        });
    for (const auto& [light, way] : {std::pair{"img_light1", -90.0}, {"img_light2", 90.0}})
        get<Widget>(light).run(forever(rotateBy(10, way)));
    fitHeight(get<Widget>("pl_show"));
    Widget& title = get<Widget>("img_title");
    title.setScale(2);
    title.run(scaleTo(0.2, 1));
    for (const char* part : {"pl_words", "pl_fragments"}) get<Widget>(part).setVisible(false);
}

void SuccessPopUp::showThing(const Ref<Widget>& thing, double scale) {
    Widget& place = get<Widget>("pl_thing");
    addCentred(place, thing);
    place.setScale(0.5 * scale);
    place.run(easeElasticOut(scaleTo(0.8, scale)));
}

void SuccessPopUp::showSkill(CharId skill) {
    if (const SkillRow* row = tb::Skill.find(skill)) showWords(row->Name, row->Desc, getSkillIcon(skill));
}

void SuccessPopUp::showWords(const std::string& title, const std::string& words, std::string_view icon) {
    get<Widget>("pl_words").setVisible(true);
    get<Widget>("img_skill").setVisible(!icon.empty());
    if (!icon.empty())
        get<Image>("img_skill").setPicture(icon);
    else
        for (const char* label : {"lbl_wordsTitle", "lbl_words"}) get<Widget>(label).place().left = 24;
    says("lbl_wordsTitle", title);
    says("lbl_words", words);
}

void SuccessPopUp::showFragments(const std::vector<ItemInfo>& fragments) {
    for (const ItemInfo& one : fragments) {
        if (one.m_uiNum <= 0) continue;
        get<Widget>("pl_fragments").setVisible(true);
        get<Panel>("pl_fragmentIcons")
            .add(getItemNode(getItem(one.m_uiItemID), {.count = one.m_uiNum, .showsName = true}));
    }
}

void SuccessPopUp::lineUp() { get<Panel>("pl_facts").lineUpAgain(); }
