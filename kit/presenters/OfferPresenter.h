#pragma once

#include <functional>
#include <string>

#include "kit/models/OfferDisplayProperties.h"
#include "kit/presenters/PresenterView.h"
#include "kit/presenters/StatePresenter.h"
#include "kit/state/StateController.h"

namespace velmora {

enum class OfferButtonPresenterViewTheme {
    standard = 0,
    tinted,  // filled with the tint color
    white    // filled with white
};

// A button to buy, add, download or open an item.
class OfferButtonPresenterView : public virtual ActionPresenterView {
public:
    virtual void showText(const std::string& text, OfferButtonPresenterViewTheme theme) = 0;
    virtual void showProgress(double progress) = 0;  // from 0 to 1
    virtual void showRedownload() = 0;

    // The handler is called until its owner is destroyed.
    virtual void addTapHandler(Weak<ui::Object> owner, std::function<void()> handler) = 0;
    virtual void removeTapHandlers(const Weak<ui::Object>& owner) = 0;
};

// The base of presenters of offer buttons. A tap performs the offer's action, with the item's state machine as sender.
template <class State, class View>
class OfferPresenter : public StatePresenter<State, View> {
public:
    void setView(const Weak<View>& view) {
        if (auto former = this->view()) former->removeTapHandlers(this);
        if (auto button = view.lock()) button->addTapHandler(this, [this] { performOffer(); });
        StatePresenter<State, View>::setView(view);
    }

protected:
    OfferPresenter(const Ref<StateController<State>>& states, const OfferDisplayProperties& offer, Ref<Action> action)
        : StatePresenter<State, View>(states ? states->stateMachine(offer.itemId) : nullptr),
          title_(offer.title.value_or("")),
          action_(std::move(action)) {}

    const std::string& title() const { return title_; }  // a price or "Add"

private:
    void performOffer() {
        if (auto button = this->view(); button && action_) button->perform(action_, this->machine());
    }

    const std::string title_;
    const Ref<Action> action_;
};

}  // namespace velmora
