#pragma once

#include "engine/scene/Node.h"

#include <string>

// Words that rise from the middle of a page one after another: what a change has brought. They end with the page.
//
//   RisingTexts& news_ = add(make<RisingTexts>(), Layers::toast);
//   news_.say("仙灵等级：+1");
//   news_.sayChange("张飞 攻击", after - before);
class RisingTexts : public Node {
public:
    static constexpr Color gain{0, 255, 0}, loss{255, 0, 0};

    void say(const std::string& words, Color color = gain);
    void sayChange(const std::string& words, double change); // "攻击+120", in red "攻击-3", nothing for 0
    void onExit() override { removeChildren(); }

private:
    double nextStart_ = 0;
};
