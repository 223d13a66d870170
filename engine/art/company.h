#pragma once

class Sheet;
struct Painting;

// Heroes together, with what they came for, before a land or a sky: for loading screens and the heads of events. The
// painting's figure names them all, the foremost first: "warrior hood glaive, lady roundFan, chest".
void company(Sheet& sheet, const Painting& painting);
