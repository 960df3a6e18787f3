#pragma once

#include "platform/base/Object.h"
#include "platform/base/Observable.h"

namespace ui {

// What a page has to show in a bar. The bar that shows it hears of every change.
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
