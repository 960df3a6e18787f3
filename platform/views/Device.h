#pragma once

#include "platform/views/Traits.h"

namespace ui {

// The device the app runs on, apart from any view's traits.
class Device {
public:
    static Device& current();

    InterfaceIdiom idiom() const { return idiom_; }
    void setIdiom(InterfaceIdiom idiom);  // gives every window new traits

private:
    InterfaceIdiom idiom_ = InterfaceIdiom::phone;
};

}  // namespace ui
