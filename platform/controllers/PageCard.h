#pragma once

#include "platform/controllers/PopoverPresentation.h"

namespace ui {

// A card with rounded corners and a shadow that contains a page's view, and optionally an arrow at its edge.
class PageCard : public View {
public:
    static constexpr double roundness = 14;
    static constexpr double arrowLength = 10, arrowWidth = 26;

    PageCard();

    void hold(Ref<View> page);  // fills the card with the page's view; no-op if the card already contains a view
    bool isRaised() const { return isRaised_; }
    void setRaised(bool raised);  // false: without shadow and rounded corners, to fill the window
    void pointAt(Point tip, PopoverArrow direction);
    void hideArrow() { arrow_->setHidden(true); }

private:
    Ref<View> content_;
    Ref<View> arrow_;
    bool isRaised_ = false;
};

}  // namespace ui
