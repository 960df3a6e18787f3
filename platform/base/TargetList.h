#pragma once

#include <algorithm>
#include <functional>
#include <vector>

#include "platform/base/Object.h"

namespace ui {

// The targets of an event, each with one action. Holds them weakly and calls them in the order of registration.
template <class Sender>
class TargetList {
public:
    using Action = std::function<void(Sender&)>;

    // Adding a target again replaces its action and keeps its position.
    void add(Weak<Object> target, Action action) {
        std::erase_if(entries_, [](const Entry& each) { return !each.target.lock(); });
        auto present = std::ranges::find(entries_, target, &Entry::target);
        if (present == entries_.end()) {
            entries_.push_back({std::move(target), std::move(action)});
        } else {
            present->action = std::move(action);
        }
    }

    void remove(const Object* target) {
        std::erase_if(entries_, [=](const Entry& each) { return each.target.lock() == target; });
    }

    // Actions may change the list or release the sender.
    void send(Sender& sender) const {
        Ref<Sender> self = sender;
        for (const Entry& entry : std::vector(entries_)) {
            bool isPresent = std::ranges::count(entries_, entry.target, &Entry::target);
            if (auto target = entry.target.lock(); target && isPresent) entry.action(sender);
        }
    }

private:
    struct Entry {
        Weak<Object> target;
        Action action;
    };

    std::vector<Entry> entries_;
};

}  // namespace ui
