#pragma once

#include <string>

class Sheet;
struct Painting;

// Small things of light, each to be known at a glance: what skills throw, call up and leave in the air.
namespace emblems {

bool exists(const std::string& name);               // "axe"
void paint(Sheet& sheet, const Painting& painting); // its kind is the name; weapons point up

} // namespace emblems
