#pragma once

#include "engine/draw/Sprite.h"
#include "engine/text/Label.h"

#include <vector>

// The wide bar above the field on which a boss shows its life: several layers, one over the other, and how many are
// left. Whoever owns one tells it the share of life that is left; it follows.
class bossHpBar : public Node {
public:
    virtual void updateHp(double share) = 0;

protected:
    explicit bossHpBar(int layers);
    void moveTo(double fill); // so many layers; the uppermost one is cut
    virtual void arrived() {}
    void setCount(int layers);
    int layers() const { return int(layers_.size()); }
    double fill() const { return fill_; }

private:
    void showFill(double fill);

    std::vector<Ref<Sprite>> layers_;
    Ref<Label> count_;
    double fill_; // as it is drawn
};

// Of a stage's boss, or of whoever leads its last floor: the more life, the more layers.
class layeredHpBar : public bossHpBar {
public:
    explicit layeredHpBar(std::int64_t totalHP);
    static int layersFor(std::int64_t totalHP);
    void updateHp(double share) override;
};

// Of the world boss: a layer for each form that is still to come, and only the uppermost one moves.
class saberHpBar : public bossHpBar {
public:
    static constexpr int _saberMaxLevel = 3;
    explicit saberHpBar(int form);
    void updateHp(double share) override;

private:
    void arrived() override;
};
