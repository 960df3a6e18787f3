#pragma once

#include <atomic>
#include <concepts>
#include <cstddef>
#include <functional>
#include <string>
#include <type_traits>
#include <utility>

#include "platform/base/Fatal.h"

namespace ui {

template <class X>
class Ref;
class WeakLink;

// The base of all reference-counted types. Create objects by make<X>(…), retain them by Ref, and refer to them without
// retaining by Weak.
class Object {
public:
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    virtual std::string description() const;  // by default the name of the class
    bool isMade() const { return isMade_; }   // false during its constructors

protected:
    Object() = default;

    // Called by make() after all constructors. Overrides must call the base first.
    virtual void didMake() {}

private:
    template <class X>
    friend class Ref;
    template <class X>
    friend class Weak;
    friend class WeakLink;
    template <class X, class... Arguments>
    friend Ref<X> make(Arguments&&... arguments);

    void retain() { count_.fetch_add(1, std::memory_order_relaxed); }
    void release() {
        if (count_.fetch_sub(1, std::memory_order_acq_rel) == 1) dispose();
    }
    void dispose();
    bool tryRetain();
    WeakLink* weakLink();

    std::atomic<int> count_ = 1;  // the initial reference belongs to make()
    bool isMade_ = false;
    std::atomic<WeakLink*> weakLink_ = nullptr;  // created with the first Weak
};

// The shared state of all Weaks to an object, which outlives the object.
class WeakLink {
public:
    explicit WeakLink(Object* object) : object_(object) {}

    void retain() { count_.fetch_add(1, std::memory_order_relaxed); }
    void release() {
        if (count_.fetch_sub(1, std::memory_order_acq_rel) == 1) delete this;
    }
    Object* retainObject();  // null after the object's last Ref was released
    void cut();

private:
    void enter();
    void leave() { isBusy_.clear(std::memory_order_release); }

    std::atomic<int> count_ = 1;
    std::atomic_flag isBusy_;
    Object* object_;
};

template <class X>
inline constexpr bool isRef = false;
template <class X>
inline constexpr bool isRef<Ref<X>> = true;

// Whether a Ref<X> or Weak<X> can be made from a Y*: the pointer converts to X*, or X is Object and Y is polymorphic,
// so that objectBehind() finds the Object.
template <class Y, class X>
concept HeldAs =
    !isRef<std::remove_cv_t<Y>> &&
    (std::is_convertible_v<Y*, X*> || (std::same_as<std::remove_cv_t<X>, Object> && std::is_polymorphic_v<Y> &&
                                       (std::is_const_v<X> || !std::is_const_v<Y>)));

// Whether a Ref<Y> converts to Ref<X>. If X is Object, Y may be an incomplete type, since the Ref stores its Object.
template <class Y, class X>
concept RefHeldAs = std::is_convertible_v<Y*, X*> ||
    (std::same_as<std::remove_cv_t<X>, Object> && (std::is_const_v<X> || !std::is_const_v<Y>));

// Converts a pointer to a class or protocol to its Object. Null stays null; fatal if the class is not an Object.
template <class Y>
Object* objectBehind(Y* pointer) {
    using Plain = std::remove_cv_t<Y>;
    Plain* plain = const_cast<Plain*>(pointer);
    if constexpr (std::is_convertible_v<Plain*, Object*>) {
        return plain;
    } else {
        if (!plain) return nullptr;
        Object* object = dynamic_cast<Object*>(plain);
        if (!object) fatal("Only an Object can be held by a Ref or Weak");
        return object;
    }
}

// A strong reference, possibly null. X is a class, or a protocol that the object's class implements; an incomplete type
// is enough to store, copy and destroy the Ref. Refs are equal if they refer to the same object.
template <class X>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    template <HeldAs<X> Y>
    Ref(Y* pointer) : Ref(pointer, objectBehind(pointer)) {
        if (object_) object_->retain();
    }
    template <HeldAs<X> Y>
    Ref(Y& object) : Ref(&object) {}

    Ref(const Ref& other) : pointer_(other.pointer_), object_(other.object_) {
        if (object_) object_->retain();
    }
    Ref(Ref&& other) noexcept
        : pointer_(std::exchange(other.pointer_, nullptr)), object_(std::exchange(other.object_, nullptr)) {}
    template <RefHeldAs<X> Y>
    Ref(const Ref<Y>& other) : Ref(other.pointer_, other.object_) {
        if (object_) object_->retain();
    }
    template <RefHeldAs<X> Y>
    Ref(Ref<Y>&& other) : Ref(other.pointer_, other.object_) {
        other.pointer_ = nullptr;
        other.object_ = nullptr;
    }
    ~Ref() {
        if (object_) object_->release();
    }
    Ref& operator=(Ref other) noexcept {
        std::swap(pointer_, other.pointer_);
        std::swap(object_, other.object_);
        return *this;
    }

