#pragma once

#include "art/subjects.h"
#include "tables/enums.h"

#include <string>

// What a thing's name says of its picture: "黄金宝箱" is a chest of gold, "青龙偃月刀" a sabre. On the colour of its
// quality.
Subject thingOf(const std::string& name, EQuality quality);
// A skill's sign: what its name speaks of, or its element ("fire", "thunder" ...) by itself.
Subject skillSign(const std::string& name, const Subject& element);
// An event's tab in the activity centre.
Subject activityTab(const std::string& name);
