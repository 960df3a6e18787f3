#pragma once

#include "quellan/Kit.h"

namespace ui {
class ViewController;
}

namespace quellan {

// Provides the root view controller of the app's window. Implemented by AppBootstrap.
class RootViewControllerProvider {
public:
    virtual ~RootViewControllerProvider() = default;

    virtual Ref<ui::ViewController> rootViewController() = 0;
};

void setRootViewControllerProvider(Weak<RootViewControllerProvider> provider);
Ref<ui::ViewController> rootViewController();  // null without a provider

}  // namespace quellan
