/*
 * Keeps the app's one first responder and passes touches up the chain. Each touch function calls
 * the same function of the next responder, until an override keeps the touches or the chain ends.
 */
#include "platform/views/Responder.h"

namespace ui {

namespace {

// Weak, so being the first responder does not keep an object alive.
Weak<Responder> first;

}  // namespace

Ref<Responder> Responder::firstResponder() { return first.lock(); }

bool Responder::isFirstResponder() const { return firstResponder() == this; }

bool Responder::becomeFirstResponder() {
    if (isFirstResponder()) return true;
    if (!canBecomeFirstResponder()) return false;
    if (auto former = firstResponder()) {
        former->resignFirstResponder();
        if (firstResponder()) return false;  // `former` has refused, or set another first responder
    }
    first = this;
    return true;
}

bool Responder::resignFirstResponder() {
    // If another responder is first, it stays so: a late call by the former one cannot unset it.
    if (isFirstResponder()) first = nullptr;
    return true;
}

void Responder::touchesBegan(const Touches& touches) {
    if (Responder* next = nextResponder()) next->touchesBegan(touches);
}

void Responder::touchesMoved(const Touches& touches) {
    if (Responder* next = nextResponder()) next->touchesMoved(touches);
}

void Responder::touchesEnded(const Touches& touches) {
    if (Responder* next = nextResponder()) next->touchesEnded(touches);
}

void Responder::touchesCancelled(const Touches& touches) {
    if (Responder* next = nextResponder()) next->touchesCancelled(touches);
}

}  // namespace ui
