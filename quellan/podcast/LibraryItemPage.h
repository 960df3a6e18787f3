#pragma once

#include "kit/base/LoadError.h"
#include "kit/base/LocalizedString.h"
#include "platform/controls/BarButtonItem.h"
#include "quellan/flow/DefaultDetailsProviding.h"
#include "quellan/views/ErrorShieldView.h"

namespace quellan {

// Base of pages for one item of the library, which may be deleted while it is shown. In a split view, the default page
// then replaces this page; elsewhere, an error without a retry button covers this page.
template <class Page>
class LibraryItemPage : public Page {
public:
    void showUpdateError(const Ref<ui::Error>& error) override {
        if (!isNotFound(error)) return Page::showUpdateError(error);
        auto deletion = make<ui::Error>(error->description(), localizedString("ERROR_DELETED_MESSAGE"));
        this->setOverlayView(ErrorShieldView::make(deletion, nullptr));
        setButtonsEnabled(false);
        replaceByDefaultDetails(*this);
    }

    void showLoading() override {  // enables the buttons again, since the item may exist again
        setButtonsEnabled(true);
        Page::showLoading();
    }

    void viewDidAppear(bool animated) override {  // the item may have been deleted while another page covered this one
        Page::viewDidAppear(animated);
        auto shield = ui::as<ErrorShieldView>(this->overlayView());
        if (shield && !shield->retryHandler()) replaceByDefaultDetails(*this);
    }

protected:
    using Page::Page;

private:
    void setButtonsEnabled(bool isEnabled) {  // buttons for editing; Done stays enabled
        for (const auto& item : this->navigationItem().rightItems())
            if (item->kind() == ui::BarButtonItem::Kind::plain) item->setEnabled(isEnabled);
    }
};

}  // namespace quellan
