/*
 * Keeps one process-wide weak reference to the provider, so the root view controller is null both
 * before a provider is set and after it has gone.
 */
#include "quellan/shell/RootViewControllerProvider.h"

#include "platform/controllers/ViewController.h"

namespace quellan {

namespace {

Weak<RootViewControllerProvider>& currentProvider() {
    // Allocated once and not deleted, so it stays usable while other static objects are destroyed.
    static auto& provider = *new Weak<RootViewControllerProvider>;
    return provider;
}

}  // namespace

void setRootViewControllerProvider(Weak<RootViewControllerProvider> provider) {
    currentProvider() = std::move(provider);
}

Ref<ui::ViewController> rootViewController() {
    auto provider = currentProvider().lock();
    return provider ? provider->rootViewController() : nullptr;
}

}  // namespace quellan
