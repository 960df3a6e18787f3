/*
 * Declares a placeholder view that keeps its texts in its subviews, where the getters read them
 * back, and stores only the button's action itself.
 */
#pragma once

#include <functional>
#include <string>

#include "platform/views/View.h"

namespace ui {

class Button;
class Label;

// A centered title, message and button for a page without content.
class ContentUnavailableView : public View {
public:
    ContentUnavailableView();

    std::optional<std::string> title() const;
    void setTitle(std::optional<std::string> title);
    std::optional<std::string> message() const;
    void setMessage(std::optional<std::string> message);
    std::optional<std::string> buttonTitle() const;  // nullopt hides the button
    void setButtonTitle(std::optional<std::string> title);
    const std::function<void()>& buttonAction() const { return buttonAction_; }
    void setButtonAction(std::function<void()> action) { buttonAction_ = std::move(action); }

    void layoutSubviews() override;
    void tintColorDidChange() override;
    void traitCollectionDidChange(const TraitCollection* previous) override;

private:
    // Picks fonts for the current traits; run at construction and again whenever the traits
    // change.
    void showFonts();

    Ref<Label> titleLabel_;
    Ref<Label> messageLabel_;
    Ref<Button> button_;
    // May be empty; a tap on the button then does nothing.
    std::function<void()> buttonAction_;
};

}  // namespace ui
