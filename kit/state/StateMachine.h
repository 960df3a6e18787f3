#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "kit/base/Object.h"
#include "kit/models/TolmId.h"

namespace velmora {

// The present state of one item, for all who show it.
template <class State>
class StateMachine : public ui::Object {
public:
    using Observer = std::function<void(StateMachine& machine)>;

    StateMachine(LibraryItemId id, State state) : id_(std::move(id)), state_(std::move(state)) {}

    const LibraryItemId& id() const { return id_; }
    const State& currentState() const { return state_; }

    // Every call is reported, also when the state stays the same.
    void setState(State state) {
        state_ = std::move(state);
        for (const auto& [owner, observer] : std::vector(observers_)) {
            if (auto isAlive = owner.lock()) observer(*this);
        }
    }

    // Nobody unregisters: an observation ends with its owner.
    void addObserver(Weak<ui::Object> owner, Observer observer) {
        std::erase_if(observers_, [](const auto& entry) { return !entry.first.lock(); });
        observers_.emplace_back(std::move(owner), std::move(observer));
    }

private:
    const LibraryItemId id_;
    State state_;
    std::vector<std::pair<Weak<ui::Object>, Observer>> observers_;
};

}  // namespace velmora
