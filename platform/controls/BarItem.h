#pragma once

#include "platform/base/Object.h"
#include "platform/base/Observable.h"

namespace ui {

// Content that a page provides for a bar. The bar observes its changes.
class BarItem : public Object {
public:
    [[nodiscard]] Subscription observeChanges(std::function<void()> handler) {
        return observers_.add(std::move(handler));
    }

protected:
    void changed() {
        for (const auto& handler : observers_.current()) handler();
    }

private:
    HandlerList<> observers_;
};

}  // namespace ui
