/*
 * Turns four check boxes into one SelectQuality event and then closes. The table of boxes drives
 * both the touch sounds and the result, so its order is also the order of the values sent.
 */
#include "core/events/equipment.h"
#include "core/game.h"
#include "core/gameAudio.h"
#include "tables/enums.h"
#include "widgets/Screen.h"

// Which qualities the bag is to mark.
class XuanZhePinZhi : public Screen {
public:
    XuanZhePinZhi() : Screen("res/gui/daochu/tishi06_xuanzepinzhi.json") {
        for (const auto& [name, quality] : boxes)
            get<Widget>(name).onTouch([](Widget&, TouchPhase phase) {
                if (phase == TouchPhase::began) gameAudio.playBtnSound();
            });
        button("btn_queding", [this] { choose(); });
    }

private:
    static constexpr std::pair<const char*, EQuality> boxes[]{{"chk_bai", EQuality::WhiteQuality},
                                                              {"chk_lv", EQuality::GreenQuality},
                                                              {"chk_lan", EQuality::BlueQuality},
                                                              {"chk_zi", EQuality::PurpleQuality}};

    void choose() {
        SelectQuality chosen;
        // Every box adds an entry, with 0 for one that is not ticked, so the list always has four
        // places. Green and purple alone give 0, green, 0, purple.
        for (const auto& [name, quality] : boxes)
            chosen.qualities.push_back(get<CheckBox>(name).isSelected() ? int(quality) : 0);
        game.dispatch(chosen);
        popOut();
    }
};

PAGE(XuanZhePinZhi)
