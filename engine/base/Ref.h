#pragma once

#include <concepts>
#include <cstddef>
#include <functional>
#include <stdexcept>
#include <utility>

// Whatever is shared in the engine is an Object, counted by the Refs that hold it.
//
//   Ref<Label> title = make<Label>("春眠不觉晓", 32);   // owns
//   Weak<Label> later = title.get();                  // watches: becomes empty when the label goes
//
// A parent owns its children. Callbacks never capture a Ref, or the object would keep itself alive: they capture
// `this` when they belong to the same tree, and a Weak otherwise.
class Object {
public:
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();
    bool isShared() const { return refs_ > 1; } // held by more than the one who asks

protected:
    Object() = default;

private:
    template <class T> friend class Ref;
    template <class T> friend class Weak;

    // Outlives the object for as long as a Weak still asks about it.
    struct Life {
        bool over = false;
        std::size_t watchers = 1;
        void drop() {
            if (--watchers == 0) delete this;
        }
    };

    void retain() { ++refs_; }
    void release() {
        if (--refs_ > 0) return;
        endLife();
        delete this;
    }
    Life* watch();
    void endLife();

    std::size_t refs_ = 1; // make() takes over this first one, so that a constructor may hand out Refs to itself
    Life* life_ = nullptr;
};

struct EmptyHandle : std::logic_error {
    EmptyHandle() : std::logic_error("an empty handle was used") {}
};

template <class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : object_(object) {
        if (object_) object_->retain();
    }
    Ref(const Ref& other) : Ref(other.object_) {}
    Ref(Ref&& other) noexcept : object_(std::exchange(other.object_, nullptr)) {}
    template <std::derived_from<T> U> Ref(const Ref<U>& other) : Ref(other.get()) {}
    ~Ref() {
        if (object_) object_->release();
    }
    Ref& operator=(Ref other) noexcept {
        std::swap(object_, other.object_);
        return *this;
    }

    T* get() const { return object_; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!object_) throw EmptyHandle();
        return *object_;
    }
    explicit operator bool() const { return object_ != nullptr; }
    friend bool operator==(const Ref& a, const Ref& b) { return a.object_ == b.object_; }
    friend bool operator==(const Ref& a, const T* b) { return a.object_ == b; }

    static Ref adopt(T* object) {
        Ref ref;
        ref.object_ = object;
        return ref;
    }

private:
    T* object_ = nullptr;
};

template <class T, class... Args> Ref<T> make(Args&&... args) {
    return Ref<T>::adopt(new T(std::forward<Args>(args)...));
}

// Watches an object without keeping it. Works inside constructors and while the object is being destroyed.
template <class T> class Weak {
public:
    Weak() = default;
    Weak(std::nullptr_t) {}
    Weak(T* object) : object_(object), life_(object ? const_cast<std::remove_const_t<T>*>(object)->watch() : nullptr) {}
    Weak(const Ref<T>& object) : Weak(object.get()) {}
    Weak(const Weak& other) : object_(other.object_), life_(other.life_) {
        if (life_) ++life_->watchers;
    }
    Weak(Weak&& other) noexcept
        : object_(std::exchange(other.object_, nullptr)), life_(std::exchange(other.life_, nullptr)) {}
    template <std::derived_from<T> U> Weak(const Weak<U>& other) : Weak(static_cast<T*>(other.get())) {}
    ~Weak() {
        if (life_) life_->drop();
    }
    Weak& operator=(Weak other) noexcept {
        std::swap(object_, other.object_);
        std::swap(life_, other.life_);
        return *this;
    }

    T* get() const { return life_ && !life_->over ? object_ : nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (T* object = get()) return *object;
        throw EmptyHandle();
    }
    explicit operator bool() const { return get() != nullptr; }
    friend bool operator==(const Weak& a, const T* b) { return a.get() == b; }

private:
    T* object_ = nullptr;
    Object::Life* life_ = nullptr;
};
