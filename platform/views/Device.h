#pragma once

#include "platform/views/Traits.h"

namespace ui {

// Properties of the device that the app runs on. Changes update the traits of all windows.
class Device {
public:
    static Device& current();

    InterfaceIdiom idiom() const { return idiom_; }
    void setIdiom(InterfaceIdiom idiom);

    // rightToLeft mirrors bars, lists and controls, but not the content of episodes, podcast headers or search results.
    LayoutDirection layoutDirection() const { return layoutDirection_; }
    void setLayoutDirection(LayoutDirection direction);

    TraitCollection traitsOfWindow(double width) const;

private:
    InterfaceIdiom idiom_ = InterfaceIdiom::phone;
    LayoutDirection layoutDirection_ = LayoutDirection::leftToRight;
};

}  // namespace ui
