#pragma once

#include "engine/ui/Widget.h"

#include <string>

// What the forms for accounts share: their fields, and which passwords the account service takes.
namespace accountForm {

enum class Secret { no, yes };
// A field to type in, laid into the frame that the layout holds for it.
EditBox& field(Widget& frame, Secret secret = Secret::no, const std::string& placeholder = "点击输入");

bool isPassword(const std::string& password); // 6 to 20 letters and digits

} // namespace accountForm