    X* get() const { return pointer_; }
    X* operator->() const { return pointer_; }
    X& operator*() const { return *pointer_; }
    explicit operator bool() const { return object_; }
    Object* object() const { return object_; }

private:
    template <class Y>
    friend class Ref;
    template <class Y>
    friend class Weak;
    template <class Y, class... Arguments>
    friend Ref<Y> make(Arguments&&... arguments);

    // Does not retain the object: callers do so afterwards, or pass on a reference that was already counted.
    template <class Y>
    Ref(Y* pointer, Object* object) : object_(object) {
        if constexpr (std::same_as<std::remove_cv_t<X>, Object>) {
            pointer_ = object;
        } else {
            pointer_ = pointer;
        }
    }

    X* pointer_ = nullptr;
    Object* object_ = nullptr;
};

// A weak reference. lock() returns null once the object's last Ref was released:
//     if (auto delegate = delegate_.lock()) delegate->didScroll(*this);
template <class X>
class Weak {
public:
    Weak() = default;
    Weak(std::nullptr_t) {}
    template <HeldAs<X> Y>
    Weak(Y* pointer) : Weak(pointer, objectBehind(pointer)) {}
    template <HeldAs<X> Y>
    Weak(Y& object) : Weak(&object) {}
    template <RefHeldAs<X> Y>
    Weak(const Ref<Y>& object) : Weak(object.pointer_, object.object_) {}
    template <RefHeldAs<X> Y>
    requires(!std::same_as<X, Y>) Weak(const Weak<Y>& other)
        : Weak(other.lock()) {}  // a pointer to a virtual base can only be converted while the object exists

    Weak(const Weak& other) : pointer_(other.pointer_), link_(other.link_) {
        if (link_) link_->retain();
    }
    Weak(Weak&& other) noexcept
        : pointer_(std::exchange(other.pointer_, nullptr)), link_(std::exchange(other.link_, nullptr)) {}
    ~Weak() {
        if (link_) link_->release();
    }
    Weak& operator=(Weak other) noexcept {
        std::swap(pointer_, other.pointer_);
        std::swap(link_, other.link_);
        return *this;
    }

    Ref<X> lock() const {
        Object* object = link_ ? link_->retainObject() : nullptr;
        return object ? Ref<X>(pointer_, object) : Ref<X>();
    }

    // Whether both refer to the same object, even if it no longer exists.
    friend bool operator==(const Weak& a, const Weak& b) { return a.link_ == b.link_; }

private:
    template <class Y>
    Weak(Y* pointer, Object* object) {
        if (!object) return;
        if constexpr (std::same_as<std::remove_cv_t<X>, Object>) {
            pointer_ = object;
        } else {
            pointer_ = pointer;
        }
        link_ = object->weakLink();
        link_->retain();
    }

    X* pointer_ = nullptr;
    WeakLink* link_ = nullptr;
};

template <class X, class Y>
bool operator==(const Ref<X>& a, const Ref<Y>& b) {
    return a.object() == b.object();
}

template <class X, class Y>
bool operator==(const Ref<X>& a, Y* b) {
    return a.get() == b;
}

template <class X>
bool operator==(const Ref<X>& a, std::nullptr_t) {
    return !a;
}

// Creates an object. Objects are never created in another way.
template <class X, class... Arguments>
Ref<X> make(Arguments&&... arguments) {
    X* pointer = new X(std::forward<Arguments>(arguments)...);
    Ref<X> made(pointer, static_cast<Object*>(pointer));
    made.object_->isMade_ = true;
    made.object_->didMake();
    return made;
}

// Casts to a class or protocol. Returns null if the object is not a T.
template <class T>
Ref<T> as(const Ref<Object>& object) {
    return dynamic_cast<T*>(object.get());
}

// The name of the object's class without its namespace, for logs.
std::string className(const Object& object);
std::string className(const Ref<Object>& object);  // "none" if null

}  // namespace ui

template <class X>
struct std::hash<ui::Ref<X>> {
    size_t operator()(const ui::Ref<X>& ref) const { return std::hash<ui::Object*>()(ref.object()); }
};
