#include "platform/base/Object.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>
#include <thread>
#include <typeinfo>

#include "platform/base/MainQueue.h"

namespace ui {

namespace {

// The count of an object whose last Ref has gone. Its destructor may still make and drop Refs to it.
constexpr int gone = 1 << 30;

}  // namespace

Object::~Object() {
    if (WeakLink* link = weakLink_) {
        link->cut();
        link->release();
    }
    bool isHeld = isMade_ ? count_ != gone : count_ != 1;
    if (isHeld) fatal("An object went while a Ref made in its constructor or destructor still holds it");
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

bool Object::retainUnlessGone() {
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
    Object* object = object_ && object_->retainUnlessGone() ? object_ : nullptr;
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

std::string className(const Object& object) {
    std::unique_ptr<char, decltype(&std::free)> text(
        abi::__cxa_demangle(typeid(object).name(), nullptr, nullptr, nullptr), std::free);
    std::string name = text.get();
    size_t start = name.rfind("::", name.find('<'));
    return start == std::string::npos ? name : name.substr(start + 2);
}

std::string className(const Ref<Object>& object) { return object ? className(*object) : "none"; }

}  // namespace ui
