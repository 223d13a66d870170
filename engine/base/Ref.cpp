/*
 * Lets a Weak learn that its object is gone.
 */
#include "engine/base/Ref.h"

// Still ends a Life that destructors began after release() ended the first.
Object::~Object() { endLife(); }

Object::Life* Object::watch() {
    if (!life_) return life_ = new Life{.watchers = 2}; // the object's own and the caller's
    ++life_->watchers;
    return life_;
}

void Object::endLife() {
    if (!life_) return;
    life_->over = true;
    std::exchange(life_, nullptr)->drop();
}
