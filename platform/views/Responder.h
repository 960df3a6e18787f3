#pragma once

#include <vector>

#include "platform/base/Object.h"

namespace ui {

class Touch;
using Touches = std::vector<Ref<Touch>>;

// A link in the responder chain, which leads from a view up to its window. Touches and actions move along the chain
// until a responder handles them. The chain is not stored: nextResponder() can change at any time.
class Responder : public Object {
public:
    virtual Responder* nextResponder() { return nullptr; }

    // The first responder receives text input; see TextInput. The former first responder resigns completely before
    // another one is set.
    virtual bool canBecomeFirstResponder() { return false; }
    virtual bool becomeFirstResponder();
    virtual bool resignFirstResponder();
    bool isFirstResponder() const;
    static Ref<Responder> firstResponder();

    // By default, these functions call the next responder.
    virtual void touchesBegan(const Touches& touches);
    virtual void touchesMoved(const Touches& touches);
    virtual void touchesEnded(const Touches& touches);
    virtual void touchesCancelled(const Touches& touches);
};

// Calls `find` on `start` and up the responder chain, and returns the first result that is not null.
template <class Find>
auto firstInChain(Responder& start, Find find) -> decltype(find(start)) {
    for (Responder* responder = &start; responder; responder = responder->nextResponder()) {
        if (auto found = find(*responder)) return found;
    }
    return {};
}

}  // namespace ui
