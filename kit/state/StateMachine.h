#pragma once

#include <functional>
#include <utility>

#include "kit/base/Object.h"
#include "kit/models/TolmId.h"
#include "platform/base/TargetList.h"

namespace velmora {

// The current state of one item, shared by everything that shows it.
template <class State>
class StateMachine : public ui::Object {
public:
    using Observer = std::function<void(StateMachine& machine)>;

    StateMachine(LibraryItemId id, State state) : id_(std::move(id)), state_(std::move(state)) {}

    const LibraryItemId& id() const { return id_; }
    const State& currentState() const { return state_; }

    // Calls the observers even if the state is the same as before.
    void setState(State state) {
        state_ = std::move(state);
        observers_.send(*this);
    }

    // Calls the observer after each setState(), until its owner is destroyed. An owner has one observer: adding another
    // replaces it.
    void addObserver(Weak<ui::Object> owner, Observer observer) {
        observers_.add(std::move(owner), std::move(observer));
    }

private:
    const LibraryItemId id_;
    State state_;
    ui::TargetList<StateMachine> observers_;
};

}  // namespace velmora
