/*
 * Keeps animation files in one shared map and turns their figures into nodes that are posed frame
 * by frame. An armature finds its figure by name among the loaded files, so the file has to be
 * added first, and makes one child node for each bone. With each update the player moves on and
 * tells its cues; then pose() hands every bone its track's key, and the bone works out its place
 * from that key, the code's own offset and factor, and its parent bone. Children read what their
 * parents have just set, so the bones are always gone through in the order of the list.
 */
#include "engine/anim/Armature.h"

#include "engine/base/guard.h"
#include "engine/base/log.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Director.h"

#include <cmath>
#include <filesystem>
#include <map>
#include <numbers>

ArmatureFiles armatureFiles;

namespace {

struct Loaded {
    std::shared_ptr<const RigFile> file;
    std::vector<Frame> pictures{}; // that were made ready with it: they stay as long
};
// Sorted by path; the transparent comparison lets a string_view be looked up without making a
// string.
std::map<std::string, Loaded, std::less<>> loaded;

// The figure points into the file, so whoever keeps the pointer has to keep the share as well.
struct Found {
    std::shared_ptr<const RigFile> file;
    const RigFigure* figure = nullptr;
};

// When two files hold a figure of the same name, the one whose path sorts first wins.
Found findFigure(std::string_view name) {
    for (const auto& [path, one] : loaded)
        for (const RigFigure& figure : one.file->figures)
            if (figure.name == name) return {one.file, &figure};
    return {};
}

std::set<std::string> picturesOf(const RigFile& file) { // bones may share them
    std::set<std::string> pictures;
    for (const RigFigure& figure : file.figures)
        for (const RigBone& bone : figure.bones) pictures.insert(bone.pictures.begin(), bone.pictures.end());
    return pictures;
}

// Clockwise with y upwards: {1, 0} turned by 90 degrees becomes {0, -1}.
Vec2 turned(Vec2 point, double degrees) { // clockwise
    const double angle = degrees * std::numbers::pi / 180;
    return {point.x * std::cos(angle) + point.y * std::sin(angle),
            point.y * std::cos(angle) - point.x * std::sin(angle)};
}

} // namespace

// One bone on the screen. All of them are children of the armature itself, so that their z holds across the whole
// figure; a bone adds its parent's place to its own.
class BoneNode : public Node {
public:
    BoneNode(const RigBone& bone, BoneNode* parent) : bone_(bone), parentBone_(parent) {
        name = bone.name;
        setAnchor({0, 0});
        if (bone_.additive) sprite_->setBlend(Blend::add);
    }

    // Without a track the movement doesn't know the bone: its own picture hides, one that code has put there stays.
    void follow(const RigTrack* track, double frame) {
        if (track)
            key_ = poseAt(*track, frame);
        else
            key_.picture = -1;
        if (!replaced_) showPicture(key_.picture);
        place();
    }

    // Reads the parent's position, scale and rotation back from its node, so the parent must have
    // been placed before. With a parent at {100, 0}, scaled {2, 1} and turned by 90, a bone at
    // {10, 0} is first stretched to {20, 0}, then turned to {0, -20}, and lands at {100, -20}.
    void place() {
        Vec2 at = Vec2{key_.x, key_.y} + offset, size = Vec2{key_.scaleX, key_.scaleY} * factor;
        double angle = key_.rotation;
        if (parentBone_) {
            const Vec2 above = parentBone_->scale();
            at = parentBone_->position() + turned(at * above, parentBone_->rotation());
            // Under a parent turned by 30 and mirrored in x, a bone's own 10 gives 20 instead of
            // 40.
            angle = parentBone_->rotation() + (above.x * above.y < 0 ? -angle : angle); // a mirror turns the other way
            size = size * above;
        }
        // Takes back the armature's turn and mirroring, not its size: copysign leaves just 1 or
        // -1. In an armature turned by 30 a bone at 0 gets -30; if that armature is mirrored once
        // as well it gets 30, because the mirror reverses it. Bones that hang on this one take
        // over the corrected angle.
        if (isUpright) {
            const Vec2 mirror{std::copysign(1.0, parent()->scale().x), std::copysign(1.0, parent()->scale().y)};
            const double turn = parent()->rotation();
            angle = mirror.x * mirror.y < 0 ? turn - angle : angle - turn;
            size = size * mirror;
        }
        setPosition(at);
        setScale(size);
        setRotation(angle);
        // The key's own value: unlike place and scale, opacity isn't passed down from the parent
        // bone.
        setOpacity(key_.opacity);
    }

