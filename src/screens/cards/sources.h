#pragma once

#include "tables/Card.h"
#include "tables/Stage.h"
#include "widgets/Screen.h"

#include <string>

// Where a hero can be had: the last part of the page about him. Most ways lead away from it.
void addSources(Screen& page, ListView& sections, const CardRow& card);
std::string nameOfSource(const StageRow& stage); // where he falls: "精英 3-2 虎牢关"
