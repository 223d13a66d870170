/*
 * Gives both support pages the same contestant, D100.
 */
#include "screens/support/votes.h"
#include "tests/pages/sample.h"

SAMPLE(BeautyInfo) { return Contestant{"D100"_id}; }
SAMPLE(PopBuySupport) { return Contestant{"D100"_id}; }
