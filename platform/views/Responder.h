#pragma once

#include <vector>

#include "platform/base/Object.h"

namespace ui {

class Touch;
using Touches = std::vector<Ref<Touch>>;

// A link of the chain that touches, actions and look-ups climb. The next link is worked out at every call.
class Responder : public Object {
public:
    virtual Responder* nextResponder() { return nullptr; }

    // The first responder is the one the user types into; see TextInput. The former one resigns completely before
    // another takes its place.
    virtual bool canBecomeFirstResponder() { return false; }
    virtual bool becomeFirstResponder();
    virtual bool resignFirstResponder();
    bool isFirstResponder() const;
    static Ref<Responder> firstResponder();

    // Passed on to the next responder by every class that makes nothing of them.
    virtual void touchesBegan(const Touches& touches);
    virtual void touchesMoved(const Touches& touches);
    virtual void touchesEnded(const Touches& touches);
    virtual void touchesCancelled(const Touches& touches);
};

// Asks the start itself, then upwards, until an answer is not empty.
template <class Ask>
auto firstInChain(Responder& start, Ask ask) -> decltype(ask(start)) {
    for (Responder* responder = &start; responder; responder = responder->nextResponder()) {
        if (auto answer = ask(*responder)) return answer;
    }
    return {};
}

}  // namespace ui
