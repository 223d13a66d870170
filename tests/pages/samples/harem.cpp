#include "model/params/harem.h"
#include "tests/pages/sample.h"

SAMPLE(haremHaoGan) { return FavourRewards{"A005"_id, {}}; }
