#pragma once

#include "tables/BaoXiang.h"
#include "widgets/ChoiceGroup.h"
#include "widgets/Screen.h"

#include <optional>

// What can be drawn, the noblest first, with a tab for each pool.
class PoolPreview : public Screen {
public:
    static Ref<Widget> iconOf(const BaoXiangRow& prize); // of heroes, equipment and items; none for anything else

protected:
    explicit PoolPreview(const std::vector<CharId>& pools);

private:
    void show(CharId pool);

    std::optional<ChoiceGroup> tabs_;
};
