/*
 * Doubles an output when day number plus enum position divides by three.
 */
#include "server/doubled.h"

#include "server/calendar.h"

int timesToday(Output output) { return (dayNumber() + int(output)) % 3 == 0 ? 2 : 1; }
