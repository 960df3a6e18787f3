#pragma once

#include "quellan/debug/CardStackViewController.h"

namespace ui {
class Window;
}

namespace quellan {

// Shows cards above everything else, for engineers: only what is posted while debug notifications are switched on.
class DebugNotificationCenter : public ui::Object, public virtual CardStackViewControllerDelegate {
public:
    enum class Style { informative, warning, error };

    static DebugNotificationCenter& shared();

    // The card goes by itself after so many seconds; below 0 it stays until it is tapped. The action follows a tap.
    void post(std::string text, Style style, double popAfter, std::function<void()> action = {});
    void popAllCards();

    void willShowFirstCard(CardStackViewController& stack) override;
    void didRemoveLastCard(CardStackViewController& stack) override;

private:
    void prepareWindowIfNeeded();

    Ref<ui::Window> window_;  // from the first card on
    Ref<CardStackViewController> viewController_;
};

}  // namespace quellan
