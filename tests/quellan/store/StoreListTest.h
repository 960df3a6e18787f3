#pragma once

#include "kit/artwork/ArtworkLoader.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/controllers/NavigationController.h"
#include "platform/lists/CollectionView.h"
#include "quellan/views/ErrorShieldView.h"
#include "tests/support/ActionPage.h"
#include "tests/support/ManualStore.h"
#include "tests/support/WindowTest.h"

namespace quellan {

// Shows a page of the store in a navigation stack. `root` records the actions that the page performs.
struct StoreListTest : ui::WindowTest {
    StoreListTest() {
        root->addChild(stack);
        root->view().addSubview(stack->view());
        window->setRootViewController(root);
    }

    template <class Page>
    Ref<Page> show(Ref<Page> page) {
        stack->push(page, false);
        settle();
        return page;
    }
    template <class T>
    void answer(Ref<T> content) {
        store->answer(std::move(content));
        ui::MainQueue::runFor(1);
    }
    // Fails the last request and retries. Returns whether the page has shown an error, and hidden it after the retry.
    template <class Page>
    bool failsAndRetries(const Page& page) {
        store->fail();
        settle();
        auto shield = ui::as<ErrorShieldView>(page.overlayView());
        if (!shield) return false;
        shield->retryHandler()();
        return !page.overlayView();
    }

    const Ref<ManualStore> store = make<ManualStore>();
    const Ref<StoreDataProviderProtocol> wrapper = makeCurrent(store);
    const Ref<ArtworkLoader> artworkLoader = make<ArtworkLoader>(ClientConfiguration{.store = store});
    const Ref<ActionPage> root = make<ActionPage>();
    const Ref<ui::NavigationController> stack = make<ui::NavigationController>();
};

}  // namespace quellan
