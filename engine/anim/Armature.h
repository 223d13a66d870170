#pragma once

#include "engine/anim/Rig.h"
#include "engine/scene/Node.h"

#include <functional>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

class BoneNode;

// A part of an armature that can show something else than its file says: a picture on a flying sheet. Offset and
// scale come on top of the movement's, for the bones below it as well. On a bone that doesn't exist everything is
// harmless.
class Bone {
public:
    void setDisplay(Ref<Node> node); // in place of the file's own picture, whatever the movements say; none: nothing
    void setVisible(bool visible);
    void setOffset(Vec2 offset);
    void setScale(Vec2 scale);
    void keepUpright(); // what is written on it can be read, however the armature itself is turned and mirrored
    explicit operator bool() const { return bool(node_); }

private:
    friend class Armature;
    explicit Bone(BoneNode* node);
    void placeAll();
    Weak<BoneNode> node_;
};

// A cut-out animation from a file: sheets that fly and flip, sparks of a blow.
//
//   Armature& flip = page.add(makeArmature("res/animation/letter.json"));
//   flip.onEvent([this](const std::string& event) { if (event == "half-way") showFace(); });
//   flip.play("unfold");
//
// A name that no file holds gives an armature that shows nothing and completes in the next frame: every operation on it
// is harmless.
class Armature : public Node {
public:
    explicit Armature(std::string_view figure);
    ~Armature() override;

    using Loop = RigPlayer::Loop;
    void play(std::string_view movement = {}, Loop loop = Loop::byFile); // without a name: the first one
    void play(int index, Loop loop = Loop::byFile);
    bool has(std::string_view movement) const;
    std::string movement() const; // the one that plays or has played last
    void setSpeed(double factor) { player_.speed = factor; }
    void pause() { player_.paused = true; }
    void resume() { player_.paused = false; }
    void jumpToFrame(int frame) { player_.jumpToFrame(frame); } // and goes on from there
    int frame() const { return int(player_.frame()); }

    // One listener of each kind: another takes its place. Events come exactly once and in order, even when a frame
    // skips several; one on frame 0 comes with the first update. A looping movement never completes.
    void onComplete(std::function<void()> listener);
    void onEvent(std::function<void(const std::string& event)> listener);

    Bone bone(std::string_view name) const;
    Bone addBone(const std::string& name, std::string_view parent, int z); // moves with its parent, not by the file

protected:
    Ref<Node> makeTwin() const override { return nullptr; }
    void animate(double seconds) override;

private:
    friend class Bone;
    void start(const RigMovement* movement, Loop loop);
    void pose();
    BoneNode* find(std::string_view name) const;

    std::shared_ptr<const RigFile> file_; // kept: removing the file from the cache never harms what still plays
    const RigFigure* figure_ = nullptr;
    RigPlayer player_;
    bool missing_ = false;             // was told to play what it has not: completes in the next frame
    std::vector<Ref<BoneNode>> bones_; // parents before their children
    std::shared_ptr<std::function<void()>> complete_;
    std::shared_ptr<std::function<void(const std::string&)>> event_;
};

// The files that armatures are made from.
class ArmatureFiles {
public:
    bool add(std::string_view file); // false when there is none
    // At the start of one of the next frames; its pictures are then made ready beside the game.
    void addLater(std::string_view file, std::function<void(bool found)> done);
    void remove(std::string_view file); // harmless when it was never added
    // All in it, with the pictures that no other file needs.
    void removeUnder(std::string_view folder, const std::set<std::string, std::less<>>& but = {});
    void reset();
};
extern ArmatureFiles armatureFiles;

Ref<Armature> makeArmature(std::string_view file); // adds the file and takes the armature named like it, or its first
