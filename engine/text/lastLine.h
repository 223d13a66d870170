#pragma once

#include "engine/text/Label.h"

double widthOfLastLine(std::string_view text, const TextStyle& style); // behind it the caret stands
