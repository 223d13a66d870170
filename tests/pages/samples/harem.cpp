/*
 * Both samples are about A005; the favour page gets an empty second member.
 */
#include "model/params/harem.h"

#include "tests/pages/sample.h"

SAMPLE(haremHaoGan) { return FavourRewards{"A005"_id, {}}; }
SAMPLE(smearScene) { return ScratchCard{"A005"_id, 3, {"A210"_id, "A214"_id, "A220"_id, "A216"_id, "A223"_id}}; }
