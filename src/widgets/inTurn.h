#pragma once

#include <any>
#include <functional>
#include <string_view>

class Node;

// What a battle has brought is told one after the other: each dialog opens over the running scene as soon as the talk
// there, and the dialogs that were shown this way before, have ended.
//
//   showInTurn("updateShowLayout");
//   showInTurn("popsixLayout", FeatureNews{"F101"});
void showInTurn(std::string_view page, const std::any& param = {});
void inTurn(std::function<Node*()> open); // returns what the next one waits for, or nothing
