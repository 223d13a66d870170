#include "model/params/dialogs.h"
#include "widgets/Screen.h"

// Words that stay until the player has read them.
class popMessageLayout : public Screen {
public:
    using Param = LastingMessage;

    explicit popMessageLayout(const Param& message = {}) : Screen("res/gui/daochu/tishi01_0.json") {
        says("lbl_tishishuoming", message.text);
        button("btn_queding", [this] { popOut(); });
    }
};

PAGE(popMessageLayout)
