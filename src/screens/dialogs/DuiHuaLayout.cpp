/*
 * Fills a talk board with one line, using a default name and portrait where the row has none, and
 * closes on a tap anywhere in the layout.
 */
#include "tables/Dialogue.h"
#include "widgets/Screen.h"

// Somebody says one thing, the mascot unless another is named.
class DuiHuaLayout : public Screen {
public:
    using Param = DialogueRow;

    explicit DuiHuaLayout(const Param& line = {}) : Screen("res/gui/daochu/fanpaizi_danwei01_0.json") {
        get<Widget>("pl_dark").setOpacity(130);
        get<Widget>("pl_right").setVisible(false);
        says("lbl_talk_left", line.Dialog);
        says("lbl_name_left", line.Name.empty() ? "Lirra" : line.Name);
        Image& portrait = get<Image>("img_left");
        // An empty source is never tried; a source whose picture cannot be set also ends at the
        // default portrait.
        if (line.Src.empty() || !portrait.setPicture(line.Src)) portrait.setPicture("res/card/actor/R099_01.png");
        layout().onTap([this] { close(); });
    }
};

PAGE(DuiHuaLayout)
