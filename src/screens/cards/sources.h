#pragma once

#include "tables/Card.h"
#include "widgets/Screen.h"

// Where a hero can be had: the last part of the page about him. Most ways lead away from it.
namespace gameUtil {

void addSources(Screen& page, ListView& sections, const CardRow& card);

} // namespace gameUtil
