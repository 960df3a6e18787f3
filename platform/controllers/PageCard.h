#pragma once

#include "platform/controllers/PopoverPresentation.h"

namespace ui {

// A raised plate with rounded corners that holds a page. It can point at something.
class PageCard : public View {
public:
    static constexpr double roundness = 14;
    static constexpr double arrowLength = 10, arrowWidth = 26;

    PageCard();

    void hold(Ref<View> page);  // which is always as large as the card
    bool isRaised() const { return isRaised_; }
    void setRaised(bool raised);  // false: flat and square, to fill the window
    void pointAt(Point tip, PopoverArrow direction);
    void hideArrow() { arrow_->setHidden(true); }

private:
    Ref<View> content_;
    Ref<View> arrow_;
    bool isRaised_ = false;
};

}  // namespace ui
