#include "core/pages.h"
#include "widgets/Screen.h"

// The toast: one line that rises and fades away within a second. Several may be up at once.
class popThreeLayout : public Screen {
public:
    using Param = PopText;

    explicit popThreeLayout(const Param& param) : Screen("res/gui/daochu/tishi03.json") {
        says("Label_6079", param.text);
        Widget& panel = get<Widget>("pl_tishidi");
        panel.run(moveBy(0.1, {0, 100}));
        panel.run(sequence({easeIn(fadeOut(1), 4), call([this] { close(); })}));
    }
};

PAGE(popThreeLayout)
