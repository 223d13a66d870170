#include "core/pages.h"
#include "model/draws.h"
#include "screens/draws/PoolPreview.h"

// What the draw of weapons can bring.
class DianJiangShenBingRewardLayout : public PoolPreview {
public:
    DianJiangShenBingRewardLayout() : PoolPreview({weaponDraw}) {
        get<Widget>("btn_close").onTap([this] { popOut(); });
    }
};

PAGE(DianJiangShenBingRewardLayout)
