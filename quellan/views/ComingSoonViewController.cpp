/*
 * Uses a white placeholder with a localized title as the page's whole view; the guard keeps a view
 * that is already loaded.
 */
#include "quellan/views/ComingSoonViewController.h"

#include "kit/base/LocalizedString.h"
#include "platform/views/ContentUnavailableView.h"

namespace quellan {

void ComingSoonViewController::loadView() {
    if (isViewLoaded()) return;
    auto message = make<ui::ContentUnavailableView>();
    message->setTitle(localizedString("COMING_SOON"));
    message->setBackgroundColor(ui::Color::white());
    setView(message);
}

}  // namespace quellan
