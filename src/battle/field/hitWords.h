#pragma once

#include "engine/text/Label.h"
#include "tables/Buffer.h"

#include <string>

struct SkillRow;

// What floats over the cards: the numbers of hits and heals, and a word for each state that somebody falls into.
class hitWords : public Node {
public:
    // Critical hits are 1, those doubled by another skill 2; the style is an EDamageStyle. Below 0 it heals.
    void placeBloodWordWithPos(Vec2 at, double damage, bool isDodged = false, int critical = 0, int style = 1);
    // The word of a buff, after so many seconds. The skill tells which defence goes up or down.
    void placeBufferWordWithPos(Vec2 at, EBufBit buff, double delay = 0, int z = 100, const SkillRow* skill = nullptr);
    enum ExtraWord { critical = 1, criticalLess, dodge, dodgeLess, immune };
    void placeBufferWordWithPosEx(Vec2 at, ExtraWord word);

private:
    enum Motion { sinks = -1, grows = 0, rises = 1 };
    void place(const std::string& picture, Vec2 at, double scale, double delay, int z, Motion motion);
};

Ref<Node> greenNumber(int amount); // its digits are those of heals

// A word over the whole screen, written with the brush: the name of an ultimate.
Ref<Label> brushWord(std::string text, double size);
