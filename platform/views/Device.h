#pragma once

#include "platform/views/Traits.h"

namespace ui {

// The device the app runs on, apart from any view's traits. Its changes give every window new traits.
class Device {
public:
    static Device& current();

    InterfaceIdiom idiom() const { return idiom_; }
    void setIdiom(InterfaceIdiom idiom);
    LayoutDirection layoutDirection() const { return layoutDirection_; }
    void setLayoutDirection(LayoutDirection direction);

    TraitCollection traitsOfWindow(double width) const;

private:
    InterfaceIdiom idiom_ = InterfaceIdiom::phone;
    LayoutDirection layoutDirection_ = LayoutDirection::leftToRight;
};

}  // namespace ui
