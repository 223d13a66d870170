#pragma once

#include "engine/scene/Node.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>

class Armature;

// A part of an armature that can show something else than its file says: a card's face on the flying card.
class Bone {
public:
    void setDisplay(Ref<Node> node); // in place of the file's own picture, at the bone's place
    void clearDisplay();             // shows nothing
    void resetDisplay();             // the file's own again
    void setOffset(Vec2 offset);
    void setScale(Vec2 scale);

private:
    friend class Armature;
    struct State;
    explicit Bone(std::shared_ptr<State> state) : state_(std::move(state)) {}
    std::shared_ptr<State> state_;
};

// A cut-out animation from a file: cards that fly and flip, the sparks of a skill.
//
//   Armature& flip = page.add(makeArmature("res/effect/ue005/ue005.ExportJson"));
//   flip.onEvent([this](const std::string& event) { if (event == "fra_03") showCard(); });
//   flip.play("ue005_01");
//
// A name that no file holds gives an armature that shows nothing and completes in the next frame: every operation on it
// is harmless.
class Armature : public Node {
public:
    explicit Armature(std::string name);
    ~Armature() override;

    enum class Loop { byFile, once, forever };
    void play(std::string_view movement = {}, Loop loop = Loop::byFile); // without a name: the first one
    void play(int index, Loop loop = Loop::byFile);
    bool has(std::string_view movement) const;
    const std::string& movement() const; // the one that plays or has played last
    void setSpeed(double factor);
    void pause();
    void resume();
    void jumpToFrame(int frame); // and goes on from there
    int frame() const;
    int frameCount() const;

    // One listener of each kind: another takes its place. Events come exactly once and in order, even when a frame
    // skips several; one on frame 0 comes with the first update. A looping movement never completes.
    void onComplete(std::function<void()> listener);
    void onEvent(std::function<void(const std::string& event)> listener);

    Bone bone(std::string_view name); // of a missing name: one on which everything is harmless
    Bone addBone(const std::string& name, std::string_view parent, int z); // moves with its parent, not by the file

protected:
    void draw(Canvas& canvas) override;
    void animate(double seconds) override;

private:
    struct State;
    std::unique_ptr<State> state_;
};

// The files that armatures are made from. Removing one never harms armatures that still play.
class ArmatureFiles {
public:
    bool add(std::string_view file);                                            // false when there is none
    void addLater(std::string_view file, std::function<void(bool found)> done); // decoded beside the game
    void remove(std::string_view file);                                         // harmless when it was never added
    void reset();
};
extern ArmatureFiles armatureFiles;

Ref<Armature> makeArmature(std::string_view file); // adds the file and takes the armature named like it