    // From here on follow() leaves the children alone, and nothing sets the flag back. An empty
    // node leaves the bone bare.
    void setDisplay(Ref<Node> node) {
        replaced_ = true;
        removeChildren();
        if (node) add(node);
    }

    Vec2 offset, factor{1, 1}; // code's own, on top of what the movement says
    bool isUpright = false;

private:
    // Children change just when the number does. The number is noted before the picture is set, so
    // one that can't be set isn't tried again until another has been asked for.
    void showPicture(int picture) {
        if (picture == shown_) return;
        shown_ = picture;
        removeChildren();
        if (picture < 0 || std::size_t(picture) >= bone_.pictures.size()) return;
        if (sprite_->setPicture(bone_.pictures[std::size_t(picture)])) add(sprite_);
    }

    RigBone bone_;
    BoneNode* parentBone_; // lives as long: the armature holds all of them
    Ref<Sprite> sprite_ = make<Sprite>();
    // Starts without a picture, at the parent's origin, in full size and opaque; a bone that no
    // movement knows stays there.
    RigKey key_{.picture = -1};
    int shown_ = -1;
    bool replaced_ = false;
};

// ---- bones --------------------------------------------------------------------------------------------------------

Bone::Bone(BoneNode* node) : node_(node) {}

void Bone::setDisplay(Ref<Node> node) {
    if (node_) node_->setDisplay(node);
}
void Bone::setVisible(bool visible) {
    if (node_) node_->setVisible(visible);
}
// Takes the place of an earlier offset. It is added before the parent's turn and scale, so it is
// measured along the parent's axes.
void Bone::setOffset(Vec2 offset) {
    if (node_) node_->offset = offset;
    placeAll();
}
void Bone::setScale(Vec2 scale) {
    if (node_) node_->factor = scale;
    placeAll();
}
// Places nothing by itself: the change shows with the next pose or the next offset or scale.
void Bone::keepUpright() {
    if (node_) node_->isUpright = true;
}
void Bone::placeAll() { // those that hang on it, too
    if (const auto* armature = node_ ? dynamic_cast<Armature*>(node_->parent()) : nullptr)
        for (const Ref<BoneNode>& bone : armature->bones_) bone->place();
}

// ---- the armature -------------------------------------------------------------------------------------------------

Armature::Armature(std::string_view figure) {
    name = figure;
    const Found found = findFigure(figure);
    // This share keeps figure_ and the player's pointers into the file valid after the cache has
    // dropped it.
    file_ = found.file;
    figure_ = found.figure;
    if (!figure_) {
        if (!figure.empty()) logs::warning("no armature is called " + std::string(figure));
        return;
    }
    setSize({figure_->width, figure_->height});
    setAnchor({0, 0}); // movements are drawn around the armature's own position
    // find() sees just the bones made so far: one listed before its parent hangs directly on the
    // armature.
    for (const RigBone& bone : figure_->bones)
        bones_.push_back(Ref<BoneNode>(&Node::add(make<BoneNode>(bone, find(bone.parent)), bone.z)));
}

Armature::~Armature() = default;

// An empty name finds nothing, so a bone without a parent isn't hung on a nameless one. Of two
// equal names the first wins.
BoneNode* Armature::find(std::string_view name) const {
    for (const Ref<BoneNode>& bone : bones_)
        if (!name.empty() && bone->name == name) return bone.get();
    return nullptr;
}

Bone Armature::bone(std::string_view name) const { return Bone(find(name)); }

Bone Armature::addBone(const std::string& name, std::string_view parent, int z) {
    bones_.push_back(Ref<BoneNode>(&Node::add(make<BoneNode>(RigBone{.name = name}, find(parent)), z)));
    bones_.back()->place();
    // Not through find(), which would give an earlier bone of the same name.
    return Bone(bones_.back().get());
}

bool Armature::has(std::string_view movement) const {
    return figure_ && std::ranges::find(figure_->movements, movement, &RigMovement::name) != figure_->movements.end();
}

void Armature::play(std::string_view movement, Loop loop) {
    if (movement.empty()) return play(0, loop);
    if (!figure_) return start(nullptr, loop);
    const auto found = std::ranges::find(figure_->movements, movement, &RigMovement::name);
    if (found == figure_->movements.end()) logs::warning(name + " has no movement " + std::string(movement));
    start(found == figure_->movements.end() ? nullptr : &*found, loop);
}

