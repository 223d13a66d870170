#pragma once

// What comes in double numbers today. Each output's turn is every third day; the activity centre tells of it.
enum class Output { campExp, gold, favour, cards, refiningStones, eliteCards, eliteEquips, count };
int timesToday(Output output);
