#pragma once

#include <string_view>

class Sheet;
struct Painting;

// Heroes together, with what they came for, before a land or a sky: for loading screens and the heads of events. The
// painting's figure names them all, the foremost first: "warrior hood glaive, lady roundFan, chest".
void company(Sheet& sheet, const Painting& painting);
bool isCompany(std::string_view figure); // whether everybody and everything in it can be drawn
