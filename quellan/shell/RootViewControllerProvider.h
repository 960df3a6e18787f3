#pragma once

#include "quellan/Kit.h"

namespace ui {
class ViewController;
}

namespace quellan {

// Knows the controller at the bottom of the app's window.
class RootViewControllerProvider {
public:
    virtual ~RootViewControllerProvider() = default;

    virtual Ref<ui::ViewController> rootViewController() = 0;
};

void setRootViewControllerProvider(Weak<RootViewControllerProvider> provider);
Ref<ui::ViewController> rootViewController();  // none without a provider

}  // namespace quellan
