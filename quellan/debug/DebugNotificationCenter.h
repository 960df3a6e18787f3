#pragma once

#include "quellan/debug/CardStackViewController.h"

namespace ui {
class Window;
}

namespace quellan {

// Shows debug messages on cards above all windows, if DebugSettings::debugNotificationsEnabled() when they are posted.
class DebugNotificationCenter : public ui::Object, public virtual CardStackViewControllerDelegate {
public:
    enum class Style { informative, warning, error };

    static DebugNotificationCenter& shared();

    // popAfter: seconds until the card is removed; negative: never. A tap removes the card and calls the action.
    void post(std::string text, Style style, double popAfter, std::function<void()> action = {});
    void popAllCards();

    void willShowFirstCard(CardStackViewController& stack) override;
    void didRemoveLastCard(CardStackViewController& stack) override;

private:
    void prepareWindowIfNeeded();

    Ref<ui::Window> window_;  // null until the first card
    Ref<CardStackViewController> viewController_;
};

}  // namespace quellan
