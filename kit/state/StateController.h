#pragma once

#include <map>

#include "kit/base/VLKLog.h"
#include "kit/state/StateMachine.h"
#include "platform/base/MainQueue.h"

namespace velmora {

// Creates and retains the state machines of one kind of item. Each item has one.
template <class State>
class StateController : public ui::Object {
public:
    using Machine = StateMachine<State>;
    using Refresh = std::function<void(const LibraryItemId& id)>;

    // `refresh` must look up an item's state and call setState(): at once if possible, since row heights depend on it.
    explicit StateController(Refresh refresh = nullptr) : refresh_(std::move(refresh)) {}

    // Returns the item's state machine. Creates it if necessary, and then calls refreshState().
    Ref<Machine> stateMachine(const LibraryItemId& id, State initialState = {}) {
        if (auto known = knownMachine(id)) return known;
        if (id == LibraryItemId()) VLKLog("An offer or product needs an itemId or tolmId", LogType::error);
        auto machine = make<Machine>(id, std::move(initialState));
        machines_.emplace(id, machine);
        refreshState(id);
        return machine;
    }

    // Callable from any thread, but use the same thread for all states of an item, or they may arrive out of order.
    void setState(const LibraryItemId& id, State state) {
        if (!ui::MainQueue::isCurrent()) {
            return ui::MainQueue::post(
                [self = Ref<StateController>(this), id, state = std::move(state)] { self->setState(id, state); });
        }
        if (auto machine = knownMachine(id)) {
            machine->setState(std::move(state));
        } else {
            machines_.emplace(id, make<Machine>(id, std::move(state)));
        }
    }

    virtual void refreshState(const LibraryItemId& id) {
        if (auto refresh = refresh_) refresh(id);
    }

protected:
    Ref<Machine> knownMachine(const LibraryItemId& id) const {
        auto found = machines_.find(id);
        return found == machines_.end() ? nullptr : found->second;
    }

private:
    const Refresh refresh_;
    std::map<LibraryItemId, Ref<Machine>> machines_;
};

}  // namespace velmora
