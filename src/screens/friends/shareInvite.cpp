#include "core/hardCoded.h"
#include "engine/base/format.h"
#include "screens/login/loginState.h"
#include "widgets/Screen.h"
#include "widgets/sharePanel.h"

// An invitation to the player's server, to be shared as a picture.
class shareInvite : public Screen {
public:
    using Param = std::string; // the player's code

    explicit shareInvite(const Param& code) : Screen("res/gui/daochu/haoyou_qingqingtishi.json") {
        button("btn_Close", [this] { popOut(); });
        const std::string zone = chosenServer().acName;
        const std::string text = format(hardCoded("ShareWord"), {zone.empty() ? "大区名字" : zone, code});
        says("Label_21", text);
        FenXiangUI(get<Widget>("img_Window"), text).place() = {.bottom = 24, .centreX = -30};
    }
};

PAGE(shareInvite)
