#pragma once

#include "quellan/views/ErrorShieldView.h"
#include "quellan/views/LoadingShieldView.h"

namespace quellan {

// The loading state of a page's content; by default loaded.
struct ContentLoading {
    bool isUnderWay = false;
    Ref<ui::Error> error;  // null unless loading has failed
};

// Covers a page that consists of several parts while `loading` is under way or has failed. Keeps the current shield if
// it already shows the same state.
template <class Page>
void updateShield(Page& page, const ContentLoading& loading, std::function<void()> loadAgain) {
    if (loading.error) {
        auto shield = ui::as<ErrorShieldView>(page.overlayView());
        if (!shield || shield->error() != loading.error)
            page.setOverlayView(ErrorShieldView::make(loading.error, std::move(loadAgain)));
    } else if (!loading.isUnderWay) {
        page.setOverlayView(nullptr);
    } else if (!ui::as<LoadingShieldView>(page.overlayView())) {
        page.setOverlayView(make<LoadingShieldView>());
    }
}

}  // namespace quellan
