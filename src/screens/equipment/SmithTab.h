#pragma once

#include "tables/Equip.h"
#include "widgets/WorkTab.h"
#include "widgets/icons.h"

#include <memory>

// One of the three works of the smithy.
class SmithTab : public WorkTab {
public:
    using WorkTab::WorkTab;

protected:
    struct Piece {
        const EquipRow& equip;
        int lv = 0;
        bool isWorn = false;
        const char* mark = nullptr; // what is missing
        int arrows = 0;             // in a chain of recipes
        bool glows = false;         // artifacts and their scrolls
    };
    static Ref<Widget> iconOf(const Piece& piece, bool showsName = false) {
        Ref<Widget> icon = getEquipNode(piece.equip, piece.lv, {.showsName = showsName},
                                        {.isInCamp = piece.isWorn, .glows = piece.glows, .arrows = piece.arrows});
        if (piece.mark) stamp(*icon, piece.mark);
        return icon;
    }
};

std::unique_ptr<SmithTab> makeStrengthenTab(Screen& page, Widget& panel);
std::unique_ptr<SmithTab> makeDecomposeTab(Screen& page, Widget& panel);
std::unique_ptr<SmithTab> makeArtifactTab(Screen& page, Widget& panel);
