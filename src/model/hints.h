#pragma once

#include "tables/CharId.h"

// Pointers that lead a beginner to something new: from the moment that it has opened until the player has been there,
// as this device knows it.
enum class Hint { strengthenEntry, strengthenItem, challengeChapter, challengeStage, commonStages };

namespace hints {

inline constexpr CharId challenged = "N008"_id; // the stage that two of them lead to

bool isOn(Hint hint);
void set(Hint hint, bool on);

} // namespace hints
