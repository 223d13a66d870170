#include "widgets/Screen.h"

// One large picture that speaks for an activity.
class ActivityDetial : public Screen {
public:
    ActivityDetial() : Screen("res/gui/daochu/datuguanggao.json") {
        button("btn_close", [this] { close(); });
    }
};

PAGE(ActivityDetial)
