#include "model/pageParams.h"
#include "tests/pages/sample.h"

SAMPLE(itemInfo) { return ItemDetails{"GA21"_id}; }
SAMPLE(replyLayout) { return MessageTo{1002, "诸葛村夫"}; }
SAMPLE(vitalityReward) { return VitalityChest{"Q005"_id, true}; }
