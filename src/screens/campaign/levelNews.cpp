/*
 * Starts the effect of a new level and, from its callback, queues the screens that tell what the
 * level opens.
 */
#include "screens/campaign/levelNews.h"

#include "core/DF/levels.h"
#include "model/guideStep.h"
#include "model/params/guide.h"
#include "widgets/effects.h"
#include "widgets/inTurn.h"

#include <algorithm>
#include <iterator>

namespace levelNews {

// The table is static, so the pointer stays valid after the call; a level that isn't listed, such
// as 9, gives null.
const News* at(int lv) {
    static constexpr News all[] = {
        {8, "guild01", false},   {11, "guild011", false}, {13, "guild03", false}, {14, "guild014", false},
        {20, "guild020", false}, {21, "guild021", false}, {25, "F115", false},    {26, "guild025", false},
        {28, "F106", false},     {30, "guild030", false}, {35, "guild015", true}, {42, "F107", true},
        {45, "BF08", true},      {48, "F109", true},      {50, "BF01", true},
    };
    const auto found = std::ranges::find(all, lv, &News::lv);
    return found == std::end(all) ? nullptr : found;
}

// Level 42 queues F107 behind updateShowLayout; level 30 has afterSweeps false and queues just the
// first.
void celebrate(int lv) {
    userLvUpEffect([lv] {
        if (lv == DF::LEVEL_LIMIT_BOSSSUIPIAN) guideStep.BossSuiPianTag = true;
        showInTurn("updateShowLayout");
        if (const News* news = at(lv); news && news->afterSweeps)
            showInTurn("popsixLayout", FeatureNews{news->key, true});
    });
}

} // namespace levelNews
