#pragma once

#include "quellan/views/ErrorShieldView.h"
#include "quellan/views/LoadingShieldView.h"

namespace quellan {

// How far the content of a page has come. By default it is there.
struct ContentLoading {
    bool isUnderWay = false;
    Ref<ui::Error> error;  // with which it has ended
};

// Covers a page of several parts while what fills the screen is missing. The parts report again and again, and a shield
// that says the same already stays.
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
