/*
 * Gathers the pools for the preview in the order of its tabs. The common and friendship draws are
 * added without a check, so the list is never empty, as the base class needs to choose its first
 * tab.
 */
#include "core/pages.h"
#include "model/draws.h"
#include "model/levels.h"
#include "screens/draws/PoolPreview.h"

// The heroes of the draws that are open to the player.
class DianJiangCheck : public PoolPreview {
public:
    DianJiangCheck() : PoolPreview(pools()) {}

private:
    static std::vector<CharId> pools() {
        std::vector<CharId> open;
        if (richDrawOpensAt(getVipRank())) open.push_back(richDraw);
        for (const CharId nation : {"RK13"_id, "RK12"_id, "RK06"_id})
            if (nationDrawIsOpen(nation)) open.push_back(nation);
        open.insert(open.end(), {commonDraw, friendshipDraw});
        return open;
    }
};

PAGE(DianJiangCheck)