void Armature::play(int index, Loop loop) {
    const bool exists = figure_ && index >= 0 && std::size_t(index) < figure_->movements.size();
    start(exists ? &figure_->movements[std::size_t(index)] : nullptr, loop);
}

// Without a movement the player is left as it is, and the next animate() tells the end. The pose
// is taken at once, so the first frame shows before time has moved.
void Armature::start(const RigMovement* movement, Loop loop) {
    missing_ = !movement;
    if (movement) player_.play(*movement, figure_->rate, loop);
    setAnimated(true);
    pose();
}

std::string Armature::movement() const { return player_.movement() ? player_.movement()->name : ""; }

void Armature::onComplete(std::function<void()> listener) {
    complete_ = listener ? std::make_shared<std::function<void()>>(std::move(listener)) : nullptr;
}
void Armature::onEvent(std::function<void(const std::string&)> listener) {
    event_ = listener ? std::make_shared<std::function<void(const std::string&)>>(std::move(listener)) : nullptr;
}

void Armature::animate(double seconds) {
    const auto tellEnd = [this] {
        // The copied pointer keeps the listener alive while it runs, even if it sets another in
        // its own place.
        if (const auto listener = complete_) guarded("the end of an animation", *listener);
    };
    // Cleared before the listener is called: if that asks for another missing movement, its end
    // comes with the next update.
    if (std::exchange(missing_, false)) return tellEnd();
    player_.advance(
        seconds,
        [this](const std::string& event) {
            if (const auto listener = event_) guarded("an animation's cue", [&] { (*listener)(event); });
        },
        tellEnd);
    // Also while paused, so that upright bones follow an armature that is turned meanwhile.
    pose();
}

void Armature::pose() {
    const RigMovement* movement = player_.movement();
    if (!movement) return;
    for (const Ref<BoneNode>& bone : bones_) {
        const auto track = std::ranges::find(movement->tracks, bone->name, &RigTrack::bone);
        bone->follow(track == movement->tracks.end() ? nullptr : &*track, player_.frame());
    }
}

// ---- files --------------------------------------------------------------------------------------------------------

bool ArmatureFiles::add(std::string_view file) {
    if (loaded.contains(file)) return true;
    auto rig = loadRig(file);
    if (!rig) return false;
    loaded.emplace(file, Loaded{std::move(rig)});
    return true;
}

void ArmatureFiles::addLater(std::string_view file, std::function<void(bool)> done) {
    // The name is copied because the view may be gone by the time this runs.
    director.post([this, file = std::string(file), done = std::move(done)] {
        const bool found = add(file);
        if (found && loaded.at(file).pictures.empty())
            for (const std::string& picture : picturesOf(*loaded.at(file).file))
                loaded.at(file).pictures.push_back(textures.frame(picture));
        done(found);
    });
}

// The pictures stay with the textures, unlike in removeUnder().
void ArmatureFiles::remove(std::string_view file) {
    if (const auto found = loaded.find(file); found != loaded.end()) loaded.erase(found);
}

// The folder is a plain prefix: without its closing slash "res/a" also takes "res/ab/x.json".
void ArmatureFiles::removeUnder(std::string_view folder, const std::set<std::string, std::less<>>& but) {
    std::set<std::string> pictures; // that no file needs any more
    std::erase_if(loaded, [&](const auto& entry) {
        const auto& [name, one] = entry;
        if (!name.starts_with(folder) || but.contains(name)) return false;
        // A count of one means that the cache alone holds the file.
        if (one.file.use_count() == 1) pictures.merge(picturesOf(*one.file)); // else it still plays
        return true;
    });
    // Files that stay may share pictures with those that went, so theirs are struck off before
    // anything is removed.
    for (const auto& [name, one] : loaded)
        for (const std::string& picture : picturesOf(*one.file)) pictures.erase(picture);
    for (const std::string& picture : pictures) textures.remove(picture);
}

void ArmatureFiles::reset() { loaded.clear(); }

Ref<Armature> makeArmature(std::string_view file) {
    armatureFiles.add(file);
    const std::string stem = std::filesystem::path(file).stem().string();
    const auto found = loaded.find(file);
    // Compares files because another one may hold a figure of that name. If letter.json holds just
    // "sheet", "sheet" is taken. A file that couldn't be loaded keeps its stem, which normally
    // leads to the warning and an empty armature.
    const bool named = found == loaded.end() || findFigure(stem).file == found->second.file;
    return make<Armature>(named ? stem : found->second.file->figures.front().name);
}
