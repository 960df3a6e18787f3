#pragma once

#include "kit/state/StateMachine.h"

namespace velmora {

// The base of presenters that show the state of one item: when the view is set, and after each change.
template <class State, class View>
class StatePresenter : public ui::Object {
public:
    void setView(Weak<View> view) {
        view_ = std::move(view);
        report();
    }

protected:
    // If `machine` is null, the view shows the default state.
    explicit StatePresenter(Ref<StateMachine<State>> machine) : machine_(std::move(machine)) {
        if (machine_) machine_->addObserver(this, [this](const auto&) { report(); });
    }

    virtual void show(View& view, const State& state) = 0;

    Ref<View> view() const { return view_.lock(); }
    const Ref<StateMachine<State>>& machine() const { return machine_; }

private:
    void report() {
        if (auto view = view_.lock()) show(*view, machine_ ? State(machine_->currentState()) : State());
    }

    const Ref<StateMachine<State>> machine_;
    Weak<View> view_;
};

}  // namespace velmora
