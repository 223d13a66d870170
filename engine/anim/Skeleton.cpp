#include "engine/anim/Skeleton.h"

Skeleton::Skeleton(std::string_view base) : figure_(makeArmature(std::string(base) + ".json")) {
    add(figure_);
    setSize(figure_->size());
    setAnchor({0, 0}); // drawn around its own position, as armatures are
}

void Skeleton::play(std::string_view animation, bool loop) {
    if (has(animation)) figure_->play(animation, loop ? Armature::Loop::forever : Armature::Loop::once);
}
