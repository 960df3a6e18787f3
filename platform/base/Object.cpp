#include "platform/base/Object.h"

#include <thread>

#include "platform/base/MainQueue.h"
#include "platform/base/TypeName.h"

namespace ui {

namespace {

// The reference count of an object during its destructor, which may still create and destroy Refs to it.
constexpr int gone = 1 << 30;

}  // namespace

Object::~Object() {
    if (WeakLink* link = weakLink_) {
        link->cut();
        link->release();
    }
    bool isHeld = isMade_ ? count_ != gone : count_ != 1;
    if (isHeld) fatal("An object was destroyed while a Ref created in its constructor or destructor still exists");
}

std::string Object::description() const { return className(*this); }

void Object::dispose() {
    count_ = gone;
    if (MainQueue::isCurrent()) {
        delete this;
    } else {
        MainQueue::destroyLater(this);
    }
}

bool Object::tryRetain() {
    int count = count_;
    while (count > 0 && count < gone) {
        if (count_.compare_exchange_weak(count, count + 1)) return true;
    }
    return false;
}

WeakLink* Object::weakLink() {
    WeakLink* link = weakLink_;
    if (link) return link;
    auto* made = new WeakLink(this);
    if (weakLink_.compare_exchange_strong(link, made)) return made;
    made->release();
    return link;
}

Object* WeakLink::retainObject() {
    enter();
    Object* object = object_ && object_->tryRetain() ? object_ : nullptr;
    leave();
    return object;
}

void WeakLink::cut() {
    enter();
    object_ = nullptr;
    leave();
}

void WeakLink::enter() {
    while (isBusy_.test_and_set(std::memory_order_acquire)) std::this_thread::yield();
}

std::string className(const Object& object) { return typeName(typeid(object)); }

std::string className(const Ref<Object>& object) { return object ? className(*object) : "none"; }

}  // namespace ui
