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

// The base of all reference types: made by make<X>(…), kept alive by Ref, watched by Weak.
class Object {
public:
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    virtual std::string description() const;  // the name of its class
    bool isMade() const { return isMade_; }   // false while its constructors run

protected:
    Object() = default;

    // Runs as soon as the whole object exists, before make returns. Overrides call the base first.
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
    bool retainUnlessGone();
    WeakLink* weakLink();

    std::atomic<int> count_ = 1;  // the first one belongs to make
    bool isMade_ = false;
    std::atomic<WeakLink*> weakLink_ = nullptr;  // made with the first Weak
};

// What all Weaks to one object share. It outlives the object.
class WeakLink {
public:
    explicit WeakLink(Object* object) : object_(object) {}

    void retain() { count_.fetch_add(1, std::memory_order_relaxed); }
    void release() {
        if (count_.fetch_sub(1, std::memory_order_acq_rel) == 1) delete this;
    }
    Object* retainObject();  // null when its last Ref has gone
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

// A pointer to Y can be held as X: it converts, or X is Object and Y a class or protocol whose Object can be found.
template <class Y, class X>
concept HeldAs =
    !isRef<std::remove_cv_t<Y>> &&
    (std::is_convertible_v<Y*, X*> || (std::same_as<std::remove_cv_t<X>, Object> && std::is_polymorphic_v<Y> &&
                                       (std::is_const_v<X> || !std::is_const_v<Y>)));

// The same between Refs, which know their Object even where Y is only declared.
template <class Y, class X>
concept RefHeldAs = std::is_convertible_v<Y*, X*> ||
    (std::same_as<std::remove_cv_t<X>, Object> && (std::is_const_v<X> || !std::is_const_v<Y>));

// The Object behind a class or protocol.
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

// Keeps an object alive. X may be a class, or a protocol that the object's class adopts; declaring it is enough to
// hold, copy and drop the Ref. Equality is identity.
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

    // Takes over a count that the object already has.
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

// Watches an object without keeping it. Reads empty from the moment its last Ref goes:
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
        : Weak(other.lock()) {}  // finding a base needs the living object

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

    // Identity, also after the object has gone.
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

// The only way to create an object.
template <class X, class... Arguments>
Ref<X> make(Arguments&&... arguments) {
    X* pointer = new X(std::forward<Arguments>(arguments)...);
    Ref<X> made(pointer, static_cast<Object*>(pointer));
    made.object_->isMade_ = true;
    made.object_->didMake();
    return made;
}

// The object as a T, class or protocol; empty unless it is one.
template <class T>
Ref<T> as(const Ref<Object>& object) {
    return dynamic_cast<T*>(object.get());
}

// The name of the object's class without its namespace, for log lines.
std::string className(const Object& object);
std::string className(const Ref<Object>& object);  // "none" when empty

}  // namespace ui

template <class X>
struct std::hash<ui::Ref<X>> {
    size_t operator()(const ui::Ref<X>& ref) const { return std::hash<ui::Object*>()(ref.object()); }
};
