/*
 * Opens itemInfo with the details of one item, GA21.
 */
#include "model/pageParams.h"
#include "tests/pages/sample.h"

SAMPLE(itemInfo) { return ItemDetails{"GA21"_id}; }
